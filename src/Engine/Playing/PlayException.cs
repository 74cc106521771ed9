namespace Engine;

/// <summary>Play could not go on as planned; the message says why in one sentence.</summary>
public sealed class PlayException(string message) : Exception(message);
