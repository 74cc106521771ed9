namespace Pell2;

// Moves the camera close to the speaker, so that the figure fills the area above the text.
public partial class NpcManagerUi
{
    const float TalkDistance = 3.4f, StepSeconds = 0.7f;

    /// <summary>Relative to the speaker's height: height of the camera, height of its target, and visible range above and below the target.</summary>
    const float EyesAt = 0.84f, LooksAt = 0.66f, Sees = 0.53f;

    (Vector3 position, Vector3 angles, float fieldOfView)? usualView;

    static Transform Eyes => Game.mainCamera.transform;

    void StepNearer(Figure figure)
    {
        usualView ??= (Eyes.localPosition, Eyes.localAngles, Game.mainCamera.fieldOfView);
        float height = figure.Definition.Height;
        Vector3 feet = figure.transform.position, direction = (Eyes.position - feet) with { Y = 0 };
        float distance = Math.Min(TalkDistance, direction.Length());
        Vector3 position = feet + Vector3.Normalize(direction) * distance + new Vector3(0, EyesAt * height, 0);
        var angles = new Vector3(Degrees(MathF.Atan((EyesAt - LooksAt) * height / distance)),
            Angles.YawTowards(-direction) - Game.playerObject.transform.yaw, 0);
        float fieldOfView = 2 * Degrees(MathF.Atan(Sees * height / distance));
        LookFrom(Game.playerObject.transform.ToLocal(position), angles, Math.Min(fieldOfView, usualView.Value.fieldOfView));
    }

    static float Degrees(float radians) => radians * 180 / MathF.PI;

    void StepBack()
    {
        if (usualView is { } view)
            LookFrom(view.position, view.angles, view.fieldOfView).Then(() => usualView = null);
    }

    static Tween LookFrom(Vector3 localPlace, Vector3 localAngles, float fieldOfView)
    {
        Tween.StopAll(Eyes);
        Eyes.TurnLocallyTo(localAngles, StepSeconds).Unscaled();
        Tween.Value(Eyes, () => Game.mainCamera.fieldOfView, value => Game.mainCamera.fieldOfView = value, fieldOfView, StepSeconds).Unscaled();
        return Eyes.MoveLocallyTo(localPlace, StepSeconds).Unscaled();
    }
}
