namespace Engine.Desktop;

/// <summary>Emits particles of one kind at one position.</summary>
sealed class Emitter(ParticleRecipe recipe, Vector3 position)
{
    float dueCount;

    public ParticleRecipe Recipe => recipe;
    public Vector3 Position { get; set; } = position;

    /// <summary>True for rain. The position is then relative to the camera.</summary>
    public bool FollowsCamera { get; init; }

    /// <summary>True while the emitter has as many particles as if it had always been running.</summary>
    public bool IsPrewarmed { get; set; }

    /// <summary>Sets how much of the next particle is already due, from 0 to 1, so that neighbouring emitters don't pulse at the same time.</summary>
    public void Begin(float fraction) => dueCount = fraction;

    /// <summary>Number of particles to emit after this time.</summary>
    public int TakeDueCount(float seconds)
    {
        dueCount += recipe.PerSecond * seconds;
        int count = (int)dueCount;
        dueCount -= count;
        return count;
    }
}
