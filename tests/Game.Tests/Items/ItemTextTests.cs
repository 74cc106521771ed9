using static Pell2.BaseSkill.DamageType;
using static Pell2.Bonus;
using static Pell2.CharacterAttribute;
using static Pell2.Item.Rarity;

namespace Game.Tests;

public class ItemTextTests
{
    static Item GetItem(int id) => ItemManager.Catalogue.GetItemById(id)!;

    [Test]
    public void GearShowsItsRarityAndUpgrades()
    {
        var helm = new Item { isGenerated = true, itemType = Item.ItemType.HAT, rarity = EPIC, name = "Frozen Helm", tier = 2 };

        Assert.That(helm.GetColoredName(), Is.EqualTo("<color=#a335eeff>Frozen Helm</color> +2"));
        Assert.That(helm.GetColoredRarity(), Is.EqualTo("<color=#a335eeff>Epic</color>"));
    }

    //        id     name
    [TestCase(9016,  "Sapphire")]
    [TestCase(301,   "Burning Touch")]
    [TestCase(70004, "Soul - Ork")]
    [TestCase(71003, "Treasure Map 3")]
    [TestCase(2007,  "Recipe - <color=#E735BEff>Four to One</color> ")]
    public void ItemsOtherThanGearShowTheirName(int id, string name) => Assert.That(GetItem(id).GetColoredName(), Is.EqualTo(name));

    [Test]
    public void EachBonusHasItsOwnLine()
    {
        var ring = new Item
        {
            isGenerated = true, itemType = Item.ItemType.RING, rarity = EPIC, tier = 2,
            additionalAbilities = [Health(50), Add(Luck, 12.6f), Percent(AbilityType.Fire, 10), PercentOfAllAttributes(1.25f)],
            resistances = new() { [FIRE] = 5 },
        };

        Assert.That(ring.GetAdditionalAbilitiesText(), Is.EqualTo("""
            + 55 Health
            + 16 Luck
            + 10.0% Fire
            + 1.3% to all attributes
            + 5.7% Fire resistance

            """));
        Assert.That(GetItem(110).GetAdditionalAbilitiesText(), Is.EqualTo("+ 3 Luck (fights: 2)\n+ 2 Strength (fights: 2)\n"));
        Assert.That(new Item().GetAdditionalAbilitiesText(), Is.Empty);
    }

    [Test]
    public void DescriptionsSayWhatAKeyOpensAndWhatABookTeaches()
    {
        Assert.That(GetItem(9021).GetDescription(), Does.EndWith("\n\n<color=#67E6FF>Cirrane</color>"));
        Assert.That(GetItem(301).GetDescription(), Does.Contain("Action points: ").And.EndsWith("Use the book to learn the skill."));
        Assert.That(GetItem(900).GetDescription(), Does.Contain("Action points: 2\n").And.EndsWith("It works once."));
        Assert.That(GetItem(200).GetDescription(), Is.Empty);
    }

    [Test]
    public void TreasureMapSaysWhetherTheTreasureWasFound()
    {
        TestGame.InCorridor("");
        Item map = GetItem(71003);
        Assert.That(map.GetDescription(), Does.Not.Contain("already"));

        GameManager.instance!.digTreasuresManager.TreasureDiggedOut(3);
        Assert.That(map.GetDescription(), Does.Contain("already"));
    }

    //        shown at        id     has                  lacks
    [TestCase("inventory",    60003, "+ 6 Strength",      "n/a")]
    [TestCase("inventory",    9000,  "Value: can't be sold",  "Gear score")]
    [TestCase("inventory",    50,    "Gear score: ",      "Defence")]
    [TestCase("npcInventory", 53,    "Defence: 18",       "Gear score")]
    public void SummaryDependsOnItemAndPanel(string showAt, int id, string contained, string missing) =>
        Assert.That(GetItem(id).GetMainDescription(showAt), Does.Contain(contained).And.Not.Contain(missing));
}
