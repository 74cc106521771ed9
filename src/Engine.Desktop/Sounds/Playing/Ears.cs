namespace Engine.Desktop;

/// <summary>What is left of a sound where somebody listens: how loud each ear gets it, and the share of its high tones.</summary>
readonly record struct Heard(Vector2 Loudness, float Clearness)
{
    public static readonly Heard Near = new(Vector2.One, 1);
}

static class Ears
{
    /// <summary>Up to here a thing is as loud as it can be; from there on, twice as far is half as loud.</summary>
    const float NearBy = 5, OutOfHearing = 45;

    /// <param name="way">From the listener to the thing.</param>
    /// <param name="right">Where the listener's right ear points.</param>
    public static Heard Hear(Vector3 way, Vector3 right)
    {
        float distance = way.Length(), longWay = Max(NearBy, distance);
        float share = NearBy / longWay * (1 - SmoothStep(OutOfHearing * 0.6f, OutOfHearing, distance));
        float side = 0.7f * Vector3.Dot(way, right) / longWay;
        return new(share * new Vector2(Sqrt(1 - side), Sqrt(1 + side)), Min(1, 1.3f * share + 0.1f));
    }
}
