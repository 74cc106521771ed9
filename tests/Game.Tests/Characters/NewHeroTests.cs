namespace Game.Tests;

public class NewHeroTests
{
    static BaseSkill Skill(string name) => SkillManager.Catalogue.GetSkillByClassName(name)!;

    [TestCase(1,   3,  65, 35)]
    [TestCase(1,  11, 100,  0)]   // no points left
    [TestCase(-1,  1,  50, 50)]   // the minimum
    public void AttributesChangeInStepsOfFive(int direction, int presses, int value, int pointsLeft)
    {
        var hero = new NewHero();
        for (int i = 0; i < presses; i++)
            hero.ChangePoints(CharacterAttribute.Luck, direction);
        Assert.That((hero.character.luck, hero.availableAttributePoints), Is.EqualTo((value, pointsLeft)));
    }

    [TestCase(1,  2, 10, 30)]
    [TestCase(1,  9, 40,  0)]
    [TestCase(-1, 1,  0, 40)]
    public void AbilitiesChangeInStepsOfFive(int direction, int presses, int value, int pointsLeft)
    {
        var hero = new NewHero();
        for (int i = 0; i < presses; i++)
            hero.ChangePoints(AbilityType.Fire, direction);
        Assert.That((hero.character.abilities[AbilityType.Fire], hero.availableAbilityPoints), Is.EqualTo((value, pointsLeft)));
    }

    [TestCase(0, 10)]
    [TestCase(20, 30)]
    [TestCase(100, 140)]    // the next skill is of a higher tier
    [TestCase(800, null)]
    public void PointsForTheNextSkillAreKnown(int points, int? next) =>
        Assert.That(new Character { abilities = { [AbilityType.Fire] = points } }.GetPointsForNextSkill(AbilityType.Fire), Is.EqualTo(next));

    /// <summary>A new skill takes the place of a deselected one.</summary>
    [Test]
    public void SkillBarKeepsTheOrderOfSelection()
    {
        var hero = new NewHero();
        for (int i = 0; i < 8; i++)
            hero.ChangePoints(AbilityType.Fire, 1);

        Assert.That(hero.SkillSelected(Skill("FireShield")));
        Assert.That(hero.SkillSelected(Skill("Heat")));
        Assert.That(hero.SkillSelected(Skill("Haste")), Is.False, "40 points are enough for two skills only.");
        hero.SkillDeselected(Skill("FireShield"));
        hero.SkillSelected(Skill("Haste"));

        Character finished = hero.Finish("Ina", 1, "f_1");
        Assert.That(finished.skillBar, Is.EqualTo(new Dictionary<int, string> { [1] = "WeaponAttack", [2] = "Haste", [3] = "Heat" }));
        Assert.That(finished.learnedSkills.Keys, Is.EquivalentTo(finished.skillBar.Values));
        Assert.That(finished.health, Is.EqualTo(finished.GetMaxHp()));
    }

    [Test]
    public void OnlyBeginnersSkillsAreOffered()
    {
        IEnumerable<BaseSkill> offered = NewHero.Schools.SelectMany(NewHero.SkillsOf);
        Assert.That(offered.Select(skill => skill.className),
            Has.Member("FistStrike").And.No.Member("WeaponAttack").And.No.Member("Fireball").And.No.Member("EnemyFire"));
    }

    [Test]
    public void PremadeHeroesHaveNoMorePointsThanOthers()
    {
        foreach (PremadeHero premade in PremadeHeroes.All())
        {
            Character hero = premade.character;
            Assert.That(NewHero.Attributes.Sum(hero.GetBaseAttribute), Is.EqualTo(300), hero.name);
            Assert.That(hero.abilities.Values.Sum(), Is.EqualTo(40), hero.name);
            Assert.That(hero.skillBar.Values, Has.All.Matches<string>(name => hero.IsSkillEquipable(Skill(name!))), hero.name);
        }
    }

    [Test]
    public void PremadeHeroHasAName()
    {
        using var emptyFolder = new EmptyDataFolder();
        TestGame game = TestGame.In("mainMenu");
        Tap(game, "New adventure", "Next");
        game.Expect("Begin");
        game.ExpectNot("Nameless");
    }

    /// <summary>The button "Begin" is where "Next" was.</summary>
    [Test]
    public void DoubleClickOnNextDoesNotSkipTheNameOfTheHero()
    {
        using var emptyFolder = new EmptyDataFolder();
        TestGame game = TestGame.In("mainMenu");
        Tap(game, "New adventure", "Next");
        game.Wait(0.2f);
        Input.Send(InputEvent.Press(Pointer.position));
        Input.Send(InputEvent.Release(Pointer.position));
        game.Wait(1);
        Assert.That(World.sceneName, Is.EqualTo("mainMenu"));
    }

    [Test]
    public void PremadeHeroKeepsItsFaceAfterSwitchingTheSexTwice()
    {
        using var emptyFolder = new EmptyDataFolder();
        TestGame game = TestGame.In("mainMenu");
        Tap(game, "New adventure", "Next");
        HeroLooks looks = MainMenuManagerUi.instance!.premadeLooks;
        string face = looks.avatarImage;

        Tap(game, "Man", "Woman");
        Assert.That(looks.avatarImage, Is.EqualTo(face));
    }

    static void Tap(TestGame game, params string[] buttons)
    {
        foreach (string button in buttons)
        {
            game.Settle();
            game.Tap(button);
        }
    }
}
