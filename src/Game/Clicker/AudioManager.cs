namespace MinigameClicker;

/// <summary>What is heard on the road. Its music and its sounds have switches of their own.</summary>
public static class AudioManager
{
    public const string Music = "MusicVolume", Effects = "EffectsVolume";

    static readonly AudioSource musicSource = new(Music) { isLooping = true }, bossMusicSource = new(Music) { isLooping = true };
    static readonly AudioSource effects = new(Effects);

    // ---- Sounds ----

    public static void Click() => effects.PlayOnce("ui/click");
    public static void WindowAppear() => effects.PlayOnce("ui/popup open");
    public static void TapAttack() => effects.PlayOnce("road/tap", itsPitch: AnyPitch);
    public static void GoldDrop() => effects.PlayOnce("road/coins", itsPitch: AnyPitch);
    public static void EnemyDead() => effects.PlayOnce("road/enemy falls");
    public static void InGameBonusAppear() => effects.PlayOnce("road/blessing");
    public static void ChestAppear() => effects.PlayOnce("road/chest falls");
    public static void ForgeBlow() => effects.PlayOnce("forge/anvil");
    public static void GoToLevel() => effects.PlayOnce("road/steps", itsPitch: AnyPitch);

    /// <summary>What is heard all the time never sounds quite the same.</summary>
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

    /// <summary>Another piece after each boss, so that an hour on the road has more than one tune.</summary>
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
