namespace Pell2;

/// <summary>A gear slot of the open party member.</summary>
public class CharacterSheetElementUi : Component
{
    CharacterSheetDropzone Dropzone => Get<CharacterSheetDropzone>()!;

    public void UpdateElements()
    {
        Character member = Gui.openedCharacterSheet!;
        Item? item = Get<ItemDraggable>()!.item = member.GetItemAtSlot(Dropzone.slotId);
        Slot slot = Get<Slot>()!;
        slot.Show(item);
        slot.cost = CombatManagerUi.GetCost(item);

        // Two-handed weapons also occupy the shield slot.
        if (item == null && Dropzone.slotId == SlotId.SHIELD && EquipmentRules.TakesBothHands(member.GetEquippedWeapon()))
        {
            slot.Show(member.GetEquippedWeapon());
            slot.isDimmed = true;
        }
    }
}
