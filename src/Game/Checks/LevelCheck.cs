namespace Pell2;

/// <summary>
/// Part of the content check: examines each level with all doors and secret walls open. Finds problems that no single file shows: objects
/// out of reach, duplicate names that a save file would mix up, and exits that lead nowhere.
/// </summary>
public sealed class LevelCheck
{
    /// <summary>The player's house. It has no row in LevelManager.</summary>
    const string HouseLevel = "playerHouse";

    /// <summary>Objects that quest code finds by name. If one is renamed, a quest can't be finished.</summary>
    static readonly Dictionary<string, string[]> StoryNames = new()
    {
        ["level1"] = ["Doors", "WallType1Secret"],
        ["level2"] = ["Doors", "DoorAfterGemChest"],
        ["level3"] = ["Doors"],
    };

    readonly Dictionary<string, HashSet<string>> objectNamesByLevel = [];
    readonly List<ChangeLevelTrigger> exits = [];
    readonly ProgressionCheck progressionCheck = new();

    /// <summary>Checks the currently loaded level.</summary>
    public IEnumerable<string> Mistakes(SimulatedPlayer player)
    {
        if (World.FindFirst<LevelMap>() is not { } map || GridMovement.instance is not { } party)
            return [];

        List<Component> components = World.FindAll<Component>().FindAll(component => !SurvivesSceneChange(component.gameObject));
        objectNamesByLevel[World.sceneName] = [.. Runtime.Current.Tree.All().Select(item => item.name)];
        exits.AddRange(components.OfType<ChangeLevelTrigger>());
        progressionCheck.Note(components, map);
        return
        [
            .. MissingNames(), .. SameNames(components), .. StaleReferences(components),
            .. EnemiesWithoutStage(components), .. SpeakersWithoutFigure(components), .. TreasuresInWrongLevel(components),
            .. QuestCheck.Mistakes(components, FindReachableCells()), .. OutOfReach(components, party, player),
        ];
    }

    IEnumerable<string> MissingNames()
    {
        HashSet<string> names = objectNamesByLevel[World.sceneName];
        Level? level = Game.levelManager.GetCurrentLevel();
        string[] requiredNames = level == null ? [] : level.hasTeleport ? ["LevelStartPoint", "LevelTeleportPoint"] : ["LevelStartPoint"];
        return from name in requiredNames.Concat(StoryNames.GetValueOrDefault(World.sceneName, []))
               where !names.Contains(name)
               select $"{World.sceneName}: the code needs an object '{name}' in this level.{SceneProblems.Suggest(name, names)}";
    }

    static bool SurvivesSceneChange(GameObject item)
    {
        while (item.parent != null)
            item = item.parent;
        return item.survivesSceneChange;
    }

    static IEnumerable<string> SameNames(List<Component> components) =>
        from component in components
        where component.reactsToPointer
        group component by (component.GetType(), component.name) into sameName
        where sameName.Count() > 1
        select $"{sameName.Last().gameObject.source}: a second {sameName.Key.Item1.Name} is called '{sameName.Key.name}'. Rename it: saves find objects by name.";

    /// <summary>References to objects that every level contains. Only the copy of the first level is kept, so they break in later levels.</summary>
    static IEnumerable<string> StaleReferences(List<Component> components) =>
        from component in components
        from field in component.GetType().GetFields()
        let target = field.GetValue(component) switch { GameObject item => item, Component part => part.gameObject, _ => null }
        where target.Exists() && SurvivesSceneChange(target)
        select $"{component.gameObject.source}: {field.Name} refers to '{target.name}'. Later levels discard their copy of it: find it by name in code.";

    static IEnumerable<string> EnemiesWithoutStage(List<Component> components) =>
        from enemy in components.OfType<WalkingEnemy>()
        let stage = CombatArea.NameOf(enemy.combatDataSo)
        where World.Find(stage) == null
        select $"{enemy.gameObject.source}: '{enemy.name}' has no stage for its fight. Add a <CombatStage name=\"{stage}\"/> to the level.";

    static IEnumerable<string> SpeakersWithoutFigure(List<Component> components) =>
        from speaker in components.OfType<TalkingNpc>()
        where speaker.Get<Figure>() == null || speaker is ClickableNpc { npc: BaseNpc.Npc.None }
        select $"{speaker.gameObject.source}: '{speaker.name}' can talk, but has no figure or no npc. Make it a <Person> and set its npc.";

    static IEnumerable<string> TreasuresInWrongLevel(List<Component> components) =>
        from treasure in components.OfType<DigTreasure>()
        let level = DigTreasuresManager.LevelOf(treasure.treasureId)
        where level != null && level != World.sceneName
        select $"{treasure.gameObject.source}: treasure {treasure.treasureId} belongs to {level}. Correct the treasureId, or the list in DigTreasuresManager.";

    // ---- Reach ----

