namespace Pell2;

/// <summary>Shows the frame time, smoothed to be readable.</summary>
public class FpsText : Component
{
    const float Smoothing = 0.1f;

    float seconds;

    protected override void OnFrame()
    {
        seconds += (GameTime.unscaledDelta - seconds) * Smoothing;
        Get<Text>()!.text = $"{Texts.Number(seconds * 1000, "0.0")} ms ({1 / seconds:0} fps)";
    }
}
