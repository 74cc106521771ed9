using Pell2;

namespace MinigameClicker;

/// <summary>The last menu entry: sound, statistics and leaving the game. Its volume settings are separate from those of the main game.</summary>
public class GameSettingsManager : Component
{
    const float MusicDecibels = -7, SilentDecibels = -80;

    static readonly Setting sound = new("sound", 1), music = new("music", 1);

    public Toggle soundToggle, musicToggle;

    protected override void OnFirstFrame()
    {
        (soundToggle.isOn, musicToggle.isOn) = (sound.value != 0, music.value != 0);
        soundToggle.Changed += isOn => Choose(sound, isOn);
        musicToggle.Changed += isOn => Choose(music, isOn);
        ApplySettings();
    }

    void Choose(Setting setting, bool isOn)
    {
        setting.value = isOn ? 1 : 0;
        ApplySettings();
    }

    static void ApplySettings()
    {
        Audio.SetVolume(AudioManager.Music, music.value != 0 ? MusicDecibels : SilentDecibels);
        Audio.SetVolume(AudioManager.Effects, sound.value != 0 ? 0 : SilentDecibels);
    }
}
