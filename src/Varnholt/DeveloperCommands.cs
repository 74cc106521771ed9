using System.Globalization;
using Pell2;
using static Pell2.RunningGame;

namespace Varnholt;

/// <summary>Cheats for play scripts. docs/scripts.md explains them.</summary>
static class DeveloperCommands
{
    /// <summary>The command in one line of a script. Null for unknown ones.</summary>
    public static Action? Find(string[] words, SimulatedPlayer player) => words switch
    {
        ["go", var name] => () => GoTo(name, player),
        ["go", var column, var row, var yaw] =>
            () => GridMovement.instance!.Place(new Cell(int.Parse(column), int.Parse(row)).Centre, int.Parse(yaw)),
        ["travel", var level] => () => Game.LevelChangeFromPlayerMovement(level, ""),
        ["give", var rarity, var kind] when Enum.TryParse(rarity, out Item.Rarity parsedRarity) && !int.TryParse(rarity, out _) =>
            () => Bag.AddItem(ItemManager.Catalogue.GenerateItemForLevel(1, parsedRarity, Enum.Parse<Item.ItemType>(kind)), chatMessage: false),
        ["give", var item, var amount] => () => Bag.AddItemById(int.Parse(item), int.Parse(amount)),
        ["gems", var amount] => () =>
        {
            Game.AddGems(int.Parse(amount), overlayMessage: false);
            Game.isShopUnlocked = true;
        },
        ["experience", var amount] => () => Party.GiveXpToAllPlayers(int.Parse(amount)),
        ["health", var percent] => () =>
        {
            foreach (Character member in Party.GetCharacters())
                member.DecreaseHealTo(int.Parse(percent));
        },
        ["later", var hours] when double.TryParse(hours, CultureInfo.InvariantCulture, out double hoursPassed) => () =>
        {
            Func<DateTime> previousClock = Clock.utcNow;
            Clock.utcNow = () => previousClock().AddHours(hoursPassed);
        },
        ["playtime"] => () => Console.WriteLine(Game.playtime.ToString(CultureInfo.InvariantCulture)),
        ["learnt"] => () => Game.tutorialData.CompleteFirstLevel(),
        ["reach", var quest, var goal] => () =>
        {
            Game.sideQuestManager.StartQuest(int.Parse(quest));
            Game.sideQuestManager.SetGoalToReached(int.Parse(quest), int.Parse(goal));
        },
        ["peace"] => DeveloperPanel.RemoveEnemies,
        ["mini", var figure] => () => World.FindFirst<MiniEnemyManager>()!.Spawn(figure),
        ["furnish", var count] => () =>
            Furnish(PlayerHousingManager.instance ?? throw new PlayException("This command works only in the player house."), int.Parse(count)),
        ["win"] => DeveloperPanel.KillEnemies,
        ["trial", var number] => () =>
        {
            Game.dailyBossData = new() { levelsCompleted = { [int.Parse(number) - 1] = 1 }, attemptsResetAt = DateTime.MaxValue };
            TrialsManager.instance!.StartLevel(int.Parse(number));
        },
        ["company"] => () =>
        {
            Party.AddPlayer2();
            Party.AddPlayer3();
            Party.AddPlayer4();
        },
        _ => null,
    };

    /// <summary>Places the party as near to an object as possible, where the pointer can reach it and it is close to the middle of the view.</summary>
    static void GoTo(string name, SimulatedPlayer player)
    {
        const float MinDistance = 1.5f;
        GameObject target = World.Find(name) ?? throw new PlayException($"There is no object '{name}' in this scene.");
        Vector3 position = target.transform.position with { Y = 0 };
        Component? touched = target.GetAllBelow<Component>().FirstOrDefault(part => part.reactsToPointer);
        float range = touched == null ? WorldTap.NextCellRange : WorldTap.RangeOf(touched);
        LevelMap map = World.FindFirst<LevelMap>()!;
        GridMovement party = GridMovement.instance!;
        var views = from offset in Cell.Directions.Prepend(default)
                    let cell = Cell.At(position) + offset
                    let direction = position - cell.Centre
                    where map.IsOpen(cell) && !map.IsGate(cell) && direction.Length() > MinDistance
                    from facing in Cell.Directions
                    from isLookingDown in (bool[])[false, true]
                    orderby direction.Length(), Vector3.Dot(direction, facing.Centre) descending
                    select (cell, facing, isLookingDown);
        foreach (var (cell, facing, isLookingDown) in views)
        {
            party.Place(cell.Centre, Angles.YawTowards(facing.Centre));
            party.isLookingDown = isLookingDown;
            Game.mainCamera.transform.localAngles = new(isLookingDown ? GridMovement.LookDownPitch : GridMovement.LookUpPitch, 0, 0);
            player.Frames(1);
            if (WorldTap.DistanceToParty(target.transform.position) <= range && (touched == null || player.CanTouch(target)))
                return;
        }
        throw new PlayException($"'{name}' can't be reached: it is hidden, covered by the interface, or too far from every open cell.");
    }

    /// <summary>Fills all rooms of the house with furniture of all kinds.</summary>
    public static void Furnish(PlayerHousingManager house, int count)
    {
        const int ItemsPerRow = 5;
        const float Spacing = 1.1f;
        Cell[] cells = [.. World.FindFirst<LevelMap>()!.OpenCells()];
        HouseElement[] kinds = [.. World.FindAll<HouseElement>(includeInactive: true)];
        var data = new PlayerHousingManager.PlayerHousingSaveData();
        for (int i = 0; i < count; i++)
        {
            HouseElement kind = kinds[i % kinds.Length];
            int slot = i / cells.Length;
            Vector3 position = cells[i % cells.Length].Centre
                + new Vector3(slot % ItemsPerRow - ItemsPerRow / 2, 0, slot / ItemsPerRow % ItemsPerRow - ItemsPerRow / 2) * Spacing;
            data.elements.Add(new() { n = kind.name, pX = position.X, pY = kind.transform.position.Y, pZ = position.Z, rY = i * 90 % 360, s = 1 });
        }
        house.PlaceObjectsFromData(data, house.placedElementsContainerTransform);
    }
}
