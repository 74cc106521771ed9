namespace MinigameClicker;

/// <summary>The list of companions below the fight: those that are hired or have been affordable, and the next one.</summary>
public class CompanionsPanel : Component
{
    public static CompanionsPanel? instance;

    public GameObject companionsParentGO;
    public Template companionRow;
    public Text dpsText, tapDamageText;
    public Button companionBuyMultiplierButton;

    /// <summary>Levels per press: 1, 10 or 100.</summary>
    [NotSerialized] public int companionBuyMultiplierState = 1;

    static GameManager Road => GameManager.instance!;
    IEnumerable<CompanionUI> Rows => companionsParentGO.Children.Select(child => child.Get<CompanionUI>()!);

    protected override void OnCreated() => Singleton.KeepNewest(this, ref instance);

    protected override void OnFirstFrame()
    {
        InitCompanions();
        Road.GoldChanged += UpdateCompanionsUIs;
        Road.spellManager.Changed += UpdateCompanionsUIs;
    }

    /// <summary>Shows all companions up to the last hired one, because skipped ones can still be hired.</summary>
    public void InitCompanions()
    {
        companionsParentGO.RemoveChildren();
        int lastHired = Road.companions.FindLastIndex(companion => companion.IsHired);
        foreach (Companion companion in Road.companions.Take(Math.Max(lastHired, 1) + 1))
            AddRow(companion);
        UpdateCompanionsUIs();
    }

    CompanionUI AddRow(Companion companion)
    {
        CompanionUI row = companionRow.Copy<CompanionUI>(companionsParentGO);
        row.Init(companion);
        return row;
    }

    void CheckForNewCompanionToShow()
    {
        CompanionUI last = Rows.Last();
        while (last.companion.id + 1 < Road.companions.Count && (last.companion.IsHired || last.companion.GetLevelCostAt(0) <= Road.goldAmount))
            last = AddRow(Road.companions[last.companion.id + 1]);
    }

    public void UpdateCompanionsUIs()
    {
        CheckForNewCompanionToShow();
        CompanionUI? best = Rows.LastOrDefault(row => row.IsAffordable);
        foreach (CompanionUI row in Rows)
        {
            row.UpdateButtonTexts();
            row.UpdateButtonStatus(isBright: row == best);
        }
        companionBuyMultiplierButton.text = $"x{companionBuyMultiplierState}";
        tapDamageText.text = Texts.Get("Minigame/TAP_X", GameManager.ToScientificString(Road.GetClickDamage()));
        dpsText.text = Texts.Get("Minigame/COMPANIONS_X", GameManager.ToScientificString(Road.GetDps()));
    }

    public void CompanionBuyMultiplierClick()
    {
        AudioManager.Click();
        companionBuyMultiplierState = companionBuyMultiplierState switch { 1 => 10, 10 => 100, _ => 1 };
        UpdateCompanionsUIs();
    }
}
