namespace Pell2;

/// <summary>One place of the opened member's gear.</summary>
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

        // A bow or a great sword takes the other hand, too.
        if (item == null && Place.slotId == SlotId.SHIELD && Wardrobe.TakesBothHands(wearer.GetEquippedWeapon()))
        {
            slot.Show(wearer.GetEquippedWeapon());
            slot.isDimmed = true;
        }
    }
}
