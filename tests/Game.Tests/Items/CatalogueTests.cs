namespace Game.Tests;

public class CatalogueTests
{
    readonly ItemManager catalogue = new();

    [Test]
    public void ItemsAreFoundByIdAndKind()
    {
        Item first = catalogue.items[0], last = catalogue.items[^1];
        Assert.That(catalogue.GetItemsByIds([first.id, 999, last.id]), Is.EqualTo(new[] { first, null, last }));
        Assert.That(catalogue.GetItemsByItemType(Item.ItemType.ENEMY_SOUL).Select(soul => soul.id), Is.EqualTo(Enumerable.Range(70000, 9)));
        Assert.That(catalogue.GetItemsByItemType(Item.ItemType.KEY).Select(key => key.id), Is.SupersetOf(new[] { 9000, 20010 }).And.No.Member(9008));
    }

    [Test]
    public void EveryItemHasItsTexts()
    {
        new ContentFiles().LoadTexts();
        Assert.That(catalogue.items.SelectMany(Terms).Distinct().Where(term => !Texts.Exists(term)), Is.Empty);

        static IEnumerable<string> Terms(Item item)
        {
            yield return $"Item/{item.name}";
            if (item.descId != 0)
                yield return $"ItemDesc/Item_{item.descId}";
            else if (item.specialAbility is Item.SpecialAbility.READABLE_BOOK or Item.SpecialAbility.READABLE_RECIPE_BOOK)
                yield return $"ItemDesc/Item_{item.id}";
            if (item.specialAbilityStringValue != "")
                yield return item.specialAbility switch
                {
                    Item.SpecialAbility.KEY => $"Level/{item.specialAbilityStringValue}",
                    Item.SpecialAbility.SkillBook or Item.SpecialAbility.SkillScroll => $"Skill/{item.specialAbilityStringValue}",
                    _ => $"Recipes/{item.specialAbilityStringValue}",
                };
        }
    }

    [Test]
    public void SavedItemsUseTheCatalogueAndGearUsesItsOwnValues()
    {
        var potion = new Item { id = 7000, isStackable = false, isSellable = false };
        var ring = new Item { id = 7000, isGenerated = true, itemType = Item.ItemType.RING };

        Assert.That((potion.IsStackable(), potion.IsSellable(), potion.GetItemType()), Is.EqualTo((true, true, Item.ItemType.CONSUMABLE)));
        Assert.That((ring.IsStackable(), ring.GetItemType()), Is.EqualTo((false, Item.ItemType.RING)));
    }

    /// <summary>It may come from a save file of a newer version.</summary>
    [Test]
    public void UnknownItemUsesItsOwnValuesAndIsLoggedOnce()
    {
        var lines = new List<LogLine>();
        Log.Written += lines.Add;
        var relic = new Item { id = 123456, name = "Relic", isStackable = true, sellValue = 70, itemType = Item.ItemType.PROPS };

        Assert.That((relic.IsStackable(), relic.GetItemType(), relic.GetSellValue(), relic.GetSellValueForBuy()),
            Is.EqualTo((true, Item.ItemType.PROPS, 70, 235)));
        Log.Written -= lines.Add;
        Assert.That(lines.Select(line => line.Text), Has.One.Contains("123456"));
    }
}
