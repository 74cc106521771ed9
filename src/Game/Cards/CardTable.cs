using Pell2;

namespace CardGame;

/// <summary>A table in the world. Tapping it opens the card game.</summary>
public sealed class CardTable : Component, ITapRange
{
    const float PreparationDistance = 25;

    public float TapRange => WorldTap.NextCellRange;

    protected override void OnFirstFrame() => CallRepeatedly(PreparePicturesIfNear, 1, 1);

    /// <summary>Starts painting the card pictures as soon as the party comes near.</summary>
    void PreparePicturesIfNear()
    {
        if (WorldTap.DistanceToParty(transform.position) > PreparationDistance)
            return;
        CancelCalls(nameof(PreparePicturesIfNear));
        CardPictures.Prepare(SaveManager.GetCurrentSaveFile()?.playerCardsData);
    }

    protected override void OnWorldTap()
    {
        if (!WorldTap.IsInRangeOrNotify(this))
            return;
        AudioManager2.UiCommonClick();
        Game.LeaveWorldFor("cardGame");
    }
}

/// <summary>The locked chest next to the table. It draws the player's attention to it.</summary>
public sealed class CardGameChest : Component, ITapRange
{
    public float TapRange => WorldTap.NextCellRange;

    protected override void OnWorldTap()
    {
        if (!WorldTap.IsInRangeOrNotify(this))
            return;
        AudioManager2.PlayLockedChestSound();
        Gui.ShowOverlayInfoWithBg(Texts.Get("CardGame/Locked"));
    }
}
