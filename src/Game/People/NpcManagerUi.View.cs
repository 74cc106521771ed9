namespace Pell2;

// The party steps up to whoever speaks and looks him in the face, so that he fills what his words leave free of the picture.
public partial class NpcManagerUi
{
    const float TalkDistance = 3.4f, StepSeconds = 0.7f;

    /// <summary>Shares of his height: where the party's eyes are, what they look at below his chin, and how much they see above and below it.</summary>
    const float EyesAt = 0.84f, LooksAt = 0.66f, Sees = 0.53f;

    (Vector3 place, Vector3 angles, float fieldOfView)? usualView;

    static Transform Eyes => Game.mainCamera.transform;

    void StepNearer(Figure figure)
    {
        usualView ??= (Eyes.localPosition, Eyes.localAngles, Game.mainCamera.fieldOfView);
        float height = figure.Body.Height;
        Vector3 feet = figure.transform.position, way = (Eyes.position - feet) with { Y = 0 };
        float distance = Math.Min(TalkDistance, way.Length());
        Vector3 place = feet + Vector3.Normalize(way) * distance + new Vector3(0, EyesAt * height, 0);
        var angles = new Vector3(Degrees(MathF.Atan((EyesAt - LooksAt) * height / distance)), Angles.YawTowards(-way) - Game.playerObject.transform.yaw, 0);
        float fieldOfView = 2 * Degrees(MathF.Atan(Sees * height / distance));
        LookFrom(Game.playerObject.transform.ToLocal(place), angles, Math.Min(fieldOfView, usualView.Value.fieldOfView));
    }

    static float Degrees(float radians) => radians * 180 / MathF.PI;

    void StepBack()
    {
        if (usualView is { } view)
            LookFrom(view.place, view.angles, view.fieldOfView).Then(() => usualView = null);
    }

    static Tween LookFrom(Vector3 localPlace, Vector3 localAngles, float fieldOfView)
    {
        Tween.StopAll(Eyes);
        Eyes.TurnLocallyTo(localAngles, StepSeconds).Unscaled();
        Tween.Value(Eyes, () => Game.mainCamera.fieldOfView, value => Game.mainCamera.fieldOfView = value, fieldOfView, StepSeconds).Unscaled();
        return Eyes.MoveLocallyTo(localPlace, StepSeconds).Unscaled();
    }
}
