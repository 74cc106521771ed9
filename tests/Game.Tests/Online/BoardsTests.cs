namespace Game.Tests;

public class BoardsTests
{
    const int EnemiesKilled = 0, HighestDamage = 3;

    static void Write(string folder, params (string name, int[] kills, float damage)[] party)
    {
        CharacterData[] heroes = [.. party.Select(member => new CharacterData
        {
            name = member.name,
            characterStatistics = new()
            {
                killsV2 = member.kills.Index().ToDictionary(kill => kill.Index, kill => kill.Item),
                highestDamageDealt = member.damage,
            },
        })];
        var save = new SaveFile { player1Data = heroes[0], player2Data = heroes.ElementAtOrDefault(1) };
        DataFolder.Current.WriteText(folder + "savedGameV2.data", SaveText.Compress(SaveText.ToJson(save)));
    }

    [Test]
    public void LeaderboardsContainTheHeroesOfAllProfiles()
    {
        using var _ = new EmptyDataFolder();
        Write("", ("Ann", [3, 4], 20), ("Bob", [10], 152.2f));
        Write("profile_2/", ("Cid", [18], 9));
        Write("profile_3/", ("Dot", [], 0));
        Assert.That(Boards.Read(EnemiesKilled).Select(score => (score.Hero, score.Value)), Is.EqualTo(new[] { ("Cid", 18), ("Ann", 17) }));
        Assert.That(Boards.Read(HighestDamage).Select(score => (score.Hero, score.Value)), Is.EqualTo(new[] { ("Bob", 153), ("Cid", 9) }));
    }
}
