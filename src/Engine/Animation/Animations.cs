namespace Engine;

/// <summary>Plays the clips of all figures and reports their events.</summary>
public sealed class Animations
{
    internal void Step(float seconds) { }
    internal void Forget(HashSet<GameObject> gone) { }
}
