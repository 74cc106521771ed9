namespace MinigameClicker;

/// <summary>Gold, gems, runes, chests and keys at the top of the screen.</summary>
public class CurrencyUi : Component
{
    public Text goldAmountText, gemAmountText, runeAmountText, chestAmountText, keyAmountText;

    protected override void OnFirstFrame()
    {
        Clicker.GoldChanged += UpdateCurrenciesText;
        Clicker.TreasureChanged += UpdateCurrenciesText;
        UpdateCurrenciesText();
    }

    void UpdateCurrenciesText()
    {
        goldAmountText.text = GameManager.ToScientificString(Clicker.goldAmount, noDecimalPlaces: true);
        gemAmountText.text = GameManager.ToScientificString(Clicker.gemAmount);
        runeAmountText.text = GameManager.ToScientificString(Clicker.runeAmount);
        chestAmountText.text = $"{Clicker.droppedChestRewards.Count}";
        keyAmountText.text = $"{Clicker.droppedKeys.Count}";
    }
}
