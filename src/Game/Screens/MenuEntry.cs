namespace Pell2;

public sealed class FlagNameAttribute() : NameMark("flag");

/// <summary>An entry of the menu. The menu makes way for the panel that it opens.</summary>
public class MenuEntry : Component
{
    /// <summary>The method that opens the panel.</summary>
    public Action opens;

    /// <summary>Not to be opened in a fight.</summary>
    public bool isBarredInFights;

    /// <summary>
    /// A flag of <see cref="GameManager"/> or of its <see cref="TutorialManager.TutorialData"/>. Until it is set, the entry is grey and says
    /// how to get there.
    /// </summary>
    [FlagName] public string needs = "";
    [TextTerm] public string howToGetThere = "";

    /// <summary>Something is new behind it, until somebody looks.</summary>
    public GameObject newsBadge;

    /// <summary>Since the game was loaded.</summary>
    public bool wasOpened { get; private set; }

    protected override void OnEnabled()
    {
        bool isOpen = needs == "" || IsSet(needs);
        Get<Button>()!.isPressable = isOpen;
        Get<Widget>()!.tooltip = isOpen ? "" : howToGetThere;
    }

    static bool IsSet(string flag) => typeof(GameManager).GetField(flag) is { } ofGame
        ? (bool)ofGame.GetValue(Game)!
        : Game.tutorialData[flag];

    public void ShowNews(bool isNew)
    {
        newsBadge.SetActive(isNew);
        MenuManagerUi.instance!.UpdateNotifications();
    }

    public void Click()
    {
        AudioManager2.UiCommonClick2();
        if (isBarredInFights && CombatManagerUi.IsInCombat())
        {
            FloatingTextManager.Say("UI/CANNOT_DO_THIS_IN_COMBAT");
            return;
        }
        wasOpened = true;
        ShowNews(false);
        MenuManagerUi.instance!.CloseMenu();
        opens();
    }
}
