namespace Game.Tests;

public class TimeBetweenFightsTests
{
    static IEnumerable<string> Levels()
    {
        var table = new LevelManager();
        table.InitLevelData();
        return table.levels.Select(level => level.id).Except(["levelCombatTest"]);   // only for tests of fights
    }

    /// <summary>
    /// After a victory, the player has time to heal and to revive a companion. The party goes from every entrance to every enemy, and opens the doors
    /// on its way.
    /// </summary>
    [Test]
    public void NoOtherEnemyComesRightAfterAVictory([ValueSource(nameof(Levels))] string level, [Values(0.6f, 1)] float secondsPerStep)
    {
        const float SecondsToHeal = 15;
        TestGame.In(level);
        string[] enemies = [.. World.FindAll<WalkingEnemy>().Select(enemy => enemy.name)];
        string[] entrances = [.. Runtime.Current.Tree.All().Select(item => item.name)
            .Where(name => name.StartsWith("From") || name is "LevelStartPoint" or "LevelTeleportPoint")];
        var attacks = new List<string>();
        foreach ((string entrance, string enemy) in entrances.SelectMany(entrance => enemies.Select(enemy => (entrance, enemy))))
        {
            TestGame game = TestGame.In(level);
            GameManager.instance!.tutorialData.CompleteFirstLevel();
            GoTo(game.Find<WalkingEnemy>(enemy), game, World.Find(entrance)!.transform.position, secondsPerStep);
            if (!CombatManagerUi.IsInCombat())
                continue;   // out of reach, or a mimic
            game.Wait(1);
            CombatManagerUi combat = CombatManagerUi.instance!;
            string first = combat.walkingEnemy!.name;
            combat.walkingEnemy.Killed();
            combat.AbortFight();
            if (game.WaitUntil(CombatManagerUi.IsInCombat, SecondsToHeal))
                attacks.Add($"{combat.walkingEnemy.name} comes right after {first} if the party arrives at {entrance}.");
        }
        Assert.That(attacks, Is.Empty, "Limit the view of the enemies with seeInFrontLength.");
    }

    static void GoTo(WalkingEnemy enemy, TestGame game, Vector3 start, float secondsPerStep)
    {
        GridMovement party = GridMovement.instance!;
        Cell cell = Cell.At(start);
        party.Place(cell.Centre, 0);
        while (!game.WaitUntil(CombatManagerUi.IsInCombat, secondsPerStep) && FindDirection(cell, Cell.At(enemy.transform.position)) is { } direction)
        {
            foreach (GameObject obstacle in LevelCheck.GetObstacles(cell, direction).ToList())
                LevelCheck.BarrierOf(obstacle)!.Remove();
            party.Place(cell.Centre, Angles.YawTowards(direction.Centre));
            cell += direction;
            party.transform.MoveTo(cell.Centre with { Y = party.transform.position.Y }, secondsPerStep);
        }
    }

    /// <summary>The direction of the next step on the shortest way; null if there is none. Doors are no obstacle.</summary>
    static Cell? FindDirection(Cell from, Cell to)
    {
        var queue = new Queue<Cell>([to]);
        HashSet<Cell> found = [to];
        while (from != to && queue.TryDequeue(out Cell cell))
            foreach (Cell direction in Cell.Directions)
            {
                Cell previous = cell - direction;
                if (found.Contains(previous) || !LevelCheck.GetObstacles(previous, direction).All(obstacle => LevelCheck.BarrierOf(obstacle) != null))
                    continue;
                if (previous == from)
                    return direction;
                found.Add(previous);
                queue.Enqueue(previous);
            }
        return null;
    }
}
