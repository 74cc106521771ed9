namespace Game.Tests;

/// <summary>Levers, plates and traps: details and saved states that the play scripts don't check.</summary>
public class DeviceTests
{
    [Test]
    public void StepOnOneOfNinePlatesSwitchesItsNeighbours()
    {
        string plates = string.Concat(Enumerable.Range(0, 9).Select(i => $"""<LightPlate name="p{i}" at="6 1"/>"""));
        TestGame.InCorridor(
            $"""{plates}<LightPlateLever name="lever" at="1 1" pressurePlates="p0,p1,p2,p3,p4,p5,p6,p7,p8" startState="0,0,0,0,0,0,0,0,0"/>""")
            .Frames(2);
        var puzzle = World.Find("lever")!.Get<PressurePlatePuzzleManager>()!;
        string DescribePlates() => string.Concat(puzzle.pressurePlates.Select(plate => plate.isPushed ? 'x' : '.'));

        puzzle.SteppingOn(puzzle.pressurePlates[4]);
        Assert.That(DescribePlates(), Is.EqualTo(".x.xxx.x."));
        puzzle.SteppingOn(puzzle.pressurePlates[0]);
        Assert.That(DescribePlates(), Is.EqualTo("x...xx.x."));
    }

    /// <summary>If the party stood on the plate when the game was saved, the door stays open until the party leaves.</summary>
    [Test]
    public void PlateIsStillPressedAfterLoading()
    {
        var game = TestGame.InCorridor("""<IronGate name="gate" at="4 1"/><FloorPlate name="plate" at="1 1" doorToOpen="gate"/>""");
        Door gate = World.Find("gate")!.Get<Door>()!;
        gate.SetToOpenedState();
        World.Find("plate")!.Get<PressurePlateCommon>()!.UpdateStateAfterLoad(isPushed: true);
        game.Wait(1);
        Assert.That(gate.doorData.isOpened);
        game.Key("W");
        game.Wait(1);
        Assert.That(gate.doorData.isOpened, Is.False);
    }

    /// <summary>The second puzzle uses the cells of the first one. The player may pull the lever of either.</summary>
    [TestCase("Lever_Plates", 10, 0)]
    [TestCase("Lever_Sunset", 14, 180)]
    public void BothLeversResetTheSecondPuzzleOfTheGraves(string lever, int x, float yaw)
    {
        var game = TestGame.In("level3");
        World.FindAll<WalkingEnemy>().ForEach(enemy => enemy.gameObject.Remove());
        game.Find<SecretDoor>("Wall_Sunrise").SetToOpenedState();
        Walk((9, 5), (6, 5), (6, 7), (9, 7));
        GridMovement.instance!.Place(new Cell(x, 6).Centre, yaw);
        game.Frames(1);
        game.Tap(lever);
        game.Wait(1);
        Walk((9, 7), (6, 7), (6, 5), (9, 5));
        Assert.That(game.Find<SecretDoor>("Wall_Sunset").secretDoorData.isOpened);

        void Walk(params (int x, int y)[] cells)
        {
            foreach (var cell in cells)
            {
                GridMovement.instance!.Place(new Cell(cell.x, cell.y).Centre, 0);
                game.Wait(1);
            }
        }
    }

    /// <summary>He is visible, but can't leave his place.</summary>
    [Test]
    public void GardenerAttacksOnlyAfterHisHedgeIsGone()
    {
        var game = TestGame.In("level10");
        WalkingEnemy gardener = game.Find<WalkingEnemy>("Enemy_Gardener");
        GridMovement.instance!.Place(new Cell(8, 4).Centre, 90);
        game.Frames(1);
        game.Tap("Lamp_3");   // golden light
        game.Wait(12);
        Assert.That((gardener.state, CombatManagerUi.IsInCombat()), Is.EqualTo((WalkingEnemy.State.Peaceful, false)));

        game.Tap("Lamp_3");
        game.Tap("Lamp_3");
        game.Wait(20);
        Assert.That(CombatManagerUi.IsInCombat());
    }

