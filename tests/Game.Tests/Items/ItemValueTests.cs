using static Pell2.BaseSkill.DamageType;
using static Pell2.Bonus;
using static Pell2.CharacterAttribute;
using static Pell2.Item.Rarity;

namespace Game.Tests;

public class ItemValueTests
{
    static Item Gear(Item.Rarity rarity, int tier, params List<AdditionalAbility> bonuses) =>
        new() { isGenerated = true, itemType = Item.ItemType.Weapon, rarity = rarity, tier = tier, additionalAbilities = bonuses };

    [Test]
    public void GearIsWorthItsLevelTierRarityAndBonuses()
    {
        Item sword = Gear(RARE, 1, Add(Strength, 10), CriticalChance(5));
        (sword.level, sword.itemDamages, sword.resistances) = (10, [new(PHYSICAL, 8, 12)], new() { [FIRE] = 2.5f });

        Assert.That((sword.GetSellValue(), sword.GetSellValueForBuy(), sword.GetGearScore()), Is.EqualTo((205, 1105, 1128)));

        sword.isArenaItem = true;
        Assert.That(sword.GetSellValue(), Is.EqualTo(20));
    }

    //        id      sells  costs
    [TestCase(7000,   100,   335)]
    [TestCase(9002,   40,    134)]
    [TestCase(301,    2000,  20100)]   // a trader pays a third for a skill book
    public void OtherItemsAreWorthWhatTheCatalogueSays(int id, int sellPrice, int buyPrice)
    {
        var saved = new Item { id = id, sellValue = 1, specialAbility = ItemManager.Catalogue.GetItemById(id)!.specialAbility };

        Assert.That((saved.GetSellValue(), saved.GetSellValueForBuy()), Is.EqualTo((sellPrice, buyPrice)));

        saved.isArenaItem = true;
        Assert.That((saved.GetSellValue(), saved.GetSellValueForBuy()), Is.EqualTo((sellPrice / 10, (int)Math.Ceiling(buyPrice / 3.35 / 5))));
    }

    [Test]
    public void PriceOfHiddenGearHoldsUntilMidnightAndUsesNoOtherRandomNumbers()
    {
        Item ring = Gear(EPIC, 0, Add(Luck, 3));
        (ring.level, ring.isStatsHidden) = (40, true);
        ulong randomState = GameRandom.state;
        (Func<DateTime> utcNow, TimeZoneInfo zone) = (Clock.utcNow, Clock.zone);
        try
        {
            Clock.zone = TimeZoneInfo.Utc;
            int[] prices = [.. from hour in Enumerable.Range(0, 24 * 5) select PriceAt(hour)];

            Assert.That(prices.Chunk(24).Select(day => day.Distinct().Count()), Is.All.EqualTo(1));
            Assert.That(prices.Distinct().Count(), Is.GreaterThan(1));
            Assert.That(prices, Is.All.InRange(ring.GetSellValue() / 2, ring.GetSellValue() * 2));
            Assert.That(GameRandom.state, Is.EqualTo(randomState));
        }
        finally
        {
            (Clock.utcNow, Clock.zone) = (utcNow, zone);
        }

        int PriceAt(int hour)
        {
            Clock.utcNow = () => new DateTime(2026, 3, 1, 0, 0, 0, DateTimeKind.Utc).AddHours(hour);
            return ring.GetSellValueForBuy();
        }
    }

    static readonly object[] TierCases =
    [
        //           rarity     tier  bonus                       shown
        new object[] { LEGENDARY, 3, Add(Strength, 10),           19 },
        new object[] { COMMON,    3, Add(Strength, 10),           10 },
        new object[] { LEGENDARY, 2, Percent(Strength, 10),       11 },
        new object[] { LEGENDARY, 3, Add(AbilityType.Fire, 10),   13 },
        new object[] { LEGENDARY, 3, Percent(AbilityType.Fire, 10), 11 },
        new object[] { EPIC,      1, CriticalChance(5),           5 },
        new object[] { EPIC,      2, CriticalChance(5),           6 },
        new object[] { EPIC,      3, Health(50),                  57 },
    ];

    [TestCaseSource(nameof(TierCases))]
    public void UpgradesRaiseBonusesButNotTheStoredValues(Item.Rarity rarity, int tier, AdditionalAbility bonus, float shownValue)
    {
        float stored = bonus.value1;
        Item item = Gear(rarity, tier, bonus);

        Assert.That(item.GetAdditionalAbilities()[0].value1, Is.EqualTo(shownValue));
        Assert.That(bonus.value1, Is.EqualTo(stored));
    }

    [Test]
    public void UpgradesRaiseArmourDamageAndResistances()
    {
        Item item = Gear(EPIC, 2);
        (item.itemDamages, item.resistances) = ([new(PHYSICAL, 8, 12)], new() { [FIRE] = 5 });
        ItemDamage damage = item.GetItemDamages()[0];

        Assert.That((damage.damageMin, damage.damageMax), Is.EqualTo((9, 13)));
        Assert.That(item.GetResistance(FIRE), Is.EqualTo(5.727273f).Within(0.00001f));
        Assert.That(item.GetResistance(AIR), Is.Zero);
        Assert.That((new Item { armor = 18, tier = 3 }.GetArmor(), new Item { armor = 0, tier = 3 }.GetArmor()), Is.EqualTo((27, 0)));
    }
}
