namespace MinigameClicker;

/// <summary>Animation after crafting: a strip of random items scrolls past and stops at the new one, which the player owns from the start.</summary>
public class CraftingRoll : Component
{
    const int CellCount = 40, WonCell = 6;
    const float CellSize = 150, Seconds = 3;

    public Fader craftingRollOverlayGO, craftingRollStripGO, craftingRollAcceptOverlayGO;
    public GameObject craftingRollPanel;
    public Template craftingRollItem;
    public Slot acceptOverlayItemImage;
    public Text acceptOverlayItemName, acceptOverlayItemRarity, acceptOverlayItemDescription;

    public void Show(Item won)
    {
        acceptOverlayItemImage.Show(won);
        acceptOverlayItemName.text = won.GetColoredName();
        acceptOverlayItemRarity.text = won.GetColoredRarity();
        acceptOverlayItemDescription.text = won.GetDescription();

        craftingRollPanel.RemoveChildren();
        for (int i = 0; i < CellCount; i++)
            craftingRollItem.Copy<Slot>(craftingRollPanel).Show(i == WonCell ? won : Clicker.itemManager.GetRandomItem());

        craftingRollAcceptOverlayGO.gameObject.SetActive(false);
        craftingRollStripGO.Appear(0);
        craftingRollOverlayGO.Appear();

        // Scrolls from the lower end of the strip to the item, and stops at a random offset from the middle of its cell.
        Widget strip = craftingRollPanel.Get<Widget>()!;
        float windowHeight = craftingRollStripGO.Get<Widget>()!.currentSize.Y;
        float stopOffset = (WonCell + 0.5f) * CellSize - windowHeight / 2 + GameRandom.Cosmetic.Range(-0.4f, 0.4f) * CellSize;
        Tween.StopAll(strip);
        strip.position = new(0, CellCount * CellSize - windowHeight);
        strip.MoveTo(new(0, stopOffset), Seconds).With(Ease.QuadOut).Then(ShowWonItem);
    }

    void ShowWonItem()
    {
        AudioManager.WindowAppear();
        craftingRollStripGO.Vanish(after: 0.4f);
        craftingRollAcceptOverlayGO.Appear().After(0.6f);
    }

    /// <summary>Can be closed at any time, because the player owns the item already.</summary>
    public void CloseCraftingRollOverlay()
    {
        AudioManager.Click();
        Tween.StopAll(craftingRollPanel.Get<Widget>()!);
        craftingRollOverlayGO.Vanish();
    }
}
