using System.Diagnostics.CodeAnalysis;

namespace Engine;

/// <summary>
/// An object that can be removed while others still refer to it. Its fields stay readable. Check
/// <see cref="RemovableExtensions.Exists"/> before using it: <c>is null</c> and <c>?.</c> don't notice that it was removed.
/// </summary>
public abstract class Removable
{
    public bool isRemoved { get; internal set; }
}

public static class RemovableExtensions
{
    public static bool Exists([NotNullWhen(true)] this Removable? item) => item is { isRemoved: false };
}
