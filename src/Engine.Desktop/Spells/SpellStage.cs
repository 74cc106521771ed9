namespace Engine.Desktop;

/// <summary>One kind of particle in a spell: when it starts and ends, and how high above the feet.</summary>
sealed record SpellStage(ParticleRecipe Recipe, float From, float To, float Height = 0.1f);
