namespace Pell2;

// What a fight has to say about drinking, eating and changing clothes: whose turn it is, and what it costs.
public partial class CombatManagerUi
{
    public static Character? GetCurrentActingCharacter() => instance?.fight?.GetCurrentActingCharacter();

    /// <summary>Why the member whose sheet is open can't use this item now, or null.</summary>
    public static string? GetItemRefusal(Item item)
    {
        if (!IsInCombat() || GetCurrentActingCharacter() is not { } acting)
            return null;
        if (acting != GuiManager.instance!.openedCharacterSheet)
            return Texts.Get("UI/NOT_THIS_CHARACTERS_TURN");
        if (!acting.IsAbleToAttack())
            return acting.GetUnableToDoThatReasonMessage();
        return acting.actionPoints < item.actionCost ? Texts.Get("UI/NOT_ENOUGH_AP") : null;
    }

    /// <summary>The action points that it takes to put an item on, take it off or use it just now. Outside a fight that is free.</summary>
    public static int GetCost(Item? item) => IsInCombat() && item != null
        && (item.IsSalvagable() || item.specialAbility is Item.SpecialAbility.HEAL or Item.SpecialAbility.SkillScroll) ? item.actionCost : 0;

    /// <summary>Outside a fight always. In a fight it refuses with a reason, or takes the points.</summary>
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