    /// <summary>The party could leave the raised hedge to the west, where no lamp is and all other hedges are up.</summary>
    [Test]
    public void HedgeDoesNotRiseAroundTheParty()
    {
        var game = TestGame.In("level10");
        GridMovement.instance!.Place(new Cell(8, 4).Centre, yaw: 90);
        game.Frames(1);
        game.Hover("menuButton");
        game.Key("Space");   // golden light: the hedge behind the party sinks
        game.Wait(1);
        game.Key("S");
        game.Tap("Lamp_3");
        game.Wait(1);
        Assert.That(Cell.At(GridMovement.instance.transform.position), Is.EqualTo(new Cell(7, 4)));
        Assert.That(game.Find<ForestColorWall>("Wall_Gold_2").barrier.activeSelf, Is.False);
    }

    [TestCase("level10", "Wall_Dull", 10, 10, 90)]
    [TestCase("level11", "Wall_Blind", 12, 10, 180)]
    public void PartyCanWalkThroughSomeSecretWalls(string level, string wall, int x, int y, float yaw)
    {
        var game = TestGame.In(level);
        GridMovement party = GridMovement.instance!;
        party.Place(new Cell(x, y).Centre, yaw);
        Vector3 chest = party.transform.position + party.transform.forward * 2 * Cell.Size;
        for (int step = 0; step < 2; step++)
        {
            game.Key("W");
            game.Wait(1);
        }
        Assert.That(game.Find<SecretDoor>(wall).secretDoorData.isOpened);
        Assert.That(Cell.At(party.transform.position), Is.EqualTo(Cell.At(chest)));
    }

    [TestCase(9)]
    [TestCase(10)]
    public void ThrownRockRingsTheFallenBell(int x)
    {
        var game = TestGame.In("level1");
        GridMovement.instance!.Place(new Cell(x, 1).Centre, yaw: 270);
        ItemProjectileManager.instance!.ThrowRock(Screen.size / 2);
        game.Wait(3);
        Assert.That(game.Find<SecretDoor>("Wall_Ringer").secretDoorData.isOpened);
    }

    [Test]
    public void BoxOpensWhenTheSignpostPointsToTheChapel()
    {
        var game = TestGame.In("level2");
        GridMovement.instance!.Place(new Cell(6, 13).Centre, yaw: 270);
        game.Frames(1);
        Chest box = game.Find<Chest>("Chest_Signpost");
        foreach (Chest.OpenType expected in (Chest.OpenType[])[Chest.OpenType.LOCKED, Chest.OpenType.CLICK])
        {
            game.Tap("Signpost");
            game.Wait(1.5f);
            Assert.That(box.openType, Is.EqualTo(expected));
        }
    }

    [Test]
    public void ForwardFollowsTheNewDirectionAfterATurningFloor()
    {
        var game = TestGame.InCorridor("""<TurningFloor name="floor" at="2 1" angle="-90"/>""");
        GridMovement.instance!.Place(new Cell(1, 1).Centre, yaw: 0);
        foreach (string key in (string[])["D", "W"])   // onto the floor, and on to the west
        {
            game.Key(key);
            game.Wait(1);
        }
        Assert.That((GridMovement.instance.transform.yaw, Cell.At(GridMovement.instance.transform.position).column), Is.EqualTo((270, 1)));
    }

    [Test]
    public void TrapSwitchedOnTwiceStrikesOnce()
    {
        var game = TestGame.InCorridor(
            """<FallingSpikes name="spikes" at="5 1" activationRate="100" moveDownTime="0.1"/><TrapLever name="lever" at="1 1" deathTraps="spikes"/>""");
        World.Find("lever")!.Get<TrapLever>()!.UpdateStateAfterLoad(isActive: false);
        game.Wait(3);
        Transform plate = World.Find("spikes")!.Child("plate")!.transform;
        Assert.That(plate.position.Y, Is.EqualTo(4.4f).Within(0.01f), "A trap that is switched off must stay up.");
        World.Find("lever")!.Get<TrapLever>()!.UpdateStateAfterLoad(isActive: true);
        World.Find("lever")!.Get<TrapLever>()!.UpdateStateAfterLoad(isActive: true);
        game.Wait(0.2f);
        Assert.That(plate.position.Y, Is.LessThan(1));
        game.Wait(5);
        Assert.That(plate.position.Y, Is.EqualTo(4.4f).Within(0.01f), "The trap must rise again after it has struck.");
    }

