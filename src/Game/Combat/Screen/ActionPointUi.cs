namespace Pell2;

/// <summary>
/// One action point of the acting character: available, spent, or hidden if it's above the maximum. Points can be available above the maximum after
/// Haste has ended.
/// </summary>
public class ActionPointUi : Component
{
    public Fader fillGo;

    public void UpdateUi(int pointNumber, int remaining, int max)
    {
        const float SpendSeconds = 0.5f;
        gameObject.SetActive(pointNumber <= Math.Max(remaining, max));
        Widget fill = fillGo.Get<Widget>()!;
        Tween.StopAll(fillGo);
        Tween.StopAll(fill);
        if (pointNumber <= remaining)
        {
            (fillGo.alpha, fill.scale) = (1, Vector2.One);
            return;
        }
        fillGo.FadeTo(0, SpendSeconds).Unscaled();
        fill.ScaleTo(2, SpendSeconds).Unscaled();
    }
}
