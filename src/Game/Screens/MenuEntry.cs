namespace Pell2;

/// <summary>An entry of the menu. The menu makes way for the panel that it opens.</summary>
public class MenuEntry : Component
{
    /// <summary>The method that opens the panel.</summary>
    public Action opens;

    /// <summary>For what takes time and peace.</summary>
    public bool isBarredInFights;

    public void Click()
    {
        AudioManager2.UiCommonClick2();
        if (isBarredInFights && CombatManagerUi.IsInCombat())
        {
            FloatingTextManager.Say("UI/CANNOT_DO_THIS_IN_COMBAT");
            return;
        }
        MenuManagerUi.instance!.CloseMenu();
        opens();
    }
}
