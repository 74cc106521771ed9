namespace Engine.Desktop;

/// <summary>Volume of a sound for the left and the right ear, and the fraction of its high frequencies that arrives.</summary>
readonly record struct SpatialGain(Vector2 Loudness, float HighFrequencyGain)
{
    public static readonly SpatialGain Near = new(Vector2.One, 1);
}

static class SpatialAudio
{
    /// <summary>
    /// In metres. Full volume up to the first distance; beyond it, twice the distance is half the volume. Silence from the second one.
    /// </summary>
    const float FullVolumeDistance = 5, MaxDistance = 45;

    /// <param name="direction">From the listener to the source.</param>
    /// <param name="right">Direction to the right of the listener.</param>
    public static SpatialGain GainFrom(Vector3 direction, Vector3 right)
    {
        float distance = direction.Length(), clampedDistance = Max(FullVolumeDistance, distance);
        float loudness = FullVolumeDistance / clampedDistance * (1 - SmoothStep(MaxDistance * 0.6f, MaxDistance, distance));
        float pan = 0.7f * Vector3.Dot(direction, right) / clampedDistance;
        return new(loudness * new Vector2(Sqrt(1 - pan), Sqrt(1 + pan)), Min(1, 1.3f * loudness + 0.1f));
    }
}
