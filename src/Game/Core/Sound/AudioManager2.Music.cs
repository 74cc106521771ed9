namespace Pell2;

// Music, and the sounds that a place makes all the time. They go on across scene changes: whoever leaves a place ends its sounds.
public static partial class AudioManager2
{
    /// <summary>Music of the menu and of the places. The settings mute it.</summary>
    public static readonly AudioSource ambientAudioSource = new("AmbientVolume") { isLooping = true };

    /// <summary>Music of fights. The settings mute it.</summary>
    public static readonly AudioSource combatMusicAudioSource = new("CombatMusicVolume") { isLooping = true };

    static readonly AudioSource ambientTorchAudioSource = new() { isLooping = true }, restMusicSource = new() { isLooping = true };
    static readonly AudioSource introMusicAudioSource = new();

    // ---- Places ----

    static readonly string[] ambientSounds =
        ["places/forest", "places/chapel", "places/graves", "places/deep", "places/cellar", "places/town", "places/mountain"];

    static readonly Dictionary<string, string> ambientSoundToLevel = new()
    {
        ["level1"] = "places/chapel",
        ["level2"] = "places/forest",
        ["level3"] = "places/graves",
        ["level5"] = "places/cellar",
        ["level6"] = "places/deep",
        ["level7"] = "places/town",
        ["level8"] = "places/deep",
        ["level9"] = "places/cellar",
        ["level10"] = "places/deep",
        ["level11"] = "places/deep",
        ["levelCirrane"] = "places/town",
        ["levelStoneheartPath"] = "places/mountain",
        ["levelStoneheartDung1"] = "places/graves",
        ["levelStoneheartDung2"] = "places/graves",
        ["levelChapelDungeon"] = "places/chapel",
        ["levelCirraneWellDungeon"] = "places/deep",
    };

    /// <summary>What sounded before fades out first.</summary>
    public static void PlayAmbientSound()
    {
        string sound = ambientSoundToLevel.GetValueOrDefault(World.sceneName) ?? GameRandom.ForShow.Pick(ambientSounds);
        Tween.CompleteAll(ambientAudioSource);
        if (ambientAudioSource.isPlaying && ambientAudioSource.clip != sound)
            ambientAudioSource.FadeTo(0, 1).Unscaled().Then(Begin);
        else
            Begin();

        void Begin()
        {
            ambientAudioSource.Play(sound, ambientAudioSource.volume);
            ambientAudioSource.FadeTo(1, 1.5f);
        }
    }

    public static void StopAmbientSound() => ambientAudioSource.Pause();
    public static void FadeStopAmbientSound() => ambientAudioSource.FadeTo(0, 0.5f).Then(ambientAudioSource.Pause);

    public static void PlayAmbientTorch()
    {
        bool hasTorches = World.sceneName is not ("level2" or "level7" or "levelCirrane" or "levelStoneheartPath");
        if (hasTorches && !ambientTorchAudioSource.isPlaying)
            ambientTorchAudioSource.Play("places/torches");
    }

    public static void StopAmbientTorch() => ambientTorchAudioSource.Stop();

    // ---- Main menu and rest ----

    public static void PlayMainMenuMusic() => ambientAudioSource.Play("music/menu");
    public static void StopMainMenuMusic() => ambientAudioSource.FadeTo(0, 1).Unscaled();

    public static void PlayRestMusic()
    {
        restMusicSource.Play("music/rest", newVolume: 0);
        restMusicSource.FadeTo(0.7f, 0.5f).With(Ease.Linear).Unscaled();
    }

    public static void StopRestMusic() => restMusicSource.FadeTo(0, 0.2f).With(Ease.Linear).Unscaled().Then(restMusicSource.Stop);

    // ---- Fights ----

    static readonly string[] combatMusicClips = ["music/fight in the chapel", "music/fight in the forest", "music/fight among graves"];

    static readonly Dictionary<string, string> combatMusicToLevel = new()
    {
        ["level1"] = combatMusicClips[0], ["level2"] = combatMusicClips[1], ["level3"] = combatMusicClips[2],
    };

    public static void PlayCombatMusic() => combatMusicAudioSource.Play(
        combatMusicToLevel.GetValueOrDefault(World.sceneName) ?? GameRandom.ForShow.Pick(combatMusicClips));

    /// <summary>Every fight ends here, however it ends: so those who walk about are heard again.</summary>
    public static void StopCombatMusic()
    {
        combatMusicAudioSource.FadeTo(0, 1);
        UnMuteEnemyStepSounds();
    }

    // ---- The opening of a new game ----

    public static void PlayIntroMusic() => introMusicAudioSource.Play("music/opening");
    public static void StopIntroMusic() => introMusicAudioSource.FadeTo(0, 3.5f).With(Ease.Linear).Unscaled();
    public static void IntroTeleportStatic() => combatMusicAudioSource.Play("music/teleport static", newVolume: 0.4f);
    public static void StopIntroTeleportStatic() => combatMusicAudioSource.Stop();
    public static void IntroTeleport() => combatAudioSource.PlayOnce(SkillSounds.TeleportBlast);

    /// <summary>Who skips the opening also ends its voice and its thunder.</summary>
    public static void StopIntroVoices()
    {
        playerHurtSource.Stop();
        combatAudioSource.Stop();
    }
}
