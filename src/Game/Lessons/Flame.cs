namespace Pell2;

/// <summary>Flickering flame of a candle.</summary>
public class Flame : Component
{
    protected override void OnFrame()
    {
        float time = (float)(GameTime.unscaledNow % 1000), wind = MathF.Sin(time * 7.3f) + MathF.Sin(time * 11.9f) + MathF.Sin(time * 3.1f);
        Get<Widget>()!.scale = new(1 + wind * 0.015f, 1 + wind * 0.03f);
        Get<Widget>()!.turn = MathF.Sin(time * 2.3f) * 2;
    }
}
