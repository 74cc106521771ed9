namespace Pell2;

// The party steps up to whoever speaks, so that he fills what his words leave free of the picture.
public partial class NpcManagerUi
{
    const float TalkDistance = 3.4f, StepSeconds = 0.7f;

    /// <summary>The eyes look down a little, as the panel covers the lower third.</summary>
    const float TalkPitch = 12;

    (Vector3 place, Vector3 angles)? usualView;

    static Transform Eyes => Game.mainCamera.transform;

    void StepNearer(Figure figure)
    {
        usualView ??= (Eyes.localPosition, Eyes.localAngles);
        Vector3 feet = figure.transform.position, way = (Eyes.position - feet) with { Y = 0 };
        Vector3 place = feet + Vector3.Normalize(way) * Math.Min(TalkDistance, way.Length()) + new Vector3(0, 0.8f * figure.Body.Height, 0);
        LookFrom(Game.playerObject.transform.ToLocal(place), new(TalkPitch, Angles.YawTowards(-way) - Game.playerObject.transform.yaw, 0));
    }

    void StepBack()
    {
        if (usualView is { } view)
            LookFrom(view.place, view.angles).Then(() => usualView = null);
    }

    static Tween LookFrom(Vector3 localPlace, Vector3 localAngles)
    {
        Tween.StopAll(Eyes);
        Eyes.TurnLocallyTo(localAngles, StepSeconds).Unscaled();
        return Eyes.MoveLocallyTo(localPlace, StepSeconds).Unscaled();
    }
}
