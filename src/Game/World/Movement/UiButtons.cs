namespace Pell2;

/// <summary>A movement button. While it is held it asks for its motion every frame, so the party walks on.</summary>
public class UiButtons : Component
{
    bool _pressed;

    protected override void OnCreated()
    {
        Button button = Get<Button>()!;
        button.Pressed += Press;
        button.Released += Release;
    }

    public void Press() => _pressed = true;
    public void Release() => _pressed = false;

    protected override void OnFrame()
    {
        if (GameManager.IsLevelChanging || CombatManagerUi.IsInCombat())
            _pressed = false;
        if (!_pressed || GridMovement.instance is not { } movement)
            return;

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
