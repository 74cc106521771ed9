using static Game.Tests.Heroes;

namespace Game.Tests;

public class PartyTests
{
    [SetUp]
    public void SeedRandomNumbers() => GameRandom.Seed(1);

    static PlayerManager Party()
    {
        var party = new PlayerManager { player1 = AverageHero() };
        party.AddPlayer2();
        party.AddPlayer3();
        party.AddPlayer4();
        return party;
    }

    [Test]
    public void CompanionsHaveTheirInitialValues()
    {
        Assert.That(Party().GetCharacters().Skip(1).Select(member =>
                $"{member.characterNpcType} {member.name} {member.level} {member.health} "
                + $"{string.Join(' ', member.skillBar.Values)} due:{member.IsLevelUpNeeded()}"),
            Is.EqualTo(new[]
            {
                "FirstFriend Aldern 1 61 WeaponAttack Haste Slow ThunderboltStrike due:False",
                "SecondFriend Dravos 2 78 WeaponAttack RescueTouch HealingBalm Armored due:False",
                "ThirdFriend Lyra 3 110 WeaponAttack FrostLock ElementalVulnerability LifeLeech due:False",
            }));
    }

    [Test]
    public void SeveralLevelUpsCauseOneMessage()
    {
        PlayerManager party = Party();
        var messages = new List<string>();
        party.onLevelReached += (member, level) => messages.Add($"{member.name} {level}");
        party.player1.xp = 600;   // had reached the next level before
        party.player3!.health = 0;

        party.GiveXpToAllPlayers(1600);

        Assert.That(messages, Is.EqualTo(new[] { "Lyra 4" }));
        Assert.That(party.player3.xp, Is.EqualTo(550));
    }

    [Test]
    public void RetreatLeavesLittleHealthAndResurrectionRevivesAll()
    {
        PlayerManager party = Party();
        party.player2!.health = 0;
        party.SetHealthAfterRetreat();
        Assert.That((party.player2.health, party.player4!.health), Is.EqualTo((0f, 110 * 0.05f)));
        party.ResurrectAllAfterDeath(100);
        Assert.That(party.GetNumberOfDeadPlayers(), Is.Zero);
        Assert.That(party.GetHpPercentageForStat(), Is.EqualTo(100));
    }

    [Test]
    public void EnemiesAttackAllLivingPartyMembers()
    {
        PlayerManager party = Party();
        party.player1.health = 0;
        var attacked = new HashSet<string>();
        for (int i = 0; i < 200; i++)
            attacked.Add(party.GetRandomAlivePlayerForEnemyAttack().name);
        Assert.That(attacked, Is.EquivalentTo(new[] { "Aldern", "Dravos", "Lyra" }));
    }

    // ---- Saves ----

    [Test]
    public void PartyIsLoadedAsItWasSaved()
    {
        PlayerManager party = Party(), loaded = new();
        Character lyra = party.player4!.With(SlotId.HAT, new Item { id = 7 })
            .With(new StatusEffect.RestConsumable { itemId = 110, remainingCombat = 2 });
        (lyra.xp, lyra.health, lyra.actionPoints, lyra.savedTalentPoints, lyra.skillCooldowns["FrostLock"]) = (2500, 33.5f, 4, 2, 3);
        party.player3 = null;

        loaded.LoadDataFromSave(party.GetCharacterData(1)!, party.GetCharacterData(2), party.GetCharacterData(3), party.GetCharacterData(4));

        Assert.That(loaded.player3, Is.Null);
        Assert.That(loaded.player4!.characterNpcType, Is.EqualTo(CharacterNpcType.ThirdFriend));
        Assert.That(loaded.player4.characterPosition, Is.EqualTo(CharacterPosition.Front), "Companions must stand in the front row by default.");
        foreach (var field in typeof(CharacterData).GetFields())
            Assert.That(field.GetValue(loaded.GetCharacterData(4)), Is.EqualTo(field.GetValue(party.GetCharacterData(4))), field.Name);
    }

    static TestCaseData[] BadRecords()
    {
        return
        [
            Bad(data => data.health = float.NaN, "health"),
            Bad(data => data.level = 5000, "level"),
            Bad(data => data.strength = int.MinValue, "range"),
            Bad(data => data.learnedSkills["Fireballs"] = 1, "Fireballs"),
            Bad(data => data.learnedTalents.Add("Luck"), "Luck"),
            Bad(data => data.abilities = null!, "missing"),
        ];

        static TestCaseData Bad(Action<CharacterData> damage, string reason) => new TestCaseData(damage, reason).SetArgDisplayNames(reason);
    }

    [TestCaseSource(nameof(BadRecords))]
    public void InvalidCharacterDataIsRefusedWithAReason(Action<CharacterData> damage, string reason)
    {
        CharacterData data = Companions.Lyra().GetCharacterData();
        Assert.That(CharacterDataCheck.FindProblem(data), Is.Null);
        damage(data);
        Assert.That(CharacterDataCheck.FindProblem(data), Does.StartWith("Lyra: ").And.Contains(reason));
    }

    [Test]
    public void RebirthReturnsAllPointsAndChangesOnlyACopy()
    {
        Character mira = AverageHero();
        (mira.strength, mira.dexterity, mira.intelligence, mira.constitution, mira.luck) = (40, 30, 60, 50, 20);
        mira.abilities = new() { [AbilityType.Fire] = 40, [AbilityType.Water] = 20, [AbilityType.Support] = 10 };
        mira.learnedTalents = ["WillpowerT1", "WillpowerT2", "WillpowerT3"];

        Rebirth rebirth = mira.RebirthElixirUsed();

        Assert.That((rebirth.AttributePoints, rebirth.AbilityPoints, rebirth.TalentPoints), Is.EqualTo((150, 60, 6)));
        Character reborn = rebirth.Reborn;
        Assert.That((reborn.strength, reborn.learnedTalents.Count, reborn.abilities[AbilityType.Support]), Is.EqualTo((10, 0, 10)));
        Assert.That((mira.strength, mira.learnedTalents.Count, mira.abilities[AbilityType.Fire]), Is.EqualTo((40, 3, 40)));
    }
}
