using static Pell2.SideQuest.SideQuesType;

namespace Pell2;

/// <summary>A quest in short: its name and what to do next. A tap opens the book there.</summary>
public class QuestTrackerElementUi : Component, IPressable
{
    const float PopSeconds = 0.4f, GlowSeconds = 6;

    public Text nameText, goalShortText, goalShortCompletedText;
    public Fader updatedGlowGo, goalShortCompletedGo;

    [FilledByCode] public SideQuest sideQuest;

    /// <summary>What the text says to do. Once it is done, it stays for a moment.</summary>
    SideQuestGoal? shownGoal;

    bool isPassing;

    Widget Place => Get<Widget>()!;

    public void Init(SideQuest quest)
    {
        sideQuest = quest;
        updatedGlowGo.gameObject.SetActive(false);
        goalShortCompletedGo.gameObject.SetActive(false);
        UpdateTexts();
    }

    void UpdateTexts()
    {
        shownGoal = sideQuest.GetNextGoal();
        nameText.text = sideQuest.GetLocalizedName() + (sideQuest.sideQuesType != NewRequired ? ""
            : $" {sideQuest.goals.Count(goal => goal.isGoalReached)}/{sideQuest.goals.Count}");
        goalShortText.text = sideQuest switch
        {
            _ when sideQuest.IsGoalsReached() => $"<color=#8FCF6E>{Texts.Get("UI/CollectRewardsButtonAtQuest")}</color>",
            { sideQuesType: Classic }         => string.Join("\n", sideQuest.goals.Select(goal => goal.GetGoalTextForTracker(sideQuest))),
            { sideQuesType: New }             => $"{Texts.Get("UI/Progress")}: {sideQuest.GetProgressPercentage()}%",
            _ when shownGoal!.itemAmountToCollect > 1 =>
                $"{shownGoal.GetLocalizedGoalText(sideQuest.id)}\n<color=#3EBFFF>{shownGoal.GetItemAmountToCollectText()}</color>",
            _                                 => shownGoal!.GetLocalizedGoalText(sideQuest.id),
        };
    }

    // ---- News ----

    /// <summary>It glows for a while, and until the reward is collected if there is one.</summary>
    public void ShowUpdate()
    {
        SideQuestGoal? done = sideQuest.sideQuesType == NewRequired && shownGoal is { isGoalReached: true } ? shownGoal : null;
        UpdateTexts();
        Glow(updatedGlowGo, staysOn: sideQuest.IsGoalsReached());
        if (done == null)
            return;
        goalShortCompletedText.text = done.GetLocalizedGoalText(sideQuest.id);
        Glow(goalShortCompletedGo, staysOn: false);
    }

    static void Glow(Fader part, bool staysOn)
    {
        Tween shown = part.Appear();
        if (!staysOn)
            shown.Then(() => part.Vanish(after: GlowSeconds));
    }

    public void PopIn()
    {
        Fader fader = Get<Fader>()!;
        fader.Appear(PopSeconds);
        Place.scale = new(2.9f);
        Place.ScaleTo(1, PopSeconds).With(Ease.QuadOut).Unscaled();
        Glow(updatedGlowGo, staysOn: false);
    }

    /// <summary>Comes from the edge of the screen, stays for as long as one reads, and is gone.</summary>
    public void SlideThrough()
    {
        const float Away = -400, StaySeconds = 3;
        isPassing = true;
        Shade ground = Get<Shade>()!;
        (ground.tint, ground.fadeTo) = (ground.tint.WithAlpha(1), null);   // the title of a page lies below
        Place.position = new(Away, 0);
        Place.MoveXTo(0, PopSeconds).With(Ease.QuadOut).Unscaled()
            .Then(() => Place.MoveXTo(Away, PopSeconds).With(Ease.QuadOut).After(StaySeconds).Unscaled().Then(gameObject.Remove));
    }

    public void SetMinimized(bool isMinimized)
    {
        nameText.gameObject.SetActive(!isMinimized);
        goalShortText.gameObject.SetActive(!isMinimized);
    }

    public void PointerClick(Vector2 point)
    {
        if (isPassing)
        {
            gameObject.Remove();   // it was in the way of the page below
            return;
        }
        if (GameTime.stoppedBy.Count == 0)
            SideQuestManagerUi.instance!.OpenSideQuestsPanelForLog();
        SideQuestManagerUi.instance!.SelectQuest(sideQuest);
    }
}
