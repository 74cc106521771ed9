using System.Runtime;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Engine.Desktop;

/// <summary>Plays the sounds of the game on the computer's sound device.</summary>
public sealed unsafe class SoundDevice : IAudioOutput, IDisposable
{
    /// <summary>
    /// Seconds after which a sound that isn't ready yet is left out, because a late footstep is worse than none. Music and speech can be late by a
    /// share of their length.
    /// </summary>
    const float LatestStart = 0.4f, LatestShare = 0.2f;

    /// <summary>Milliseconds without a request for samples after which the device is opened again. Also the time limit for closing it.</summary>
    const int Patience = 3000;

    static readonly SoundMixer mixer = new();
    static int fetches;

    readonly SoundCache cache = new();
    readonly List<PlayingSound> playing = [];
    AudioStream stream;
    Task opening = Task.CompletedTask;
    long nextLook;
    readonly Dictionary<Recipe, int> lastWays = [];
    float frameSeconds;
    Vector3 ear, right;

    SoundDevice()
    {
        GCSettings.LatencyMode = GCLatencyMode.SustainedLowLatency;   // no samples can be delivered during a blocking garbage collection
        Begin();
    }

    void Begin()
    {
        stream = LoadAudioStream(StereoSound.Rate, 32, 2);
        SetAudioStreamCallback(stream, &Fill);
        PlayAudioStream(stream);
        nextLook = Environment.TickCount64 + Patience;
    }

    /// <summary>Null if there is no sound device.</summary>
    public static SoundDevice? Open()
    {
        AlsaErrorFilter.Begin();
        InitAudioDevice();
        return IsAudioDeviceReady() ? new() : null;
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static void Fill(void* buffer, uint frames)
    {
        Interlocked.Increment(ref fetches);
        mixer.Fill(new((float*)buffer, (int)frames * 2));
    }

    /// <summary>Opens the device again if it has stopped working. This can happen after standby, above all on Windows.</summary>
    void Revive()
    {
        if (Environment.TickCount64 < nextLook || !opening.IsCompleted)
            return;
        nextLook = Environment.TickCount64 + Patience;
        if (Interlocked.Exchange(ref fetches, 0) != 0)
            return;
        mixer.DropWaiting();
        opening = Task.Run(() =>
        {
            Close();
            InitAudioDevice();
            if (IsAudioDeviceReady())
                Begin();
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
        if (opening.IsCompleted)
            Task.Run(Close).Wait(Patience);
    }

    // ---- Calls from the game ----

    public void Play(AudioSource source)
    {
        End(source, onlyOwn: true);
        Start(source, source.clip, source.volume, source.pitch, isOwn: true);
    }

    /// <summary>Plays a sound unless the same source has just started it: a blow that hits three enemies makes one noise.</summary>
    public void PlayOnce(AudioSource source, string clip, float volume, float pitch)
    {
        if (!playing.Exists(sound => sound.Source == source && sound.Sound.Recipe.Name == clip && sound.HasJustBegun))
            Start(source, clip, volume, pitch, isOwn: false);
    }

    public void Stop(AudioSource source) => End(source, onlyOwn: false);

    public bool IsPlaying(AudioSource source) =>
        playing.Exists(sound => sound.Source == source && sound is { IsOwn: true, IsEnding: false, IsOver: false });

    void Start(AudioSource source, string clip, float volume, float pitch, bool isOwn)
    {
        if (SoundLibrary.Own.Find(clip) is not { } recipe)
        {
            Log.Error($"There is no sound '{clip}' in content/sounds.");
            return;
        }
        List<Recipe> layers = recipe.Layers.Count > 0 ? recipe.Layers : [recipe];
        foreach (Recipe layer in layers)
        {
            int way = NextWay(layer);
            var sound = new PlayingSound(source, cache.Get(layer, way % layer.Takes), volume, pitch, isOwn);
            if (layer == layers[0])   // starts now, without the initial pause that loops can have
                sound.Place = StereoSound.Rate * (double)layer.Openings[way % layer.Openings.Length];
            Follow(sound);
            playing.Add(sound);
            mixer.Add(sound);
        }
    }

    /// <summary>Random choice of a recording, or of a part where the music starts. Never the same twice in a row.</summary>
    int NextWay(Recipe recipe)
    {
        int ways = Math.Max(recipe.Takes, recipe.Openings.Length);
        int next = lastWays.TryGetValue(recipe, out int last) ? last + GameRandom.ForShow.Range(Math.Min(1, ways - 1), ways)
            : GameRandom.ForShow.Range(0, ways);
        return lastWays[recipe] = next % ways;
    }

    void End(AudioSource source, bool onlyOwn)
    {
        foreach (PlayingSound sound in playing)
            if (sound.Source == source && (sound.IsOwn || !onlyOwn))
                sound.IsEnding = true;
    }

    // ---- Once per frame ----

    /// <summary>Updates volumes, fades and positions relative to the camera.</summary>
    public void Step(float seconds)
    {
        Revive();
        frameSeconds = seconds;
        if (Camera.Main is { } camera)
            (ear, right) = (camera.transform.position, camera.transform.right);
        for (int i = playing.Count - 1; i >= 0; i--)
            if (playing[i].IsOver)
                playing.RemoveAt(i);
            else
                Follow(playing[i]);
    }

    void Follow(PlayingSound sound)
    {
        AudioSource source = sound.Source;
        if (sound.Sound.Samples == null)
        {
            sound.Waited += frameSeconds;
            sound.IsOver |= sound.IsEnding || !sound.Loops && sound.Waited > Max(LatestStart, LatestShare * sound.Sound.Recipe.End(1));
        }
        sound.IsPaused = Audio.isPaused || sound.IsOwn && source.isPaused;
        SpatialGain spatialGain = source.emitter is { } place ? SpatialAudio.Hear(place.position - ear, right) : SpatialGain.Near;
        float volume = source.isMuted ? 0 : sound.Volume * Audio.LoudnessOf(source.group);
        (sound.Wanted, sound.Clearness) = (spatialGain.Loudness * volume, spatialGain.Clearness);
    }
}

/// <summary>Suppresses the messages of Linux's sound library, which writes a whole page if there is no device.</summary>
static unsafe class AlsaErrorFilter
{
    public static void Begin()
    {
        if (OperatingSystem.IsLinux() && NativeLibrary.TryLoad("libasound.so.2", out nint library)
            && NativeLibrary.TryGetExport(library, "snd_lib_error_set_handler", out nint setHandler))
            ((delegate* unmanaged[Cdecl]<nint, int>)setHandler)((nint)(delegate* unmanaged[Cdecl]<nint, int, nint, int, nint, void>)&Ignore);
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static void Ignore(nint file, int line, nint function, int error, nint text) { }
}
