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

    IEnumerable<CompanionUI> Rows => companionsParentGO.Children.Select(child => child.Get<CompanionUI>()!);

    protected override void OnCreated() => Singleton.KeepNewest(this, ref instance);

    protected override void OnFirstFrame()
    {
        InitCompanions();
        Clicker.GoldChanged += UpdateCompanionsUIs;
        Clicker.spellManager.Changed += UpdateCompanionsUIs;
    }

    /// <summary>Shows all companions up to the last hired one, because skipped ones can still be hired.</summary>
    public void InitCompanions()
    {
        companionsParentGO.RemoveChildren();
        int lastHired = Clicker.companions.FindLastIndex(companion => companion.IsHired);
        foreach (Companion companion in Clicker.companions.Take(Math.Max(lastHired, 1) + 1))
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
        CompanionUI lastRow = Rows.Last();
        while (lastRow.companion.id + 1 < Clicker.companions.Count
            && (lastRow.companion.IsHired || lastRow.companion.GetLevelCostAt(0) <= Clicker.goldAmount))
            lastRow = AddRow(Clicker.companions[lastRow.companion.id + 1]);
    }

    public void UpdateCompanionsUIs()
    {
        CheckForNewCompanionToShow();
        CompanionUI? lastAffordable = Rows.LastOrDefault(row => row.IsAffordable);
        foreach (CompanionUI row in Rows)
        {
            row.UpdateButtonTexts();
            row.UpdateButtonStatus(isBright: row == lastAffordable);
        }
        companionBuyMultiplierButton.text = $"x{companionBuyMultiplierState}";
        tapDamageText.text = Texts.Get("Minigame/TAP_X", GameManager.ToScientificString(Clicker.GetClickDamage()));
        dpsText.text = Texts.Get("Minigame/COMPANIONS_X", GameManager.ToScientificString(Clicker.GetDps()));
    }

    public void CompanionBuyMultiplierClick()
    {
        AudioManager.Click();
        companionBuyMultiplierState = companionBuyMultiplierState switch { 1 => 10, 10 => 100, _ => 1 };
        UpdateCompanionsUIs();
    }
}
