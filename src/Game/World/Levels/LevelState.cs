namespace Pell2;

/// <summary>Saves and restores the state of a level. Objects are identified by name. Restoring only sets poses, without sounds or events.</summary>
public static class LevelState
{
    /// <summary>
    /// One row per component with saved state: its records in the save file, the record of one object, and how to restore it. The order
    /// matters: doors are restored before the locks that open them.
    /// </summary>
    static readonly (Action<LevelData> write, Action<LevelData> restore)[] savedComponents =
    [
        Row(level => level.secretDoors, (SecretDoor door) => door.secretDoorData, (door, saved) =>
        {
            if (saved.isOpened)
                door.SetToOpenedState();
        }),
        Row(level => level.doors, (Door door) => door.doorData, (door, saved) =>
        {
            door.doorData.isOpenedEver = saved.isOpenedEver;
            if (saved.isOpened && !door.isResetAfterLoad)
                door.SetToOpenedState();
        }),
        Row(level => level.doorLevers, (DoorLever lever) => lever.doorLeverData, (lever, saved) =>
        {
            if (saved.position != 0)
                lever.SetToDown();
            else
                lever.SetToUp();
        }),
        Row(level => level.trapLevers, (TrapLever lever) => lever.trapLeverData, (lever, saved) => lever.UpdateStateAfterLoad(saved.isActive)),
        Row(level => level.breakableWoodWalls, (BreakableWoodWall wall) => wall.breakableWoodWallData,
            (wall, saved) => wall.SetStateFromSave(saved.isBreaked)),
        Row(level => level.wells, (Well well) => well.wellData, (well, saved) => well.UpdateStateAfterLoad(saved.lastUsedAt)),
        Row(level => level.collectibleIngredients, (CollectibleIngredient ingredient) => ingredient.collectibleIngredientData,
            (ingredient, saved) => ingredient.UpdateStateAfterLoad(saved.lastCollectedDateTime),
            _ => PlayerHousingManager.instance == null),   // the house saves its own
        Row(level => level.bookshelfs, (BookShelf shelf) => shelf.bookShelfData, (shelf, saved) => shelf.UpdateStateAfterLoad(saved)),
        Row(level => level.damagedWalls, (DamagedWall wall) => wall.damagedWallData, (wall, saved) => wall.UpdateStateAfterLoad(saved.isOpened)),
        Row(level => level.fallDownFloors, (FallDownFloor floor) => floor.fallDownFloorData, (floor, saved) => floor.UpdateStateAfterLoad(saved)),
        Row(level => level.corpseLoots, (CorpseLoot corpse) => corpse.corpseLootData, (corpse, saved) => corpse.UpdateStateAfterLoad(saved.isLooted),
            corpse => !corpse.isEmpty),
        Row(level => level.pressurePlateCommonDatas, (PressurePlateCommon plate) => plate.pressurePlateCommonData,
            (plate, saved) => plate.UpdateStateAfterLoad(saved.isPushed)),
        Row(level => level.skullGemLocks, (SkullGemLock skull) => skull.skullGemLockData, (skull, saved) => skull.UpdateStateAfterLoad(saved)),
        Row(level => level.breakables, (Breakable breakable) => breakable.breakableData, (breakable, saved) =>
        {
            if (saved.isOpened)
                breakable.SetToBreaked();
        }),
    ];

    /// <param name="filter">Only these are saved; null for all.</param>
    static (Action<LevelData>, Action<LevelData>) Row<T, TData>(
        Func<LevelData, Dictionary<string, TData>?> records, Func<T, TData> getRecord, Action<T, TData> restore, Predicate<T>? filter = null)
        where T : Component => (level => Write(records(level)!, getRecord, filter), level => Restore(records(level), restore));

    /// <summary>Includes inactive objects, or they would lose their state. If two have the same name, only the first one is saved.</summary>
    static void Write<T, TData>(Dictionary<string, TData> records, Func<T, TData> getRecord, Predicate<T>? filter = null) where T : Component
    {
        foreach (T component in World.FindAll<T>(includeInactive: true))
            if ((filter == null || filter(component)) && !records.TryAdd(component.name, getRecord(component)))
                Log.Error(
                    $"{component.gameObject.source}: a second {typeof(T).Name} is called '{component.name}'. Only the first one is saved: rename one of them.");
    }

    static void Restore<T, TData>(Dictionary<string, TData>? records, Action<T, TData> restore) where T : Component
    {
        foreach (T component in World.FindAll<T>(includeInactive: true))
            if (records != null && records.TryGetValue(component.name, out TData? saved) && saved != null)
                restore(component, saved);
    }

    // ---- Saving ----

