namespace Pell2;

/// <summary>Shows the party's rank and the remaining time of the season in the menu.</summary>
public class SeasonEntry : Component
{
    public Text seasonRankText;

    protected override void OnFrame()
    {
        if (!Game.isSeasonUnlocked || Game.seasonsData.seasonId == 0)
            return;
        seasonRankText.text = $"{Game.season.GetCurrentRank()}/{SeasonTable.Elements.Length}";
        Get<Widget>()!.tooltipText = $"{Texts.Get("UI/SEASON_X", Game.seasonsData.seasonId)}: {Game.season.GetTimeString()}";
    }
}
