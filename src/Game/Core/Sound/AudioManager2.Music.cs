namespace Pell2;

// Music and ambient loops. They continue across scene changes, so the code that leaves a level has to stop them.
public static partial class AudioManager2
{
    /// <summary>Music of the main menu and of the levels. Can be muted in the settings.</summary>
    public static readonly AudioSource ambientAudioSource = new("AmbientVolume") { isLooping = true };

    /// <summary>Music of fights. Can be muted in the settings.</summary>
    public static readonly AudioSource combatMusicAudioSource = new("CombatMusicVolume") { isLooping = true };

    static readonly AudioSource ambientTorchAudioSource = new() { isLooping = true }, restMusicSource = new() { isLooping = true };
    static readonly AudioSource introMusicAudioSource = new();

    // ---- Levels ----

    /// <summary>The sound that is fading in, or will after the previous one has faded out.</summary>
    static string nextAmbientSound = "";

    /// <summary>
    /// Fades out the previous sound first. After a fight, the level's sound continues where it stopped, so that long tracks reach their end.
    /// </summary>
    public static void PlayAmbientSound() => PlayAmbientSound(LevelEnvironment.Current.ambience);

    static void PlayAmbientSound(string sound)
    {
        if (sound == nextAmbientSound && ambientAudioSource.isPlaying && (ambientAudioSource.clip == sound || Tween.IsMoving(ambientAudioSource)))
            return;   // already playing: levels request their sound several times while loading, the last gate at every click
        nextAmbientSound = sound;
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

    /// <summary>Also cancels a sound that waits for the end of a fade.</summary>
    public static void StopAmbientSound()
    {
        Tween.StopAll(ambientAudioSource);
        ambientAudioSource.Pause();
    }

    public static void FadeStopAmbientSound() => FadeOut(0.5f).Then(ambientAudioSource.Pause);

    static Tween FadeOut(float seconds)
    {
        nextAmbientSound = "";
        return ambientAudioSource.FadeTo(0, seconds);
    }

    /// <summary>The final song, played at the last gate. It continues after the ending until the party leaves the level.</summary>
    public static void PlayLastSong() => PlayAmbientSound("places/last gate");

    public static void PlayAmbientTorch()
    {
        if (LevelEnvironment.Current.hasTorches && !ambientTorchAudioSource.isPlaying)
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

    /// <summary>Champions and golems have their own music. Otherwise the level decides.</summary>
    public static void PlayCombatMusic(IReadOnlyCollection<Character> fighters) => combatMusicAudioSource.Play(
        fighters.Any(fighter => fighter.enemyRank != EnemyRank.Normal) ? "fights/champion"
        : fighters.Any(fighter => fighter.enemyRace == EnemyRace.Golem) ? "fights/machine"
        : LevelEnvironment.Current.fightMusic);

    /// <summary>Called at the end of every fight, so it also unmutes the steps of enemies.</summary>
    public static void StopCombatMusic()
    {
        combatMusicAudioSource.FadeTo(0, 1);
        UnMuteEnemyStepSounds();
    }

    // ---- Intro ----

    public static void PlayIntroMusic() => introMusicAudioSource.Play("music/opening");
    public static void StopIntroMusic() => introMusicAudioSource.FadeTo(0, 3.5f).With(Ease.Linear).Unscaled();
    public static void IntroTeleportStatic() => combatMusicAudioSource.Play("music/teleport static", newVolume: 0.4f);
    public static void StopIntroTeleportStatic() => combatMusicAudioSource.Stop();
    public static void IntroTeleport() => combatAudioSource.PlayOnce("skills/fist");

    /// <summary>Called when the intro is skipped.</summary>
    public static void StopIntroVoices()
    {
        playerHurtSource.Stop();
        combatAudioSource.Stop();
    }
}
