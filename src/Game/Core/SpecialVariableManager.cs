namespace Pell2;

/// <summary>Story flags that many systems use: companions who joined, broken statues, items that can be bought only once.</summary>
public class SpecialVariableManager : Component
{
    public class SpecialVariableData
    {
        public bool isLevel1SecondCharacterWaked;
        public bool isLevel1SecondCharacterJoined;
        public bool isThirdCharacterJoined;
        public bool isFourthCharacterJoined;
        public bool isArcaneBoxFound;
        public bool isDailyBossUnlocked;
        public bool isLevel3EntranceKeyBought;
        public List<string> breakableStatuesBroken = [];
        public List<int> boughtOncePurchasebleItemIds = [];
    }

    const int StatuesThatOpenTheIce = 3;

    public static SpecialVariableManager? instance;

    [NotSerialized] public SpecialVariableData specialVariableData = new();

    protected override void OnCreated() => Singleton.KeepFirst(this, ref instance);

    public void LoadDataFromSave(SpecialVariableData? saved) => specialVariableData = saved ?? specialVariableData;

    /// <summary>A copy, so that later changes don't affect the save.</summary>
    public SpecialVariableData GetSpecialVariableDataForSave() => specialVariableData.Clone();

    /// <summary>The ice gate opens at a click once enough statues are broken, in any level.</summary>
    public void HandleBreakableGate()
    {
        foreach (Door door in World.FindAll<Door>(includeInactive: true))
            if (door.name == "IceGate")
                door.openType = IsAllBreakableStatueBreaked() ? Door.OpenType.CLICK : Door.OpenType.LEVER;
        foreach (Statue statue in World.FindAll<Statue>(includeInactive: true))
            statue.UpdateLook();
        World.FindFirst<CrackingIce>()?.Show(specialVariableData.breakableStatuesBroken.Count);
    }

    public bool IsAllBreakableStatueBreaked() => specialVariableData.breakableStatuesBroken.Count >= StatuesThatOpenTheIce;

    public void BreakableStatueBreaked(string statue)
    {
        if (!specialVariableData.breakableStatuesBroken.Contains(statue))
            specialVariableData.breakableStatuesBroken.Add(statue);
        HandleBreakableGate();
        World.FindFirst<CrackingIce>()?.Crack(specialVariableData.breakableStatuesBroken.Count);
    }

    /// <summary>Item id of the key to the graves.</summary>
    const int Level3EntranceKey = 9002;

    public void ItemBought(Item item)
    {
        specialVariableData.isLevel3EntranceKeyBought |= item.id == Level3EntranceKey;
        if (item.isBuyableOnlyOnce && IsItemAvailableToBuy(item.id))
            specialVariableData.boughtOncePurchasebleItemIds.Add(item.id);
    }

    public bool IsItemAvailableToBuy(int itemId) => itemId == Level3EntranceKey
        ? !specialVariableData.isLevel3EntranceKeyBought : !specialVariableData.boughtOncePurchasebleItemIds.Contains(itemId);
}
