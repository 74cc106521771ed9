namespace MinigameClicker;

/// <summary>Panel that shows what a rebirth would bring, and starts it.</summary>
public class RebirthUIManager : Component
{
    public Text currentLifeStonesText, nextRebirthText;
    public Button activateRebirthButton;

    static RebirthManager Rebirths => Clicker.rebirthManager;

    public void UpdateRebirthTexts()
    {
        int stones = Rebirths.GetLifeStoneCountForCompanions();
        currentLifeStonesText.text = Lines(
            ("Minigame/Life stones", Texts.Amount(Rebirths.lifeStoneOwned)),
            ("Minigame/Current DPS boost", Texts.Percent(Rebirths.GetAdditionalDpsPercentage())));
        nextRebirthText.text = Lines(
            ("Minigame/Companion levels", Texts.Amount(Rebirths.GetCompanionLevelSum())),
            ("Minigame/One life stone cost", Texts.Amount(RebirthManager.OneLifeStoneCost))) + "\n" + Texts.Get("Minigame/ACTIVATE_X", stones);
        activateRebirthButton.isBright = stones > 0;
    }

    static string Lines(params (string term, string value)[] lines) =>
        string.Join('\n', lines.Select(line => $"{Texts.Get(line.term)}: {line.value}"));

    /// <summary>Asks for confirmation if the rebirth gives no life stones, or if chests would be lost.</summary>
    public void ActivateRebirthButtonPress()
    {
        AudioManager.Click();
        List<string> warnings = [];
        if (Rebirths.GetLifeStoneCountForCompanions() == 0)
            warnings.Add(Texts.Get("Minigame/ACTIVATE_X", 0));
        if (RebirthManager.IsAnyChestWaiting())
            warnings.Add(Texts.Get("Minigame/REBIRTH_CHESTS"));
        if (warnings.Count == 0)
            StartRebirth();
        else
            Clicker.popups.Ask(string.Join("\n\n", warnings), "Minigame/REBIRTH_BEGIN", StartRebirth);
    }

    void StartRebirth()
    {
        Rebirths.Rebirth();
        MenuUi.instance!.MenuSwitchToCompanions();   // the rebirth panel is of no use for a long time now
    }
}
