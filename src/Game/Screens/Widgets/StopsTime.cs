namespace Pell2;

/// <summary>Pauses the game while this panel is shown. A step that has begun is completed first.</summary>
public class StopsTime : Component
{
    /// <summary>True while the panel is moved out of view, so that the game continues.</summary>
    [NotSerialized] public bool isAside;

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
