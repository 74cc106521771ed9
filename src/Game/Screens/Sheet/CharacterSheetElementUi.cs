namespace Pell2;

/// <summary>A gear slot of the open party member.</summary>
public class CharacterSheetElementUi : Component
{
    CharacterSheetDropzone Place => Get<CharacterSheetDropzone>()!;

    public void UpdateElements()
    {
        Character wearer = GuiManager.instance!.openedCharacterSheet!;
        Item? item = Get<ItemDraggable>()!.item = wearer.GetItemAtSlot(Place.slotId);
        Slot slot = Get<Slot>()!;
        slot.Show(item);
        slot.cost = CombatManagerUi.GetCost(item);

        // Two-handed weapons also occupy the shield slot.
        if (item == null && Place.slotId == SlotId.SHIELD && EquipmentRules.TakesBothHands(wearer.GetEquippedWeapon()))
        {
            slot.Show(wearer.GetEquippedWeapon());
            slot.isDimmed = true;
        }
    }
}
