namespace Pell2;

/// <summary>
/// Writes down how a level stands, and puts a fresh one back into that state. Things are known by their names. Restoring sets poses:
/// nothing opens, sounds or counts again.
/// </summary>
public static class LevelState
{
    // ---- Writing down ----

    public static LevelData Record(GameManager game, List<string>? killedBosses)
    {
        LevelData row = game.levelManager.GetCurrentLevel()?.levelData ?? new();   // the player's house has no row of its own
        Count(row);
        foreach (WalkingEnemy enemy in World.FindAll<WalkingEnemy>())
            if (enemy.isDead && enemy.killedAt > row.killedEnemiesV2.GetValueOrDefault(enemy.name))
                row.killedEnemiesV2[enemy.name] = enemy.killedAt;
        var level = new LevelData
        {
            isLevelDiscorvered = row.isLevelDiscorvered,
            isTeleportUnlocked = row.isTeleportUnlocked,
            isLevelRewardClaimed = row.isLevelRewardClaimed,
            isEnemyRespawnTurnedOn = row.isEnemyRespawnTurnedOn,
            killedEnemiesV2 = new(row.killedEnemiesV2),
            killedBosses = killedBosses ?? [],
            minimapElementsDiscovered = MinimapManager.instance!.GetDiscoveredElements(),
            pickedUpItemsOnFloor = game.pickedUpItemsOnFloorAtCurrentLevel,
            secretDoors = Records<SecretDoor, SecretDoor.SecretDoorData>(door => door.secretDoorData),
            doors = Records<Door, Door.DoorData>(door => door.doorData),
            doorLevers = Records<DoorLever, DoorLever.DoorLeverData>(lever => lever.doorLeverData),
            breakables = Records<Breakable, BreakableData>(thing => thing.breakableData),
            damagedWalls = Records<DamagedWall, DamagedWallData>(wall => wall.damagedWallData),
            breakableWoodWalls = Records<BreakableWoodWall, BreakableWoodWallData>(wall => wall.breakableWoodWallData),
            corpseLoots = Records<CorpseLoot, CorpseLootData>(corpse => corpse.corpseLootData, corpse => !corpse.isEmpty),
            enemyLocations = Records<WalkingEnemy, Dictionary<string, float>>(enemy => PlaceOf(enemy.transform.position), enemy => enemy.gameObject.activeSelf),
            openedChests = [.. World.FindAll<Chest>(includeInactive: true).Where(chest => chest.isOpened).Select(chest => chest.name)],
            collectibleIngredients = PlayerHousingManager.instance != null ? []   // the house keeps its own record of them
                : Records<CollectibleIngredient, CollectibleIngredientData>(point => point.collectibleIngredientData),
            wells = Records<Well, WellData>(well => well.wellData),
            trapLevers = Records<TrapLever, TrapLeverData>(lever => lever.trapLeverData),
            pressurePlateCommonDatas = Records<PressurePlateCommon, PressurePlateCommonData>(plate => plate.pressurePlateCommonData),
            bookshelfs = Records<BookShelf, BookShelfData>(shelf => shelf.bookShelfData),
            skullGemLocks = Records<SkullGemLock, SkullGemLockData>(skull => skull.skullGemLockData),
            fallDownFloors = Records<FallDownFloor, FallDownFloor.FallDownFloorData>(floor => floor.fallDownFloorData),
        };
        CopyCounters(row, level);
        return level;
    }

    /// <summary>Hidden things count as well: they would lose their state otherwise. The first of a name wins.</summary>
    static Dictionary<string, TData> Records<T, TData>(Func<T, TData> data, Predicate<T>? which = null) where T : Component
    {
        var records = new Dictionary<string, TData>();
        foreach (T thing in World.FindAll<T>(includeInactive: true))
            if ((which == null || which(thing)) && !records.TryAdd(thing.name, data(thing)))
                Log.Error($"Two {typeof(T).Name}s are called '{thing.name}'; only the first one is saved.");
        return records;
    }

    static Dictionary<string, float> PlaceOf(Vector3 place) => new() { ["x"] = place.X, ["y"] = place.Y, ["z"] = place.Z };

    // ---- Counting for the map ----

    /// <summary>Fills the counters: how much there is to find here, and how much was found.</summary>
    public static void Count(LevelData level)
    {
        List<SecretDoor> secrets = World.FindAll<SecretDoor>().FindAll(door => !door.isExcludedFromStats);
        List<Door> doors = World.FindAll<Door>().FindAll(door => !door.isExcludedFromStats && door.autoCloseAfterSeconds == 0);
        (level.secretDoorAmount, level.openedSecretDoorAmount) = (secrets.Count, secrets.Count(door => door.secretDoorData.isOpened));
        (level.doorAmount, level.openedDoorAmount) = (doors.Count, doors.Count(door => door.doorData.isOpened || door.doorData.isOpenedEver));

        List<Chest> chests = World.FindAll<Chest>();
        (level.chestAmount, level.openedChestAmount) = (chests.Count, chests.Count(chest => chest.isOpened));

        List<ItemOnFloor> items = World.FindAll<ItemOnFloor>(includeInactive: true);
        List<CorpseLoot> corpses = World.FindAll<CorpseLoot>(includeInactive: true);
        List<Breakable> breakables = World.FindAll<Breakable>(includeInactive: true);
        level.otherItemAmount = items.Count + corpses.Count + breakables.Count;
        level.foundOtherItemAmount = items.Count(item => item.isPickedUp) + corpses.Count(corpse => corpse.corpseLootData.isLooted)
            + breakables.Count(thing => thing.breakableData.isOpened);
    }

