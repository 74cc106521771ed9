using MinigameClicker;

namespace Play.Tests;

/// <summary>The clicker game in the real program.</summary>
public class ClickerTests : ProgramFixture
{
    [Test]
    public void ClickerGameCanBePlayedOnTwoDays()
    {
        SaveManager.Save(new()
        {
            saveDateTime = new(2026, 1, 5, 11, 0, 0, DateTimeKind.Utc),
            currentLevel = 12, maximumLevelReached = 20,
            companionLevels = { [0] = 10, [1] = 60, [2] = 10 },
            companionActivatedSkills = { [0] = [3102], [1] = [2002, 3101], [2] = [3101] },
            droppedChestRewards = [new() { chestContents = [new() { type = ChestContent.Type.GOLD, amount = 100 }] }],
            droppedKeys = [new()],
            allTimeChestAmount = 1,
            ownedItems = [new ItemManager().GetRandomItemWithRarity(Item.Rarity.COMMON)],
        });
        foreach (var (script, gems, days) in (ReadOnlySpan<(string, int, int)>)[("road-evening.txt", 0, 1), ("road-next-day.txt", 1000, 2)])
        {
            Assert.That(Game.Run([.. OptionsFor(script), "--scene", "minigameClicker", "--developer", "--seed", "1"]), Is.EqualTo((0, "")));
            SaveData save = SaveManager.Load();
            Assert.That((save.gemAmount, save.dailyRewardUsedCount), Is.EqualTo((gems, days)));
        }
    }
}
