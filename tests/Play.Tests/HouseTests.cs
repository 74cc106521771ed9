using Pell2;

namespace Play.Tests;

/// <summary>Furnishing a house, and visiting it in another game.</summary>
public class HouseTests : ProgramFixture
{
    [Test]
    public void FurnishedHouseIsSavedAndCanBeVisited()
    {
        Assert.That(Game.Run([.. OptionsFor("move-in.txt"), "--developer", "--seed", "1"]), Is.EqualTo((0, "")));
        PlayerHousingManager.PlayerHousingSaveData house = SaveManager.Preview(1)!.playerHousingSaveData;
        Assert.That(house.elements, Has.Count.EqualTo(21));

        string friend = Path.Combine(folder, "friend"), visit = Path.Combine(folder, "visit.txt");
        File.WriteAllLines(visit,
        [
            "settle", "tap New adventure", "settle", "tap Next", "settle", "tap Begin", "wait 1", "learnt", "tap skipButton", "wait 2",
            "travel playerHouse", "settle", "tap Visit", "settle", "tap houseCodeInput", "type " + HouseCode.Encode(house), "tap visitTyped",
            "expect Twenty things and a book", "settle", "go 5 6 0", "tap Table01",
            "tap Back home", "settle", "key Escape", "settle", "tap Save and quit", "settle",
        ]);
        Assert.That(Game.Run("--data", friend, "--windowless", "--developer", "--script", visit), Is.EqualTo((0, "")));
    }
}
