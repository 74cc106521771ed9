namespace Pell2;

/// <summary>A movement button. While it is held it asks for its motion every frame, so the party walks on.</summary>
public class UiButtons : Component
{
    bool _pressed, wasTouched;

    protected override void OnCreated()
    {
        Button button = Get<Button>()!;
        button.Pressed += Press;
        button.Released += Release;
    }

    /// <summary>Even the shortest press makes one step.</summary>
    public void Press() => _pressed = wasTouched = true;
    public void Release() => _pressed = false;

    protected override void OnFrame()
    {
        if (GameManager.IsLevelChanging || CombatManagerUi.IsInCombat())
            _pressed = wasTouched = false;
        if (!_pressed && !wasTouched || GridMovement.instance is not { } movement)
            return;
        wasTouched = false;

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
