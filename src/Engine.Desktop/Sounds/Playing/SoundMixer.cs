using System.Collections.Concurrent;
using System.Runtime.InteropServices;

namespace Engine.Desktop;

/// <summary>A sound that is playing.</summary>
sealed class PlayingSound(AudioSource source, FinishedSound sound, float volume, float pitch, bool isOwn)
{
    public readonly AudioSource Source = source;
    public readonly FinishedSound Sound = sound;

    /// <summary>True for the source's own clip, which follows the volume of the source. Others keep their initial volume.</summary>
    public readonly bool IsOwn = isOwn;
    public float Volume => IsOwn ? Source.volume : volume;
    public readonly float Pitch = pitch;
    public readonly bool Loops = isOwn && source.isLooping;

    /// <summary>Target volume and current volume for each ear. The current one follows gradually, because jumps would click.</summary>
    public Vector2 Wanted, Heard;

    /// <summary>Share of high frequencies that remains at this distance.</summary>
    public float Clearness = 1;
    public Vector2 Dull;

    /// <summary>Position in samples of one channel. Negative during the pause before the next round of a loop.</summary>
    public double Place = -Rest(0, sound.Recipe.Pause.least);

    public bool HasJustBegun => Place < 0.05 * StereoSound.Rate;

    public volatile bool IsPaused, IsEnding, IsOver;

    /// <summary>Seconds since the request. Not every sound is ready at once.</summary>
    public float Waited;

    public override string ToString() => Sound.Recipe.Name;

    public void BeginAnew(int length) => Place -= length + Rest(Sound.Recipe.Pause.least, Sound.Recipe.Pause.most);

    static double Rest(float least, float most) => StereoSound.Rate * (double)(least + Random.Shared.NextSingle() * (most - least));
}

/// <summary>
/// Mixes all playing sounds. The thread of the sound device calls it and must never wait for the game's thread, so new sounds arrive through a
/// queue, and each thread has its own list.
/// </summary>
sealed class SoundMixer
{
    const float GlideShare = 0.004f, Soft = 0.7f;

    readonly ConcurrentQueue<PlayingSound> arriving = [];
    readonly List<PlayingSound> playing = [];

    public void Add(PlayingSound sound) => arriving.Enqueue(sound);

    /// <summary>Drops sounds that the device hasn't fetched in time, because they would all be heard at once later. Loops are kept.</summary>
    public void DropWaiting()
    {
        for (int left = arriving.Count; left > 0 && arriving.TryDequeue(out PlayingSound? sound); left--)
            if (sound.Loops)
                arriving.Enqueue(sound);
            else
                sound.IsOver = true;
    }

    /// <summary>Fills a buffer with samples, left and right alternating.</summary>
    public void Fill(Span<float> output)
    {
        while (arriving.TryDequeue(out PlayingSound? sound))
            playing.Add(sound);

        output.Clear();
        for (int i = playing.Count - 1; i >= 0; i--)
        {
            PlayingSound sound = playing[i];
            if (sound.IsOver)
                playing.RemoveAt(i);
            else if (sound.Sound.Samples != null && !(sound.IsPaused && sound.Heard == Vector2.Zero)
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
        Vector2 wanted = sound.IsEnding || sound.IsPaused ? Vector2.Zero : sound.Wanted;
        if (sound.Place == 0)
            sound.Heard = wanted;   // starts at full volume, because a blow must not fade in
        for (int i = 0; i < output.Length; i += 2)
        {
            sound.Heard += GlideShare * (wanted - sound.Heard);
            if (sound.Place < 0)
            {
                sound.Place = Math.Min(0, sound.Place + 1);
                continue;
            }
            int frame = (int)sound.Place;
            if (frame >= frames.Length)
            {
                if (!sound.Loops)
                {
                    sound.IsOver = true;
                    return;
                }
                sound.BeginAnew(frames.Length);
                if (sound.Place < 0)
                    continue;
                frame = (int)sound.Place;
            }
            float between = (float)(sound.Place - frame);
            var (left, right) = frames[frame];
            var (nextLeft, nextRight) = frames[frame + 1 < frames.Length ? frame + 1 : 0];
            Vector2 now = new Vector2(left + (nextLeft - left) * between, right + (nextRight - right) * between) / short.MaxValue;

            sound.Dull += sound.Clearness * (now - sound.Dull);
            output[i] += sound.Dull.X * sound.Heard.X;
            output[i + 1] += sound.Dull.Y * sound.Heard.Y;
            sound.Place += sound.Pitch;
        }
        if (wanted == Vector2.Zero && sound.Heard.LengthSquared() < 1e-7f)
        {
            sound.Heard = Vector2.Zero;
            sound.IsOver |= sound.IsEnding;
        }
    }

    /// <summary>Compresses the sum of many loud sounds instead of clipping it.</summary>
    static float Limit(float sample) =>
        Abs(sample) <= Soft ? sample : CopySign(Soft + (1 - Soft) * Tanh((Abs(sample) - Soft) / (1 - Soft)), sample);
}
