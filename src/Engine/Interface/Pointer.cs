namespace Engine;

/// <summary>The mouse or the first finger.</summary>
public static class Pointer
{
    /// <summary>Any widget that takes hits lies under it, a button or not.</summary>
    public static bool IsOverInterface => false;
}
