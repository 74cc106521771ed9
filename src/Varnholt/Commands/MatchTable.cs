using CardGame;

namespace Varnholt;

/// <summary>Simulates all levels of the card game, to check how hard they are and whether all matches end.</summary>
static class MatchTable
{
    [Command("--matches COUNT", "simulates COUNT matches of the card game, to check the balance")]
    static int Run(Options options)
    {
        int count = options.Number("--matches") ?? 1000, endless = 0;
        GameRandom.Seed(options.Number("--seed") ?? 1);
        List<Level> levels = new LevelManager().levels;
        Console.WriteLine($"{"level",-28}{"matches",9}{"player won",12}{"rounds",9}");
        for (int i = 0; i < levels.Count; i++)
        {
            int matches = count * (i + 1) / levels.Count - count * i / levels.Count, won = 0, rounds = 0;
            for (int match = 0; match < matches; match++)
            {
                bool? hasWon = AutomaticMatch.Play(levels[i], CardManager.DefaultDeck(), out int matchRounds);
                rounds += matchRounds;
                won += hasWon == true ? 1 : 0;
                if (hasWon == null)
                    Console.WriteLine($"A match on level {levels[i].id} never ended. ({++endless})");
            }
            Console.WriteLine($"{levels[i].id,3}  {levels[i].opponent,-23}{matches,9}{won,12}{rounds / (float)Math.Max(1, matches),9:0.0}");
        }
        Console.WriteLine($"{count} matches, {endless} never ended.");
        return endless == 0 ? 0 : 1;
    }
}
