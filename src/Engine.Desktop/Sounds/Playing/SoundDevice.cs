using System.Runtime;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Engine.Desktop;

/// <summary>Plays the sounds of the game on the computer's sound device.</summary>
public sealed unsafe class SoundDevice : IAudioOutput, IDisposable
{
    /// <summary>
    /// Seconds after which a sound that isn't ready yet is left out, because a late footstep is worse than none. Music and speech can be late by a
    /// fraction of their length.
    /// </summary>
    const float MaxDelay = 0.4f, MaxDelayFraction = 0.2f;

    /// <summary>Milliseconds without a request for samples after which the device is opened again. Also the time limit for closing it.</summary>
    const int TimeoutMilliseconds = 3000;

    static readonly SoundMixer mixer = new();
    static int fillCount;

    readonly SoundCache cache = new();
    readonly List<PlayingSound> playing = [];
    AudioStream stream;
    Task reopening = Task.CompletedTask;
    long nextCheck;
    readonly Dictionary<SoundRecipe, int> lastVariants = [];
    float frameSeconds;
    Vector3 listener, right;

    SoundDevice()
    {
        GCSettings.LatencyMode = GCLatencyMode.SustainedLowLatency;   // no samples can be delivered during a blocking garbage collection
        StartStream();
    }

    void StartStream()
    {
        stream = LoadAudioStream(StereoSound.Rate, 32, 2);
        SetAudioStreamCallback(stream, &Fill);
        PlayAudioStream(stream);
        nextCheck = Environment.TickCount64 + TimeoutMilliseconds;
    }

    /// <summary>Null if there is no sound device.</summary>
    public static SoundDevice? Open()
    {
        AlsaErrorFilter.Install();
        InitAudioDevice();
        return IsAudioDeviceReady() ? new() : null;
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static void Fill(void* buffer, uint frames)
    {
        Interlocked.Increment(ref fillCount);
        mixer.Fill(new((float*)buffer, (int)frames * 2));
    }

    /// <summary>Opens the device again if it has stopped working. This can happen after standby, above all on Windows.</summary>
    void ReopenIfStopped()
    {
        if (Environment.TickCount64 < nextCheck || !reopening.IsCompleted)
            return;
        nextCheck = Environment.TickCount64 + TimeoutMilliseconds;
        if (Interlocked.Exchange(ref fillCount, 0) != 0)
            return;
        mixer.DropWaiting();
        reopening = Task.Run(() =>
        {
            Close();
            InitAudioDevice();
            if (IsAudioDeviceReady())
                StartStream();
        });
    }

    void Close()
    {
        if (!IsAudioDeviceReady())
            return;   // there was no device since the last one was closed
        StopAudioStream(stream);
        UnloadAudioStream(stream);
        CloseAudioDevice();
    }

    /// <summary>Closes the device with a time limit: if the system's sound service has ended, closing never returns.</summary>
    public void Dispose()
    {
        if (reopening.IsCompleted)
            Task.Run(Close).Wait(TimeoutMilliseconds);
    }

    // ---- Calls from the game ----

    public void Play(AudioSource source)
    {
        End(source, onlyOwnClip: true);
        Start(source, source.clip, source.volume, source.pitch, isOwnClip: true);
    }

    /// <summary>Plays a sound unless the same source has just started it: a blow that hits three enemies makes one noise.</summary>
    public void PlayOnce(AudioSource source, string clip, float volume, float pitch)
    {
        if (!playing.Exists(sound => sound.Source == source && sound.Sound.Recipe.Name == clip && sound.HasJustBegun))
            Start(source, clip, volume, pitch, isOwnClip: false);
    }

    public void Stop(AudioSource source) => End(source, onlyOwnClip: false);

    public bool IsPlaying(AudioSource source) =>
        playing.Exists(sound => sound.Source == source && sound is { IsOwnClip: true, IsEnding: false, IsOver: false });

    void Start(AudioSource source, string clip, float volume, float pitch, bool isOwnClip)
    {
        if (SoundLibrary.Default.Find(clip) is not { } recipe)
        {
            Log.Error($"There is no sound '{clip}' in content/sounds.");
            return;
        }
        List<SoundRecipe> layers = recipe.Layers.Count > 0 ? recipe.Layers : [recipe];
        foreach (SoundRecipe layer in layers)
        {
            int variant = NextVariant(layer);
            var sound = new PlayingSound(source, cache.Get(layer, variant % layer.Takes), volume, pitch, isOwnClip);
            if (layer == layers[0])   // starts now, without the initial pause that loops can have
                sound.Position = StereoSound.Rate * (double)layer.StartTimes[variant % layer.StartTimes.Length];
            UpdateSound(sound);
            playing.Add(sound);
            mixer.Add(sound);
        }
    }

    /// <summary>Random choice of a recording, or of a part where the music starts. Never the same twice in a row.</summary>
    int NextVariant(SoundRecipe recipe)
    {
        int variantCount = Math.Max(recipe.Takes, recipe.StartTimes.Length);
        int next = lastVariants.TryGetValue(recipe, out int last) ? last + GameRandom.Cosmetic.Range(Math.Min(1, variantCount - 1), variantCount)
            : GameRandom.Cosmetic.Range(0, variantCount);
        return lastVariants[recipe] = next % variantCount;
    }

    void End(AudioSource source, bool onlyOwnClip)
    {
        foreach (PlayingSound sound in playing)
            if (sound.Source == source && (sound.IsOwnClip || !onlyOwnClip))
                sound.IsEnding = true;
    }

    // ---- Once per frame ----

    /// <summary>Updates volumes, fades and positions relative to the camera.</summary>
    public void Step(float seconds)
    {
        ReopenIfStopped();
        frameSeconds = seconds;
        if (Camera.Main is { } camera)
            (listener, right) = (camera.transform.position, camera.transform.right);
        for (int i = playing.Count - 1; i >= 0; i--)
            if (playing[i].IsOver)
                playing.RemoveAt(i);
            else
                UpdateSound(playing[i]);
    }

    void UpdateSound(PlayingSound sound)
    {
        AudioSource source = sound.Source;
        if (sound.Sound.Samples == null)
        {
            sound.WaitedSeconds += frameSeconds;
            sound.IsOver |= sound.IsEnding || !sound.Loops && sound.WaitedSeconds > Max(MaxDelay, MaxDelayFraction * sound.Sound.Recipe.End(1));
        }
        sound.IsPaused = Audio.isPaused || sound.IsOwnClip && source.isPaused;
        SpatialGain spatialGain = source.emitter is { } sourceTransform
            ? SpatialAudio.GainFrom(sourceTransform.position - listener, right) : SpatialGain.Near;
        float volume = source.isMuted ? 0 : sound.Volume * Audio.LoudnessOf(source.group);
        (sound.TargetGain, sound.HighFrequencyGain) = (spatialGain.Loudness * volume, spatialGain.HighFrequencyGain);
    }
}

/// <summary>Suppresses the messages of Linux's sound library, which writes a whole page if there is no device.</summary>
static unsafe class AlsaErrorFilter
{
    public static void Install()
    {
        if (OperatingSystem.IsLinux() && NativeLibrary.TryLoad("libasound.so.2", out nint library)
            && NativeLibrary.TryGetExport(library, "snd_lib_error_set_handler", out nint setHandler))
            ((delegate* unmanaged[Cdecl]<nint, int>)setHandler)((nint)(delegate* unmanaged[Cdecl]<nint, int, nint, int, nint, void>)&Ignore);
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static void Ignore(nint file, int line, nint function, int error, nint text) { }
}
