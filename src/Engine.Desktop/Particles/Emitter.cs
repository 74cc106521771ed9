namespace Engine.Desktop;

/// <summary>A place where particles of one kind come from.</summary>
sealed class Emitter(ParticleRecipe recipe, Vector3 position)
{
    float due;

    public ParticleRecipe Recipe => recipe;
    public Vector3 Position { get; set; } = position;

    /// <summary>Rain falls wherever one stands. Its place counts from the eye.</summary>
    public bool FollowsEye { get; init; }

    /// <summary>As many particles fly about as if it had been at work for long.</summary>
    public bool IsWarm { get; set; }

    /// <summary>A share of the way to the next particle, or neighbours of one kind would blink in step.</summary>
    public void Begin(float share) => due = share;

    /// <summary>How many particles are due after this time.</summary>
    public int Count(float seconds)
    {
        due += recipe.PerSecond * seconds;
        int count = (int)due;
        due -= count;
        return count;
    }
}
