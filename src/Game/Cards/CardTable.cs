using Pell2;

namespace CardGame;

/// <summary>A table in the world where somebody always has time for a match.</summary>
public sealed class CardTable : Component, ITapRange
{
    const float NearEnoughToPrepare = 25;

    public float TapRange => WorldTap.NextCellToo;

    protected override void OnFirstFrame() => CallRepeatedly(LookOut, 1, 1);

    /// <summary>Has the cards painted as soon as the party comes near.</summary>
    void LookOut()
    {
        if (WorldTap.DistanceToParty(transform.position) > NearEnoughToPrepare)
            return;
        CancelCalls(nameof(LookOut));
        CardPictures.Prepare(SaveManager.GetCurrentSaveFile()?.playerCardsData);
    }

    protected override void OnWorldTap()
    {
        if (!WorldTap.ReachesOrSaysSo(this) || CombatManagerUi.IsInCombat())
            return;
        AudioManager2.UiCommonClick();
        Game.LeaveWorldFor("cardGame");
    }
}

/// <summary>The locked chest beside it, which leads players to the table.</summary>
public sealed class CardGameChest : Component, ITapRange
{
    public float TapRange => WorldTap.NextCellToo;

    protected override void OnWorldTap()
    {
        if (!WorldTap.ReachesOrSaysSo(this))
            return;
        AudioManager2.PlayLockedChestSound();
        GuiManager.instance!.ShowOverlayInfoWithBg(Texts.Get("CardGame/Locked"));
    }
}
