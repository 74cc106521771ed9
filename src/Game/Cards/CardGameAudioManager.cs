namespace CardGame;

/// <summary>Sounds and music of the card game, one method per event. The sounds are defined in content/sounds/cards.txt.</summary>
public static class CardGameAudioManager
{
    static readonly AudioSource effects = new();

    static readonly AudioSource menuMusic = new("AmbientVolume") { isLooping = true };
    static readonly AudioSource battleMusic = new("CombatMusicVolume") { isLooping = true };
    static readonly AudioSource shortMusic = new("CombatMusicVolume");

    public static void CardDeal() => effects.PlayOnce("cards/deal");
    public static void CardTurn() => effects.PlayOnce("cards/deal");
    public static void CardTap() => effects.PlayOnce("cards/tap");
    public static void CardShow() => effects.PlayOnce("cards/show");
    public static void CardPlaced() => effects.PlayOnce("cards/placed");
    public static void CardHurt() => effects.PlayOnce("cards/hurt");
    public static void CardDead() => effects.PlayOnce("cards/burns");
    public static void Spell() => effects.PlayOnce("cards/spell");
    public static void HeroHurt() => effects.PlayOnce("cards/hero hurt");
    public static void HeroDead() => effects.PlayOnce("cards/hero falls");
    public static void EndTurn() => effects.PlayOnce("cards/end turn");
    public static void PlayerTurn() => effects.PlayOnce("cards/your turn");
    public static void Coins() => effects.PlayOnce("items/gold");

    public static void Win() => shortMusic.Play("cards/won");
    public static void Lose() => shortMusic.Play("cards/lost");

    // ---- Music: the new track starts at once while the old one fades out ----

    public static void StartMenuMusic()
    {
        shortMusic.Stop();
        if (battleMusic.isPlaying)
            battleMusic.FadeTo(0, 1).Then(battleMusic.Stop);
        menuMusic.Play("cards/by candlelight");
    }

    public static void StartBattleMusic()
    {
        menuMusic.FadeTo(0, 1).Then(menuMusic.Pause);
        battleMusic.Play("cards/two friends");
    }

    public static void StopBattleMusic() => battleMusic.Stop();

    public static void StopAll()
    {
        foreach (AudioSource music in (AudioSource[])[menuMusic, battleMusic, shortMusic])
            music.Stop();
    }
}
