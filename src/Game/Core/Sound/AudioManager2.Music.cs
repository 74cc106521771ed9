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

    /// <summary>What fades in, or will when the old one has faded out.</summary>
    static string coming = "";

    /// <summary>What sounded before fades out first. After a fight a place goes on where it was, else its tunes would never get to their end.</summary>
    public static void PlayAmbientSound() => PlayAmbientSound(Surroundings.Here.ambience);

    static void PlayAmbientSound(string sound)
    {
        if (sound == coming && ambientAudioSource.isPlaying && (ambientAudioSource.clip == sound || Tween.IsMoving(ambientAudioSource)))
            return;   // a level asks more than once while it begins, and the last gate whenever somebody knocks
        coming = sound;
        if (ambientAudioSource.isPlaying && ambientAudioSource.clip != sound)
            ambientAudioSource.FadeTo(0, 1).Unscaled().Then(Begin);
        else
            Begin();

        void Begin()
        {
            ambientAudioSource.volume = 0;
            if (ambientAudioSource.isPaused && ambientAudioSource.clip == sound)
                ambientAudioSource.Resume();
            else
                ambientAudioSource.Play(sound, newVolume: 0);
            ambientAudioSource.FadeTo(1, 1.5f).Unscaled();
        }
    }

    /// <summary>Also what was only about to begin, behind a fade.</summary>
    public static void StopAmbientSound()
    {
        Tween.StopAll(ambientAudioSource);
        ambientAudioSource.Pause();
    }

    public static void FadeStopAmbientSound() => FadeOut(0.5f).Then(ambientAudioSource.Pause);

    static Tween FadeOut(float seconds)
    {
        coming = "";
        return ambientAudioSource.FadeTo(0, seconds);
    }

    /// <summary>The game's song with its end, for whoever stands before the last gate. It goes on after the closing words, until the party leaves.</summary>
    public static void PlayLastSong() => PlayAmbientSound("places/last gate");

    public static void PlayAmbientTorch()
    {
        if (Surroundings.Here.hasTorches && !ambientTorchAudioSource.isPlaying)
            ambientTorchAudioSource.Play("places/torches");
    }

    public static void StopAmbientTorch() => ambientTorchAudioSource.Stop();

    // ---- Main menu and rest ----

    public static void PlayMainMenuMusic() => ambientAudioSource.Play("music/menu");
    public static void StopMainMenuMusic() => FadeOut(1).Unscaled();

    public static void PlayRestMusic()
    {
        restMusicSource.Play("music/rest", newVolume: 0);
        restMusicSource.FadeTo(0.7f, 0.5f).With(Ease.Linear).Unscaled();
    }

    public static void StopRestMusic() => restMusicSource.FadeTo(0, 0.2f).With(Ease.Linear).Unscaled().Then(restMusicSource.Stop);

    // ---- Fights ----

    /// <summary>Champions and golems bring their own; else it is that of the place.</summary>
    public static void PlayCombatMusic(IReadOnlyCollection<Character> fighters) => combatMusicAudioSource.Play(
        fighters.Any(one => one.enemyRank != EnemyRank.Normal) ? "fights/champion"
        : fighters.Any(one => one.enemyRace == EnemyRace.Golem) ? "fights/machine"
        : Surroundings.Here.fightMusic);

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
    public static void IntroTeleport() => combatAudioSource.PlayOnce("skills/fist");

    /// <summary>Who skips the opening also ends its voice and its thunder.</summary>
    public static void StopIntroVoices()
    {
        playerHurtSource.Stop();
        combatAudioSource.Stop();
    }
}
