namespace Pell2;

/// <summary>A book about enemy races. The party pays with souls of a race to fill its page, which gives bonuses against that race.</summary>
public static class Bestiary
{
    /// <summary>Name and level of the book before the party takes it.</summary>
    public const string BookName = "bestiaryBook", BookLevel = "level3";

    /// <summary>Races in the order of the pages. There are no enemies yet for the remaining pages.</summary>
    static readonly EnemyRace[] races =
    [
        EnemyRace.Cultist, EnemyRace.Reaper, EnemyRace.UndeadMage, EnemyRace.DemonGuard, EnemyRace.Ork, EnemyRace.Elemental, EnemyRace.Lizard,
        EnemyRace.Skeleton, EnemyRace.Mimic,
    ];
    const int Pages = 39, InitiallyUnlocked = 4;

    /// <summary>For each soul spent on a line: damage, chance of epic gear, experience.</summary>
    public static readonly float[] percentPerPoint = [2.5f, 1.3f, 3.3f];

    public static bool isFound => Feature.Bestiary.isKnown;

    public static void Unlock()
    {
        if (isFound)
            return;
        Feature.Bestiary.Announce();
        ShowNotification();
    }

    static void ShowNotification()
    {
        MenuManagerUi.instance!.menuManagerData.isBestiaryNotificationNeeded = true;
        MenuManagerUi.instance.UpdateNotifications();
    }

    // ---- Pages ----

    /// <summary>The complete list of pages. Pages that are missing in the save get their initial state.</summary>
    public static List<BestiaryElement> Complete(List<BestiaryElement> saved) =>
        [.. Enumerable.Range(1, Pages).Select(id => saved.Find(page => page.id == id) ?? new() { id = id, isUnlocked = id <= InitiallyUnlocked })];

    public static EnemyRace GetRace(BestiaryElement page) => page.id <= races.Length ? races[page.id - 1] : EnemyRace.NOT_EXISTS_YET;

    public static BestiaryElement? GetPage(EnemyRace race) =>
        race == EnemyRace.NOT_EXISTS_YET ? null : Game.bestiaryElements.Find(page => GetRace(page) == race);

    // ---- Fights ----

    /// <summary>Bonus against a race in percent.</summary>
    /// <param name="effect">1 to 3.</param>
    public static float GetBonus(EnemyRace race, int effect) => (GetPage(race)?.GetPoints(effect) ?? 0) * percentPerPoint[effect - 1];

    public static float GetAdditionalDamageForEnemyType(EnemyRace race) => GetBonus(race, 1);

    public static Item? GetSoulItemForRace(EnemyRace race) =>
        ItemManager.Catalogue.items.Find(item => item.itemType == Item.ItemType.ENEMY_SOUL && (EnemyRace)item.specialAbilityValue == race);

    /// <summary>Unlocks the pages of races that the party has defeated.</summary>
    public static void CombatWin(IEnumerable<EnemyCharacterData> enemies)
    {
        if (!isFound)
            return;
        foreach (EnemyCharacterData enemy in enemies)
            if (GetPage(enemy.enemyRace) is { isUnlocked: false } page)
            {
                page.isUnlocked = true;
                ShowNotification();
            }
    }
}
