namespace Pell2;

/// <summary>Something that grows back, or that somebody makes anew: it gives one thing, and then rests.</summary>
public class CollectibleIngredient : Component
{
    public class Gift
    {
        [ItemId] public int item;

        /// <summary>How often it comes, compared with the others.</summary>
        public int weight = 10;
    }

    const float SecondsBetweenLooks = 1;

    [Rows("Gives")] public List<Gift> gifts = [];
    public float secondsBetweenCollectible = 4 * 60 * 60;

    /// <summary>Seen while there is something to take.</summary>
    public GameObject activeDecorationGo;

    [FilledByCode] public CollectibleIngredientData collectibleIngredientData = new();

    public bool IsReady => Cooldown.IsOver(ref collectibleIngredientData.lastCollectedDateTime, GlobalGameManager.GetCurrentDateTime(isLocal: false), secondsBetweenCollectible);

    protected override void OnEnabled() => CallRepeatedly(UpdateStatus, 0, SecondsBetweenLooks);

    protected override void OnWorldTap()
    {
        if (PlayerHousingManager.IsBusy || !WorldTap.ReachesOrSaysSo(this))
            return;
        if (!IsReady)
        {
            AudioManager2.DecorativeElelmentClick();
            FloatingTextManager.Say("UI/Be patient, nature needs time to recover its magical power.");
            return;
        }
        int item = Draw();
        if (!Bag.AddItemById(item))
            return;
        AudioManager2.UiItemPositionChange();
        Deeds.Tell(new Gathered(item));
        UpdateStateAfterLoad(GlobalGameManager.GetCurrentDateTime(isLocal: false));
        PlayerHousingManager.instance?.CollectibleElementUsed(name, collectibleIngredientData.lastCollectedDateTime);
    }

    int Draw()
    {
        int draw = GameRandom.Range(0, gifts.Sum(gift => gift.weight));
        return gifts.First(gift => (draw -= gift.weight) < 0).item;
    }

    public void UpdateStateAfterLoad(DateTime lastCollected)
    {
        collectibleIngredientData.lastCollectedDateTime = lastCollected;
        UpdateStatus();
    }

    void UpdateStatus() => activeDecorationGo.SetActive(IsReady);
}
