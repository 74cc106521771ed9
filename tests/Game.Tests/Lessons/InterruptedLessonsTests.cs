namespace Game.Tests;

/// <summary>
/// Plays the newcomer's way out of the chapel, and at each hint somebody closes the window and comes back the next day. What was open then
/// is opened again; a note that doesn't come back needs no answer.
/// </summary>
public class InterruptedLessonsTests
{
    static readonly string[] pages = ["playerUi1", "menuButton", "restEntry", "arcaneBoxEntry"];

    readonly EmptyDataFolder folder = new();
    readonly HashSet<string> interrupted = [];
    readonly List<string> open = [];
    TestGame game = null!;

    [OneTimeTearDown]
    public void RemoveFolder() => folder.Dispose();

    [Test]
    public void QuittingInEachStepLeadsToTheForest()
    {
        game = TestGame.In("mainMenu");
        string script = Path.Combine(AppContext.BaseDirectory, "Lessons", "first-lessons.txt");

        PlayScript.Play("first-lessons", File.ReadAllLines(script), game, _ => { }, Interrupt);

        Assert.That(World.sceneName, Is.EqualTo("level2"));
        Assert.That(interrupted, Is.SupersetOf(new[]
        {
            "Your legs still work", "There is something in your bag now", "Something to hold on to", "Somebody is drawing you a map",
            "Somebody has touched this stone", "He hasn't seen you", "This is a fight", "Where you stand", "Too few points left", "New: Rest",
            "That elixir isn't for you", "New: Arcane Box", "Fresh air",
        }));
    }

    /// <summary>Answers whether the line is done.</summary>
    bool Interrupt(string[] words)
    {
        string line = string.Join(' ', words);
        switch (words)
        {
            case ["expect", ..] when TutorialManager.instance != null && IsHint(line[7..]):
                if (game.WaitUntil(() => game.Sees(line[7..]), 10))   // opponents may act first
                {
                    interrupted.Add(line[7..]);
                    ComeBackTomorrow();
                }
                return true;
            case ["tap", "All", "right"]:
                return !game.Sees("All right");
            case ["tap", var page] when pages.Contains(page):
                CloseHintAboutMenu();
                open.Add(page);
                return false;
            case ["tap", "closeButton"] or ["key", "Escape"]:
                open.Clear();
                return false;
            case ["tap", "skill1Ui,", ..]:
                ReadWhatCameBack();
                return false;
            case ["drag", ..]:
                WakeAldern();
                return true;
            default:
                return false;
        }
    }

    /// <summary>What was interrupted in the second fight is said in the third.</summary>
    void ReadWhatCameBack()
    {
        while (game.Sees("All right"))
        {
            game.Tap("All right");
            game.Settle();
        }
    }

    /// <summary>Somebody who has just come back hears about the menu's cross as soon as it is open.</summary>
    void CloseHintAboutMenu()
    {
        if (!game.Sees("The world is waiting"))
            return;
        game.Key("Escape");
        game.Settle();
    }

    /// <summary>The bag had opened by itself, and holds other loot now.</summary>
    void WakeAldern()
    {
        const int ReviveElixir = 7001;
        if (!game.Sees(Texts.Get("UI/Gear")))
            game.Tap("playerUi1");
        game.Settle();
        game.Drag($"BagSlot{GameManager.instance!.inventoryManager.inventory.GetItemSlotId(ReviveElixir)}", "inventoryWorld");   // the hand finds him
    }

    static bool IsHint(string text) => text.StartsWith("New: ") || Texts.Terms.Any(term => term.StartsWith("Hint/") && Texts.Get(term) == text);

    void ComeBackTomorrow()
    {
        GameManager running = GameManager.instance!;
        if (CombatManagerUi.IsInCombat())
            running.ExitToMainMenu();   // a fight has saved itself
        else
            running.SaveAndExit();
        game.Settle();
        game.Tap("continueButton");
        game.Settle();
        foreach (string page in open)
        {
            CloseHintAboutMenu();
            game.Tap(page);
            game.Settle();
        }
    }
}
