namespace Game.Tests;

using MinigameClicker;

public class CompanionTests
{
    readonly SkillManager skills = new();
    List<Companion> companions;

    [SetUp]
    public void CreateCompanions() => companions = new CompanionManager(skills, new()).companions;

    [TestCase(0, 1, 6)]
    [TestCase(0, 14, 42)]     // the last level of the first price formula: 1.062^13 * 19
    [TestCase(0, 15, 47)]
    [TestCase(1, 0, 9)]
    [TestCase(2, 0, 240)]
    [TestCase(2, 10, 438)]
    public void LevelPricesRise(int companion, int fromLevel, double price) =>
        Assert.That(companions[companion].GetLevelCostAt(fromLevel), Is.EqualTo(price));

    [Test]
    public void TenLevelsCostAsMuchAsTenSingleOnes()
    {
        companions[2].level = 5;
        Assert.That(companions[2].GetNextXLevelCost(10), Is.EqualTo(Enumerable.Range(5, 10).Sum(companions[2].GetLevelCostAt)));
    }

    [Test]
    public void DamageIsMultipliedAtHighLevels()
    {
        Companion merven = companions[1];
        Assert.That(merven.GetDamagePerSecondForLevel(191), Is.EqualTo(191 * 4));
        Assert.That(merven.GetDamagePerSecondForLevel(192), Is.EqualTo(192 * 4 * 3 * (1 + 1 / 74.0)).Within(1e-9));
        merven.level = 100;
        Assert.That(merven.GetNextBonusLevel(), Is.EqualTo(192));
        merven.level = 192;
        Assert.That(merven.GetNextBonusLevel(), Is.EqualTo(227));
        Assert.That(companions[0].GetDamagePerSecondForLevel(1_000_000), Is.Zero, "The companion for taps must have no damage per second.");
    }

    [Test]
    public void SkillsMultiplyEachOther()
    {
        companions[1].level = 10;
        companions[1].activatedSkills.AddRange([skills.GetSkillById(1100)!, skills.GetSkillById(1100)!]);   // 40 percent
        Assert.That(companions[1].GetDamagePerSecond(), Is.EqualTo(40 * 1.4 * 1.4).Within(1e-5));
        companions[0].activatedSkills.Add(skills.GetSkillById(2)!);
        Assert.That(companions[0].GetClickDamage(), Is.EqualTo(1.9).Within(1e-6));
    }

    /// <summary>Save files contain these ids.</summary>
    [Test]
    public void CompanionsAndSkillsAreCompleteAndKeepTheirIds()
    {
        Assert.That(skills.skills.Select(skill => skill.id), Is.Unique);
        Assert.That(skills.GetSkillById(1324) is { name: "Enhance T15", requiredLevel: 160, dpsModifierInPercentage: 189 });
        Assert.That(skills.GetSkillById(1524) is { criticalClickModifierPercentage: 143 });
        Assert.That(skills.GetSkillById(1), Is.Null);
        Assert.That(companions.Select(companion => companion.id), Is.EqualTo(Enumerable.Range(0, 33)));
        Assert.That(companions.SelectMany(companion => companion.skills), Has.None.Null);
        Assert.That(companions.SelectMany(companion => companion.skills).Count(skill => skill.unlockSpellId > 0), Is.EqualTo(13));
        Assert.That(skills.GetSkillById(1114)!.GetPrice(new Companion { baseCost = 100 }), Is.EqualTo(44_550_000));
    }
}
