namespace Pell2;

// Settings that change the interface of a running game. They have no effect in the main menu.
public partial class SettingsManagerUi
{
    /// <summary>Added to the usual spacing.</summary>
    static readonly Vector2[] paddings = [new(-5, -4), new(0), new(5), new(10)];

    const float DefaultSpacing = 6, AboveMenuButton = 138, AboveDirectionButtons = 198, CornerMargin = 24;

    static LayoutGroup? DirectionButtons => World.Find("directionButtonsContGo")?.Get<LayoutGroup>();

    /// <summary>Moves the menu button to the opposite corner, and the fight log and the list of received items out of the way.</summary>
    static void ChangeDirectionButtonsLocation(int choice)
    {
        if (DirectionButtons is not { } buttons || GuiManager.instance is not { } gui)
            return;
        bool isLeft = choice == 0;
        buttons.align = isLeft ? Anchor.BottomLeft : Anchor.BottomRight;
        PutInCorner(buttons.Get<Widget>()!, isLeft);
        PutInCorner(gui.inGameMenuButtonsGo, !isLeft);
        if (LootOverlayManager.instance?.Get<Widget>() is { } toasts)
            toasts.position = toasts.position with { Y = isLeft ? AboveMenuButton : AboveDirectionButtons };
        if (CombatManagerUi.instance?.combatLogMessagesTransform.Get<Widget>() is { } fightLog)
            fightLog.position = fightLog.position with { Y = isLeft ? CornerMargin : AboveMenuButton };
    }

    static void PutInCorner(Widget widget, bool isLeft)
    {
        float x = Math.Abs(widget.position.X), y = widget.position.Y;
        widget.anchor = isLeft ? Anchor.BottomLeft : Anchor.BottomRight;
        widget.position = new(isLeft ? x : -x, y);
    }

    static void ChangeDirectionButtonsPadding(int choice)
    {
        if (DirectionButtons is { } buttons)
            buttons.spacing = new Vector2(DefaultSpacing) + paddings[choice];
    }

    static void ChangeDirectionButtonsStyle(int choice)
    {
        foreach (UiButtons button in World.FindAll<UiButtons>(includeInactive: true))
            button.Get<Plate>()!.skin = choice == 0 ? "stone" : "button";
    }

    /// <summary>Sizes from small to large. The last choice hides the list.</summary>
    static void ChangeLootOverlayScale(int choice)
    {
        const int HiddenChoice = 5;
        if (LootOverlayManager.instance?.Get<Widget>() is not { } toasts)
            return;
        toasts.scale = new(0.8f + 0.1f * choice);
        toasts.gameObject.SetActive(choice != HiddenChoice);
    }
}
