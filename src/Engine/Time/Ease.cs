namespace Engine;

public enum Ease
{
    Linear, QuadIn, QuadOut, QuadInOut, SineIn, SineOut, SineInOut, BackIn, BackOut, BackInOut, BounceOut,
}

static class Eases
{
    const float Overshoot = 1.70158f;

    public static float Apply(this Ease ease, float t) => ease switch
    {
        Ease.Linear => t,
        Ease.QuadIn => t * t,
        Ease.QuadInOut => InOut(Ease.QuadIn, t),
        Ease.SineIn => 1 - MathF.Cos(t * MathF.PI / 2),
        Ease.SineOut => MathF.Sin(t * MathF.PI / 2),
        Ease.SineInOut => (1 - MathF.Cos(t * MathF.PI)) / 2,
        Ease.BackIn => t * t * ((Overshoot + 1) * t - Overshoot),
        Ease.BackOut => 1 - Ease.BackIn.Apply(1 - t),
        Ease.BackInOut => InOut(Ease.BackIn, t),
        Ease.BounceOut => BounceOut(t),
        _ => t * (2 - t),
    };

    static float InOut(Ease start, float t) => t < 0.5f ? start.Apply(2 * t) / 2 : 1 - start.Apply(2 - 2 * t) / 2;

    static float BounceOut(float t)
    {
        const float Steepness = 7.5625f, Width = 2.75f;
        return t switch
        {
            < 1 / Width => Steepness * t * t,
            < 2 / Width => Steepness * (t -= 1.5f / Width) * t + 0.75f,
            < 2.5f / Width => Steepness * (t -= 2.25f / Width) * t + 0.9375f,
            _ => Steepness * (t -= 2.625f / Width) * t + 0.984375f,
        };
    }
}
