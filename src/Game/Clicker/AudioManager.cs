namespace MinigameClicker;

/// <summary>Sounds and music of the clicker game, with their own volume settings.</summary>
public static class AudioManager
{
    public const string Music = "MusicVolume", Effects = "EffectsVolume";

    static readonly AudioSource musicSource = new(Music) { isLooping = true }, bossMusicSource = new(Music) { isLooping = true };
    static readonly AudioSource effects = new(Effects);

    // ---- Sounds ----

    public static void Click() => effects.PlayOnce("ui/click");
    public static void WindowAppear() => effects.PlayOnce("ui/popup open");
    public static void TapAttack() => PlayIfFightIsVisible("road/tap", RandomPitch);
    public static void GoldDrop() => PlayIfFightIsVisible("road/coins", RandomPitch);
    public static void EnemyDead() => PlayIfFightIsVisible("road/enemy falls");
    public static void InGameBonusAppear() => PlayIfFightIsVisible("road/blessing");
    public static void ChestAppear() => PlayIfFightIsVisible("road/chest falls");
    public static void ForgeBlow() => effects.PlayOnce("forge/anvil");
    public static void GoToLevel() => effects.PlayOnce("road/steps", clipPitch: RandomPitch);

    /// <summary>Plays no sound while a reward clip (<see cref="ClipStage"/>) covers the fight.</summary>
    static void PlayIfFightIsVisible(string sound, float pitch = 1)
    {
        if (Clicker.IsFightVisible)
            effects.PlayOnce(sound, clipPitch: pitch);
    }

    /// <summary>Slight variation for sounds that repeat often.</summary>
    static float RandomPitch => GameRandom.Cosmetic.Range(0.95f, 1.05f);

    // ---- Music ----

    static readonly string[] roadTracks = ["clicker/uphill", "clicker/downhill"];
    static int nextTrack;
    static bool isCommonMusicPlaying, isBossMusicPlaying;

    public static void BossBattleMusic()
    {
        if (isBossMusicPlaying)
            return;
        (isBossMusicPlaying, isCommonMusicPlaying) = (true, false);
        musicSource.Pause();
        bossMusicSource.Play("clicker/boss");
    }

    /// <summary>Plays another track after each boss, for variety.</summary>
    public static void CommonMusic()
    {
        if (isCommonMusicPlaying)
            return;
        (isBossMusicPlaying, isCommonMusicPlaying) = (false, true);
        bossMusicSource.FadeTo(0, 0.5f).Unscaled().Then(bossMusicSource.Stop);
        musicSource.Play(roadTracks[nextTrack++ % roadTracks.Length], newVolume: 0);
        musicSource.FadeTo(1, 2.5f).Unscaled();
    }

    public static void StopMusic()
    {
        (isBossMusicPlaying, isCommonMusicPlaying) = (false, false);
        musicSource.Stop();
        bossMusicSource.Stop();
    }
}
