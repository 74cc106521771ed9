namespace Engine;

/// <summary>Volumes, falling bodies, walking agents, and questions about what lies where.</summary>
public sealed class WorldSpace
{
    internal void Step(float seconds) { }
    internal void Forget(HashSet<GameObject> gone) { }
}
