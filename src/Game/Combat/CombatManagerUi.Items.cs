namespace Pell2;

// Rules for using and changing items during a fight: whose turn it is, and the cost in action points.
public partial class CombatManagerUi
{
    public static Character? GetCurrentActingCharacter() => instance?.fight?.GetCurrentActingCharacter();

    /// <summary>The reason why the member whose character sheet is open can't use this item now, or null.</summary>
    public static string? GetItemRefusal(Item item)
    {
        if (!IsInCombat() || GetCurrentActingCharacter() is not { } actingCharacter)
            return null;
        if (actingCharacter != Gui.openedCharacterSheet)
            return Texts.Get("UI/NOT_THIS_CHARACTERS_TURN");
        if (!actingCharacter.IsAbleToAttack())
            return actingCharacter.GetUnableToDoThatReasonMessage();
        return actingCharacter.actionPoints < item.actionCost ? Texts.Get("UI/NOT_ENOUGH_AP") : null;
    }

    /// <summary>Action points needed to equip, unequip or use an item now. 0 outside a fight.</summary>
    public static int GetCost(Item? item) => IsInCombat() && item != null
        && (item.IsSalvagable() || item.specialAbility is Item.SpecialAbility.HEAL or Item.SpecialAbility.SkillScroll) ? item.actionCost : 0;

    /// <summary>Always true outside a fight. During a fight, it shows the reason for a refusal, or pays the action points.</summary>
    public static bool IsAbleToEquipItem(Item item)
    {
        if (GetItemRefusal(item) is { } reason)
        {
            FloatingTextManager.SayText(reason);
            return false;
        }
        if (IsInCombat())
            GetCurrentActingCharacter()?.ItemEquipped(item);
        return true;
    }
}
