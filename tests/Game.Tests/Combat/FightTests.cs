using static Pell2.CharacterPosition;
using static Game.Tests.Fights;
using static Game.Tests.Heroes;

namespace Game.Tests;

public class FightTests
{
    [SetUp]
    public void SeedRandomNumbers() => GameRandom.Seed(1);

    static void PlayTurn(Fight fight)
    {
        if (fight.BeginTurn())
            fight.GetCurrentActingCharacter().BeforeTurnEnds();
        fight.ParticipantTurnCompleted();
    }

    [Test]
    public void AmbushingSideActsFirstInTheFirstRound()
    {
        var fight = new Fight(new PlayerManager { player1 = AverageHero() }, [Enemy(), Enemy()]);
        fight.Begin(ambushedBy: CharacterType.Enemy);
        Assert.That(fight.GetParticipantsInOrder(), Is.EqualTo(new[] { fight.participants[1], fight.participants[2], fight.participants[0] }));
        for (int i = 0; i < 3; i++)
            PlayTurn(fight);
        Assert.That(fight.currentRound, Is.EqualTo(2));
        Assert.That(fight.GetCurrentActingCharacter(), Is.EqualTo(fight.party.player1));
    }

    [TestCase(0, TestName = "Fast summoned enemy acts in the next round")]
    [TestCase(5, TestName = "Slow summoned enemy acts last in the current round")]
    public void SummonedEnemyTakesNobodysTurn(int slowness)
    {
        EnemyCharacterData helper = Enemy(), summoner = Enemy();
        helper.dexterity = slowness > 0 ? 0 : 1000;
        summoner.summonCharacterDatas = [helper];
        var fight = Against(summoner, Enemy());
        PlayTurn(fight);
        Character acting = fight.GetCurrentActingCharacter();
        Character next = fight.GetParticipantsInOrder()[2];

        Skill("EnemySummon").For(acting).DoDamage();

        Assert.That(fight.GetCurrentActingCharacter(), Is.EqualTo(acting));
        PlayTurn(fight);
        Assert.That(fight.GetCurrentActingCharacter(), Is.EqualTo(next));
        PlayTurn(fight);
        Assert.That(fight.currentRound, Is.EqualTo(slowness > 0 ? 1 : 2));
    }

    [TestCase(0, TestName = "Haste gives action points to its user")]
    [TestCase(1, TestName = "Haste gives action points to a party member who acts later")]
    public void HasteGivesActionPoints(int targetIndex)
    {
        var fight = new Fight(new PlayerManager { player1 = AverageHero(), player2 = AverageHero() }, [Enemy()]);
        fight.Begin();
        Character hasty = fight.participants[targetIndex];
        fight.BeginTurn();
        Skill("Haste").For(fight.participants[0], hasty).DoDamage();
        hasty.actionPoints = 0;
        fight.ParticipantTurnCompleted();
        PlayTurn(fight);
        PlayTurn(fight);
        Assert.That((fight.currentRound, hasty.actionPoints), Is.EqualTo((2, 6)));
        hasty.TurnStarted();
        Assert.That(hasty.Has<StatusEffect.Haste>(), Is.False);
    }

    [TestCase("Front Front Front", "3 5 1")]
    [TestCase("Front Front", "2 4")]
    [TestCase("Front Front Back Back", "3 5 13 12")]
    [TestCase("Front Front Middle", "2 4 8")]
    [TestCase("Front Front Front Front Front Front", "3 5 1 4 2 5")]   // the sixth shares a position
    public void EnemiesGetVisiblePositions(string rows, string positions)
    {
        var fight = Against(rows.Split(' ').Select(row => Enemy(Enum.Parse<CharacterPosition>(row))).ToArray());
        Assert.That(string.Join(' ', fight.participants.Skip(1).Select(enemy => enemy.spawnPositionIndex)), Is.EqualTo(positions));
    }

