namespace MinigameClicker;

/// <summary>Chests and keys that enemies sometimes drop in addition to gold. There is never more than one at a time.</summary>
public class Drops : Component
{
    /// <summary>In percent. The actual chance is slightly lower, because the lowest roll is 1.</summary>
    const double DropPercentage = 4;

    public Template drop;

    DropUI? currentDrop, currentChest;

    /// <summary>True if there is a chest that the player hasn't collected yet.</summary>
    public bool HasChest => currentChest.Exists();

    /// <summary>Only at the highest level reached.</summary>
    public void EnemyDead()
    {
        if (currentDrop.Exists() || Clicker.currentLevel < Clicker.maximumLevelReached)
            return;
        if (RollsDrop(Clicker.spellManager.GetSum(spell => spell.chestDropModifierPercentage), BuildingId.Mill))
            ShowChestDrop(ChestRewardManager.GenerateRewardWithRandomRarity(Clicker.currentLevel));
        else if (RollsDrop(Clicker.spellManager.GetSum(spell => spell.keyDropModifierPercentage), BuildingId.Stables))
            ShowKeyDrop();
    }

    static bool RollsDrop(double spellPercent, BuildingId building)
    {
        double effect = Clicker.buildingManager.GetEffect(building);
        double buildingPercent = 100 * effect / (effect + 100);   // always below 100 %, so that a finished mill leaves room for keys
        return DropPercentage * (1 + spellPercent / 100) + buildingPercent > GameRandom.Range(1f, 100f);
    }

    public void ShowChestDrop(ChestReward chest)
    {
        AudioManager.ChestAppear();
        Show(chest.GetImageSprite(), () => Clicker.EarnChest(chest));
        currentChest = currentDrop;
    }

    public void ShowKeyDrop() => Show(KeyManager.GetRaritySprite(Key.KeyRarity.COMMON), () => Clicker.EarnKeys(1));

    public void RemoveChest()
    {
        if (currentChest.Exists())
            currentChest.gameObject.Remove();
    }

    void Show(string sprite, Action collect)
    {
        currentDrop = drop.Copy<DropUI>(gameObject);
        currentDrop.Init(sprite, collect);
    }
}

/// <summary>A dropped chest or key. It can be collected for one minute.</summary>
public class DropUI : Component
{
    public Button dropButton;
    public Picture dropImage;
    public Text dropSecondsText;

    Action collect;
    int timeRemaining = 60;

    Widget Widget => Get<Widget>()!;

    public void Init(string sprite, Action whenCollected)
    {
        const float Seconds = 0.3f, PulseSeconds = 0.2f;
        (dropImage.sprite, collect) = (sprite, whenCollected);
        Vector2 position = Widget.position;
        Widget.position = new(0, position.Y);   // starts at the enemy
        Widget.scale = default;
        Widget.MoveTo(position, Seconds);
        Widget.ScaleTo(1, Seconds).With(Ease.QuadOut).Then(() => Widget.ScaleTo(1.1f, PulseSeconds).With(Ease.QuadOut).BackAndForth());
        CallRepeatedly(CountDown, 0, 1);
    }

    void CountDown()
    {
        if (!gameObject.isActive)
            return;   // it can't be collected while a clip is shown
        timeRemaining--;
        dropSecondsText.text = $"{timeRemaining}";
        if (timeRemaining < 1)
            gameObject.Remove();
    }

    /// <summary>Works only once, even if the player taps again during the animation.</summary>
    public void Collect_Click()
    {
        const float Seconds = 0.3f;
        if (!dropButton.isPressable)
            return;
        dropButton.isPressable = false;
        AudioManager.Click();
        CancelCalls();
        collect();
        Clicker.featuresUnlockManager.UnlockRewardsMenu();
        Tween.StopAll(Widget);
        Widget.MoveTo(new(150, 0), Seconds);
        Widget.ScaleTo(0.2f, Seconds).With(Ease.QuadOut).Then(gameObject.Remove);
    }
}
