namespace Pell2;

/// <summary>The world stands still as long as this panel is shown, however it closes. A step that has begun comes to its end first.</summary>
public class StopsTime : Component
{
    /// <summary>The panel has moved out of the picture for a while, and the world behind it goes on.</summary>
    [FilledByCode] public bool isAside;

    protected override void OnFrame()
    {
        if (isAside)
            GameTime.stoppedBy.Remove(this);
        else if (GridMovement.instance is not { IsMoving: true })
            GameTime.stoppedBy.Add(this);
    }

    protected override void OnDisabled()
    {
        isAside = false;
        GameTime.stoppedBy.Remove(this);
    }
}
