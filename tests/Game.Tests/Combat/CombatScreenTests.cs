using static Pell2.CombatManagerUi.CombatState;

namespace Game.Tests;

/// <summary>Fights on the screen, with real input and animations.</summary>
public class CombatScreenTests
{
    EmptyDataFolder emptyFolder;
    TestGame game;

    static CombatManagerUi Combat => CombatManagerUi.instance!;
    static GameManager Game => GameManager.instance!;
    static Character Hero => Party.player1;

    [SetUp]
    public void BeginFight()
    {
        emptyFolder = new();
        Begin(TwoCultists);
    }

    const string TwoCultists = """<Foe kind="CultistFire" level="2" amount="2"/>""";

    void Begin(string foes)
    {
        TestGame.In("mainMenu");
        SaveManager.NewGame(PremadeHeroes.All()[1].character);   // selects the profile; the level is replaced below
        game = StartProgram(foes);
        Hero.itemsOnCharacter[SlotId.WEAPON] = ItemManager.Catalogue.GetItemById(50)!;
        Hero.learnedSkills["Renewal"] = 1;
        Hero.skillBar[5] = "Renewal";
        game.Key("W");
        Assert.That(game.WaitUntil(() => Combat.combatState == WaitingForPlayerAction));
        game.Settle();
        Hero.actionPoints = 15;
    }

    static TestGame StartProgram(string foes = TwoCultists) => TestGame.InCorridor($"""
        <WalkingEnemy name="foe" at="2 1" yaw="90">{foes}<Loot item="9000" isOnlyOnce="true"/></WalkingEnemy>
        <CombatStage name="CombatArea_1" at="1 1"/>
        """, level: "level6");

    [TearDown]
    public void CleanUp() => emptyFolder.Dispose();

    static List<Character> Enemies => Combat.fight!.participants.FindAll(character => character.IsEnemy);

    /// <summary>The next attack kills them.</summary>
    void WeakenEnemies()
    {
        foreach (Character enemy in Enemies)
            enemy.health = 1;
    }

    void Win()
    {
        WeakenEnemies();
        for (int taps = 0; Combat.combatState != End; game.Wait(0.5f))
            if (Combat.CanPlayerAct)
                game.Tap(++taps % 3 == 0 ? "endTurnButton" : "skill1Ui");
        game.Expect("Click to continue");
    }

    static string DescribeBag() =>
        $"{Bag.inventory.goldAmount} gold, " + string.Join(", ", Bag.inventory.itemsDictionary.Values.Select(item => item.name));

    // ---- The player's turn ----

    [Test]
    public void OnlyOneSkillRunsAtATime()
    {
        Hero.itemsOnCharacter[SlotId.WEAPON] = ItemManager.Catalogue.GetItemById(52)!;   // an arrow flies for a while
        game.Tap("skill1Ui");
        game.Tap("skill1Ui");
        Assert.That(Hero.actionPoints, Is.EqualTo(12));
        game.Settle();
        game.Tap("skill1Ui");
        Assert.That(Hero.actionPoints, Is.EqualTo(9));
    }

    [TestCase(50, "60%", "40%")]   // a sword
    [TestCase(52, "60%", "90%")]   // a bow
    public void WeaponTooltipShowsTheDamageInEachRow(int weapon, string percent1, string percent2)
    {
        Hero.itemsOnCharacter[SlotId.WEAPON] = ItemManager.Catalogue.GetItemById(weapon)!;
        game.Hover("skill1Ui");
        game.Wait(1);
        game.Expect("100%");
        game.Expect(percent1);
        game.Expect(percent2);
        Assert.That(ColourOf(Combat.area.middleLine),
            Is.EqualTo(ColourOf(Combat.area.backLine)).And.Not.EqualTo(ColourOf(Combat.area.frontLine)));

        game.Hover("endTurnButton");
        game.ExpectNot("100%");
        game.Hover("skill1Ui");
        game.Expect("100%");
        game.Key("Escape");
        game.ExpectNot("100%");

        static Colour ColourOf(GameObject line) => line.GetAllBelow<Effect>().First().tint;
    }

    [Test]
    public void KnockedDownEnemyCanBeSelectedByClickingItsBody()
    {
        World.Find("CombatArea_1")!.transform.localAngles = new(0, 90, 0);   // along the corridor, so that no wall is in front of the enemies
        Enemy enemy = World.FindAll<Enemy>().First(enemy => enemy != Combat.manuallySelectedEnemyForAttack);
        enemy.Get<Animator>()!.hitDirection = 90;
        enemy.character.AddStatusEffect(new Pell2.StatusEffect.Knockdown { remainingTurn = 2 });
        game.Settle();
        Vector3 chest = Camera.Main!.WorldToScreen(enemy.transform.position - enemy.transform.right * 1.5f);
        game.Tap($"{(int)(chest.X + Screen.corner.X)},{(int)(Screen.size.Y - chest.Y + Screen.corner.Y)}");
        Assert.That(Combat.manuallySelectedEnemyForAttack, Is.EqualTo(enemy));
    }

