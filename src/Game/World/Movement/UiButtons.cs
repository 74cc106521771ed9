namespace Pell2;

/// <summary>A movement button. While it is held it asks for its motion every frame, so the party walks on.</summary>
public class UiButtons : Component
{
    bool _pressed;

    /// <summary>The last one pressed. It gets its motion when the present one ends, however short the press was.</summary>
    static UiButtons? next;

    protected override void OnCreated()
    {
        Button button = Get<Button>()!;
        button.Pressed += Press;
        button.Released += Release;
        next = null;
    }

    public void Press() => (_pressed, next) = (true, this);
    public void Release() => _pressed = false;
    public void Stop() => (_pressed, next) = (false, null);

    protected override void OnFrame()
    {
        if (GameManager.IsLevelChanging || CombatManagerUi.IsInCombat())
            Stop();
        if (next != this && (next != null || !_pressed) || GridMovement.instance is not { IsMoving: false } movement)
            return;
        if (!Get<Button>()!.isFree)
        {
            Stop();   // the last step has opened a panel, and nobody walks on below it
            return;
        }
        next = null;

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
