namespace Pell2;

/// <summary>The world stands still as long as this panel is shown, however it closes. A step that has begun comes to its end first.</summary>
public class StopsTime : Component
{
    protected override void OnFrame()
    {
        if (GridMovement.instance is not { IsMoving: true })
            GameTime.stoppedBy.Add(this);
    }

    protected override void OnDisabled() => GameTime.stoppedBy.Remove(this);
}
