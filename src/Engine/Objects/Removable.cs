using System.Diagnostics.CodeAnalysis;

namespace Engine;

/// <summary>
/// Something that a scene can take away while others still refer to it. Its fields stay readable, but ask
/// <see cref="Existence.Exists"/> before acting on it: <c>is null</c> and <c>?.</c> cannot see that it is gone.
/// </summary>
public abstract class Removable
{
    public bool isRemoved { get; internal set; }
}

public static class Existence
{
    public static bool Exists([NotNullWhen(true)] this Removable? thing) => thing is { isRemoved: false };
}
