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
    public static void TapAttack() => PlayIfSeen("road/tap", AnyPitch);
    public static void GoldDrop() => PlayIfSeen("road/coins", AnyPitch);
    public static void EnemyDead() => PlayIfSeen("road/enemy falls");
    public static void InGameBonusAppear() => PlayIfSeen("road/blessing");
    public static void ChestAppear() => PlayIfSeen("road/chest falls");
    public static void ForgeBlow() => effects.PlayOnce("forge/anvil");
    public static void GoToLevel() => effects.PlayOnce("road/steps", clipPitch: AnyPitch);

    /// <summary>The fight is silent while a clip covers it.</summary>
    static void PlayIfSeen(string sound, float itsPitch = 1)
    {
        if (GameManager.instance!.IsFightVisible)
            effects.PlayOnce(sound, clipPitch: itsPitch);
    }

    /// <summary>Slight variation for sounds that repeat often.</summary>
    static float AnyPitch => GameRandom.ForShow.Range(0.95f, 1.05f);

    // ---- Music ----

    static readonly string[] strolls = ["clicker/uphill", "clicker/downhill"];
    static int stroll;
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
        musicSource.Play(strolls[stroll++ % strolls.Length], newVolume: 0);
        musicSource.FadeTo(1, 2.5f).Unscaled();
    }

    public static void StopMusic()
    {
        (isBossMusicPlaying, isCommonMusicPlaying) = (false, false);
        musicSource.Stop();
        bossMusicSource.Stop();
    }
}
