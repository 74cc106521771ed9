namespace MinigameClicker;

/// <summary>Gold, gems, runes, chests and keys at the top of the screen.</summary>
public class CurrencyUi : Component
{
    public Text goldAmountText, gemAmountText, runeAmountText, chestAmountText, keyAmountText;

    static GameManager Road => GameManager.instance!;

    protected override void OnFirstFrame()
    {
        Road.GoldChanged += UpdateCurrenciesText;
        Road.TreasureChanged += UpdateCurrenciesText;
        UpdateCurrenciesText();
    }

    void UpdateCurrenciesText()
    {
        goldAmountText.text = GameManager.ToScientificString(Road.goldAmount, noDecimalPlaces: true);
        gemAmountText.text = GameManager.ToScientificString(Road.gemAmount);
        runeAmountText.text = GameManager.ToScientificString(Road.runeAmount);
        chestAmountText.text = $"{Road.droppedChestRewards.Count}";
        keyAmountText.text = $"{Road.droppedKeys.Count}";
    }
}
