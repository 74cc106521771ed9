namespace Pell2;

/// <summary>What somebody wears and wields.</summary>
public partial class Character
{
    public Item? GetItemAtSlot(SlotId slotId) => itemsOnCharacter.GetValueOrDefault(slotId);
    public Item? GetEquippedWeapon() => GetItemAtSlot(SlotId.WEAPON);

    /// <summary>Only into an empty slot: take the old item off first.</summary>
    public void AddItemAtSlot(SlotId slotId, Item item)
    {
        itemsOnCharacter.TryAdd(slotId, item);
        onItemsChanged?.Invoke();
    }

    public void RemoveItemAtSlot(SlotId slotId)
    {
        itemsOnCharacter.Remove(slotId);
        KeepHealthInBounds();
        onItemsChanged?.Invoke();
    }

    /// <summary>The same piece, only better.</summary>
    public void ExchangeItemAtSlot(SlotId slotId, Item better)
    {
        itemsOnCharacter[slotId] = better;
        onItemsChanged?.Invoke();
    }

    /// <summary>The whole person, with weapon and shield in hand.</summary>
    public string GetFigurePicture() =>
        string.Join(' ', [$"Figures/{avatarImage}", .. ((SlotId[])[SlotId.WEAPON, SlotId.SHIELD]).Select(GetItemAtSlot).Select(PartInHand).OfType<string>()]);

    /// <summary>Figures know one of each kind, so the picture of the item tells enough.</summary>
    static string? PartInHand(Item? item) => item?.image.Split('_')[0].ToLowerInvariant() switch
    {
        "bow"    => "bow-upright",
        "club"   => "mace",
        "hammer" => "war-hammer",
        var kind and ("axe" or "shield" or "spear" or "staff" or "sword" or "wand") => kind,
        _        => null,
    };

    public int GetGearScore() => itemsOnCharacter.Values.Sum(item => item.GetGearScore());

    /// <summary>The damage of a weapon in these hands.</summary>
    public List<ItemDamage> GetScaledItemDamages(Item item)
    {
        List<ItemDamage> damages = item.GetItemDamages();
        if (item.itemAttributeScale is CharacterAttribute.Strength or CharacterAttribute.Intelligence)
        {
            int aboveAverage = GetCalculatedAttribute(item.itemAttributeScale) - 50;
            foreach (ItemDamage damage in damages)
            {
                damage.damageMin += (int)MathF.Floor(aboveAverage * 0.06f);
                damage.damageMax += (int)MathF.Floor(aboveAverage * 0.07f);
            }
        }
        foreach (ItemDamage damage in damages)
            AddBoostedImpact(ref damage.damageMin, ref damage.damageMax);
        return damages;
    }

    /// <summary>Both ends gain the same share of the raised lower end.</summary>
    public void AddBoostedImpact(ref int damageMin, ref int damageMax)
    {
        foreach (StatusEffect.BoostedImpact effect in Active<StatusEffect.BoostedImpact>())
        {
            float share = effect.value1 / 100f;
            damageMin += (int)(share * damageMin);
            damageMax += (int)(share * damageMin);
        }
    }

    public string GetWeaponDamageSumText()
    {
        if (GetEquippedWeapon() is not { } weapon)
            return "0";
        List<ItemDamage> damages = GetScaledItemDamages(weapon);
        return $"{damages.Sum(damage => damage.damageMin)}-{damages.Sum(damage => damage.damageMax)}";
    }

    // ---- Items cost action points in a fight; whoever offers them asks first whether there are enough ----

    public void ItemUsed(Item item) => actionPoints -= item.actionCost;
    public void ItemEquipped(Item item) => actionPoints -= item.actionCost;
}
