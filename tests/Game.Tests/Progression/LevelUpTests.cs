namespace Game.Tests;

using static Heroes;

public class LevelUpTests
{
    static BaseTalent Talent(string name) => SkillManager.Catalogue.GetTalentByClassName(name)!;

    static Character Mira()
    {
        Character mira = Level1Hero();
        (mira.strength, mira.abilities, mira.learnedTalents, mira.savedTalentPoints) = (40, new() { [AbilityType.Fire] = 20 }, ["WillpowerT1"], 2);
        mira.Init();
        return mira;
    }

    [Test]
    public void PointsChangeTheHeroOnlyWhenTheyAreSaved()
    {
        Character mira = Mira();
        var levelUp = new LevelUp(mira);
        Assert.That((levelUp.availableAttributePoints, levelUp.availableAbilityPoints, levelUp.availableTalentPoints), Is.EqualTo((50, 40, 3)));

        levelUp.ChangePoints(CharacterAttribute.Strength, -1);
        for (int i = 0; i < 11; i++)
            levelUp.ChangePoints(CharacterAttribute.Strength, 1);
        levelUp.ChangePoints(AbilityType.Fire, -1);
        levelUp.ChangePoints(AbilityType.Water, 1);
        levelUp.TalentSelected(Talent("WillpowerT2"));
        Assert.That((mira.strength, mira.GetBaseAbility(AbilityType.Water), mira.learnedTalents.Count), Is.EqualTo((40, 0, 1)));

        levelUp.Save();
        Assert.That((mira.level, mira.strength, mira.savedTalentPoints), Is.EqualTo((2, 90, 1)));
        Assert.That(mira.abilities, Is.EqualTo(new Dictionary<AbilityType, int> { [AbilityType.Fire] = 20, [AbilityType.Water] = 5 }));
        Assert.That(mira.learnedTalents, Is.EqualTo(new[] { "WillpowerT1", "WillpowerT2" }));
    }

    [Test]
    public void TalentCannotBeRemovedWhileAnotherOneNeedsIt()
    {
        Character mira = Mira();
        mira.savedTalentPoints = 5;
        var levelUp = new LevelUp(mira);
        Assert.That(levelUp.TalentSelected(Talent("MarksmanT2")), Is.False, "MarksmanT2 requires MarksmanT1.");
        levelUp.TalentSelected(Talent("MarksmanT1"));
        levelUp.TalentSelected(Talent("MarksmanT2"));

        levelUp.TalentDeselected(Talent("MarksmanT1"));
        levelUp.TalentDeselected(Talent("WillpowerT1"));
        Assert.That(levelUp.character.learnedTalents, Is.EqualTo(new[] { "WillpowerT1", "MarksmanT1", "MarksmanT2" }),
            "Talents that were learned earlier, or that another talent requires, must stay.");

        levelUp.TalentDeselected(Talent("MarksmanT2"));
        levelUp.TalentDeselected(Talent("MarksmanT1"));
        Assert.That((levelUp.availableTalentPoints, levelUp.character.learnedTalents.Count), Is.EqualTo((6, 1)));
    }

    /// <summary>All attributes can be reduced to their initial values, and health follows.</summary>
    [Test]
    public void RebirthReturnsAllPoints()
    {
        Character mira = Mira();
        mira.constitution = 100;
        mira.Init();
        var rebirth = new LevelUp(mira, mira.RebirthElixirUsed()) { pointsPerClick = 50 };
        Assert.That((rebirth.availableAttributePoints, rebirth.availableTalentPoints), Is.EqualTo((120, 3)));

        for (int i = 0; i < 3; i++)
            rebirth.ChangePoints(CharacterAttribute.Luck, 1);
        Assert.That((rebirth.availableAttributePoints, rebirth.character.luck), Is.EqualTo((20, 110)), "A press must add all of its points or none.");
        Assert.That(rebirth.TalentSelected(Talent("WillpowerT1")), "Talents must be selectable again after a rebirth.");

        rebirth.Save();
        Assert.That((mira.level, mira.constitution, mira.luck), Is.EqualTo((1, 10, 110)));
        Assert.That(mira.health, Is.EqualTo(mira.GetMaxHp()));
    }
}
