namespace Game.Tests;

public class SkillUpgradeTests
{
    [TestCase(1, 1,   0)]
    [TestCase(2, 2,   4)]
    [TestCase(3, 3,  11)]
    [TestCase(6, 6,  53)]
    [TestCase(10, 10, 158)]
    public void MostOfTheRunesAreReturnedAsCrystals(int level, int nextCosts, int crystalsBack)
    {
        Assert.That(SkillRunes.GetUpgradeCost(level), Is.EqualTo(nextCosts));
        Assert.That(SkillRunes.GetCrystalsBack(level), Is.EqualTo(crystalsBack));
    }


    static TestGame OpenSkillsPage(int level, int skillLevel, int runes, out Character hero)
    {
        var game = TestGame.InCorridor("");
        hero = Party.player1;
        (hero.level, hero.learnedSkills["Boost"], hero.skillBar[3]) = (level, skillLevel, "Boost");
        Bag.AddItemById(SkillRunes.Rune, runes);
        foreach (string target in (string[])["playerUi1", "Skills", "Boost"])
        {
            game.Tap(target);
            game.Settle();
        }
        return game;
    }

    [TestCase(3, 2, 1, "You need more skill upgrade runes.", 2, 1)]
    [TestCase(2, 2, 5, "The level of a skill can't be higher than the level of its hero.",         2, 5)]
    [TestCase(3, 2, 5, "Boost is now level 3.",              3, 3)]
    public void SkillUpgradeNeedsRunesAndALevelOfTheCharacter(int level, int skillLevel, int runes, string answer, int skillLevelAfter, int runesLeft)
    {
        TestGame game = OpenSkillsPage(level, skillLevel, runes, out Character hero);
        game.Tap("upgradeButton");
        game.Settle();
        int eventCount = 0;
        GameEvents.Raised += gameEvent => eventCount += gameEvent is SkillImproved ? 1 : 0;
        game.Tap("upgradeButtonGo");
        game.Wait(0.5f);
        game.Expect(answer);
        Assert.That((hero.learnedSkills["Boost"], Bag.inventory.GetItemCount(SkillRunes.Rune)), Is.EqualTo((skillLevelAfter, runesLeft)));
        Assert.That(eventCount, Is.EqualTo(skillLevelAfter - skillLevel), "Quests must be notified of each upgrade.");
    }

    /// <summary>The preview of the next level must include meals, or an upgrade would look like a loss.</summary>
    [Test]
    public void PreviewOfTheNextLevelIncludesStatusEffects()
    {
        OpenSkillsPage(level: 3, skillLevel: 1, runes: 5, out Character hero);
        hero.learnedSkills["StoneFall"] = 1;
        string before = PreviewedDamage();
        hero.With(new StatusEffect.Boost { value1 = 200 });
        Assert.That(PreviewedDamage(), Is.Not.EqualTo(before));

        static string PreviewedDamage()
        {
            SkillUpgradeManagerUi.instance!.OpenPopup(GameManager.instance!.skillManager.GetSkillByClassName("StoneFall")!);
            return SkillUpgradeManagerUi.instance.nextLevelSkillInfoPopup.damageText.text;
        }
    }

    /// <summary>The returned crystals need room in the bag. Without it, the skill is kept.</summary>
    [TestCase(true)]
    [TestCase(false)]
    public void ForgottenSkillIsRemovedFromTheBar(bool hasRoom)
    {
        TestGame game = OpenSkillsPage(level: 3, skillLevel: 3, runes: 1, out Character hero);
        while (!hasRoom && Bag.GetEmptySpaceCount() > 0)
            Bag.AddItem(ItemManager.Catalogue.GenerateItemForLevel(1), chatMessage: false);
        game.Tap("forgetButton");
        game.Settle();
        game.Tap("Forget it");
        game.Settle();
        Assert.That((hero.learnedSkills.ContainsKey("Boost"), hero.skillBar.ContainsKey(3)), Is.EqualTo((!hasRoom, !hasRoom)));
        Assert.That(Bag.inventory.GetItemCount(SkillRunes.Crystal), Is.EqualTo(hasRoom ? 11 : 0));
    }
}
