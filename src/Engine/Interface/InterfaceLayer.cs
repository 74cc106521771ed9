namespace Engine;

/// <summary>The widgets of all screens: input first, layout before drawing.</summary>
public sealed class InterfaceLayer
{
    internal void ProcessInput() { }
    internal void Layout() { }
    internal void Forget(HashSet<GameObject> gone) { }
}