    [Test]
    public void SpikesBlockTheWayWhileTheyAreDown()
    {
        var game = TestGame.InCorridor("""<FallingSpikes name="spikes" at="2 1" trapType="SeparateTrigger"/>""");
        int ColumnAfterAStep()
        {
            game.Key("W");
            game.Wait(0.5f);
            return Cell.At(GridMovement.instance!.transform.position).column;
        }
        game.Find<DeathTrap>("spikes").Trigger();
        game.Wait(0.4f);
        Assert.That(ColumnAfterAStep(), Is.EqualTo(1));
        game.Wait(1);
        Assert.That(ColumnAfterAStep(), Is.EqualTo(2));
    }

    /// <summary>The dart flies towards the party and bursts when it hits.</summary>
    [Test]
    public void PlateTriggersADart()
    {
        var game = TestGame.InCorridor(
            """<DartMouth name="mouth" at="6 1" wall="E" shootType="Trigger"/><FloorPlate name="plate" at="2 1" wallShooter="mouth"/>""");
        int Darts() => World.FindAll<TrapProjectile>().Count;
        game.Wait(3);
        Assert.That(Darts(), Is.Zero);
        game.Key("W");
        game.Wait(0.5f);
        Assert.That(Darts(), Is.EqualTo(1));
        game.Wait(2);
        Assert.That((Darts(), game.Find<Effect>("projectileHit").starts), Is.EqualTo((0, 1)));
    }

    /// <summary>Even if the lever has no other effect.</summary>
    [Test]
    public void LeverTriggersADartEachTimeItIsPulled()
    {
        var game = TestGame.InCorridor("""
            <IronGate name="gate" at="6 1"/><FireDart name="dart" at="1 1" wall="S" height="1.7"/>
            <Lever name="lever" at="1 1" wall="N" door="gate" canBeClosed="false" trapProjectiles="dart"/>
            """);
        bool Flies() => World.Find("dart") != null;
        GridMovement.instance!.Place(new Cell(1, 1).Centre, 0);
        game.Find<Door>("gate").SetToOpenedState();
        Assert.That(Flies(), Is.False);
        for (int pull = 0; pull < 2; pull++)
        {
            game.Tap("lever");
            game.Frames(2);
            Assert.That(Flies());
            game.Wait(1);
            Assert.That(Flies(), Is.False);
        }
    }

    [TestCase("true", 2)]
    [TestCase("false", 6)]   // falls down to a place further along the corridor
    public void PartyFallsThroughALidOnlyWhenItIsOpen(string isClosed, int column)
    {
        var game = TestGame.InCorridor(
            $"""<FloorLid name="lid" at="2 1" isLidClosed="{isClosed}" destinationTransform="below"/><Group name="below" at="6 1"/>""");
        game.Key("W");
        game.Wait(2);
        Assert.That(Cell.At(GridMovement.instance!.transform.position), Is.EqualTo(new Cell(column, 1)));
    }

    [Test]
    public void SkullLockAcceptsEachGemOnce()
    {
        TestGame.InCorridor(
            """<IronGate name="gate" at="4 1"/><SkullLock name="lock" at="2 1" requiredLeftItemId="9015" requiredRightItemId="9016" targetDoor="gate"/>""");
        var skull = World.Find("lock")!.Get<SkullGemLock>()!;
        bool Accepts(int item) => skull.UseItem(ItemManager.Catalogue.GetItemById(item)!);
        Assert.That((Accepts(9015), Accepts(9015), Accepts(7000), Accepts(9016)), Is.EqualTo((true, false, false, true)));
        Assert.That(World.Find("gate")!.Get<Door>()!.doorData.isOpened);
    }

