namespace Engine.Desktop;

/// <summary>What is seen where a spell strikes.</summary>
sealed record SpellLook(int LightColour, float LightSeconds, params SpellStage[] Stages);