    static void CopyCounters(LevelData from, LevelData to)
    {
        (to.secretDoorAmount, to.openedSecretDoorAmount) = (from.secretDoorAmount, from.openedSecretDoorAmount);
        (to.doorAmount, to.openedDoorAmount) = (from.doorAmount, from.openedDoorAmount);
        (to.chestAmount, to.openedChestAmount) = (from.chestAmount, from.openedChestAmount);
        (to.otherItemAmount, to.foundOtherItemAmount) = (from.otherItemAmount, from.foundOtherItemAmount);
    }

    // ---- Restoring ----

    public static void Restore(GameManager game, LevelData? level)
    {
        game.pickedUpItemsOnFloorAtCurrentLevel = [.. level?.pickedUpItemsOnFloor ?? []];
        if (level == null)
            return;

        foreach (Chest chest in World.FindAll<Chest>(includeInactive: true))
            if (level.openedChests.Contains(chest.name))
                chest.SetOpenedAnimationState();
        Apply<SecretDoor, SecretDoor.SecretDoorData>(level.secretDoors, (door, saved) =>
        {
            if (saved.isOpened)
                door.SetToOpenedState();
        });
        Apply<Door, Door.DoorData>(level.doors, (door, saved) =>
        {
            door.doorData.isOpenedEver = saved.isOpenedEver;
            if (saved.isOpened && !door.isResetAfterLoad)
                door.SetToOpenedState();
        });
        Apply<DoorLever, DoorLever.DoorLeverData>(level.doorLevers, (lever, saved) =>
        {
            if (saved.position != 0)
                lever.SetToDown();
            else
                lever.SetToUp();
        });
        Apply<Well, WellData>(level.wells, (well, saved) => well.UpdateStateAfterLoad(saved.lastUsedAt));
        Apply<TrapLever, TrapLeverData>(level.trapLevers, (lever, saved) => lever.UpdateStateAfterLoad(saved.isActive));
        Apply<PressurePlateCommon, PressurePlateCommonData>(level.pressurePlateCommonDatas, (plate, saved) => plate.UpdateStateAfterLoad(saved.isPushed));
        Apply<BookShelf, BookShelfData>(level.bookshelfs, (shelf, saved) => shelf.UpdateStateAfterLoad(saved));
        Apply<SkullGemLock, SkullGemLockData>(level.skullGemLocks, (skull, saved) => skull.UpdateStateAfterLoad(saved));
        foreach (WalkingEnemy enemy in World.FindAll<WalkingEnemy>(includeInactive: true))
            Restore(enemy, level);
        Apply<FallDownFloor, FallDownFloor.FallDownFloorData>(level.fallDownFloors, (floor, saved) => floor.UpdateStateAfterLoad(saved));
        Apply<CorpseLoot, CorpseLootData>(level.corpseLoots, (corpse, saved) => corpse.UpdateStateAfterLoad(saved.isLooted));
        Apply<CollectibleIngredient, CollectibleIngredientData>(level.collectibleIngredients, (point, saved) => point.UpdateStateAfterLoad(saved.lastCollectedDateTime));
        foreach (ItemOnFloor item in World.FindAll<ItemOnFloor>(includeInactive: true))
            if (level.pickedUpItemsOnFloor.Contains(item.name))
                item.PickedUp();
        Apply<DamagedWall, DamagedWallData>(level.damagedWalls, (wall, saved) => wall.UpdateStateAfterLoad(saved.isOpened));
        Apply<BreakableWoodWall, BreakableWoodWallData>(level.breakableWoodWalls, (wall, saved) => wall.SetStateFromSave(saved.isBreaked));
        Apply<Breakable, BreakableData>(level.breakables, (thing, saved) =>
        {
            if (saved.isOpened)
                thing.SetToBreaked();
        });
    }

    /// <summary>Whoever has come back to life stands where the level puts him. One who lay under the floor may have risen.</summary>
    static void Restore(WalkingEnemy enemy, LevelData level)
    {
        if (level.killedEnemiesV2.TryGetValue(enemy.name, out DateTime killedAt))
        {
            Cooldown.SetRight(ref killedAt, GlobalGameManager.GetCurrentDateTime(isLocal: false));
            level.killedEnemiesV2[enemy.name] = enemy.killedAt = killedAt;
            if (WalkingEnemy.IsRespawnNeeded(killedAt, level))
                return;
        }
        if (level.enemyLocations.GetValueOrDefault(enemy.name) is { } place)
        {
            enemy.transform.position = new(place.GetValueOrDefault("x"), enemy.transform.position.Y, place.GetValueOrDefault("z"));   // he may have been on his way up
            enemy.gameObject.SetActive(true);
        }
        if (killedAt != default)
            enemy.SetToDead();
    }

    static void Apply<T, TData>(Dictionary<string, TData>? records, Action<T, TData> set) where T : Component
    {
        foreach (T thing in World.FindAll<T>(includeInactive: true))
            if (records != null && records.TryGetValue(thing.name, out TData? saved) && saved != null)
                set(thing, saved);
    }
}
