namespace Game.Tests;

using MinigameClicker;

public class CompanionQuestTests : ClickerFixture
{
    static CompanionQuestUIManager Quests => Clicker.companionQuestUIManager;

    [Test]
    public void CompanionsOfLevelTenOfferToSearchForRunesAndChests()
    {
        Continue(new() { maximumLevelReached = 12, currentLevel = 11, goldAmount = 1e6, companionLevels = { [0] = 9, [1] = 10, [2] = 30 } });
        game.Tap("Take it");
        game.Wait(0.5f);
        for (int minute = 0; minute < 3; minute++)
            Quests.CheckQuests();
        Assert.That(Quests.companionQuests.Select(quest => quest.companion.id), Is.EquivalentTo(new[] { 1, 2 }),
            "Each companion from level 10 on must offer one search.");
        double gold = Clicker.GetGoldForEnemyAtMaximumLevel();
        Assert.That(Quests.companionQuests.Select(quest => quest.questPrice), Has.All.InRange(10 * gold, 50 * gold));

        Assert.That(Quests.companionQuests.Select(quest => quest.baseRunes / quest.questPrice), Has.All.EqualTo(0.2 / gold).Within(1e-6),
            "A higher price must bring more runes.");

        CompanionQuest quest = Quests.companionQuests[0];
        double runes = CompanionQuestUIManager.GetRunes(quest);
        double before = Clicker.goldAmount;
        Quests.StartQuest(quest);
        Quests.StartQuest(quest);
        Assert.That(before - Clicker.goldAmount, Is.EqualTo(quest.questPrice).Within(1e-6));
        Clicker.SaveGame();
        SaveData saved = SaveManager.Load();
        Assert.That((Clicker.droppedChestRewards.Count, saved.droppedChestRewards.Count), Is.EqualTo((0, 1)),
            "The save must already contain the chest of a running search.");
        Assert.That((saved.allTimeChestAmount, saved.statDictionary[StatsManager.ChestAmount]), Is.EqualTo((1, 1)),
            "The save must count the chest, so that the menu for chests is unlocked.");
        Assert.That((Clicker.runeAmount, saved.runeAmount, saved.allTimeRuneAmount), Is.EqualTo((0, runes, runes)));
        game.Wait(62);
        Assert.That((Clicker.runeAmount, Clicker.droppedChestRewards.Count, Quests.companionQuests.Contains(quest)), Is.EqualTo((runes, 1, false)));
    }

    [TestCase(60, 1)]
    [TestCase(0,  0)]   // otherwise, leaving and returning would bring any number of runes
    public void FirstOfferComesAtLeastFiveMinutesAfterTheLastVisit(int minutesAway, int offers)
    {
        Continue(new() { maximumLevelReached = 12, companionLevels = { [1] = 10 }, saveDateTime = Clock.LocalNow.AddMinutes(-minutesAway) });
        game.Tap("Take it");
        game.Wait(0.5f);
        Assert.That(Quests.companionQuests, Has.Count.EqualTo(offers));
        game.Wait(300);
        Assert.That(Quests.companionQuests, Has.Count.EqualTo(1));
    }

    /// <summary>A rebirth resets the companions. The player must neither pay for an old offer nor keep the runes of a running search.</summary>
    [Test]
    public void RebirthRemovesOldOffersAndRunningSearches()
    {
        Continue(new() { maximumLevelReached = 12, currentLevel = 11, goldAmount = 1e6, companionLevels = { [1] = 10, [2] = 10 } });
        game.Tap("Take it");
        Quests.CheckQuests();
        Quests.CheckQuests();
        Quests.StartQuest(Quests.companionQuests[0]);
        Assert.That(Quests.companionQuestsParentGO.Children, Has.Count.EqualTo(2));
        Clicker.rebirthManager.Rebirth();
        Assert.That(Quests.companionQuestsParentGO.Children, Is.Empty);
        Assert.That((SaveManager.Load().runeAmount, SaveManager.Load().droppedChestRewards.Count), Is.EqualTo((0, 0)));
    }
}
