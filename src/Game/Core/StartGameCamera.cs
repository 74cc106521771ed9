namespace Pell2;

/// <summary>Camera flight of the intro. Plays the <see cref="CameraShot"/>s of its children in order.</summary>
public class StartGameCamera : Component
{
    const float BlinkSeconds = 0.4f;

    /// <summary>Each shot fades in from black and back to black.</summary>
    public IEnumerator<Wait?> Fly(Camera camera, Fader dark, IntroManager intro)
    {
        foreach (CameraShot shot in gameObject.GetAllBelow<CameraShot>())
        {
            bool isAwaited = shot.moment != CameraShot.Moment.None;
            for (float time = 0; time < shot.seconds; time += GameTime.delta)
            {
                shot.Show(camera, time / shot.seconds);
                dark.alpha = 1 - Math.Clamp(Math.Min(time, shot.seconds - time) / BlinkSeconds, 0, 1);
                if (isAwaited && time >= shot.momentAfter)
                {
                    isAwaited = false;
                    Tell(intro, shot.moment);
                }
                yield return null;
            }
        }
        intro.EndOfCameraAnim();
    }

    static void Tell(IntroManager intro, CameraShot.Moment moment)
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

    public void Show(Camera camera, float share)
    {
        float eased = share * share * (3 - 2 * share);
        camera.transform.position = Between(from, to, eased);
        Vector3 direction = Between(subject, gameObject.Child("lastSubject") ?? subject, eased) - camera.transform.position;
        camera.transform.yaw = Angles.YawTowards(direction);
        float level = new Vector2(direction.X, direction.Z).Length();
        camera.transform.localAngles = camera.transform.localAngles with { X = -MathF.Atan2(direction.Y, level) * 180 / MathF.PI };
    }

    static Vector3 Between(GameObject first, GameObject last, float share) => Vector3.Lerp(first.transform.position, last.transform.position, share);
}
