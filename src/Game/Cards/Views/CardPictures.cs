using Pell2;

namespace CardGame;

/// <summary>Starts painting the pictures that the card game needs first, in the order in which they appear.</summary>
static class CardPictures
{
    /// <summary>Number of upcoming opponents whose portraits are shown.</summary>
    public const int ShownOpponents = 12;

    public static string PlayersPortrait => GameManager.instance?.playerManager?.player1?.avatarImage ?? "m_1";

    public static void Prepare(CardManager.PlayerCardsData? progress)
    {
        int completedLevels = progress?.maxLevelCompleted ?? 0;
        List<Level> opponents = [.. new LevelManager().levels.Skip(completedLevels).Take(ShownOpponents)];
        Pictures.Prepare(
        [
            $"Portraits/{PlayersPortrait}",
            .. opponents.Select(level => $"Portraits/{level.opponent}"),
            .. Pictures.Names("Items").Where(name => name.StartsWith("card")).Select(name => $"Items/{name}"),
            .. PicturesOf(progress?.foundCards.Keys ?? CardManager.DefaultDeck().Keys),
            .. opponents.Take(1).SelectMany(level => PicturesOf(level.enemyCards.Keys)),
        ]);
    }

    /// <summary>Cheapest cards first, because the album and the matches show them first.</summary>
    static IEnumerable<string> PicturesOf(IEnumerable<int> cards) =>
        from card in CardManager.Cards where cards.Contains(card.id) orderby card.manaCost select $"Cards/{card.image}";
}