    [Test]
    public void SummonedEnemyGetsAFreePosition()
    {
        EnemyCharacterData summoner = Enemy(Back);
        summoner.summonCharacterDatas = [Enemy(Front)];
        var fight = Against(Enemy(Front), summoner);

        Skill("EnemySummon").For(fight.participants[2]).DoDamage();

        Assert.That(fight.participants.Skip(1).Select(enemy => enemy.spawnPositionIndex), Is.EqualTo((int[])[3, 13, 4]));
    }

    [Test]
    public void EnemyIsPushedBackOnlyIfThereIsRoom()
    {
        var fight = Against(Enemy(Middle), Enemy(Back), Enemy(Back), Enemy(Back), Enemy(Back));
        Character middle = fight.participants[1];
        Skill("StonePush").For(fight.party.player1, middle).DoDamage();
        Assert.That((middle.characterPosition, middle.spawnPositionIndex), Is.EqualTo((Back, 15)));

        fight.participants[2].characterPosition = Middle;   // changes the row, but not the position
        Assert.That(fight.MoveBack(fight.participants[2]), Is.False);
        Assert.That(fight.participants[2].characterPosition, Is.EqualTo(Middle));
    }

    [Test]
    public void FireballHitsTheWholeRowAndNobodyElse()
    {
        var fight = Against(Enemy(), Enemy(), Enemy(Back));
        Skill("Fireball").For(fight.party.player1, fight.participants[1]).DoDamage();
        Assert.That(fight.participants.Select(character => character.IsHealingNeeded()), Is.EqualTo(new[] { false, true, true, false }));
    }

    [TestCase(true)]
    [TestCase(false)]
    public void TheLastDeathOfASideEndsTheFightOnce(bool partyWins)
    {
        var fight = Against(2);
        var results = new List<bool>();
        fight.onOver += results.Add;
        foreach (Character character in fight.participants.Where(character => character.IsEnemy == partyWins))
        {
            character.health = 0;
            character.CheckDeadAfterDamage();
        }
        Assert.That(results, Is.EqualTo(new[] { partyWins }));
    }

    /// <summary>The party was defeated, revived, and continued the fight.</summary>
    [Test]
    public void EffectsAddedAfterADefeatEndWithTheFight()
    {
        Fight fight = Against(1);
        fight.EndTurns();
        fight.RestartRound();
        fight.party.player1.AddStatusEffect(new StatusEffect.Haste());
        fight.End();
        Assert.That(fight.party.player1.activeStatusEffects, Is.Empty);
    }

    /// <summary>A mimic that looks like a barrel must not have the portrait of a chest in the turn order.</summary>
    [TestCase("", "Mimic")]
    [TestCase("BarrelMimic", "BarrelMimic")]
    public void PortraitShowsTheBodyOfTheEnemy(string body, string portrait) =>
        Assert.That(new EnemyGroup { kind = EnemyClass.Mimic, ownBody = body }.Create(groupSize: 1).CreateCharacter().avatarImage,
            Is.EqualTo(portrait));

    [Test]
    public void FightContinuesAsItWasSaved()
    {
        EnemyCharacterData[] encounter = [Enemy(), Enemy(Back)];
        encounter[0].summonCharacterDatas = [Enemy()];
        var fight = Against(encounter);
        Character wounded = fight.participants[1], dead = fight.participants[2];
        (dead.health, wounded.health, wounded.actionPoints) = (0, 50, 2);
        wounded.activeStatusEffects.Add(new StatusEffect.Poisoned { remainingTurn = 2 });
        fight.AddSummonedEnemy(wounded);
        Character summoned = fight.participants[3].With(new StatusEffect.Boost { remainingTurn = 9, value1 = 30 });
        summoned.health = summoned.GetMaxHp();
        for (int i = 0; i < 5; i++)
            PlayTurn(fight);
        fight.MoveBack(wounded);
        int acting = fight.participants.IndexOf(fight.GetCurrentActingCharacter());

        string text = SaveText.ToJson(fight.GetCombatDataForSave());
        var saved = SaveText.FromJson<CombatDataForSave>(text, withStatusEffects: true);
        var resumed = new Fight(fight.party, encounter);
        resumed.Resume(saved);

        Assert.That(resumed.currentRound, Is.EqualTo(2));
        Assert.That(resumed.participants.IndexOf(resumed.GetCurrentActingCharacter()), Is.EqualTo(acting));
        Assert.That(resumed.participants.Skip(1).Select(Describe), Is.EqualTo(fight.participants.Skip(1).Select(Describe)),
            "All enemies must be restored, including the summoned one.");

        static string Describe(Character enemy) => $"{enemy.health} {enemy.characterPosition} {enemy.spawnPositionIndex} {enemy.actionPoints} "
            + string.Join(' ', enemy.activeStatusEffects.Select(effect => $"{effect.className} {effect.remainingTurn}"));
    }

