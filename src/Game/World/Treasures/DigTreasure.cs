namespace Pell2;

/// <summary>A buried treasure. A map shows where it is, but a shovel is enough to dig it up.</summary>
public class DigTreasure : Component, IItemTarget, ITapRange
{
    public float TapRange => WorldTap.NextCellRange;

    public int treasureId;
    [ListElement("Loot")] public List<LootElement> lootElements = [];
    public int goldAmount;

    /// <summary>Cross on the minimap.</summary>
    public GameObject minimapPoiGo;
    public GameObject beforeLootGo, afterLootGo;
    public Effect? digParticleSystem;

    protected override void OnFirstFrame() => SetVisualState();

    public bool IsOpened() => Game.digTreasuresManager.IsOpened(treasureId);

    public void SetVisualState()
    {
        minimapPoiGo.SetActive(Game.digTreasuresManager.IsMapFound(treasureId) && !IsOpened());
        beforeLootGo.SetActive(!IsOpened());
        afterLootGo.SetActive(IsOpened());
        MinimapManager.instance?.Redraw();
    }

    protected override void OnWorldTap()
    {
        if (WorldTap.IsInRange(this) && Game.digTreasuresManager.IsMapFound(treasureId) && !IsOpened())
            FloatingTextManager.Say("UI/NEED_A_SHOVEL");
    }

    public ItemTargetKind itemTargetKind => ItemTargetKind.Trigger;

    public bool UseItem(Item item)
    {
        if (item.id != WorldDragAndDrop.Shovel)
            return false;
        if (IsOpened())
            FloatingTextManager.Say("UI/ALREADY_DUG_UP");
        else
            DigUp();
        return true;
    }

    void DigUp()
    {
        AudioManager2.PlayAt(this, "world/dig");
        if (!Loot.Take(lootElements, goldAmount))
            return;
        AudioManager2.DropPickup();
        Game.digTreasuresManager.TreasureDiggedOut(treasureId);
        digParticleSystem?.Play();
        SetVisualState();
    }
}
