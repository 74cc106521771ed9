namespace MinigameClicker;

/// <summary>Sometimes offers a blessing for a few seconds. Watching a clip improves it.</summary>
public class InGameBonusManager : Component
{
    const float BonusAppearPercentage = 60;
    const float BonusInterval = 30, BonusPanelStartTime = 10;   // seconds

    /// <summary>Blessings contain runes only above this level.</summary>
    const int RunesAboveLevel = 50;

    public Widget bonusPanelGO;
    public Text bonusSecondsText, bonusPopupText, bonusPopupDoubledText;
    public Fader bonusPopupGO;
    public Picture blessingImage;
    public GameObject bonusPopupWatchAdButtonGO;
    public PrimaryAdsManagerForMingame adsManager;

    /// <summary>A blessing, normal and improved by a clip.</summary>
    sealed record Blessing(string Picture, string Text, string BetterText, Action Give, Action GiveBetter);

    float bonusPanelRemainingTime;
    Blessing? offeredBlessing;
    bool isBetter;

    protected override void OnFirstFrame() => CallRepeatedly(CheckBonus, 0, BonusInterval);

    // ---- The offer ----

    void CheckBonus()
    {
        if (GameRandom.Range(1, 100) > 100 - BonusAppearPercentage)
            ShowBonus();
    }

    /// <summary>Does nothing while another blessing is offered or active.</summary>
    public void ShowBonus()
    {
        if (bonusPanelRemainingTime > 0 || offeredBlessing != null || !Clicker.HasStarted
            || Clicker.spellManager.spells.Exists(spell => spell.isHidden && spell.isActive))
            return;
        AudioManager.InGameBonusAppear();
        bonusPanelRemainingTime = BonusPanelStartTime;
        bonusPanelGO.gameObject.SetActive(true);
        bonusPanelGO.position = bonusPanelGO.position with { X = -200 };
        bonusPanelGO.MoveXTo(12, 0.8f).With(Ease.BounceOut);
    }

    protected override void OnFrame()
    {
        if (bonusPanelRemainingTime <= 0)
            return;
        bonusPanelRemainingTime -= GameTime.delta;
        bonusSecondsText.text = $"{Math.Ceiling(bonusPanelRemainingTime)}";
        if (bonusPanelRemainingTime <= 0)
            bonusPanelGO.gameObject.SetActive(false);
    }

    public void BonusClicked()
    {
        AudioManager.Click();
        bonusPanelRemainingTime = 0;
        bonusPanelGO.gameObject.SetActive(false);
        (offeredBlessing, isBetter) = (GameRandom.Pick(GetPossibleBlessings()), false);
        ShowOfferedBlessing();
        AudioManager.WindowAppear();
        bonusPopupGO.Appear();
    }

    // ---- Kinds of blessings ----

    /// <summary>Higher levels have more kinds.</summary>
    static List<Blessing> GetPossibleBlessings()
    {
        int level = Clicker.maximumLevelReached;
        List<Blessing> blessings = [Spell(1001, 1011, "BOOST_1"), Spell(1002, 1012, "BOOST_3"), Gold(), KeyFragments()];
        if (level >= 4)
            blessings.Add(Spell(1000, 1010, "BOOST_2"));
        if (level >= 9)
            blessings.AddRange([Spell(1013, 1014, "BOOST_4"), Spell(1015, 1016, "BOOST_5")]);
        if (level > RunesAboveLevel)
            blessings.Add(Runes());
        return blessings;
    }

    static Blessing Spell(int id, int betterId, string term)
    {
        Spell spell = Clicker.spellManager.GetSpellById(id)!, better = Clicker.spellManager.GetSpellById(betterId)!;
        return new("Skills/" + spell.image, Texts.Get("Minigame/" + term), Texts.Get($"Minigame/{term}a"), () => Clicker.CastSpell(spell),
            () => Clicker.CastSpell(better));
    }

    static Blessing Gold() =>
        CurrencyBlessing("Skills/goldGift", "Minigame/X_GOLD",
            Math.Floor(Clicker.GetGoldForEnemyAtMaximumLevel() * GameRandom.Range(4, 7)), amount => Clicker.EarnGold(amount));

    static Blessing Runes() => CurrencyBlessing("Skills/runeGift", "Minigame/X_RUNE", GameRandom.Range(1, 4), Clicker.EarnRune);
    static Blessing KeyFragments() => CurrencyBlessing("Skills/fragmentsGift", "Minigame/X_KEY_FRAGMENT",
        GameRandom.Range(1, 4), amount => Clicker.EarnKeyFragments((int)amount));

    static Blessing CurrencyBlessing(string picture, string term, double amount, Action<double> earn)
    {
        const int BetterMultiplier = 3;
        return new(picture, Text(amount), Text(amount * BetterMultiplier), () => earn(amount), () => earn(amount * BetterMultiplier));

        string Text(double amount) => "+" + Texts.Get(term, GameManager.ToScientificString(amount));
    }

    // ---- The popup ----

    void ShowOfferedBlessing()
    {
        blessingImage.sprite = offeredBlessing!.Picture;
        bonusPopupText.text = isBetter ? offeredBlessing.BetterText : offeredBlessing.Text;
        bonusPopupDoubledText.text = isBetter ? Texts.Get("Minigame/Advanced blessing activated!") : offeredBlessing.BetterText;
        bonusPopupWatchAdButtonGO.SetActive(!isBetter);
    }

    /// <summary>If the player leaves the clip early, the normal blessing is still available.</summary>
    public void WatchAd()
    {
        AudioManager.Click();
        Pell2.AnalyticsManager.CustomEvent("inGameBonusAdStarted");
        adsManager.ShowAd(AdWatched, "WatchAnyAdFinishedMinigameGods");
    }

    void AdWatched()
    {
        isBetter = true;
        ShowOfferedBlessing();
    }

    /// <summary>Works only once, even if the player taps again while the popup fades out.</summary>
    public void Activate()
    {
        if (offeredBlessing is not { } blessing)
            return;
        offeredBlessing = null;
        AudioManager.Click();
        bonusPopupGO.Vanish();
        Clicker.statsManager.IncreaseStat(isBetter ? StatsManager.DoubleBlessingReceived : StatsManager.BlessingReceived, 1);
        Clicker.dailyQuestManager.AddAmount(1,
            isBetter ? DailyQuest.QuestType.COLLECT_DOUBLE_BLESS_AMOUNT : DailyQuest.QuestType.COLLECT_BLESS_AMOUNT);
        (isBetter ? blessing.GiveBetter : blessing.Give)();
    }
}
