namespace MinigameClicker;

/// <summary>All that it could have been runs past, and stops at what it is. That piece is owned from the first moment on.</summary>
public class CraftingRoll : Component
{
    const int Cells = 40, WonCell = 6;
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
        for (int i = 0; i < Cells; i++)
            craftingRollItem.Copy<Slot>(craftingRollPanel).Show(i == WonCell ? won : GameManager.instance!.itemManager.GetRandomItem());

        craftingRollAcceptOverlayGO.gameObject.SetActive(false);
        craftingRollStripGO.Appear(0);
        craftingRollOverlayGO.Appear();

        // From the strip's lower end up to the cell, which rarely stops right in the middle.
        Widget strip = craftingRollPanel.Get<Widget>()!;
        float window = craftingRollStripGO.Get<Widget>()!.currentSize.Y;
        float stop = (WonCell + 0.5f) * CellSize - window / 2 + GameRandom.ForShow.Range(-0.4f, 0.4f) * CellSize;
        Tween.StopAll(strip);
        strip.position = new(0, Cells * CellSize - window);
        strip.MoveTo(new(0, stop), Seconds).With(Ease.QuadOut).Then(ShowPiece);
    }

    void ShowPiece()
    {
        AudioManager.WindowAppear();
        craftingRollStripGO.Vanish(after: 0.4f);
        craftingRollAcceptOverlayGO.Appear().After(0.6f);
    }

    /// <summary>At any time: nothing is lost by it.</summary>
    public void CloseCraftingRollOverlay()
    {
        AudioManager.Click();
        Tween.StopAll(craftingRollPanel.Get<Widget>()!);
        craftingRollOverlayGO.Vanish();
    }
}
