namespace Pell2;

/// <summary>Camera flight of the intro. Plays the <see cref="CameraShot"/>s of its children in order.</summary>
public class StartGameCamera : Component
{
    const float FadeSeconds = 0.4f;

    /// <summary>Each shot fades in from black and back to black.</summary>
    public IEnumerator<Wait?> Fly(Camera camera, Fader overlay, IntroManager intro)
    {
        foreach (CameraShot shot in gameObject.GetAllBelow<CameraShot>())
        {
            bool isMomentPending = shot.moment != CameraShot.Moment.None;
            for (float time = 0; time < shot.seconds; time += GameTime.delta)
            {
                shot.Show(camera, time / shot.seconds);
                overlay.alpha = 1 - Math.Clamp(Math.Min(time, shot.seconds - time) / FadeSeconds, 0, 1);
                if (isMomentPending && time >= shot.momentAfter)
                {
                    isMomentPending = false;
                    StartMoment(intro, shot.moment);
                }
                yield return null;
            }
        }
        intro.EndOfCameraAnim();
    }

    static void StartMoment(IntroManager intro, CameraShot.Moment moment)
    {
        if (moment == CameraShot.Moment.ReaperLeaves)
            intro.StartTeleport();
        else
            intro.StartAwakingPlyer();
    }
}

/// <summary>
/// Moves the camera between two points, looking at "subject" or from there to "lastSubject", if any. All points are children of this object.
/// </summary>
public class CameraShot : Component
{
    public enum Moment { None, ReaperLeaves, HeroWakes }

    public float seconds = 8;
    public GameObject from, to, subject;

    /// <summary>Event during the shot, and its time in seconds after the start of the shot.</summary>
    public Moment moment;
    public float momentAfter;

    public void Show(Camera camera, float progress)
    {
        float eased = progress * progress * (3 - 2 * progress);
        camera.transform.position = Interpolate(from, to, eased);
        Vector3 direction = Interpolate(subject, gameObject.Child("lastSubject") ?? subject, eased) - camera.transform.position;
        camera.transform.yaw = Angles.YawTowards(direction);
        float horizontalDistance = new Vector2(direction.X, direction.Z).Length();
        camera.transform.localAngles = camera.transform.localAngles with { X = -float.RadiansToDegrees(MathF.Atan2(direction.Y, horizontalDistance)) };
    }

    static Vector3 Interpolate(GameObject first, GameObject last, float progress) =>
        Vector3.Lerp(first.transform.position, last.transform.position, progress);
}