    /// <summary>It flies about three cells and falls, or stops at a closed gate.</summary>
    [TestCase("", 3.5f)]
    [TestCase("""<IronGate name="gate" at="3 1"/>""", 1.6f)]
    public void ThrownRockFliesStraight(string levelObjects, float cells)
    {
        var game = TestGame.InCorridor(levelObjects);
        ItemProjectileManager.instance!.ThrowRock(Screen.size / 2);
        game.Wait(6);
        ItemProjectile rock = World.FindFirst<ItemProjectile>()!;
        Assert.That((rock.transform.position.X - 6) / Cell.Size, Is.EqualTo(cells).Within(0.6f));
        Assert.That(rock.transform.position.Y, Is.LessThan(0.6f));
    }

    [Test]
    public void RocksThrownAtAWallDoNotPileUp()
    {
        var game = TestGame.InCorridor("""<IronGate name="gate" at="3 1"/>""");
        for (int thrown = 0; thrown < 4; thrown++)
        {
            ItemProjectileManager.instance!.ThrowRock(Screen.size / 2);
            game.Wait(3);
        }
        List<float> positionsZ = World.FindAll<ItemProjectile>().ConvertAll(rock => rock.transform.position.Z);
        Assert.That(positionsZ.Max() - positionsZ.Min(), Is.GreaterThan(0.3f));
    }

    /// <summary>The rock doesn't reach the plate in flight, but touches it while falling.</summary>
    [Test]
    public void FallingRockPressesAPlateInAWall()
    {
        var game = TestGame.InCorridor(
            """<IronGate name="gate" at="6 1"/><Target name="plate" at="4 1" wall="E" away="2" height="1" door="gate"/>""");
        ItemProjectileManager.instance!.ThrowRock(Screen.size / 2);
        game.Wait(6);
        Assert.That(World.Find("gate")!.Get<Door>()!.doorData.isOpened);
    }

    /// <summary>The rock leaves the volume in which the party waits.</summary>
    [Test]
    public void ThrownRockEndsTheWaitAtADoor()
    {
        var game = TestGame.InCorridor("""
            <WoodenDoor name="door" at="6 1" openType="WAITING" waitTime="5"/>
            <Group component="DoorWaitTrigger BoxCollider" isTrigger="true" blocksAgents="false" at="1 1" size="5 4 5" centre="0 2 0" doorToOpen="door"/>
            """);
        game.Wait(2);
        ItemProjectileManager.instance!.ThrowRock(Screen.size / 2);
        game.Wait(4);
        Assert.That(World.Find("door")!.Get<Door>()!.doorData.isOpened, Is.False);
    }

    [Test]
    public void FireMouthIsHotOnlyWhileItsFireBurns()
    {
        var game = TestGame.InCorridor("""<MouthFire name="breath" at="4 1"/><FireMouth name="mouth" at="2 1" wall="N" activeGo="breath"/>""");
        var mouth = World.Find("mouth")!.Get<LavaElementalStatue>()!;
        foreach (bool burns in (bool[])[false, true])
        {
            mouth.activeGo.SetActive(burns);
            game.Wait(0.1f);
            Assert.That(mouth.heat.activeSelf, Is.EqualTo(burns));
        }
    }

    /// <summary>The mouth is nearer to the centre of the view.</summary>
    [Test]
    public void SpaceStopsAFireAndThenPullsTheLeverBesideItsMouth()
    {
        var game = TestGame.InCorridor("""
            <MouthFire name="breath" at="4 1"/>
            <FireMouth name="mouth" at="1 1" wall="E" away="1.9" activeGo="breath"/>
            <Lever name="lever" at="1 1" wall="E" shift="1.6 0 0" door="door"/>
            <IronGate name="door" at="6 1"/>
            """);
        game.Frames(2);
        game.Key("Space");
        game.Wait(0.5f);
        Assert.That((World.Find("breath"), game.Find<Door>("door").doorData.isOpened), Is.EqualTo(((GameObject?)null, false)));
        game.Key("Space");
        game.Wait(0.5f);
        Assert.That(game.Find<Door>("door").doorData.isOpened);
    }
}
