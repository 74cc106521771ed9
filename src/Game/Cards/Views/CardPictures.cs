using Pell2;

namespace CardGame;

/// <summary>Has painted what the table shows first, in the order in which one sees it.</summary>
static class CardPictures
{
    /// <summary>So many faces of later opponents can be made out in the shadow.</summary>
    public const int SeatsInSight = 12;

    public static string PlayersPortrait => GameManager.instance?.playerManager?.player1?.avatarImage ?? "m_1";

    public static void Prepare(CardManager.PlayerCardsData? progress)
    {
        int won = progress?.maxLevelCompleted ?? 0;
        List<Level> opponents = [.. new LevelManager().levels.Skip(won).Take(SeatsInSight)];
        Pictures.Prepare(
        [
            $"Portraits/{PlayersPortrait}",
            .. opponents.Select(level => $"Portraits/{level.opponent}"),
            .. Pictures.Names("Items").Where(name => name.StartsWith("card")).Select(name => $"Items/{name}"),
            .. Of(progress?.foundCards.Keys ?? CardManager.DefaultDeck().Keys),
            .. opponents.Take(1).SelectMany(level => Of(level.enemyCards.Keys)),
        ]);
    }

    /// <summary>The cheapest first: they lie in front, in the album as in a match.</summary>
    static IEnumerable<string> Of(IEnumerable<int> cards) =>
        from card in CardManager.Cards where cards.Contains(card.id) orderby card.manaCost select $"Cards/{card.image}";
}
