namespace Pell2;

/// <summary>In the menu: how far the party has come on the season's road, and how long it is still there.</summary>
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
