namespace Pell2;

// Moves the camera close to the speaker, so that the figure fills the area above the text.
public partial class NpcManagerUi
{
    const float TalkDistance = 3.4f, MoveSeconds = 0.7f;

    /// <summary>Relative to the speaker's height: height of the camera, height of its target, and visible range above and below the target.</summary>
    const float CameraHeight = 0.84f, TargetHeight = 0.66f, VisibleRange = 0.53f;

    (Vector3 position, float fieldOfView)? defaultView;

    static Transform CameraTransform => Game.mainCamera.transform;

    void MoveCameraToSpeaker(Figure figure)
    {
        defaultView ??= (CameraTransform.localPosition, Game.mainCamera.fieldOfView);
        float height = figure.Definition.Height;
        Vector3 feet = figure.transform.position, direction = (CameraTransform.position - feet) with { Y = 0 };
        float distance = Math.Min(TalkDistance, direction.Length());
        Vector3 position = feet + Vector3.Normalize(direction) * distance + new Vector3(0, CameraHeight * height, 0);
        var angles = new Vector3(float.RadiansToDegrees(MathF.Atan((CameraHeight - TargetHeight) * height / distance)),
            Angles.YawTowards(-direction) - Game.playerObject.transform.yaw, 0);
        float fieldOfView = 2 * float.RadiansToDegrees(MathF.Atan(VisibleRange * height / distance));
        MoveCamera(Game.playerObject.transform.ToLocal(position), angles, Math.Min(fieldOfView, defaultView.Value.fieldOfView));
    }

    /// <summary>Doesn't use the pitch from before the conversation: the party may have been about to look up or down.</summary>
    void ResetCamera()
    {
        if (defaultView is { } view)
            MoveCamera(view.position, new(GridMovement.instance!.Pitch, 0, 0), view.fieldOfView).Then(() => defaultView = null);
    }

    static Tween MoveCamera(Vector3 localPosition, Vector3 localAngles, float fieldOfView)
    {
        Tween.StopAll(CameraTransform);
        CameraTransform.TurnLocallyTo(localAngles, MoveSeconds).Unscaled();
        Tween.Value(CameraTransform, () => Game.mainCamera.fieldOfView, value => Game.mainCamera.fieldOfView = value, fieldOfView, MoveSeconds)
            .Unscaled();
        return CameraTransform.MoveLocallyTo(localPosition, MoveSeconds).Unscaled();
    }
}