    /// <summary>A stunned figure doesn't move, so it can't fall before the stun ends.</summary>
    [TestCase(true,  "fall")]
    [TestCase(false, "idle")]
    public void StunnedEnemyFallsLaterOnlyIfItIsStillKnockedDown(bool isStillKnockedDown, string pose)
    {
        Character enemy = Enemies[0];
        enemy.AddStatusEffect(new Pell2.StatusEffect.Stunned());
        enemy.AddStatusEffect(new Pell2.StatusEffect.Knockdown());
        game.Frames(1);
        if (!isStillKnockedDown)
            enemy.RemoveStatusEffect<Pell2.StatusEffect.Knockdown>();
        enemy.RemoveStatusEffect<Pell2.StatusEffect.Stunned>();
        game.Wait(2);
        Assert.That(Combat.GetSceneObjectForEnemyCharacter(enemy)!.Get<Animator>()!.playing, Is.EqualTo(pose));
    }

    /// <summary>The attack that stops an enemy also hurts it.</summary>
    [TestCase("Frozen")]
    [TestCase("Stunned")]
    public void StoppedEnemyDoesNotFlinchWhenItCanMoveAgain(string effectName)
    {
        Character enemy = Enemies[0];
        Pell2.StatusEffect.BaseStatusEffect effect = Pell2.StatusEffect.StatusEffects.Create(effectName)!;
        enemy.Hurt(new(BaseSkill.DamageType.WATER, 1, 2), null, 0);
        enemy.AddStatusEffect(effect);
        game.Frames(1);
        effect.End();
        game.Frames(1);
        Assert.That(Combat.GetSceneObjectForEnemyCharacter(enemy)!.Get<Animator>()!.playing, Is.EqualTo("idle"));
    }

    [TestCase("Cancel", 15, false)]
    [TestCase("playerUi1", 11, true)]
    public void TargetIsChosenBeforeActionPointsAreSpent(string choice, int pointsLeft, bool isHealed)
    {
        Party.AddPlayer2();
        Hero.health = 10;
        game.Tap("skill5Ui");
        game.Settle();
        game.Tap(choice);
        game.Settle();
        Assert.That((Hero.actionPoints, Hero.health > 10, Combat.combatState), Is.EqualTo((pointsLeft, isHealed, WaitingForPlayerAction)));
    }

    /// <summary>The frames of the heroes are drawn above the message, whose only button cancels the skill.</summary>
    [Test]
    public void FirstArrowKeyMovesTheFocusToTheHeroesWhenASkillNeedsATarget()
    {
        Party.AddPlayer2();
        Hero.health = 10;
        game.Tap("skill5Ui");
        game.Settle();
        game.Key("Down");
        game.Key("Enter");
        game.Settle();
        Assert.That(Hero.health, Is.GreaterThan(10));
    }

    [Test]
    public void HeroWithoutCompanionsIsNotAskedForATarget()
    {
        Hero.health = 10;
        game.Tap("skill5Ui");
        game.Settle();
        Assert.That((Hero.actionPoints, Hero.health > 10), Is.EqualTo((11, true)));
    }

    [TestCase("Resurrect",   "playerUi1", "is still alive")]
    [TestCase("HealingBalm", "playerUi1", "already has full health.")]
    [TestCase("Renewal",     "playerUi2", "is dead")]
    public void UselessHelpIsRefusedAndCostsNothing(string skill, string friend, string answer)
    {
        Party.AddPlayer2();
        Party.player2!.health = 0;
        (Hero.health, Hero.learnedSkills[skill], Hero.skillBar[6]) = (Hero.GetMaxHp(), 1, skill);
        Combat.FillSkillBar();
        game.Tap("skill6Ui");
        game.Settle();
        game.Tap(friend);
        game.Expect(answer);
        Assert.That((Hero.actionPoints, Combat.IsSelectingAlly), Is.EqualTo((15, true)), "Another target must still be selectable.");
    }

    /// <summary>Haste raises the maximum. The points saved until its end can still be used.</summary>
    [Test]
    public void AllActionPointsAreShownAfterTheEndOfHaste()
    {
        Hero.AddStatusEffect(new StatusEffect.Haste { remainingTurn = 1 });
        game.Tap("endTurnButton");
        Assert.That(game.WaitUntil(() => Combat.CanPlayerAct, 30));
        Assert.That((Hero.actionPoints, World.FindAll<ActionPointUi>().Count), Is.EqualTo((10, 10)));
    }

    /// <summary>Eight effects, next to the turn order or at the bottom of the character sheet.</summary>
    [TestCase(false)]
    [TestCase(true)]
    public void AllStatusEffectsOfAHeroCanBeRead(bool isOnSheet)
    {
        foreach (string effect in (string[])["Boost", "Haste", "Accurate", "Armored", "Renewal", "WaterShield", "FireShield"])
            Hero.AddStatusEffect(StatusEffect.StatusEffects.Create(effect)!);
        if (isOnSheet)
            game.Tap("playerUi1");
        game.Settle();
        World.FindAll<StatusEffectIconUi>().Last(effect => effect.nameText != null == isOnSheet).icon.gameObject.name = "last";
        game.Hover("last");
        game.Expect("Fire resistance: +30.");
    }

    [Test]
    public void ForgottenSkillCannotBeUsedInTheCurrentFight()
    {
        foreach (string target in (string[])["playerUi1", "Skills", "Renewal", "forgetButton", "Forget it", "closeButton"])
        {
            game.Tap(target);
            game.Settle();
        }
        game.Tap("skill5Ui");
        game.Settle();
        Assert.That((Hero.actionPoints, Combat.combatState), Is.EqualTo((15, WaitingForPlayerAction)));
    }

