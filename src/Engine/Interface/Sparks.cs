namespace Engine;

/// <summary>Sparks or steam from hot metal. Each burst starts in the middle of the widget.</summary>
public sealed class Sparks : Graphic
{
    public const float LongestLife = 2;

    /// <summary>Its time is unscaled, so that it also moves while the game is paused.</summary>
    public readonly record struct Burst(double began, int amount, bool isSteam, int seed);

    readonly List<Burst> activeBursts = [];

    public IReadOnlyList<Burst> bursts => activeBursts;

    public void EmitSparks(int amount) => Add(amount, isSteam: false);
    public void EmitSteam(int puffs) => Add(puffs, isSteam: true);

    void Add(int amount, bool isSteam)
    {
        activeBursts.RemoveAll(burst => burst.began + LongestLife < GameTime.unscaledNow);
        activeBursts.Add(new(GameTime.unscaledNow, amount, isSteam, GameRandom.Cosmetic.Range(0, 1 << 20)));
    }

    protected internal override void OnDisabled() => activeBursts.Clear();
}