    /// <summary>The party has won, but the game was saved before it left the fight.</summary>
    [Test]
    public void EnemiesOfANewerVersionDoNotJoinASavedFight()
    {
        var fight = Against(Enemy());
        fight.participants[1].health = 0;
        var resumed = new Fight(fight.party, [Enemy(), Enemy()]);
        resumed.Resume(fight.GetCombatDataForSave());
        Assert.That((resumed.participants.Count, resumed.isOver), Is.EqualTo((2, true)));
    }

    // ---- Enemy decisions ----

    static Character EnemyWithSkills(string skills, int actionPoints, int cooldownOfFirst = 0)
    {
        EnemyCharacterData template = Enemy();
        template.enemyCharacterLearnedSkills =
            [.. skills.Split(' ').Select(name => new EnemyCharacterLearnedSkills { skillClassName = name, skillLevel = 1 })];
        var fight = Against(template, Enemy());
        Character enemy = fight.participants[1];
        enemy.actionPoints = actionPoints;
        enemy.skillCooldowns[skills.Split(' ')[0]] = cooldownOfFirst;
        return enemy;
    }

    [TestCase("EnemyWeaponAttack", 2, 0, null, TestName = "Enemy needs enough action points")]
    [TestCase("EnemyWeaponAttack", 3, 1, null, TestName = "Enemy doesn't use a skill on cooldown")]
    [TestCase("EnemyWeaponAttack", 3, 0, "EnemyWeaponAttack")]
    [TestCase("HealingBalm", 9, 0, null, TestName = "Enemy doesn't heal if no one is wounded")]
    [TestCase("RescueTouch", 9, 0, null, TestName = "Enemy doesn't revive if no one is dead")]
    [TestCase("Boost", 9, 0, "Boost")]
    public void EnemiesChooseOnlyUsefulSkills(string skill, int actionPoints, int cooldown, string? chosen) =>
        Assert.That(EnemyDecisions.Choose(EnemyWithSkills(skill, actionPoints, cooldown))?.className, Is.EqualTo(chosen));

    [Test]
    public void HealingGoesToTheFirstWoundedEnemy()
    {
        Character healer = EnemyWithSkills("Renewal", 9), other = healer.fight!.participants[2];
        other.health = other.GetMaxHp() * 0.4f;
        Assert.That(EnemyDecisions.Choose(healer)!.targetCharacter, Is.EqualTo(other));
        healer.health -= 1;
        Assert.That(EnemyDecisions.Choose(healer)!.targetCharacter, Is.EqualTo(healer));
    }

    [Test]
    public void EnemiesOftenSaveActionPointsForAStrongerSkill()
    {
        int saved = 0;
        Character enemy = EnemyWithSkills("EnemyReaperFireball EnemyWeaponAttack", 4);
        for (int i = 0; i < 1000; i++)
            saved += EnemyDecisions.Choose(enemy) == null ? 1 : 0;
        Assert.That(saved, Is.InRange(540, 650));   // 60 of 101
    }
}