    [Test]
    public void SpaceDuringASkillEndsTheTurnAfterIt()
    {
        Hero.itemsOnCharacter[SlotId.WEAPON] = ItemManager.Catalogue.GetItemById(52)!;   // an arrow flies for a while
        game.Tap("skill1Ui");
        game.Key("Space");
        Assert.That(Combat.combatState, Is.EqualTo(WaitingForPlayerAction));
        Assert.That(game.WaitUntil(() => Combat.combatState == EnemyAction), Is.True);
    }

    /// <summary>The player may have pressed Space to close another hint. A click on the button is unambiguous.</summary>
    [Test]
    public void RightAfterAHintOnlyAClickEndsTheTurn()
    {
        Game.tutorialData.isBattleOthersInfoCompleted = false;
        TutorialManager.QueueLesson("BattleOthers");
        game.Wait(1);
        Assert.That(TutorialManager.IsMovingDisabled(), Is.True);
        game.Key("Space");
        game.Wait(0.4f);
        game.Key("Space");
        Assert.That(Combat.combatState, Is.EqualTo(WaitingForPlayerAction));
        game.Tap("endTurnButton");
        Assert.That(Combat.combatState, Is.EqualTo(EnemyAction));
    }

    [Test]
    public void UnusedTurnEndsOnlyAtTheSecondPressOfSpace()
    {
        game.Key("Space");
        game.Expect("You can still act.");
        Assert.That(Combat.combatState, Is.EqualTo(WaitingForPlayerAction));
        game.Key("Space");
        Assert.That(Combat.combatState, Is.EqualTo(EnemyAction));
    }

    /// <summary>Only the pointer that is still held down shows the next skill at once.</summary>
    [Test]
    public void SkillHeldAtTheEndOfTheTurnIsReleasedInTheEnemiesTurn()
    {
        game.Press("skill1Ui");
        Combat.PlayerEndTurnButtonClick();
        game.Wait(0.1f);
        game.Release();
        game.Hover("enemyTurnMessageGo");
        Assert.That(game.WaitUntil(() => Combat.CanPlayerAct, 30));
        game.Settle();
        game.Hover("skill1Ui");
        Assert.That(Gui.skillInfoPopupGo.gameObject.isActive, Is.False);
    }

    [Test]
    public void EndingTheTurnCancelsTheTargetSelection()
    {
        Party.AddPlayer2();
        game.Tap("skill5Ui");
        Combat.PlayerEndTurnButtonClick();
        game.Wait(0.1f);
        Assert.That(Combat.combatState, Is.EqualTo(EnemyAction));
        Combat.CancelPlayerSelectionClick();
        Combat.PlayerSelectedForSkillTarget(Hero);
        Assert.That((Combat.combatState, Hero.actionPoints), Is.EqualTo((EnemyAction, 15)));
    }

    [Test]
    public void AScrollIsUsedUpWhenItsSkillBegins()
    {
        const int ScrollOfHaste = 900;
        Party.AddPlayer2();
        Bag.AddItemById(ScrollOfHaste);
        foreach (int scrollsLeft in (int[])[1, 0])
        {
            Gui.OpenCharacterSheetButtonClick(Hero);
            ItemUse.Use(ItemManager.Catalogue.GetItemById(ScrollOfHaste)!, 0);
            game.Settle();
            Assert.That(Bag.inventory.GetItemCount(ScrollOfHaste), Is.EqualTo(1), "The scroll must stay in the bag until a target is selected.");
            game.Tap(scrollsLeft == 1 ? "Cancel" : "playerUi1");
            game.Settle();
            Assert.That(Bag.inventory.GetItemCount(ScrollOfHaste), Is.EqualTo(scrollsLeft));
        }
    }

    [Test]
    public void AScrollIsRefusedWithAReasonWhileASkillIsRunning()
    {
        Hero.itemsOnCharacter[SlotId.WEAPON] = ItemManager.Catalogue.GetItemById(52)!;   // an arrow flies for a while
        Bag.AddItemById(900);
        game.Tap("skill1Ui");
        game.Key("I");
        game.Wait(0.5f);
        game.Tap("BagSlot0");
        game.Tap("UseItem");
        game.Expect("can't do that now");
    }

    [Test]
    public void ResurrectionElixirDoesNotOpenTheRestPanelInAFight()
    {
        const int ResurrectionElixir = 130;
        Bag.AddItemById(ResurrectionElixir);
        Gui.OpenCharacterSheetButtonClick(Hero);
        ItemUse.Use(ItemManager.Catalogue.GetItemById(ResurrectionElixir)!, 0);
        game.Expect(Texts.Get("UI/CANT_REST_NOW"));
        Assert.That(RestPanelManagerUi.instance!.restPanelGo.gameObject.activeSelf, Is.False);
    }

    void RestartWithTwoHeroes()
    {
        Combat.AbortFight();
        Party.AddPlayer2();
        Combat.CombatTriggerFromEnemyDistance(game.Find<WalkingEnemy>("foe"), CombatManagerUi.CombatStartType.PlayerAdvantage);
    }

    [Test]
    public void DoubleClickOnEndTurnEndsOneTurn()
    {
        RestartWithTwoHeroes();
        Assert.That(game.WaitUntil(() => Combat.CanPlayerAct));
        game.Settle();
        Character first = CombatManagerUi.GetCurrentActingCharacter()!;
        game.Tap("endTurnButton");
        game.Wait(0.1f);
        game.Tap("endTurnButton");
        game.Wait(0.1f);
        Assert.That((Combat.CanPlayerAct, CombatManagerUi.GetCurrentActingCharacter() == first), Is.EqualTo((true, false)));
        game.Wait(0.3f);
        game.Tap("endTurnButton");
        Assert.That(Combat.combatState, Is.EqualTo(EnemyAction));
    }

