namespace Pell2;

/// <summary>A movement button. The party keeps moving while it is held.</summary>
public class UiButtons : Component
{
    bool _pressed;

    /// <summary>The last button pressed. Its movement starts after the current one, even if the button was released.</summary>
    static UiButtons? queuedButton;

    protected override void OnCreated()
    {
        Button button = Get<Button>()!;
        button.Pressed += Press;
        button.Released += Release;
        queuedButton = null;
    }

    public void Press() => (_pressed, queuedButton) = (true, this);
    public void Release() => _pressed = false;
    public void Stop() => (_pressed, queuedButton) = (false, null);

    protected override void OnFrame()
    {
        if (GameManager.IsLevelChanging || CombatManagerUi.IsInCombat())
            Stop();
        if (queuedButton != this && (queuedButton != null || !_pressed))
            return;
        if (GridMovement.instance is not { IsMoving: false, isLookRotationInChange: false } movement)
            return;
        if (!Get<Button>()!.isReachable)
        {
            Stop();   // the last step has opened a panel
            return;
        }
        queuedButton = null;

        switch (name)
        {
            case "Forward": movement.ButtonForward(); break;
            case "Back": movement.ButtonBack(); break;
            case "Left": movement.ButtonStepLeft(); break;
            case "Right": movement.ButtonStepRight(); break;
            case "TurnLeft": movement.ButtonLeft(); break;
            case "TurnRight": movement.ButtonRight(); break;
        }
    }
}
