namespace Engine;

/// <summary>What a coroutine waits for. <c>yield return null</c> waits for the next frame.</summary>
public sealed class Wait
{
    /// <summary>Waits until this frame is laid out and drawn.</summary>
    public static readonly Wait EndOfFrame = new();

    internal float seconds;
    internal bool isUnscaled;
    internal Func<bool>? condition;

    Wait() { }

    /// <summary>Waits in game time, which stands still while the game is paused.</summary>
    public static Wait Seconds(float seconds) => new() { seconds = seconds };
    public static Wait UnscaledSeconds(float seconds) => new() { seconds = seconds, isUnscaled = true };
    public static Wait Until(Func<bool> condition) => new() { condition = condition };
}
