namespace MinigameClicker;

/// <summary>Sometimes offers a blessing for a few seconds. Watching a clip improves it.</summary>
public class InGameBonusManager : Component
{
    const float BonusAppearPercentage = 60;
    const float BonusInterval = 30, BonusPanelStartTime = 10;   // seconds

    /// <summary>Runes are available only above this level, and only from blessings.</summary>
    public const int RunesAboveLevel = 50;

    public Widget bonusPanelGO;
    public Text bonusSecondsText, bonusPopupText, bonusPopupDoubledText;
    public Fader bonusPopupGO;
    public Picture blessingImage;
    public GameObject bonusPopupWatchAdButtonGO;
    public PrimaryAdsManagerForMingame adsManager;

    /// <summary>A blessing, normal and improved by a clip.</summary>
    sealed record Blessing(string Picture, string Text, string BetterText, Action Give, Action GiveBetter);

    float bonusPanelRemainingTime;
    Blessing? opened;
    bool isBetter;

    static GameManager Road => GameManager.instance!;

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
        if (bonusPanelRemainingTime > 0 || opened != null || !Road.HasStarted
            || Road.spellManager.spells.Exists(spell => spell.isHidden && spell.isActive))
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
        (opened, isBetter) = (GameRandom.Pick(Possible()), false);
        ShowOpened();
        AudioManager.WindowAppear();
        bonusPopupGO.Appear();
    }

    // ---- Kinds of blessings ----

    /// <summary>Higher levels have more kinds.</summary>
    static List<Blessing> Possible()
    {
        int level = Road.maximumLevelReached;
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
        Spell spell = Road.spellManager.GetSpellById(id)!, better = Road.spellManager.GetSpellById(betterId)!;
        return new("Skills/" + spell.image, Texts.Get("Minigame/" + term), Texts.Get($"Minigame/{term}a"), () => Road.CastSpell(spell),
            () => Road.CastSpell(better));
    }

    static Blessing Gold() =>
        Goods("Skills/goldGift", "Minigame/X_GOLD",
            Math.Floor(Road.GetGoldForEnemyAtMaximumLevel() * GameRandom.Range(4, 7)), amount => Road.EarnGold(amount));

    static Blessing Runes() => Goods("Skills/runeGift", "Minigame/X_RUNE", GameRandom.Range(1, 4), Road.EarnRune);
    static Blessing KeyFragments() => Goods("Skills/fragmentsGift", "Minigame/X_KEY_FRAGMENT",
        GameRandom.Range(1, 4), amount => Road.EarnKeyFragments((int)amount));

    static Blessing Goods(string picture, string term, double amount, Action<double> earn)
    {
        const int Times = 3;
        return new(picture, Text(amount), Text(amount * Times), () => earn(amount), () => earn(amount * Times));

        string Text(double amount) => "+" + Texts.Get(term, GameManager.ToScientificString(amount));
    }

    // ---- The popup ----

    void ShowOpened()
    {
        blessingImage.sprite = opened!.Picture;
        bonusPopupText.text = isBetter ? opened.BetterText : opened.Text;
        bonusPopupDoubledText.text = isBetter ? Texts.Get("Minigame/Advanced blessing activated!") : opened.BetterText;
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
        ShowOpened();
    }

    /// <summary>Works only once, even if the player taps again while the popup fades out.</summary>
    public void Activate()
    {
        if (opened is not { } blessing)
            return;
        opened = null;
        AudioManager.Click();
        bonusPopupGO.Vanish();
        Road.statsManager.IncreaseStat(isBetter ? StatsManager.DoubleBlessingReceived : StatsManager.BlessingReceived, 1);
        Road.dailyQuestManager.AddAmount(1, isBetter ? DailyQuest.QuestType.COLLECT_DOUBLE_BLESS_AMOUNT : DailyQuest.QuestType.COLLECT_BLESS_AMOUNT);
        (isBetter ? blessing.GiveBetter : blessing.Give)();
    }
}