    [Test]
    public void TurnIsNotEndedByAClickThatWasMeantForTheLastOne()
    {
        RestartWithTwoHeroes();
        Assert.That(game.WaitUntil(() => Combat.CanPlayerAct));
        Character first = CombatManagerUi.GetCurrentActingCharacter()!;
        Combat.EndTurn_Click();
        Assert.That(CombatManagerUi.GetCurrentActingCharacter(), Is.EqualTo(first));
        game.Wait(0.3f);
        Combat.EndTurn_Click();
        Assert.That(CombatManagerUi.GetCurrentActingCharacter(), Is.Not.EqualTo(first));
    }

    [Test]
    public void BagOpensForTheActingCharacter()
    {
        RestartWithTwoHeroes();
        for (Character friend = Party.player2!;
            !Combat.CanPlayerAct || CombatManagerUi.GetCurrentActingCharacter() != friend;
            game.Wait(0.5f))
            if (Combat.CanPlayerAct)
                game.Tap("endTurnButton");
        game.Key("I");
        game.Settle();
        Assert.That(Gui.openedCharacterSheet, Is.SameAs(Party.player2));
    }

    [Test]
    public void BagShowsTheActionPointsForChangingGear()
    {
        Bag.AddItemById(51);
        Bag.AddItemById(ItemManager.ITEM_ID_FOOD);
        Gui.OpenCharacterSheetButtonClick(Hero);
        game.Settle();
        Assert.That((game.Find<Slot>("BagSlot0").cost, game.Find<Slot>("BagSlot1").cost), Is.EqualTo((2, 0)),
            "Food can't be used in a fight, so it must show no cost.");

        game.Tap("BagSlot0");
        game.Tap("BagSlot0");
        Assert.That(Hero.actionPoints, Is.EqualTo(13));
    }

    // ---- Enemies' turns ----

    [Test]
    public void TheFightGoesOnAfterAnEnemyHasDiedOfItsOwnHit()
    {
        Hero.learnedTalents = ["ShieldOfNatureT1"];
        Hero.constitution = 1000;
        Hero.health = Hero.GetMaxHp();
        WeakenEnemies();
        Enemies[0].actionPoints = 15;   // enough for several attacks
        game.Tap("End turn");
        Assert.That(game.WaitUntil(() => Combat.CanPlayerAct && Enemies[0].IsDead()));

        Hero.ResetCooldowns();   // the talent works again
        game.TapUntil("Victory", "End turn");
    }

    // ---- Summoned characters ----

    /// <summary>Otherwise a fight could be won by quitting.</summary>
    [Test]
    public void SummonedSkeletonIsStillThereAfterARestart()
    {
        Begin("""<Foe kind="SkeletonMage" level="3"/>""");
        Character summoner = Enemies[0];
        Combat.fight!.AddSummonedEnemy(summoner);
        summoner.health = 0;
        Character summoned = Enemies[1];
        summoned.health = 7;
        int positionIndex = summoned.spawnPositionIndex;
        SaveManager.SavePell2();

        ContinueFromSave();
        Assert.That((Enemies[1].health, Enemies[1].spawnPositionIndex, Enemies[1].enemyClass),
            Is.EqualTo((7, positionIndex, EnemyClass.SkeletonWarrior)));
        Assert.That(game.WaitUntil(() => Combat.CanPlayerAct));
        Win();
    }

    [Test]
    public void PlayerControlsTheSummonedSpider()
    {
        new SummonSpider().For(Hero).DoDamage();
        Character spider = Combat.fight!.participants[^1];
        spider.actionPoints = 4;
        game.TapUntil("Spider", "End turn");
        game.Settle();
        float before = Enemies.Sum(enemy => enemy.health);
        game.Tap("skill1Ui");
        Assert.That(game.WaitUntil(() => Enemies.Sum(enemy => enemy.health) < before), "The spider's attack must deal damage.");
        Assert.That(game.WaitUntil(() => Combat.CanPlayerAct));
        SaveManager.SavePell2();

        ContinueFromSave();
        Assert.That(Combat.fight!.participants[^1].characterType, Is.EqualTo(CharacterType.SummonPlayer));
        Win();
    }

    /// <summary>The arrow key moves the focus to the loot, which can't be clicked.</summary>
    [Test]
    public void EnterClosesTheLootAfterAnArrowKey()
    {
        const string Title = "All of this is now in your bag.";
        Win();
        game.Key("Enter");
        game.Settle();
        game.Expect(Title);
        game.Key("Down");
        game.Key("Enter");
        game.ExpectNot(Title);
    }

    [Test]
    public void ResurrectedCharacterReturnsToTheTurnOrder()
    {
        Enemies[0].Hurt(new(BaseSkill.DamageType.FIRE, 1000, 1000), null, 0);
        game.Wait(1);
        Assert.That(CountPortraits(), Is.EqualTo(2));
        Enemies[0].Resurrect(50);
        Assert.That(CountPortraits(), Is.EqualTo(3));

        static int CountPortraits() => World.FindAll<CombatAvatarUi>().Count;
    }

