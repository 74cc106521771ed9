namespace Engine;

/// <summary>Thrown when a script or test can't go on. The message gives the reason in one sentence.</summary>
public sealed class PlayException(string message) : Exception(message);
