namespace Engine.Tests;

public class ServiceTests
{
    DirectoryInfo folder;
    DataFolder previousFolder;

    [SetUp]
    public void UseAnEmptyFolder()
    {
        folder = Directory.CreateTempSubdirectory("varnholt-tests-");
        (previousFolder, DataFolder.Current) = (DataFolder.Current, new(folder.FullName));
    }

    [TearDown]
    public void Remove()
    {
        DataFolder.Current = previousFolder;
        Texts.language = Texts.Fallback;
        Clock.utcNow = () => DateTime.UtcNow;
        folder.Delete(recursive: true);
    }

    /// <summary>Simulates a restart of the program.</summary>
    static void Restart() => DataFolder.Current = new(DataFolder.Current.Root);

    [TestCase("https://example.org/a page", true)]
    [TestCase("mailto:help@example.org", true)]
    [TestCase("file:///etc/passwd", false)]
    [TestCase("/usr/bin/xterm", false)]
    [TestCase("javascript:alert(1)", false)]
    public void OnlyWebAndMailLinksOpen(string address, bool opens)
    {
        var shell = new SilentShell();
        Device.Shell = shell;
        Assert.That(Device.OpenLink(address).Result, Is.EqualTo(opens));
        Assert.That(shell.Opened, Has.Count.EqualTo(opens ? 1 : 0));
    }

    [Test]
    public void AMailsSubjectCannotAddRecipients()
    {
        var shell = new SilentShell();
        Device.Shell = shell;
        Device.Mail("help@example.org", "Bug & co&bcc=all@example.org", "100%");
        Assert.That(shell.Opened.Single(), Is.EqualTo("mailto:help@example.org?subject=Bug%20%26%20co%26bcc%3Dall%40example.org&body=100%25"));
    }

    /// <summary>The lock file may belong to another user or come from a copied folder, so that it can't be opened.</summary>
    [Test]
    public void OnlyOneGameCanUseADataFolder()
    {
        using (IDisposable? first = DataFolder.Current.Lock())
            Assert.That((first != null, DataFolder.Current.Lock()), Is.EqualTo((true, (IDisposable?)null)));
        File.Delete(DataFolder.Current.PathOf("in use"));
        Directory.CreateDirectory(DataFolder.Current.PathOf("in use"));   // can't be opened as a file
        Assert.That(DataFolder.Current.Lock(), Is.Not.Null);
    }

    /// <summary>The data folder may come from somebody else.</summary>
    [TestCase("profile_2/game", true)]
    [TestCase("../game", false)]
    public void AnInterruptedWriteIsCompletedOnlyInsideTheFolder(string name, bool isCompleted)
    {
        var data = new DataFolder(folder.CreateSubdirectory("data/profile_2").Parent!.FullName);
        File.WriteAllText(data.PathOf(name) + ".new", "new");
        data.WriteText("unfinished.txt", name);
        data.Recover();
        Assert.That((File.Exists(data.PathOf(name)), data.Exists("unfinished.txt")), Is.EqualTo((isCompleted, false)));
    }

    [TestCase(@"C:\new\folder")]
    [TestCase("two\nlines = one \\ value")]
    public void PreferencesAreReadBackUnchanged(string value)
    {
        Preferences.Set("name", value);
        Restart();
        Assert.That(Preferences.Text("name"), Is.EqualTo(value));
    }

    [Test]
    public void ReminderMissedForDaysArrivesOnce()
    {
        var game = new Runtime();
        DateTime now = new(2026, 1, 5, 12, 0, 0, DateTimeKind.Utc);
        Clock.utcNow = () => now;
        var arrived = new List<string>();
        Action<Notification> onArrived = reminder => arrived.Add(reminder.Title);
        Notifications.Arrived += onArrived;

        Notifications.Schedule("chest", "old", "", TimeSpan.FromDays(1));
        Notifications.Schedule("chest", "new", "", TimeSpan.FromDays(1));
        RunForASecond(game);
        Assert.That(arrived, Is.Empty);

        now = now.AddDays(3.5);
        Restart();
        RunForASecond(game);
        RunForASecond(game);
        Assert.That(arrived, Is.EqualTo(new[] { "new" }));

        now = now.AddDays(0.6);
        RunForASecond(game);
        Notifications.Arrived -= onArrived;
        Assert.That(arrived, Is.EqualTo(new[] { "new", "new" }));
    }

    static void RunForASecond(Runtime game)
    {
        for (int i = 0; i < 60; i++)
            game.Step(1 / 60f);
    }

    [TestCase("English", "1 coin|2 coins|5 coins|21 coins|0 coins|1.5 coins|1\u00A0300 coins")]
    [TestCase("Russian", "1 монета|2 монеты|5 монет|21 монета|0 монет|1,5 монеты|1\u00A0300 монет")]
    [TestCase("Polish",  "1 moneta|2 monety|5 monet|21 monet|0 monet|1,5 monety|1\u00A0300 monet")]
    [TestCase("Turkish", "1 para|2 para|5 para|21 para|0 para|1,5 para|1.300 para")]
    public void PluralFormMatchesTheNumber(string language, string expected)
    {
        string[] forms = [.. expected.Split('|').Take(3).Select(text => text.Split(' ')[1])];
        Texts.Load(language, ["[Test]", $"coins = {{0}} {{0:{string.Join('|', language is "English" or "Turkish" ? forms.Distinct() : forms)}}}"]);
        Texts.language = language;
        Assert.That(string.Join('|', new object[] { 1, 2, 5, 21, 0, 1.5, 1300 }.Select(number => Texts.Get("Test/coins", number))),
            Is.EqualTo(expected));
    }

    [Test]
    public void PlaceholderInAPlayersNameIsNotReplaced()
    {
        Texts.Load("English", ["[Test]", "hero = {0}, level {1}, {2}"]);
        Assert.That(Texts.Get("Test/hero", "{1}{1:a|b}", 5), Is.EqualTo("{1}{1:a|b}, level 5, {2}"));
    }

    [TestCase("English", "12\u00A0300.5|5%|2026-03-01 09:05")]
    [TestCase("German",  "12.300,5|5%|01.03.2026 09:05")]
    [TestCase("Turkish", "12.300,5|%5|01.03.2026 09:05")]
    public void NumbersAndDatesAreWrittenAsInThePlayersLanguage(string language, string expected)
    {
        Texts.Load(language, []);
        Texts.language = language;
        string[] shown = [Texts.Number(12300.5, "N1"), Texts.Percent(5), Texts.DayAndTime(new(2026, 3, 1, 9, 5, 0))];
        Assert.That(string.Join('|', shown), Is.EqualTo(expected));
    }
}
