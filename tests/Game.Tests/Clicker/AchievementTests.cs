namespace Game.Tests;

using MinigameClicker;

public class AchievementTests : ClickerFixture
{
    [Test]
    public void EachAchievementGivesOneChest()
    {
        Assert.That(AchievementManager.achievements.Select(achievement => achievement.id), Is.Unique.And.Exactly(42).Items);

        Continue(new() { maximumLevelReached = 3, currentLevel = 2, allTimeGoldAmount = 3e20, completedAchievements = [15] });
        game.Tap("Take it");
        game.Wait(1.5f);
        AchievementManager achievements = Clicker.achievementManager;
        Achievement[] claimable = [.. AchievementManager.achievements.Where(achievements.IsClaimable)];
        Assert.That(claimable.Select(achievement => achievement.name[^6..]),
            Is.EqualTo(new[] { "Tier 1", "Tier 2", "Tier 3", "Tier 4", "Tier 5", "Tier 7" }), "Tier 6 is already completed.");

        game.Tap("menuAchievementsGO");
        game.Wait(0.5f);
        game.Tap("Take");
        game.Wait(0.5f);
        game.Expect("You found");
        Assert.That(achievements.completedAchievements, Is.EqualTo(new[] { 15, 10 }));
        achievements.Claim(claimable[0]);
        Assert.That(achievements.completedAchievements, Has.Count.EqualTo(2));
    }

    /// <summary>The next one may be further down in the list.</summary>
    [Test]
    public void EnterClaimsOneAchievementAfterAnother()
    {
        Continue(new() { maximumLevelReached = 3, currentLevel = 2, allTimeGoldAmount = 3e20 });
        game.Tap("Take it");
        game.Wait(1.5f);
        game.Tap("menuAchievementsGO");
        for (int i = 0; i < 2 * 7; i++)   // closes each chest, too
        {
            game.Wait(0.5f);
            game.Key("Enter");
        }
        Assert.That(Clicker.achievementManager.completedAchievements, Has.Count.EqualTo(7));
    }
}