    [Test]
    public void PortraitShowsDamageForAMoment()
    {
        Enemies[0].Hurt(new(BaseSkill.DamageType.FIRE, 7, 7), null, 0);
        Assert.That(DamageTexts(), Is.Not.Empty);
        game.Wait(1);
        Assert.That(DamageTexts(), Is.Empty);

        static string DamageTexts() => string.Concat(World.FindAll<CombatAvatarUi>().Select(portrait => portrait.damageAmountText.text));
    }

    [Test]
    public void HealthBarsShowThatABoostRaisesTheMaximumHealth()
    {
        Character enemy = Enemies[0];
        enemy.AddStatusEffect(new Pell2.StatusEffect.Boost { value1 = 50 });
        float health = enemy.GetHp() / enemy.GetMaxHp();
        Assert.That(health, Is.LessThan(1));
        Assert.That(Combat.GetSceneObjectForEnemyCharacter(enemy)!.enemyInfoBar.hpBarImage.value, Is.EqualTo(health));
        Assert.That(World.FindAll<CombatAvatarUi>().First(portrait => portrait.character == enemy).hpBarImage.value, Is.EqualTo(health));
    }

    /// <summary>The attack with the most damage, not the healing skill.</summary>
    [Test]
    public void CardOfAnEnemyNamesItsStrongestAttack()
    {
        Enemies[0].learnedSkills = new() { ["EnemyFire"] = 1, ["HealingBalm"] = 5, ["EnemyDemonGuardLegAttack"] = 1, ["Curse"] = 1 };
        Combat.ShowEnemyInfoPopup(Enemies[0]);
        game.Expect("Strongest attack: Guard's Kick (Poison, Physical)");
        Enemies[0].learnedSkills = new() { ["HealingBalm"] = 5 };
        Combat.ShowEnemyInfoPopup(Enemies[0]);
        Assert.That(game.Find<EnemyInfoPopupUi>("enemyInfoPopupGo").strongestAttackText.gameObject.activeSelf, Is.False);
    }

    /// <summary>The portraits are replaced when a round begins, so the held one doesn't notice the release.</summary>
    [Test]
    public void CardOfAnEnemyClosesWithTheReleaseInTheNextRound()
    {
        game.Tap("endTurnButton");
        World.FindAll<CombatAvatarUi>().First(portrait => portrait.character.IsEnemy).gameObject.name = "held";
        game.Press("held");
        Assert.That(game.WaitUntil(() => Combat.fight!.currentRound == 2, 30));
        game.Wait(0.1f);
        Assert.That(Combat.enemyInfoPopupGo.gameObject.isActive);
        game.Release();
        game.Wait(0.1f);
        Assert.That(Combat.enemyInfoPopupGo.gameObject.isActive, Is.False);
    }

    [Test]
    public void RebirthElixirDroppedOnAHeroIsRefused()
    {
        Bag.AddItemById(30000);
        game.Key("I");
        game.Settle();
        game.Drag("Rebirth Elixir", "inventoryWorld", "playerUi1");
        game.Expect("You can't do this in a fight.");
        Assert.That(Gui.characterSheetContGo.gameObject.activeSelf, Is.False);
    }

    [Test]
    public void ExpeditionsCanBeOpenedButNotStarted()
    {
        Game.isMinigameClickerUnlocked = true;
        game.Tap("menuButton");
        game.Wait(0.5f);
        game.Tap("expeditionsEntry");
        game.Wait(0.5f);
        game.Tap("Start");
        game.Expect("You can't do this in a fight.");
    }

    [Test]
    public void HealthBarsAreShownOnlyOverEnemiesOnTheStage()
    {
        Assert.That(CountHealthBars(), Is.EqualTo(2));
        game = StartProgram();
        game.Key("W");
        Assert.That(game.WaitUntil(() => Combat.combatState == SummoningEnemies));
        Assert.That(CountHealthBars(), Is.Zero);

        static int CountHealthBars() => World.FindAll<EnemyInfoBar>().Count;
    }

    // ---- End of the fight ----

    /// <summary>A save file restores a summoned enemy only if one of the other enemies can summon it.</summary>
    [TestCase(false, TestName = "Victory is rewarded once if the player leaves before the loot")]
    [TestCase(true,  TestName = "Victory is rewarded once if the player leaves while only a summoned enemy is alive")]
    public void VictoryIsRewardedOnce(bool isSummonedEnemyAlive)
    {
        if (isSummonedEnemyAlive)
        {
            Enemies[0].enemyCharacterData!.summonCharacterDatas = [EnemyTemplates.Create(EnemyClass.SkeletonWarrior, 1, EnemyRank.Normal)];
            Combat.fight!.AddSummonedEnemy(Enemies[0]);
            Enemies[0].health = Enemies[1].health = 0;
        }
        else
            Win();
        SaveFile beforeLoot = SaveManager.SavePell2()!;
        Assert.That(beforeLoot.combatDataForSave!.combatState, Is.EqualTo(isSummonedEnemyAlive ? WaitingForPlayerAction : End));

        ContinueFromSave();
        game.Tap("Victory");
        game.Settle();
        string bagAfterLoot = DescribeBag();
        Assert.That(Bag.inventory.GetItemCount(9000), Is.EqualTo(1), "The reward for the first victory must be given once.");
        Assert.That(SaveManager.SavePell2()!.combatDataForSave!.combatState, Is.EqualTo(NotInCombat));

        ContinueFromSave();
        Assert.That((DescribeBag(), CombatManagerUi.IsInCombat()), Is.EqualTo((bagAfterLoot, false)));
        Assert.That(game.Find<WalkingEnemy>("foe").isDead);
    }

