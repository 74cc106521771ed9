namespace Pell2;

public sealed class FlagNameAttribute() : NameReferenceAttribute("flag");

/// <summary>An entry of the menu. It closes the menu and opens a panel.</summary>
public class MenuEntry : Component
{
    /// <summary>The method that opens the panel.</summary>
    public Action opens;

    /// <summary>True if the panel can't be opened during a fight.</summary>
    public bool isBarredInFights;

    /// <summary>
    /// Name of a flag in <see cref="GameManager"/> or its <see cref="TutorialManager.TutorialData"/>. Until the flag is set, the entry is disabled,
    /// and its tooltip tells how to unlock it.
    /// </summary>
    [FlagName] public string needs = "";
    [TextTerm] public string howToGetThere = "";

    /// <summary>Badge for something new behind this entry. It disappears when the entry is opened.</summary>
    public GameObject newsBadge;

    /// <summary>True if the entry was opened since the game was loaded.</summary>
    public bool wasOpened { get; private set; }

    protected override void OnEnabled()
    {
        bool isUnlocked = needs == "" || IsSet(needs);
        Get<Button>()!.isPressable = isUnlocked;
        Get<Widget>()!.tooltip = isUnlocked ? "" : howToGetThere;
    }

    static bool IsSet(string flag) => typeof(GameManager).GetField(flag) is { } field
        ? (bool)field.GetValue(Game)!
        : Game.tutorialData[flag];

    public void ShowBadge(bool isNew)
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
        ShowBadge(false);
        MenuManagerUi.instance!.CloseMenu();
        opens();
    }
}
