namespace Game.Tests;

public class TalkTests
{
    const int NaveKey = 9001;

    [Test]
    public void AldernJoinsOnlyWhenTheBagHasRoomForHisKey()
    {
        TestGame game = TestGame.InCorridor("""<Figure name="Aldern" body="man" component="SecondCharacter BoxCollider" at="2 1" size="3 3 3"/>""");
        SpecialVariableManager.instance!.specialVariableData.isLevel1SecondCharacterWaked = true;
        game.Frames(2);
        while (Bag.GetEmptySpaceCount() > 0)
            Bag.AddItemById(50);

        game.Tap("Aldern");
        game.TapUntil("Take the key", "Next");
        game.Expect("Not enough space in the bag");
        game.Key("Enter");
        game.Settle();
        Assert.That(Party.player2, Is.Null);

        Bag.RemoveItemAtSlot(0, 1);
        game.Tap("Next");
        game.Settle();
        game.Tap("Next");
        game.Expect("joins the party");
        Assert.That((Bag.inventory.GetItemCount(NaveKey), Party.player2?.name), Is.EqualTo((1, "Aldern")));
        Assert.That(World.Find("Aldern"), Is.Null);
    }

    /// <summary>His collider is flat while he lies on the floor, and must be replaced when he stands up.</summary>
    [Test]
    public void CharacterWhoHasStoodUpCanBeTappedOnHisFace()
    {
        TestGame game = TestGame.InCorridor("""
            <Figure name="Aldern" body="man" component="SecondCharacter BoxCollider" at="2 1" yaw="90" size="2 1 2.4" centre="0 0.5 -1"/>
            """);
        GameObject aldern = World.Find("Aldern")!;
        aldern.Get<SecondCharacter>()!.UseItem(GameManager.instance!.itemManager.GetItemById(SecondCharacter.ReviveElixir)!);
        game.Wait(8);

        Vector3 face = Camera.Main!.WorldToScreen(aldern.transform.position + new Vector3(0, 1.7f, 0));
        Assert.That(Pointer.ObjectAt(new(face.X, face.Y))?.name, Is.EqualTo("Aldern"));
    }

    /// <summary>The goal isn't reached earlier, and it can be reached from any side.</summary>
    [TestCase(0)]
    [TestCase(90)]
    public void GoalIsReachedAtFennicksFire(float yaw)
    {
        TestGame game = TestGame.In("level2");
        GameManager.instance!.sideQuestManager.StartQuest(6);
        GridMovement.instance!.Place(new Cell(6, 15).Centre, 0);
        game.Frames(2);
        game.Key("W");
        game.Wait(1);
        Assert.That(IsGoalReached(), Is.False);

        GridMovement.instance.Place(GridMovement.instance.transform.position, yaw);
        game.Key("W");
        game.Wait(1);
        Assert.That(IsGoalReached());

        static bool IsGoalReached() => GameManager.instance!.sideQuestManager.IsGoalReached(questId: 6, goalId: 1);
    }

    [Test]
    public void InterruptedTextOfADialogCountsAsUnread()
    {
        TestGame game = TestGame.InCorridor("""<Person name="Fennick" npc="UndeadMageAtForest" body="Fennick" at="2 1"/>""");
        game.Frames(2);
        game.Tap("Fennick");
        game.Wait(0.5f);

        game.Key("Enter");
        game.Key("Escape");
        game.Settle();

        BaseNpc.NpcData npcData = People.Find(BaseNpc.Npc.UndeadMageAtForest).npcData;
        Assert.That((npcData.currentTalkRow, npcData.talkCount), Is.EqualTo((2, 1)));
    }

    /// <summary>The camera must also return to its usual place.</summary>
    [TestCase("npcTalkPanelGo")]
    [TestCase("npcServicesPanelGo")]
    [TestCase("npcTradePanelGo")]
    public void FightClosesTheDialog(string panel)
    {
        TestGame game = TestGame.InCorridor("""
            <Person name="Fennick" npc="UndeadMageAtForest" body="Fennick" at="2 1"/>
            <WalkingEnemy name="foe" at="6 1" yaw="90"><Foe kind="CultistFire"/></WalkingEnemy><CombatStage name="CombatArea_1" at="1 1"/>
            """);
        game.Frames(2);
        float usualFieldOfView = GameManager.instance!.mainCamera.fieldOfView;
        People.Find(BaseNpc.Npc.UndeadMageAtForest).npcData.currentTalkRow = 7;
        game.Tap("Fennick");
        game.Settle();
        if (panel != "npcTalkPanelGo")
            game.Tap(panel == "npcTradePanelGo" ? "npcTalkTradeButtonGo" : "npcTalkServicesButtonGo");
        game.Settle();
        Assert.That(World.Find(panel), Is.Not.Null);

        CombatManagerUi.instance!.CombatTriggerFromEnemyDistance(game.Find<WalkingEnemy>("foe"), CombatManagerUi.CombatStartType.NoAdvantage);
        game.Wait(2);

        Assert.That(World.Find(panel), Is.Null);
        Assert.That(GameManager.instance!.mainCamera.transform.localPosition, Is.EqualTo(GridMovement.CameraOffset));
        Assert.That(GameManager.instance!.mainCamera.fieldOfView, Is.EqualTo(usualFieldOfView).Within(0.01));
    }

