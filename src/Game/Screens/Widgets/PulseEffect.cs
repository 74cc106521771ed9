namespace Pell2;

/// <summary>Pulses to attract attention, also while the game is paused.</summary>
public class PulseEffect : Component
{
    public float scaleTo = 1.13f, duration = 0.3f;

    protected override void OnEnabled() => Get<Widget>()!.ScaleTo(scaleTo, duration).With(Ease.QuadInOut).BackAndForth().Unscaled();

    protected override void OnDisabled()
    {
        Tween.StopAll(Get<Widget>()!);
        Get<Widget>()!.scale = Vector2.One;
    }
}