    public static LevelData Record(GameManager game, List<string>? killedBosses)
    {
        LevelData levelData = game.levelManager.GetCurrentLevel()?.levelData ?? new();   // the player's house has no row in LevelManager
        Count(levelData);
        foreach (WalkingEnemy enemy in World.FindAll<WalkingEnemy>())
            if (enemy.isDead && enemy.killedAt > levelData.killedEnemiesV2.GetValueOrDefault(enemy.name))
                levelData.killedEnemiesV2[enemy.name] = enemy.killedAt;
        var record = new LevelData
        {
            isLevelDiscorvered = levelData.isLevelDiscorvered,
            isTeleportUnlocked = levelData.isTeleportUnlocked,
            isLevelRewardClaimed = levelData.isLevelRewardClaimed,
            isEnemyRespawnTurnedOn = levelData.isEnemyRespawnTurnedOn,
            killedEnemiesV2 = new(levelData.killedEnemiesV2),
            killedBosses = killedBosses ?? [],
            minimapElementsDiscovered = MinimapManager.instance!.GetDiscoveredElements(),
            pickedUpItemsOnFloor = game.pickedUpItemsOnFloorAtCurrentLevel,
            openedChests = [.. World.FindAll<Chest>(includeInactive: true).Where(chest => chest.isOpened).Select(chest => chest.name)],
        };
        CopyCounters(levelData, record);
        Write(record.enemyLocations, (WalkingEnemy enemy) => ToRecord(enemy.transform.position), enemy => enemy.gameObject.activeSelf);
        foreach (var (write, _) in savedComponents)
            write(record);
        return record;
    }

    static Dictionary<string, float> ToRecord(Vector3 position) => new() { ["x"] = position.X, ["y"] = position.Y, ["z"] = position.Z };

    // ---- Counting for the map ----

    /// <summary>Fills the counters: how much there is to find here, and how much was found.</summary>
    public static void Count(LevelData level)
    {
        List<SecretDoor> secretDoors = World.FindAll<SecretDoor>().FindAll(door => !door.isExcludedFromStats);
        List<Door> doors = World.FindAll<Door>().FindAll(door => !door.isExcludedFromStats && door.autoCloseAfterSeconds == 0);
        (level.secretDoorAmount, level.openedSecretDoorAmount) = (secretDoors.Count, secretDoors.Count(door => door.secretDoorData.isOpened));
        (level.doorAmount, level.openedDoorAmount) = (doors.Count, doors.Count(door => door.doorData.isOpened || door.doorData.isOpenedEver));

        List<Chest> chests = World.FindAll<Chest>();
        (level.chestAmount, level.openedChestAmount) = (chests.Count, chests.Count(chest => chest.isOpened));

        List<ItemOnFloor> items = World.FindAll<ItemOnFloor>(includeInactive: true);
        List<CorpseLoot> corpses = World.FindAll<CorpseLoot>(includeInactive: true);
        List<Breakable> breakables = World.FindAll<Breakable>(includeInactive: true);
        level.otherItemAmount = items.Count + corpses.Count + breakables.Count;
        level.foundOtherItemAmount = items.Count(item => item.isPickedUp) + corpses.Count(corpse => corpse.corpseLootData.isLooted)
            + breakables.Count(breakable => breakable.breakableData.isOpened);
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
        foreach (var (_, restore) in savedComponents)
            restore(level);
        foreach (WalkingEnemy enemy in World.FindAll<WalkingEnemy>(includeInactive: true))
            Restore(enemy, level);
        foreach (ItemOnFloor item in World.FindAll<ItemOnFloor>(includeInactive: true))
            if (level.pickedUpItemsOnFloor.Contains(item.name))
                item.PickedUp();
    }

    /// <summary>Respawned enemies stay at their initial position. A saved position activates enemies that are hidden below the floor.</summary>
    static void Restore(WalkingEnemy enemy, LevelData level)
    {
        if (level.killedEnemiesV2.TryGetValue(enemy.name, out DateTime killedAt))
        {
            Cooldown.ClampToNow(ref killedAt, GlobalGameManager.GetCurrentDateTime(isLocal: false));
            level.killedEnemiesV2[enemy.name] = enemy.killedAt = killedAt;
            if (WalkingEnemy.IsRespawnNeeded(killedAt, level))
                return;
        }
        if (level.enemyLocations.GetValueOrDefault(enemy.name) is { } position)
        {
            // Without the height, as the enemy may have been saved while it rose from the floor.
            enemy.transform.position = new(position.GetValueOrDefault("x"), enemy.transform.position.Y, position.GetValueOrDefault("z"));
            enemy.gameObject.SetActive(true);
        }
        if (killedAt == default)
            return;
        enemy.gameObject.SetActive(true);   // its position isn't saved if it was waiting to respawn, hidden below the floor
        enemy.SetToDead();
    }
}
