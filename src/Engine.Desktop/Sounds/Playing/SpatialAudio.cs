namespace Engine.Desktop;

/// <summary>Volume of a sound for the left and the right ear, and the share of its high frequencies that arrives.</summary>
readonly record struct SpatialGain(Vector2 Loudness, float Clearness)
{
    public static readonly SpatialGain Near = new(Vector2.One, 1);
}

static class SpatialAudio
{
    /// <summary>
    /// In metres. Full volume up to the first distance; beyond it, twice the distance is half the volume. Silence from the second one.
    /// </summary>
    const float NearBy = 5, OutOfHearing = 45;

    /// <param name="direction">From the listener to the source.</param>
    /// <param name="right">Direction to the right of the listener.</param>
    public static SpatialGain Hear(Vector3 direction, Vector3 right)
    {
        float distance = direction.Length(), longWay = Max(NearBy, distance);
        float share = NearBy / longWay * (1 - SmoothStep(OutOfHearing * 0.6f, OutOfHearing, distance));
        float side = 0.7f * Vector3.Dot(direction, right) / longWay;
        return new(share * new Vector2(Sqrt(1 - side), Sqrt(1 + side)), Min(1, 1.3f * share + 0.1f));
    }
}
