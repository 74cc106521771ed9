using Pell2;

namespace CardGame;

/// <summary>An opponent in the level selection: beaten, next, or locked and darkened.</summary>
public sealed class LevelSelectUi : Component
{
    public Plate seat;
    public Picture portrait;
    public Text levelText;
    public GameObject completedGo, lockedGo, rewardCardGo, rewardItemGo;

    Level level;
    bool isLocked;

    public void Init(Level newLevel, CardManager cards)
    {
        level = newLevel;
        int completedLevels = cards.playerCardsData.maxLevelCompleted;
        bool isNext = level.id == completedLevels + 1;
        isLocked = level.id > completedLevels + 1 && !GameManager.IsGodModeActive;
        gameObject.name = $"level{level.id}";
        seat.skin = isNext ? "seat now" : "seat";
        portrait.sprite = level.id <= completedLevels + CardPictures.ShownOpponents ? "Portraits/" + level.opponent : "";
        portrait.tint = isLocked ? Colour.Parse("3C3438") : Colour.White;
        levelText.text = isLocked ? "" : $"{level.id}";
        completedGo.SetActive(level.id <= completedLevels);
        lockedGo.SetActive(isLocked);
        rewardCardGo.SetActive(level.rewardType == Level.RewardType.Card && !cards.IsRewardCollected(level.id));
        rewardItemGo.SetActive(level.rewardType is not (Level.RewardType.Card or Level.RewardType.None));
        if (isNext)
            (seat.Get<Widget>()!.scale, Get<Widget>()!.drawOrder) = (new(1.2f), 1);
    }

    public void SelectLevel()
    {
        if (isLocked)
            AudioManager2.UiCommonClick();
        else
            CardManagerUi.instance!.LevelSelected(level);
    }
}