    static IEnumerable<string> OutOfReach(List<Component> components, GridMovement party, SimulatedPlayer player)
    {
        List<Component> unreached = components.FindAll(component => component.reactsToPointer && component is not TreasureRabbit);   // rabbits run around
        World.Find("Canvas")?.SetActive(false);   // the interface would cover objects
        foreach (Cell cell in FindReachableCells())
            foreach (Cell direction in Cell.Directions)
                foreach (float pitch in (float[])[GridMovement.LookUpPitch, GridMovement.LookDownPitch])
                {
                    party.Place(cell.Centre, Angles.YawTowards(direction.Centre));
                    Game.mainCamera.transform.localAngles = new(pitch, 0, 0);
                    unreached.RemoveAll(component => IsHitFrom(cell, direction, component)
                        || WorldTap.DistanceToParty(component.transform.position) <= WorldTap.RangeOf(component) && player.CanTouch(component.gameObject));
                }
        return unreached.Select(component => $"{component.gameObject.source}: '{component.name}' is out of reach. "
            + (component.gameObject.GetAllBelow<Collider>().Any()
            ? $"It is hidden, or farther than {WorldTap.RangeOf(component)} from the nearest position of the party."
            : "It has no collider that can be tapped. Use the complete template from content/templates, such as TreasureChest instead of Chest."));
    }

    /// <summary>True if the component is a wall plate that a stone thrown from this cell hits.</summary>
    static bool IsHitFrom(Cell cell, Cell direction, Component component) => component is WallPressurePlate && Runtime.Current.Space
        .RaycastAll(cell.Centre + new Vector3(0, ItemProjectileManager.ThrowHeight, 0), direction.Centre, ItemProjectile.FarthestThrow)
        .Find(hit => hit.tag is "wall" or "door" && !ItemProjectileManager.IsPassable(hit.gameObject)).collider?.gameObject == component.gameObject;

    /// <summary>All cells that the party can reach when everything is open.</summary>
    static HashSet<Cell> FindReachableCells()
    {
        ILookup<Cell, Cell> teleports = World.FindAll<Component>().Where(component => DestinationOf(component) != null)
            .ToLookup(component => Cell.At(component.transform.position), component => Cell.At(DestinationOf(component)!.transform.position));
        var reached = new HashSet<Cell>();
        var queue = new Queue<Cell>();
        if (World.Find("LevelStartPoint") is { } start)
            queue.Enqueue(Cell.At(start.transform.position));
        while (queue.TryDequeue(out Cell cell))
            if (reached.Add(cell))
            {
                foreach (Cell destination in teleports[cell])
                    queue.Enqueue(destination);
                foreach (Cell direction in Cell.Directions
                    .Where(direction => GetObstacles(cell, direction).All(obstacle => BarrierOf(obstacle) != null)))
                    queue.Enqueue(cell + direction);
            }
        return reached;
    }

    /// <summary>Destination of a teleport or of a hole in the floor; null for other components.</summary>
    public static GameObject? DestinationOf(Component component) => (component as LocalTeleport)?.destination ?? (component as FallDownFloor)?.destinationTransform;

    /// <summary>Obstacles between two cells, without those that can disappear: spikes, coloured hedges and fires.</summary>
    public static IEnumerable<GameObject> GetObstacles(Cell cell, Cell direction) => GridMovement.GetObstacles(cell, direction)
        .Where(obstacle => obstacle.tag != "spikeTrap" && obstacle.GetInParents<ForestColorWall>() == null
            && !World.FindAll<LavaElementalStatue>().Exists(statue => statue.activeGo == obstacle));

    /// <summary>The door, secret door or cracked wall that the object belongs to; null for permanent obstacles.</summary>
    public static GameObject? BarrierOf(GameObject obstacle) => (obstacle.GetInParents<Door>() ?? (Component?)obstacle.GetInParents<SecretDoor>())?.gameObject
        ?? obstacle.GetInParents<DamagedWall>()?.wallGo;

    // ---- Connections between levels ----

    /// <summary>Problems that are only known after all levels were checked.</summary>
    public IEnumerable<string> MistakesBetweenLevels() =>
        (from exit in exits
         where FindProblem(exit) != null
         select $"{exit.gameObject.source}: {FindProblem(exit)}").Concat(progressionCheck.Mistakes());

    string? FindProblem(ChangeLevelTrigger exit) =>
        exit.levelName != HouseLevel && Game.levelManager.GetLevelById(exit.levelName) == null
            ? $"LevelManager has no row for '{exit.levelName}'.{
                SceneProblems.Suggest(exit.levelName, Game.levelManager.levels.Select(level => level.id))}"
        : objectNamesByLevel.TryGetValue(exit.levelName, out HashSet<string>? names) && !names.Contains(exit.startingPointName)
            ? $"there is no object '{exit.startingPointName}' in {exit.levelName}.{SceneProblems.Suggest(exit.startingPointName, names)}"
        : exit.levelName != HouseLevel && !WorldMap.Places.ContainsKey(exit.levelName)
            ? $"'{exit.levelName}' is missing on the world map. Add it to WorldMap.Places."
        : null;
}
