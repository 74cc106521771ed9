namespace Game.Tests;

/// <summary>
/// Plays the tutorial in the chapel, but quits and continues the game at every hint. Panels that were open are opened again. A hint that doesn't
/// appear again needs no answer.
/// </summary>
public class InterruptedLessonsTests
{
    static readonly string[] pages = ["playerUi1", "menuButton", "restEntry", "arcaneBoxEntry"];

    readonly EmptyDataFolder folder = new();
    readonly HashSet<string> interrupted = [];
    readonly List<string> openPages = [];
    TestGame game = null!;

    [OneTimeTearDown]
    public void RemoveFolder() => folder.Dispose();

    [Test]
    public void TutorialCanBeFinishedWhenQuittingAtEveryHint()
    {
        game = TestGame.In("mainMenu");
        string script = Path.Combine(AppContext.BaseDirectory, "Lessons", "first-lessons.txt");

        PlayScript.Play("first-lessons", File.ReadAllLines(script), game, _ => { }, Interrupt);

        Assert.That(World.sceneName, Is.EqualTo("level2"));
        Assert.That(interrupted, Is.SupersetOf(new[]
        {
            "Move", "Your bag", "Equip your weapon", "Map",
            "A secret door", "Surprise your enemy", "Fights", "Rows", "End your turn", "New: Rest",
            "Use items in the world", "New: Arcane Box", "Out of the chapel",
        }));
    }

    /// <summary>Returns true if the line needs no further action.</summary>
    bool Interrupt(string[] words)
    {
        string line = string.Join(' ', words);
        switch (words)
        {
            case ["expect", ..] when TutorialManager.instance != null && IsHint(line[7..]):
                if (game.WaitUntil(() => game.Sees(line[7..]), 10))   // enemies may act first
                {
                    interrupted.Add(line[7..]);
                    QuitAndContinue();
                }
                return true;
            case ["tap", "OK"]:
                return !game.Sees("OK");
            case ["tap", var page] when pages.Contains(page):
                CloseHintAboutMenu();
                openPages.Add(page);
                return false;
            case ["tap", "closeButton"] or ["key", "Escape"]:
                openPages.Clear();
                return false;
            case ["tap", "skill1Ui,", ..]:
                CloseRepeatedHints();
                return false;
            case ["drag", ..]:
                WakeAldern();
                return true;
            default:
                return false;
        }
    }

    /// <summary>Hints interrupted in the second fight appear in the third.</summary>
    void CloseRepeatedHints()
    {
        while (game.Sees("OK"))
        {
            game.Tap("OK");
            game.Settle();
        }
    }

    /// <summary>After continuing, a hint explains how to close the menu as soon as the menu is open.</summary>
    void CloseHintAboutMenu()
    {
        if (!game.Sees("Back to the game"))
            return;
        game.Key("Escape");
        game.Settle();
    }

    /// <summary>The bag doesn't open by itself again, and its items may be in other slots.</summary>
    void WakeAldern()
    {
        const int ReviveElixir = 7001;
        if (!game.Sees(Texts.Get("UI/Gear")))
            game.Tap("playerUi1");
        game.Settle();
        game.Drag($"BagSlot{Bag.inventory.GetItemSlotId(ReviveElixir)}", "inventoryWorld");   // drops it on Aldern
    }

    static bool IsHint(string text) => text.StartsWith("New: ") || Texts.Terms.Any(term => term.StartsWith("Hint/") && Texts.Get(term) == text);

    void QuitAndContinue()
    {
        GameManager gameManager = GameManager.instance!;
        if (CombatManagerUi.IsInCombat())
            gameManager.ExitToMainMenu();   // fights are saved automatically
        else
            gameManager.SaveAndExit();
        game.Settle();
        game.Tap("continueButton");
        game.Settle();
        foreach (string page in openPages)
        {
            CloseHintAboutMenu();
            game.Tap(page);
            game.Settle();
        }
    }
}
