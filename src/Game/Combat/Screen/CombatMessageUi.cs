namespace Pell2;

/// <summary>One line of the combat log on the screen. Disappears after a few seconds.</summary>
public class CombatMessageUi : Component
{
    const float LeaveSeconds = 0.3f, LeaveDistance = 300;

    public Text text;
    public float hideDelay = 5;

    public void Init(string line)
    {
        text.text = line;
        Get<Fader>()!.FadeTo(0, LeaveSeconds).After(hideDelay).Unscaled();
        Get<Widget>()!.MoveBy(new(-LeaveDistance, 0), LeaveSeconds).After(hideDelay).Unscaled().Then(gameObject.Remove);
    }
}
