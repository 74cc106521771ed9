namespace Engine.Desktop;

/// <summary>Gives one sample after the other. The progress runs from 0 to 1 over the whole voice.</summary>
delegate float Wave(int index, float progress, float pitch);
