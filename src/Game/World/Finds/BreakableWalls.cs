namespace Pell2;

/// <summary>A cracked wall that the right tool destroys.</summary>
public class DamagedWall : Component, IItemTarget, ITapRange
{
    public float TapRange => 7;

    [ItemId] public int requiredItemId;
    public GameObject wallGo, rubbleGo;
    public Effect? particles;
    [SoundName] public string breakSound = "world/wall breaks";

    [NotSerialized] public DamagedWallData damagedWallData = new();

    protected override void OnCreated() => rubbleGo.SetActive(false);

    public ItemTargetKind itemTargetKind => ItemTargetKind.DamagedWall;

    public bool UseItem(Item item)
    {
        if (damagedWallData.isOpened)
            return false;
        if (item.id != requiredItemId)
        {
            FloatingTextManager.Say("UI/Nothing happened.");
            return false;
        }
        AudioManager2.PlayAt(this, breakSound);
        particles?.Play();
        UpdateStateAfterLoad(isOpened: true);
        return true;
    }

    protected override void OnWorldTap()
    {
        if (!damagedWallData.isOpened && WorldTap.IsInRange(this))
            FloatingTextManager.Say("Dynamic/CrackedWall", 2.5f);
    }

    public void UpdateStateAfterLoad(bool isOpened)
    {
        damagedWallData.isOpened = isOpened;
        wallGo.SetActive(!isOpened);
        rubbleGo.SetActive(isOpened);
    }
}

/// <summary>A wooden wall that only breaks through an event of the story.</summary>
public class BreakableWoodWall : Component, ITapRange
{
    public float TapRange => 5.5f;

    public GameObject notBreakedGo, breakedGo;
    [SoundName] public string breakSound = "world/wood breaks";

    [NotSerialized] public BreakableWoodWallData breakableWoodWallData = new();

    protected override void OnCreated() => breakedGo.SetActive(false);

    protected override void OnWorldTap()
    {
        if (!breakableWoodWallData.isBreaked && WorldTap.IsInRange(this))
            FloatingTextManager.Say("Dynamic/Made of ancient hardwood, weapons can't break it.");
    }

    public void Break()
    {
        if (breakableWoodWallData.isBreaked)
            return;
        AudioManager2.PlayAt(this, breakSound);
        SetStateFromSave(isBreaked: true);
    }

    public void SetStateFromSave(bool isBreaked)
    {
        breakableWoodWallData.isBreaked = isBreaked;
        notBreakedGo.SetActive(!isBreaked);
        breakedGo.SetActive(isBreaked);
    }
}
