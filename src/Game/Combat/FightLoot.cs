namespace Pell2;

/// <summary>Loot of a fight. Generated when the fight begins, from a seed that is saved: loading the game doesn't change the loot.</summary>
public class FightLoot
{
    const int SkeletonBones = 20013, LizardSkin = 20014, MediumHealthPotion = 7002, HealthPotion = 7003, ScrollOfResurrection = 902;
    const int MaxEntriesBeforeGear = 11;

    public readonly List<LootItemWithAmount> generatedLootElements = [];
    public int generatedGoldAmount { get; private set; }

    readonly PlayerManager party;
    int HeroLevel => party.player1.level;

    FightLoot(PlayerManager party) => this.party = party;

    /// <summary>
    /// <paramref name="getSoul"/> returns the soul item of a race, and is null before the bestiary is found. <paramref name="wasKilledBefore"/> is
    /// true if the party has already won this fight.
    /// </summary>
    public static FightLoot GenerateLoot(int lootSeed, Fight fight, IReadOnlyList<EnemyCharacterData> enemies, IEnumerable<LootElement> rows,
        bool wasKilledBefore = false, Func<EnemyRace, Item?>? getSoul = null, IReadOnlyList<int>? extraItemIds = null)
    {
        var loot = new FightLoot(fight.party);
        using (GameRandom.Seeded(lootSeed))
        {
            loot.generatedLootElements.AddRange(LootRoll.Roll(rows, loot.HeroLevel, wasKilledBefore));
            foreach (EnemyCharacterData enemy in enemies)
                loot.AddGearAndGold(enemy, fight.elite.GetDiffDepLevel(enemy.level), wasKilledBefore, fight.bestiaryBonus(enemy.enemyRace, 2));
            loot.AddFood(enemies[0].level);
            loot.AddMaterials(enemies);
            if (getSoul != null)
                loot.AddSouls(enemies, getSoul);
            if (extraItemIds != null)
                loot.Add(GameRandom.Pick(extraItemIds));
        }
        return loot;
    }

    static int Roll() => GameRandom.Range(0, 100);

    /// <summary>Enemies far below the hero's level only drop gold.</summary>
    void AddGearAndGold(EnemyCharacterData enemy, int enemyLevel, bool wasKilledBefore, float epicPercent)
    {
        int level = Math.Min(enemyLevel, party.GetMaxPlayerLevel());
        if (enemy.enemyRank == EnemyRank.Champion)
        {
            if (enemyLevel >= HeroLevel && !wasKilledBefore)
                AddGear(level, Item.Rarity.LEGENDARY);
            if (level + 1 >= HeroLevel)
                AddGear(level, Item.Rarity.EPIC);
        }
        if (HasRoom && level + 3 >= HeroLevel)
            AddGear(level);
        if (HasRoom && level + 2 >= HeroLevel)
            AddGear(level);
        if (HasRoom && Roll() <= 19 && level + 2 >= HeroLevel)
            AddGear(level, Item.Rarity.RARE);
        if (HasRoom && GameRandom.Range(0f, 100f) < 10 + epicPercent && level + 1 >= HeroLevel)
            AddGear(level, Item.Rarity.EPIC);
        generatedGoldAmount += level * GameRandom.Range(10, 30);
    }

    bool HasRoom => generatedLootElements.Count <= MaxEntriesBeforeGear;

    void AddGear(int level, Item.Rarity? rarity = null) =>
        generatedLootElements.Add(new() { item = ItemManager.Catalogue.GenerateItemForLevel(level, rarity, allowSockets: true) });

    void AddFood(int enemyLevel)
    {
        int portions = 0;
        if (enemyLevel + 3 >= HeroLevel && Roll() < 30)
            portions++;
        if (enemyLevel + 2 >= HeroLevel && Roll() < 30)
            portions++;
        if (enemyLevel + 1 >= HeroLevel && Roll() < 5)
            portions++;
        if (portions > 0)
            Add(ItemManager.ITEM_ID_FOOD, portions);
    }

    void AddMaterials(IEnumerable<EnemyCharacterData> enemies)
    {
        foreach (EnemyCharacterData enemy in enemies)
            if (MaterialOf(enemy.enemyRace) is var material and > 0 && Roll() <= 59)
                Add(material);
    }

    /// <summary>Item that only this race drops and that quests ask for, or 0.</summary>
    public static int MaterialOf(EnemyRace race) => race switch
    {
        EnemyRace.Lizard   => LizardSkin,
        EnemyRace.Skeleton => SkeletonBones,
        _                  => 0,
    };

    void AddSouls(IEnumerable<EnemyCharacterData> enemies, Func<EnemyRace, Item?> getSoul)
    {
        foreach (EnemyCharacterData enemy in enemies)
            if (getSoul(enemy.enemyRace) is { } soul && Roll() <= 4)
                Add(soul.id);
    }

    void Add(int itemId, int amount = 1)
    {
        if (generatedLootElements.Find(entry => entry.item.id == itemId) is { } existing)
            existing.amount += amount;
        else
            generatedLootElements.Add(new() { item = ItemManager.Catalogue.GetItemById(itemId)!, amount = amount });
    }

    /// <summary>
    /// Drop of a fallen enemy for a weakened party: a potion, plus a scroll if a member is dead. Usually empty; at most two per fight.
    /// </summary>
    public static List<LootItemWithAmount> GetCombatDrop(PlayerManager party, int dropsInThisFight)
    {
        int level = party.player1.level, health = party.GetHpPercentageForStat();
        int potion = 0;
        if (dropsInThisFight <= 1)
            potion = level <= 3 && health <= 59 ? MediumHealthPotion
                : health <= 39 && (level <= 6 || Roll() <= 14) ? HealthPotion : 0;
        if (potion == 0)
            return [];

        var drop = new List<LootItemWithAmount> { new() { item = ItemManager.Catalogue.GetItemById(potion)! } };
        if (party.IsAnyPlayerDead())
            drop.Add(new() { item = ItemManager.Catalogue.GetItemById(ScrollOfResurrection)! });
        return drop;
    }
}
