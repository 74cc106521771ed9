namespace MinigameClicker;

/// <summary>What one owns, at the top of the screen.</summary>
public class PurseUi : Component
{
    public Text goldAmountText;

    protected override void OnFirstFrame()
    {
        GameManager.instance!.GoldChanged += UpdateCurrenciesText;
        UpdateCurrenciesText();
    }

    void UpdateCurrenciesText() => goldAmountText.text = GameManager.ToScientificString(GameManager.instance!.goldAmount, noDecimalPlaces: true);
}
