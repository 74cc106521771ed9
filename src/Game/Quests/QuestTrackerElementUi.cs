using static Pell2.SideQuest.SideQuesType;

namespace Pell2;

/// <summary>Name and next step of a tracked quest. A tap opens the quest book.</summary>
public class QuestTrackerElementUi : Component, IPressable
{
    const float PopSeconds = 0.4f, GlowSeconds = 6;

    public Text nameText, goalShortText, goalShortCompletedText, lastGoalText;
    public Fader updatedGlowGo, goalShortCompletedGo;

    [NotSerialized] public SideQuest sideQuest;

    /// <summary>Goal in the text. A reached goal stays visible for a moment.</summary>
    SideQuestGoal? shownGoal;
    bool isShownAsFinished;

    Widget RootWidget => Get<Widget>()!;

    public void Init(SideQuest quest)
    {
        sideQuest = quest;
        updatedGlowGo.gameObject.SetActive(false);
        goalShortCompletedGo.gameObject.SetActive(false);
        UpdateTexts();
    }

    void UpdateTexts()
    {
        (shownGoal, isShownAsFinished) = (sideQuest.GetNextGoal(), sideQuest.IsGoalsReached());
        (nameText.text, goalShortText.text) = (TitleOf(sideQuest), NextStepOf(sideQuest));
        lastGoalText.text = GetLastGoal()?.GetLocalizedGoalText(sideQuest.id) ?? "";
        UpdateLastGoalVisibility();
    }

    void UpdateLastGoalVisibility() => lastGoalText.gameObject.SetActive(lastGoalText.text != "" && goalShortText.gameObject.activeSelf);

    /// <summary>Goals in any order are only counted. The last one completes the quest, so it is named when it is the next.</summary>
    SideQuestGoal? GetLastGoal() =>
        sideQuest.sideQuesType == New && shownGoal == sideQuest.goals[^1] ? shownGoal : null;

    public static string TitleOf(SideQuest quest) => quest.GetLocalizedName() + (quest.sideQuesType != NewRequired ? ""
        : $" <color=#1FF140>({quest.goals.Count(goal => goal.isGoalReached)}/{quest.goals.Count})</color>");

    public static string NextStepOf(SideQuest quest) => quest switch
    {
        _ when quest.IsGoalsReached() => $"<color=#8FCF6E>{Texts.Get("UI/CollectRewardsButtonAtQuest")}</color>",
        { sideQuesType: Classic }     => string.Join("\n", quest.goals.Select(goal => goal.GetGoalTextForTracker(quest))),
        { sideQuesType: New }         => $"{Texts.Get("UI/Progress")}: {Texts.Percent(quest.GetProgressPercentage())}",
        _ when quest.GetNextGoal() is { itemAmountToCollect: > 1 } goal =>
            $"{goal.GetLocalizedGoalText(quest.id)}\n<color=#3EBFFF>{goal.GetItemAmountToCollectText()}</color>",
        _                             => quest.GetNextGoal()!.GetLocalizedGoalText(quest.id),
    };

    // ---- Updates ----

    /// <summary>Called after each change of the bag, because items for the quest can also be sold, stored or used.</summary>
    public void BagChanged()
    {
        if (isShownAsFinished && !sideQuest.IsGoalsReached())
            ShowUpdate();
        else
            UpdateTexts();
    }

    /// <summary>Glows for a while, or until the reward is collected if the quest is finished.</summary>
    public void ShowUpdate()
    {
        SideQuestGoal? reachedGoal = sideQuest.sideQuesType == NewRequired && shownGoal is { isGoalReached: true } ? shownGoal : null;
        UpdateTexts();
        Glow(updatedGlowGo, staysOn: sideQuest.IsGoalsReached());
        if (reachedGoal == null)
            return;
        goalShortCompletedText.text = reachedGoal.GetLocalizedGoalText(sideQuest.id);
        Glow(goalShortCompletedGo, staysOn: false);
    }

    static void Glow(Fader glow, bool staysOn)
    {
        Tween tween = glow.Appear();
        if (!staysOn)
            tween.Then(() => glow.Vanish(after: GlowSeconds));
    }

    public void PopIn()
    {
        Fader fader = Get<Fader>()!;
        fader.Appear(PopSeconds);
        RootWidget.scale = new(2.9f);
        RootWidget.ScaleTo(1, PopSeconds).With(Ease.QuadOut).Unscaled();
        Glow(updatedGlowGo, staysOn: false);
    }

    public void SetMinimized(bool isMinimized)
    {
        nameText.gameObject.SetActive(!isMinimized);
        goalShortText.gameObject.SetActive(!isMinimized);
        UpdateLastGoalVisibility();
    }

    public void PointerClick(Vector2 point) => SideQuestManagerUi.instance!.ShowTrackedQuest(sideQuest);
}
