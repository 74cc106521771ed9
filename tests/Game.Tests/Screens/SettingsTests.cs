namespace Game.Tests;

public class SettingsTests
{
    EmptyDataFolder folder;

    [SetUp]
    public void NobodyHasChosenAnything() => folder = new();

    [TearDown]
    public void BackToUsual()
    {
        folder.Dispose();
        (Screen.viewScale, Texts.language) = (1, Texts.Fallback);
        Audio.SetVolume(Audio.Master, 0);
    }

    [Test]
    public void ChoicesWorkAtOnceAndStayForLaterGames()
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
        TestGame.In("level1").Settle();
        Assert.That(Screen.viewScale, Is.EqualTo(0.5f));
        Assert.That(World.Find("Forward")!.Get<Widget>()!.screenCentre.X, Is.GreaterThan(Screen.size.X / 2));
        Assert.That(World.Find("menuButton")!.Get<Widget>()!.screenCentre.X, Is.LessThan(Screen.size.X / 2));

        void Choose(string setting, string choice)
        {
            game.Tap(setting);
            game.Tap(choice);
        }
    }

    /// <summary>Names of random gear are English. Whoever speaks something else reads its kind, and may still ask for them.</summary>
    [Test]
    public void TheLanguageDecidesAboutGearNames()
    {
        SettingsManagerUi.BeginIn("de");
        TestGame.In("mainMenu");
        SettingsManagerUi settings = SettingsManagerUi.instance!;
        Assert.That(PlayerSettings.AreGearNamesShown, Is.False);
        settings.dropdownLanguage.value = 0;
        Assert.That(PlayerSettings.AreGearNamesShown, "only a look at another language");
        settings.dropdownLanguage.value = 6;
        settings.equipmentNameTypeDropdown.value = 1;
        settings.dropdownLanguage.value = 3;
        Assert.That(PlayerSettings.AreGearNamesShown);
    }

    /// <summary>At the lower end of the slider a place falls silent, and above it, it is heard again.</summary>
    [TestCase(-20, true)]
    [TestCase(-19, false)]
    public void TheLowestVolumeIsSilence(float decibels, bool isMuted)
    {
        TestGame.In("mainMenu");
        SettingsManagerUi.instance!.sliderMusic.value = decibels;
        Assert.That(AudioManager2.ambientAudioSource.isMuted, Is.EqualTo(isMuted));
    }
}