    /// <summary>The camera steps away from an enemy beside it, while it is still on its way back from the speaker.</summary>
    [Test]
    public void CameraReturnsAfterAFightThatClosedADialog()
    {
        TestGame game = TestGame.InCorridor("""
            <Person name="Fennick" npc="UndeadMageAtForest" body="Fennick" at="2 1"/>
            <WalkingEnemy name="foe" at="1 1" shift="0 0 -2" canDetectPlayer="false"><Foe kind="CultistFire"/></WalkingEnemy>
            <CombatStage name="CombatArea_1" at="1 1"/>
            """);
        game.Frames(2);
        game.Tap("Fennick");
        game.Settle();
        CombatManagerUi.instance!.CombatTriggerFromEnemyDistance(game.Find<WalkingEnemy>("foe"), CombatManagerUi.CombatStartType.NoAdvantage);
        game.Wait(2);
        CombatManagerUi.instance.AbortFight();
        Assert.That(GameManager.instance!.mainCamera.transform.localPosition, Is.EqualTo(GridMovement.CameraOffset));
    }

    /// <summary>The level is still visible in the first second of a fight.</summary>
    [Test]
    public void NobodyTalksDuringAFight()
    {
        TestGame game = TestGame.InCorridor("""
            <Person name="Fennick" npc="UndeadMageAtForest" body="Fennick" at="2 1"/>
            <WalkingEnemy name="foe" at="6 1" yaw="90"><Foe kind="CultistFire"/></WalkingEnemy><CombatStage name="CombatArea_1" at="1 1"/>
            """);
        game.Frames(2);
        CombatManagerUi.instance!.CombatTriggerFromEnemyDistance(game.Find<WalkingEnemy>("foe"), CombatManagerUi.CombatStartType.NoAdvantage);
        game.Wait(0.4f);
        game.Tap("Fennick");
        Assert.That(World.Find("npcTalkPanelGo"), Is.Null);
    }

    /// <summary>The player taps the speaker before the view has moved up from the floor.</summary>
    [Test]
    public void PartyLooksAheadAfterADialog()
    {
        TestGame game = TestGame.InCorridor("""<Person name="Fennick" npc="UndeadMageAtForest" body="Fennick" at="2 1"/>""");
        People.Find(BaseNpc.Npc.UndeadMageAtForest).npcData.currentTalkRow = 7;
        GridMovement.instance!.StartLookDown();
        game.Settle();
        GridMovement.instance.StartLookUp();
        game.Frames(5);
        game.Tap("Fennick");
        game.Settle();
        game.Tap("npcTalkCloseButton");
        game.Settle();
        Assert.That(GameManager.instance!.mainCamera.transform.localAngles.X, Is.EqualTo(GridMovement.LookUpPitch));
    }

    /// <summary>The view is still on its way back from the speaker.</summary>
    [Test]
    public void ViewIsWideAgainIfThePartyLeavesTheLevelRightAfterADialog()
    {
        TestGame game = TestGame.InCorridor("""<Person name="Fennick" npc="UndeadMageAtForest" body="Fennick" at="2 1"/>""", level: "level2");
        float usualFieldOfView = GameManager.instance!.mainCamera.fieldOfView;
        People.Find(BaseNpc.Npc.UndeadMageAtForest).npcData.currentTalkRow = 7;
        game.Frames(2);
        game.Tap("Fennick");
        game.Settle();
        game.Tap("npcTalkCloseButton");
        GameManager.instance.LevelChangeFromPlayerMovement("level1", "");
        game.Settle();
        Assert.That((World.sceneName, GameManager.instance.mainCamera.fieldOfView), Is.EqualTo(("level1", usualFieldOfView)));
    }

    [TestCase("npcServicesHealGo",      89,  89, false, 1)]
    [TestCase("npcServicesHealGo",      90,   0, false, 80)]
    [TestCase("npcServicesResurrectGo", 401,  1, true,  80)]
    [TestCase("npcServicesHealGo",      90,  90, true,  0)]    // not sold if nobody needs it
    [TestCase("npcServicesResurrectGo", 401, 401, false, 1)]
    public void HealingCostsGold(string service, int gold, int goldLeft, bool isDead, float health)
    {
        TestGame game = TestGame.InCorridor("""<Person name="Fennick" npc="UndeadMageAtForest" body="Fennick" at="2 1"/>""");
        game.Frames(2);
        Party.player1.health = isDead ? 0 : 1;
        Bag.inventory.goldAmount = gold;
        People.Find(BaseNpc.Npc.UndeadMageAtForest).npcData.currentTalkRow = 7;

        game.Tap("Fennick");
        game.Settle();
        game.Tap("npcTalkServicesButtonGo");
        game.Settle();
        game.Tap(service);
        game.Settle();

        Assert.That((Bag.inventory.goldAmount, Party.player1.health), Is.EqualTo((goldLeft, health)));
    }
}
