namespace Engine.Desktop;

/// <summary>Buffer for a sound that is being made, still without echo. In a loop, everything beyond the end continues at the start.</summary>
sealed class Recording(float seconds, bool isLoop)
{
    public readonly float[] Left = new float[(int)(seconds * StereoSound.Rate)], Right = new float[(int)(seconds * StereoSound.Rate)];

    public float Seconds => seconds;
    public bool IsLoop => isLoop;

    /// <param name="sound">Mono samples.</param>
    /// <param name="start">Seconds from the beginning.</param>
    /// <param name="gain">Factor for the volume.</param>
    /// <param name="pan">Stereo position from -1 (left) to 1 (right).</param>
    public void Add(float[] sound, float start, float gain, float pan)
    {
        float angle = (Math.Clamp(pan, -1, 1) + 1) * PI / 4;
        Add(sound, Left, start, gain * Cos(angle) * Sqrt(2));
        Add(sound, Right, start, gain * Sin(angle) * Sqrt(2));
    }

    public void Add(Recording other, float start, float gain)
    {
        Add(other.Left, Left, start, gain);
        Add(other.Right, Right, start, gain);
    }

    void Add(float[] sound, float[] channel, float start, float gain)
    {
        int index = (int)(start * StereoSound.Rate);
        foreach (float sample in sound)
        {
            if (index >= channel.Length)
            {
                if (!isLoop)
                    return;
                index %= channel.Length;
            }
            channel[index++] += sample * gain;
        }
    }
}
