namespace Pell2;

/// <summary>A plant or other object that gives an item and is empty for a while afterwards.</summary>
public class CollectibleIngredient : Component
{
    public class Gift
    {
        [ItemId] public int item;

        /// <summary>Relative chance.</summary>
        public int weight = 10;
    }

    const float UpdateIntervalSeconds = 1;

    [ListElement("Gives")] public List<Gift> gifts = [];
    public float secondsBetweenCollectible = 4 * 60 * 60;

    /// <summary>Visible while an item is available.</summary>
    public GameObject activeDecorationGo;

    [NotSerialized] public CollectibleIngredientData collectibleIngredientData = new();

    public bool IsReady => Cooldown.IsOver(ref collectibleIngredientData.lastCollectedDateTime,
        GlobalGameManager.GetCurrentDateTime(isLocal: false), secondsBetweenCollectible);

    protected override void OnEnabled() => CallRepeatedly(UpdateStatus, 0, UpdateIntervalSeconds);

    protected override void OnWorldTap()
    {
        if (PlayerHousingManager.IsBusy || !WorldTap.IsInRangeOrNotify(this))
            return;
        if (!IsReady)
        {
            AudioManager2.DecorativeElelmentClick();
            FloatingTextManager.Say("UI/Be patient, nature needs time to recover its magical power.");
            return;
        }
        int itemId = DrawItem();
        if (!Bag.AddItemById(itemId))
            return;
        AudioManager2.UiItemPositionChange();
        GameEvents.Raise(new Gathered(itemId));
        UpdateStateAfterLoad(GlobalGameManager.GetCurrentDateTime(isLocal: false));
        PlayerHousingManager.instance?.CollectibleElementUsed(name, collectibleIngredientData.lastCollectedDateTime);
    }

    int DrawItem()
    {
        int roll = GameRandom.Range(0, gifts.Sum(gift => gift.weight));
        return gifts.First(gift => (roll -= gift.weight) < 0).item;
    }

    public void UpdateStateAfterLoad(DateTime lastCollected)
    {
        collectibleIngredientData.lastCollectedDateTime = lastCollected;
        UpdateStatus();
    }

    void UpdateStatus() => activeDecorationGo.SetActive(IsReady);
}
