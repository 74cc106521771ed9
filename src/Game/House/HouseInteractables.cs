namespace Pell2;

/// <summary>A usable object in the house, such as the forge or the storage chest. It can't be used while the house is being edited.</summary>
public abstract class HouseInteractable : Component, ITapRange
{
    public float TapRange => WorldTap.NextCellRange;

    /// <summary>True if it can also be used in a friend's house.</summary>
    protected virtual bool IsForGuests => false;

    protected override void OnWorldTap()
    {
        PlayerHousingManager house = PlayerHousingManager.instance!;
        if (!house.isInEditorMode && (IsForGuests || !house.isHouseViewingInProgress) && WorldTap.IsInRangeOrNotify(this))
            Use(house);
    }

    protected abstract void Use(PlayerHousingManager house);
}

public class PlayerHousingChangeName : HouseInteractable
{
    protected override void Use(PlayerHousingManager house) => house.OpenSettingsButtonClick();
}

public class PlayerHousingMusicSelection : HouseInteractable
{
    protected override void Use(PlayerHousingManager house) => house.ChangeMusicElementClick();
}

public class PlayerHousingMagicForge : HouseInteractable
{
    protected override void Use(PlayerHousingManager house) => MagicForgeManager.instance!.OpenForgePanel();
}

public class PlayerHousingStorageChest : HouseInteractable
{
    protected override bool IsForGuests => true;
    protected override void Use(PlayerHousingManager house) => StorageChestManager.instance!.OpenStorageChestPanel();
}

public class PlayerHousingWorldMap : HouseInteractable
{
    protected override bool IsForGuests => true;
    protected override void Use(PlayerHousingManager house) => WorldMapManagerUi.instance!.OpenForTravelling();
}
