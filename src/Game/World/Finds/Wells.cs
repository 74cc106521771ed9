namespace Pell2;

/// <summary>A glowing well that can be used every ten minutes. It only shows a message.</summary>
public class Well : Component, ITapRange
{
    const float SinkSeconds = 1.3f;

    public float TapRange => WorldTap.NextCellRange;

    public double cooldownInSeconds = 600;

    /// <summary>Glow, visible while the well can be used.</summary>
    public GameObject particleGo;
    [SoundName] public string useSound = "devices/well drinks";

    [NotSerialized] public WellData wellData = new();

    bool IsReady => Cooldown.IsOver(ref wellData.lastUsedAt, Clock.LocalNow, cooldownInSeconds);

    protected override void OnWorldTap()
    {
        if (!WorldTap.IsInRangeOrNotify(this))
            return;
        if (!IsReady)
        {
            AudioManager2.DecorativeElelmentClick();
            FloatingTextManager.Say("Dynamic/The well's power is not restored yet.", 2.5f);
            return;
        }
        FloatingTextManager.Say("Dynamic/The Well of Luminous Power restored", 4);
        AudioManager2.PlayAt(this, useSound);
        wellData.lastUsedAt = Clock.LocalNow;
        particleGo.transform.MoveLocallyTo(new(0, -1, 0), SinkSeconds).With(Ease.QuadOut).Then(() => particleGo.SetActive(false));
    }

    protected override void OnFrame()
    {
        if (!particleGo.activeSelf && IsReady)
            SetGlow(true);
    }

    void SetGlow(bool isVisible)
    {
        Tween.StopAll(particleGo.transform);
        particleGo.transform.localPosition = Vector3.Zero;
        particleGo.SetActive(isVisible);
    }

    public void UpdateStateAfterLoad(DateTime lastUsed)
    {
        wellData.lastUsedAt = lastUsed;
        SetGlow(IsReady);
    }
}

/// <summary>Exchanges one kind of item for another.</summary>
public class PotionWell : Component, IItemTarget, ITapRange
{
    public enum Glow { Violet = 1, Gold, Green, Red }

    public float TapRange => 6.5f;

    /// <summary>The colour shows players which item is required.</summary>
    public Glow glow = Glow.Violet;
    public Model light;

    [ItemId] public int requiresItemId;

    /// <summary>One of these at random.</summary>
    [ItemId] public List<int> givesItemId = [];
    [SoundName] public string tradeSound = "devices/well drinks";

    protected override void OnCreated() => light.variant = (int)glow;

    protected override void OnWorldTap()
    {
        if (!WorldTap.IsInRangeOrNotify(this))
            return;
        AudioManager2.DecorativeElelmentClick();
        FloatingTextManager.Say("Dynamic/StrangeWell", 3);
    }

    public ItemTargetKind itemTargetKind => ItemTargetKind.PotionWell;

    public bool UseItem(Item item)
    {
        if (item.id != requiresItemId)
        {
            FloatingTextManager.Say("Dynamic/Nothing happened.");
            return false;
        }
        if (!Bag.HasRoomFor(1) || !Bag.AddItemById(GameRandom.Pick(givesItemId)))
            return false;
        AudioManager2.PlayAt(this, tradeSound);
        return true;
    }
}
