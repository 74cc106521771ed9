namespace Game.Tests;

public class SettingsTests
{
    EmptyDataFolder folder;

    [SetUp]
    public void NewDataFolder() => folder = new();

    [TearDown]
    public void ResetSettings()
    {
        folder.Dispose();
        (Screen.viewScale, Texts.language) = (1, Texts.Fallback);
        Audio.SetVolume(Audio.Master, 0);
    }

    [Test]
    public void SettingsApplyAtOnceAndAreKept()
    {
        TestGame game = TestGame.In("mainMenu");
        game.Tap("settingsButton");
        game.Settle();
        Choose("dropdownQuality", "Low");
        Choose("dropdownAudio", "Off");
        Choose("directionButtonsLocationDropdown", "Right");
        Assert.That(Screen.viewScale, Is.EqualTo(0.5f));
        Assert.That(Audio.LoudnessOf(Audio.Master), Is.Zero);

        Screen.viewScale = 1;
        TestGame.In("level2").Settle();
        Assert.That(Screen.viewScale, Is.EqualTo(0.5f));
        Assert.That(IsOnTheLeft("Forward"), Is.False);
        Assert.That(IsOnTheLeft("menuButton"));

        TestGame.In("level1").Settle();
        Assert.That(IsOnTheLeft("Forward"), "During the first lessons, the movement buttons must be on the left.");

        static bool IsOnTheLeft(string button) => World.Find(button)!.Get<Widget>()!.screenCentre.X < Screen.size.X / 2;

        void Choose(string setting, string choice)
        {
            game.Tap(setting);
            game.Tap(choice);
        }
    }

    /// <summary>
    /// Names of random gear exist only in English. In other languages, the item type is shown instead, unless the player chooses the names.
    /// </summary>
    [Test]
    public void GearNamesAreShownByDefaultOnlyInEnglish()
    {
        SettingsManagerUi.UseSystemLanguage("de");
        TestGame.In("mainMenu");
        SettingsManagerUi settings = SettingsManagerUi.instance!;
        Assert.That(PlayerSettings.AreGearNamesShown, Is.False);
        settings.dropdownLanguage.value = 0;
        Assert.That(PlayerSettings.AreGearNamesShown, "Names must be shown again in English.");
        settings.dropdownLanguage.value = 6;   // German
        settings.equipmentNameTypeDropdown.value = 1;
        settings.dropdownLanguage.value = 3;   // French: the player's choice still applies
        Assert.That(PlayerSettings.AreGearNamesShown);
    }

    /// <summary>The lowest position of the slider mutes the sound, any other turns it on again.</summary>
    [TestCase(-20, true)]
    [TestCase(-19, false)]
    public void LowestVolumeMutesTheSound(float decibels, bool isMuted)
    {
        TestGame.In("mainMenu");
        SettingsManagerUi.instance!.sliderMusic.value = decibels;
        Assert.That(AudioManager2.ambientAudioSource.isMuted, Is.EqualTo(isMuted));
    }
}
