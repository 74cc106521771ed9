namespace Game.Tests;

public class CollectibleTests
{
    const int Mushroom = 1000;

    [Test]
    public void MushroomGrowsBack()
    {
        TestGame game = TestGame.InCorridor("""<Mushrooms name="mushrooms" at="1 1" wall="E" secondsBetweenCollectible="60"/>""");
        game.Frames(2);
        int CountMushrooms() => Bag.inventory.GetItemCount(Mushroom);

        game.Tap("mushrooms");
        game.Tap("mushrooms");
        game.Expect("Nothing has grown back yet.");
        Assert.That((CountMushrooms(), World.Find("thing")), Is.EqualTo((1, (GameObject?)null)));

        game.Wait(61);
        Assert.That(World.Find("thing"), Is.Not.Null);
        game.Tap("mushrooms");
        Assert.That(CountMushrooms(), Is.EqualTo(2));
    }

    /// <summary>The empty place of the first mushroom is as near as the second mushroom, and must be ignored.</summary>
    [Test]
    public void SpacePicksEveryMushroom()
    {
        TestGame game = TestGame.InCorridor(
            """<Mushrooms name="left" at="1 1" wall="E"/><Mushrooms name="right" at="1 1" wall="E" shift="1.6 0 0.2"/>""");
        game.Frames(2);
        foreach (string _ in (string[])["one", "the other"])
        {
            game.Key("Space");
            game.Settle();
        }
        Assert.That(Bag.inventory.GetItemCount(Mushroom), Is.EqualTo(2));
    }

    /// <summary>The label or switch is nearer to the centre of the view.</summary>
    [TestCase("""<Decoration name="label" at="1 1" wall="E" height="1.8" size="1.4 1 0.4" descriptions="DecorationClick/LostProperty"/>""")]
    [TestCase("""<StoneSwitch name="switch" at="1 1" wall="E" secretDoor="wall"/><SecretWall name="wall" at="6 1" yaw="270"/>""")]
    public void SpaceUsesALabelOrSwitchAndThenOpensTheChestBelowIt(string labelOrSwitch)
    {
        TestGame game = TestGame.InCorridor($"""<TreasureChest name="chest" at="1 1" wall="E"><Loot item="1000"/></TreasureChest>{labelOrSwitch}""");
        game.Frames(2);
        foreach (int mushrooms in (int[])[0, 1])
        {
            game.Key("Space");
            game.Wait(1);
            Assert.That(Bag.inventory.GetItemCount(Mushroom), Is.EqualTo(mushrooms));
        }
    }

    /// <summary>It isn't visible from there. The lever is out of reach.</summary>
    [Test]
    public void SpacePicksUpWhatLiesAtThePartysFeet()
    {
        TestGame game = TestGame.InCorridor("""<FloorBottle name="bottle" at="1 1"><Loot item="1000"/></FloorBottle><Lever name="lever" at="2 1" wall="E"/>""");
        game.Frames(2);
        game.Key("Space");
        game.Settle();
        Assert.That(Bag.inventory.GetItemCount(Mushroom), Is.EqualTo(1));
    }

    [Test]
    public void SpaceTakesNothingIfAFightBeginsBeforeTheStepEnds()
    {
        TestGame game = TestGame.InCorridor("""
            <FloorBottle name="bottle" at="1 1"><Loot item="1000"/></FloorBottle>
            <WalkingEnemy name="foe" at="6 1" yaw="90"><Foe kind="CultistFire"/></WalkingEnemy><CombatStage name="CombatArea_1" at="1 1"/>
            """);
        game.Frames(2);
        game.Key("E");
        game.Key("Space");
        CombatManagerUi.instance!.CombatTriggerFromEnemyDistance(game.Find<WalkingEnemy>("foe"), CombatManagerUi.CombatStartType.NoAdvantage);
        game.Wait(1);
        Assert.That(Bag.inventory.GetItemCount(Mushroom), Is.Zero);
    }

    [Test]
    public void PartyStopsWhenTheMoveButtonIsReleasedAfterTheSpaceKey()
    {
        TestGame game = TestGame.InCorridor("""<Jar name="jar" at="2 1"/>""");
        game.Frames(2);
        game.Press("Forward");
        game.Key("Space");
        game.Wait(0.6f);
        game.Release();
        game.Wait(2);
        Assert.That(Cell.At(GridMovement.instance!.transform.position), Is.EqualTo(new Cell(3, 1)));
    }

    /// <summary>There is a body round the corner, which must be ignored.</summary>
    [Test]
    public void SpaceShowsNoMessageIfNothingIsAhead()
    {
        TestGame game = TestGame.In("level1");
        GameManager.instance!.tutorialData = new() { isMoveCompleted = true };
        GridMovement.instance!.Place(new Cell(9, 8).Centre, 90);
        game.Frames(2);
        game.Settle();
        game.Key("Space");
        game.Wait(0.4f);
        Assert.That(game.Sees(Texts.Get("UI/TOO_FAR_AWAY")), Is.False);
    }

    [TestCase("""<Mushrooms name="find" at="3 1"/>""")]
    [TestCase("""<Jar name="find" at="3 1"/>""")]
    [TestCase("""<Lever name="find" at="3 1" wall="N"/>""")]
    [TestCase("""<TrapLever name="find" at="3 1" wall="N"/>""")]
    public void TappingAnObjectOutOfReachShowsAMessage(string levelObject)
    {
        TestGame game = TestGame.InCorridor(levelObject);
        game.Frames(2);
        game.Tap("find");
        game.Expect("Come closer");
    }

    [Test]
    public void SearchedBasketIsEmptyAndShowsItsText()
    {
        TestGame game = TestGame.InCorridor("""
            <Group name="basket" component="CorpseLoot BoxCollider" at="1 1" wall="E" size="2 2 1" emptyText="QuietBasket"><Loot item="100"/></Group>
            """);
        game.Frames(2);
        game.Tap("basket");
        game.Tap("basket");
        game.Expect("There is nothing left here.");
        game.Expect("They did bring sandwiches");
    }

    /// <summary>The glint shows where something is left, also after loading.</summary>
    [TestCase("<Corpse name='find' at='1 1' wall='E'><Loot item='100'/></Corpse>")]
    [TestCase("<FloorBottle name='find' at='1 1' wall='E'><Loot item='100'/></FloorBottle>")]
    [TestCase("<GemChest name='find' at='1 1' wall='E' gemAmount='20'/>")]
    public void OnlyObjectsWithContentsGlint(string levelObject)
    {
        static bool Glints() => World.FindAll<Model>().Exists(model => model.model == "glint");
        TestGame game = TestGame.InCorridor(levelObject);
        game.Frames(2);
        Assert.That(Glints());

        game.Tap("find");
        Assert.That(Glints(), Is.False);
        LevelData saved = LevelState.Record(GameManager.instance!, null);
        game = TestGame.InCorridor(levelObject);
        LevelState.Restore(GameManager.instance!, saved);
        Assert.That(Glints(), Is.False);
    }

    [TestCase("level2", "Chest_Brook", "GemChest_Forest")]
    [TestCase("level7", "Buried_Wisp", "Corpse_Postman")]
    public void EmptyObjectLeavesTheGlintOfOthersAlone(string level, string empty, string other)
    {
        TestGame.In(level);
        LevelState.Restore(GameManager.instance!, new() { openedChests = [empty], pickedUpItemsOnFloor = [empty] });
        Assert.That(World.Find(other)!.GetAllBelow<Model>().Single(model => model.model == "glint").gameObject.isActive);
    }
}