    /// <summary>Otherwise the fight would be lost if the program is killed while the player is away, during a turn or after a victory.</summary>
    [TestCase(WaitingForPlayerAction, 7)]
    [TestCase(End, 0)]
    public void FightIsSavedOnceAMinute(CombatManagerUi.CombatState state, float health)
    {
        if (state == End)
            Win();
        Enemies[0].health = health;
        game.Wait(60);
        CombatDataForSave saved = SaveManager.Preview(1)!.combatDataForSave!;
        Assert.That((saved.combatState, saved.participantsCharacterData[1].health), Is.EqualTo((state, health)));
    }

    /// <summary>Delivering the purchase saves the game. That save file must contain the fight, too.</summary>
    [Test]
    public void DeliveringAPurchaseDoesNotAffectTheFight()
    {
        Game.purchases.Add(new("gem2"));
        Enemies[0].health = 7;
        SaveManager.SavePell2();

        for (int start = 0; start < 2; start++)
        {
            ContinueFromSave();
            Assert.That((Game.gemAmount, Game.purchases.Count, Enemies[0].health), Is.EqualTo((900, 0, 7)));
        }
    }

    /// <summary>Only if somebody died in this fight, even if the game was restarted in the meantime.</summary>
    [TestCase(false, 1)]
    [TestCase(true,  0)]
    public void LosingAPartyMemberInAFightGivesAnElixir(bool wasDeadBefore, int elixirs)
    {
        Combat.AbortFight();
        Party.AddPlayer2();
        Party.player2!.health = wasDeadBefore ? 0 : 1;
        Combat.CombatTriggerFromEnemyDistance(game.Find<WalkingEnemy>("foe"), CombatManagerUi.CombatStartType.PlayerAdvantage);
        Party.player2.health = 0;
        Assert.That(game.WaitUntil(() => Combat.CanPlayerAct));
        Win();
        SaveManager.SavePell2();
        ContinueFromSave();
        game.Tap("Victory");
        Assert.That(Bag.inventory.GetItemCount(130), Is.EqualTo(elixirs));
    }

    /// <summary>The loot opens by itself after a while, or at a key press. Another key press right after that must not close it.</summary>
    [TestCase(false)]
    [TestCase(true)]
    public void LootCannotBeClosedRightAfterItHasOpened(bool opensByKey)
    {
        Win();
        if (opensByKey)
        {
            Assert.That(game.WaitUntil(() => game.Sees("Victory")));
            game.Wait(1);
            game.Key("Space");
            game.Wait(0.5f);
        }
        Assert.That(game.WaitUntil(() => game.Sees("Continue")));
        game.Key("Space");
        game.Wait(1);
        Assert.That(game.Sees("Continue"), "A key press right after the loot has opened must not close it.");
        game.Key("Space");
        game.Wait(1);
        Assert.That(game.Sees("Continue"), Is.False);
    }

    /// <summary>Otherwise they would overlap.</summary>
    [Test]
    public void LevelUpMessageWaitsUntilTheLootIsClosed()
    {
        Hero.xp = 500 - Enemies.Sum(enemy => enemy.xp);   // the last kill gives enough experience
        Win();
        game.Tap("Victory");
        game.Settle();
        Assert.That(game.Sees("can advance to level"), Is.False);
        game.Tap("Continue");
        game.Expect("can advance to level 2.");
    }

    [Test]
    public void LootThatDoesNotFitIntoTheBagIsKept()
    {
        while (Bag.GetEmptySpaceCount() > 0)
            Bag.AddItem(ItemManager.Catalogue.GenerateItemForLevel(1), chatMessage: false);
        Win();
        game.Tap("Victory");
        game.Expect("Your bag is full.");
        game.Settle();
        game.Tap("Continue");
        game.Settle();
        Bag.RemoveItemAtSlot(0, 1);
        int remaining = game.Find<Drop>("GenerateDropAtWorld").itemsToAdd.Count;
        Assert.That(remaining, Is.Positive);
        Assert.That(Game.mailboxData.items.Select(entry => entry.item.id), Is.EqualTo(new[] { 9000 }), "A key must be moved to the mailbox.");

        ContinueFromSave();
        Assert.That(Game.mailboxData.items, Has.Count.EqualTo(remaining + 1),
            "When the game ends, the remaining loot must be moved to the mailbox, too.");
        Game.ExitToMainMenu();
        game.Settle();
        SaveManager.Load();
        game.Expect(Texts.Get("UI/MAILBOX_STILL_WAITS"));
    }

    /// <summary>The party wakes up in another level. What the enemies of the lost fight have dropped isn't its own.</summary>
    [TestCase("combatLostPanelRespawnAtTownButtonGo")]
    [TestCase("runButton")]
    public void LootOnTheGroundMovesToTheMailboxAfterALostFight(string button)
    {
        static List<LootItemWithAmount> Apples(int amount) => [new() { item = ItemManager.Catalogue.GetItemById(ItemManager.ITEM_ID_FOOD)!, amount = amount }];
        Combat.DropAtWorld.Copy<Drop>().itemsToAdd = Apples(3);
        Combat.area.AddDrop(World.FindFirst<Enemy>()!, Apples(5));
        if (button == "runButton")
            Combat.ShowCombatRetreatPanelButton_Click();
        else
            Combat.ShowCombatLost();
        game.Settle();
        game.Tap(button);
        game.Expect(Texts.Get("UI/MAILBOX_STILL_WAITS"));
        Assert.That(World.sceneName, Is.EqualTo("level1"));
        Assert.That(Game.mailboxData.items.Select(entry => entry.amount), Is.EqualTo(new[] { 3 }));
    }

