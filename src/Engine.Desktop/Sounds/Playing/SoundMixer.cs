using System.Collections.Concurrent;
using System.Runtime.InteropServices;

namespace Engine.Desktop;

/// <summary>A sound that is playing.</summary>
sealed class PlayingSound(AudioSource source, FinishedSound sound, float volume, float pitch, bool isOwnClip)
{
    public readonly AudioSource Source = source;
    public readonly FinishedSound Sound = sound;

    /// <summary>True for the source's own clip, which follows the volume of the source. Others keep their initial volume.</summary>
    public readonly bool IsOwnClip = isOwnClip;
    public float Volume => IsOwnClip ? Source.volume : volume;
    public readonly float Pitch = pitch;
    public readonly bool Loops = isOwnClip && source.isLooping;

    /// <summary>Target volume and current volume for each ear. The current one follows gradually, because jumps would click.</summary>
    public Vector2 TargetGain, Gain;

    /// <summary>Fraction of high frequencies that remains at this distance.</summary>
    public float HighFrequencyGain = 1;
    public Vector2 Filtered;

    /// <summary>Position in samples of one channel. Negative during the pause before the next round of a loop.</summary>
    public double Position = -RandomPause(0, sound.Recipe.Pause.min);

    public bool HasJustBegun => Position < 0.05 * StereoSound.Rate;

    public volatile bool IsPaused, IsEnding, IsOver;

    /// <summary>Seconds since the request. Not every sound is ready at once.</summary>
    public float WaitedSeconds;

    public override string ToString() => Sound.Recipe.Name;

    public void Restart(int length) => Position -= length + RandomPause(Sound.Recipe.Pause.min, Sound.Recipe.Pause.max);

    static double RandomPause(float min, float max) => StereoSound.Rate * (double)(min + Random.Shared.NextSingle() * (max - min));
}

/// <summary>
/// Mixes all playing sounds. The thread of the sound device calls it and must never wait for the game's thread, so new sounds arrive through a
/// queue, and each thread has its own list.
/// </summary>
sealed class SoundMixer
{
    const float GainSmoothing = 0.004f, LimiterThreshold = 0.7f;

    readonly ConcurrentQueue<PlayingSound> newSounds = [];
    readonly List<PlayingSound> playing = [];

    public void Add(PlayingSound sound) => newSounds.Enqueue(sound);

    /// <summary>Drops sounds that the device hasn't fetched in time, because they would all be heard at once later. Loops are kept.</summary>
    public void DropWaiting()
    {
        for (int remaining = newSounds.Count; remaining > 0 && newSounds.TryDequeue(out PlayingSound? sound); remaining--)
            if (sound.Loops)
                newSounds.Enqueue(sound);
            else
                sound.IsOver = true;
    }

    /// <summary>Fills a buffer with samples, left and right alternating.</summary>
    public void Fill(Span<float> output)
    {
        while (newSounds.TryDequeue(out PlayingSound? sound))
            playing.Add(sound);

        output.Clear();
        for (int i = playing.Count - 1; i >= 0; i--)
        {
            PlayingSound sound = playing[i];
            if (sound.IsOver)
                playing.RemoveAt(i);
            else if (sound.Sound.Samples != null && !(sound.IsPaused && sound.Gain == Vector2.Zero)
                // An exception would end the program.
                && !ErrorGuard.RunOrLogOnce(sound, output, static (sound, output) => Add(output, sound, sound.Sound.Samples!)))
                sound.IsOver = true;
        }
        for (int i = 0; i < output.Length; i++)
            output[i] = Limit(output[i]);
    }

    static void Add(Span<float> output, PlayingSound sound, short[] samples)
    {
        ReadOnlySpan<(short left, short right)> frames = MemoryMarshal.Cast<short, (short, short)>(samples);
        Vector2 targetGain = sound.IsEnding || sound.IsPaused ? Vector2.Zero : sound.TargetGain;
        if (sound.Position == 0)
            sound.Gain = targetGain;   // starts at full volume, because a blow must not fade in
        for (int i = 0; i < output.Length; i += 2)
        {
            sound.Gain += GainSmoothing * (targetGain - sound.Gain);
            if (sound.Position < 0)
            {
                sound.Position = Math.Min(0, sound.Position + 1);
                continue;
            }
            int frame = (int)sound.Position;
            if (frame >= frames.Length)
            {
                if (!sound.Loops)
                {
                    sound.IsOver = true;
                    return;
                }
                sound.Restart(frames.Length);
                if (sound.Position < 0)
                    continue;
                frame = (int)sound.Position;
            }
            float t = (float)(sound.Position - frame);
            var (left, right) = frames[frame];
            var (nextLeft, nextRight) = frames[frame + 1 < frames.Length ? frame + 1 : 0];
            Vector2 sample = new Vector2(left + (nextLeft - left) * t, right + (nextRight - right) * t) / short.MaxValue;

            sound.Filtered += sound.HighFrequencyGain * (sample - sound.Filtered);
            output[i] += sound.Filtered.X * sound.Gain.X;
            output[i + 1] += sound.Filtered.Y * sound.Gain.Y;
            sound.Position += sound.Pitch;
        }
        if (targetGain == Vector2.Zero && sound.Gain.LengthSquared() < 1e-7f)
        {
            sound.Gain = Vector2.Zero;
            sound.IsOver |= sound.IsEnding;
        }
    }

    /// <summary>Compresses the sum of many loud sounds instead of clipping it.</summary>
    static float Limit(float sample)
    {
        const float Headroom = 1 - LimiterThreshold;
        return Abs(sample) <= LimiterThreshold ? sample
            : CopySign(LimiterThreshold + Headroom * Tanh((Abs(sample) - LimiterThreshold) / Headroom), sample);
    }
}
