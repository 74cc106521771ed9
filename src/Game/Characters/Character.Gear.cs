namespace Pell2;

/// <summary>Equipped items.</summary>
public partial class Character
{
    public Item? GetItemAtSlot(SlotId slotId) => itemsOnCharacter.GetValueOrDefault(slotId);
    public Item? GetEquippedWeapon() => GetItemAtSlot(SlotId.WEAPON);

    /// <summary>Has no effect on an occupied slot: remove the old item first.</summary>
    public void AddItemAtSlot(SlotId slotId, Item item)
    {
        itemsOnCharacter.TryAdd(slotId, item);
        onItemsChanged?.Invoke();
    }

    public void RemoveItemAtSlot(SlotId slotId)
    {
        itemsOnCharacter.Remove(slotId);
        ClampHealth();
        onItemsChanged?.Invoke();
    }

    /// <summary>Replaces an item with an improved copy.</summary>
    public void ExchangeItemAtSlot(SlotId slotId, Item improvedItem)
    {
        itemsOnCharacter[slotId] = improvedItem;
        onItemsChanged?.Invoke();
    }

    /// <summary>Picture of the whole figure with its weapon and shield.</summary>
    public string GetFigurePicture() =>
        string.Join(' ',
            [$"Figures/{avatarImage}", .. ((SlotId[])[SlotId.WEAPON, SlotId.SHIELD]).Select(GetItemAtSlot).Select(PartInHand).OfType<string>()]);

    /// <summary>Figures have one picture part per weapon type. The type is the first word of the item's picture name.</summary>
    static string? PartInHand(Item? item) => item?.image.Split('_')[0].ToLowerInvariant() switch
    {
        "bow"    => "bow-upright",
        "club"   => "mace",
        "hammer" => "war-hammer",
        var kind and ("axe" or "shield" or "spear" or "staff" or "sword" or "wand") => kind,
        _        => null,
    };

    public int GetGearScore() => itemsOnCharacter.Values.Sum(item => item.GetGearScore());

    /// <summary>Damage of a weapon when this character uses it.</summary>
    public List<ItemDamage> GetScaledItemDamages(Item item)
    {
        List<ItemDamage> damages = item.GetItemDamages();
        if (item.itemAttributeScale is CharacterAttribute.Strength or CharacterAttribute.Intelligence)
        {
            int attributeBonus = GetCalculatedAttribute(item.itemAttributeScale) - 50;
            foreach (ItemDamage damage in damages)
            {
                damage.damageMin += (int)MathF.Floor(attributeBonus * 0.06f);
                damage.damageMax += (int)MathF.Floor(attributeBonus * 0.07f);
            }
        }
        int mastery = GetWeaponMastery(item);
        foreach (ItemDamage damage in damages)
        {
            ChangeDamage(mastery, ref damage.damageMin, ref damage.damageMax);
            AddBoostedImpact(ref damage.damageMin, ref damage.damageMax);
        }
        return damages;
    }

    /// <summary>Raises the minimum by a percentage, and the maximum by the same percentage of the new minimum.</summary>
    public void AddBoostedImpact(ref int damageMin, ref int damageMax)
    {
        foreach (StatusEffect.BoostedImpact effect in Active<StatusEffect.BoostedImpact>())
        {
            float fraction = effect.value1 / 100f;
            damageMin += (int)(fraction * damageMin);
            damageMax += (int)(fraction * damageMin);
        }
    }

    public string GetWeaponDamageSumText()
    {
        if (GetEquippedWeapon() is not { } weapon)
            return "0";
        List<ItemDamage> damages = GetScaledItemDamages(weapon);
        return $"{damages.Sum(damage => damage.damageMin)}-{damages.Sum(damage => damage.damageMax)}";
    }

    // ---- Action points for items in a fight; callers must check that there are enough ----

    public void ItemUsed(Item item) => actionPoints -= item.actionCost;
    public void ItemEquipped(Item item) => actionPoints -= item.actionCost;
}