    /// <summary>It moves aside if it would be hidden in a chest or below a dead enemy.</summary>
    [TestCase("nothing", 0)]
    [TestCase("enemy", 1.7f)]
    [TestCase("chest", 1.7f)]
    public void LootOnTheGroundIsVisible(string objectAhead, float offsetRight)
    {
        Transform party = Game.playerObject.transform;
        World.FindFirst<WalkingEnemy>()!.transform.position = party.position + party.forward * (objectAhead == "enemy" ? 4 : 12);
        if (objectAhead == "chest")
        {
            var chest = new GameObject("chest");
            chest.transform.position = party.position + party.forward * 2.2f;
            chest.Add(new BoxCollider { size = new(1.5f, 9, 1) });
            Runtime.Current.Tree.Add(chest);
        }
        while (Bag.GetEmptySpaceCount() > 0)
            Bag.AddItem(ItemManager.Catalogue.GenerateItemForLevel(1), chatMessage: false);
        Win();
        game.Tap("Victory");
        game.Settle();
        game.Tap("Continue");
        Vector3 direction = World.Find("GenerateDropAtWorld")!.transform.position - party.position;
        Assert.That((Vector3.Dot(direction, party.forward), Vector3.Dot(direction, party.right)), Is.EqualTo((2.2f, offsetRight)).Within(0.01f));
    }

    [Test]
    public void DefeatedPartyWakesUpWithFullHealth()
    {
        Hero.health = 1;
        game.TapUntil("Defeat", "End turn");
        Assert.That(SaveManager.SavePell2()!.combatDataForSave!.combatState, Is.EqualTo(End));
        ContinueFromSave();
        game.Expect("Defeat");
        game.Tap("Wake up");
        game.Settle();
        Assert.That((CombatManagerUi.IsInCombat(), Hero.IsHealingNeeded()), Is.EqualTo((false, false)));
    }

    /// <summary>The missing gems come from watching a clip in the shop.</summary>
    [Test]
    public void GemsReviveThePartyInTheSameFight()
    {
        Hero.AddStatusEffect(new StatusEffect.RestConsumable { itemId = 110, remainingCombat = 2 });
        (Game.gemAmount, Game.isShopUnlocked) = (26, true);
        Hero.health = 1;
        int round = Combat.fight!.currentRound;
        game.TapUntil("Defeat", "End turn");
        foreach (string target in (string[])["Revive and go on: 30 gems", "Get gems", "watchGo"])
        {
            game.Settle();
            game.Tap(target);
        }
        game.Wait(31);
        game.Key("Escape");
        game.Settle();
        Assert.That(game.Find<Text>("combatLostPanelGemsAvailableText").text, Is.EqualTo("30"));
        game.Tap("Revive and go on: 30 gems");
        Assert.That((Game.gemAmount, Hero.IsHealingNeeded(), Combat.fight.currentRound), Is.EqualTo((0, false, round)));
        Assert.That(Audio.LoudnessOf("EnemyStepsVolume"), Is.EqualTo(0), "The steps of enemies in the level must be muted during a fight.");
        Assert.That(game.WaitUntil(() => Combat.CanPlayerAct));
        game.Settle();
        ContinueFromSave();
        Win();
        Assert.That(Hero.activeStatusEffects.OfType<StatusEffect.RestConsumable>().Single().remainingCombat, Is.EqualTo(1),
            "The defeat, the restart and the victory must count as one fight.");
    }

    /// <summary>An enemy was about to attack when the fight was started again.</summary>
    [Test]
    public void ActionsOfAnAbandonedFightDoNotRunInTheNextOne()
    {
        Game.gemAmount = 40;
        game.Tap("End turn");
        game.Wait(0.6f);
        Combat.ShowCombatRetreatPanelButton_Click();
        game.Settle();
        game.Tap("Restart the fight: 40 gems");
        game.Wait(1.5f);
        Assert.That((Combat.combatState, Hero.IsHealingNeeded()), Is.EqualTo((SummoningEnemies, false)));
        Assert.That(CombatLog.lastCombatFullMessage.Where(line => line.Contains("uses")), Is.Empty);
    }

    [Test]
    public void LootOpensByItselfAfterAVictory()
    {
        Win();
        game.Wait(3);
        game.Expect("gold");
        Assert.That(Enemies.TrueForAll(enemy => enemy.IsDead()));
    }

    [Test]
    public void ActionInTheEnemysTurnIsRefusedWithAReason()
    {
        game.Tap("End turn");
        game.Wait(0.2f);
        game.Key("1");
        game.Expect("It isn't your turn.");
    }

    [Test]
    public void RetreatIsImpossibleAfterAVictory()
    {
        Win();
        Combat.ShowCombatRetreatPanelButton_Click();
        Combat.CombatRetreatPanelRetreatButton_Click();
        Assert.That(Combat.combatState, Is.EqualTo(End));
    }

    /// <summary>The message "They haven't seen you. You act first." is still on the screen.</summary>
    [Test]
    public void RetreatHidesTheMessageAboutTheStartOfTheFight()
    {
        Game.gemAmount = 40;
        Combat.CombatRetreatPanelRestartButton_Click();
        game.Wait(0.5f);
        Assert.That(Combat.combatStartPanelGo.gameObject.activeSelf);
        Combat.ShowCombatRetreatPanelButton_Click();
        game.Settle();
        game.Tap("runButton");
        game.Settle();
        Assert.That((CombatManagerUi.IsInCombat(), Combat.combatStartPanelGo.gameObject.activeSelf), Is.EqualTo((false, false)));
    }

    [Test]
    public void SupportCodeEndsAFight()
    {
        SettingsManagerUi.instance!.OpenSettingsPanel_Click();
        SettingsManagerUi.instance.UnstuckCodeInput.text = "9371";
        SettingsManagerUi.instance.Unstuck_Click();
        game.Settle();
        Assert.That((World.sceneName, CombatManagerUi.IsInCombat(), Camera.Main != null), Is.EqualTo(("level2", false, true)));
        game.Tap("Forward");
    }

    /// <summary>An enemy attacks while two panels are open.</summary>
    [Test]
    public void FightClosesAllPanelsAndBegins()
    {
        WalkingEnemy foe = Combat.walkingEnemy!;
        Combat.AbortFight();
        Gui.OpenCharacterSheetButtonClick(Hero);
        SkillUpgradeManagerUi.instance!.OpenPopup(Game.skillManager.GetSkillByClassName("Renewal")!);
        Combat.CombatTriggerFromEnemyDistance(foe, CombatManagerUi.CombatStartType.PlayerAdvantage);
        Assert.That(game.WaitUntil(() => Combat.combatState == WaitingForPlayerAction));
        Assert.That(Gui.characterSheetContGo.gameObject.activeSelf, Is.False);
    }

    /// <summary>The page usually asks before it closes. In the fight, the question would lead back to the character sheet, without a camera.</summary>
    [Test]
    public void FightClosesTheLevelUpPageWithoutAsking()
    {
        WalkingEnemy foe = Combat.walkingEnemy!;
        Combat.AbortFight();
        Hero.xp = 500;
        Gui.OpenCharacterSheetButtonClick(Hero);
        game.Settle();
        game.Tap("Level up");
        game.Settle();

        Combat.CombatTriggerFromEnemyDistance(foe, CombatManagerUi.CombatStartType.PlayerAdvantage);

        Assert.That(game.WaitUntil(() => Combat.combatState == WaitingForPlayerAction));
        game.Settle();
        Assert.That(Camera.Main, Is.Not.Null);
        game.Tap("skill1Ui");
    }

    // ---- Continuing after a restart ----

    void ContinueFromSave()
    {
        Game.ExitToMainMenu();
        game.Settle();
        SaveManager.Load();
        game.Settle();
    }

    /// <summary>The level has changed since the game was saved. The party continues without the fight.</summary>
    [Test]
    public void SavedFightWithoutItsEnemyEndsCleanly()
    {
        Combat.walkingEnemy!.gameObject.name = "somebody else";
        GridMovement.instance!.Place(new Cell(1, 1).Centre, 90);
        SaveManager.SavePell2();
        ContinueFromSave();
        Assert.That((CombatManagerUi.IsInCombat(), Cell.At(GridMovement.instance!.transform.position)), Is.EqualTo((false, new Cell(1, 1))));
        game.Tap("Forward");
    }

    [Test]
    public void ResumedFightPlaysNoAmbientSound()
    {
        SaveManager.SavePell2();
        var audio = new SilentAudio();
        Audio.Output = audio;
        ContinueFromSave();
        game.Wait(3);
        int music = audio.Heard.IndexOf("music/fight in the chapel");
        Assert.That(music, Is.Not.Negative);
        Assert.That(audio.Heard.Skip(music), Has.None.StartsWith("places/"));
    }

    /// <summary>The program is killed at a random moment. The next start continues the fight as it was last saved, and it can be won.</summary>
    [Test]
    public void InterruptedFightContinuesFromItsLastSave([Range(1, 20)] int seed)
    {
        GameRandom.Seed(seed);
        Hero.constitution = 1000;   // survives until the program ends
        Hero.health = Hero.GetMaxHp();
        for (float remaining = seed * 0.77f; remaining > 0; remaining -= 0.5f)
        {
            string target = GameRandom.Pick(["skill1Ui", "skill2Ui", "endTurnButton"]);
            if (Combat.CanPlayerAct)
                game.Tap(target);
            game.Wait(Math.Min(remaining, 0.5f));
        }
        CombatDataForSave saved = SaveManager.Open(DataFolder.Current.ReadText("savedGameV2.data")).combatDataForSave!;

        game = StartProgram();
        SaveManager.Load();
        Assert.That(game.WaitUntil(() => Combat.fight != null));

        Assert.That((Combat.fight!.currentRound, Combat.lootSeed), Is.EqualTo((saved.currentRound, saved.lootSeed)));
        Assert.That(Enemies.Select(enemy => (enemy.health, enemy.spawnPositionIndex, enemy.actionPoints)),
            Is.EqualTo(saved.participantsCharacterData.Skip(1).Select(enemy => (enemy.health, enemy.spawnPositionIndex, enemy.actionPoints))));
        Win();
    }
}
