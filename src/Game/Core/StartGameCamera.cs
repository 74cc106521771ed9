namespace Pell2;

/// <summary>Flies through the level in the opening of a new game, from one <see cref="CameraShot"/> below it to the next.</summary>
public class StartGameCamera : Component
{
    const float BlinkSeconds = 0.4f;

    /// <summary>Each shot comes out of the dark and goes back into it.</summary>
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

/// <summary>The camera goes "from" one place "to" another and looks at a "subject", or from there to a "lastSubject": points below this object.</summary>
public class CameraShot : Component
{
    public enum Moment { None, ReaperLeaves, HeroWakes }

    public float seconds = 8;
    public GameObject from, to, subject;

    /// <summary>What happens meanwhile, and when.</summary>
    public Moment moment;
    public float momentAfter;

    public void Show(Camera camera, float share)
    {
        float eased = share * share * (3 - 2 * share);
        camera.transform.position = Between(from, to, eased);
        Vector3 way = Between(subject, gameObject.Child("lastSubject") ?? subject, eased) - camera.transform.position;
        camera.transform.yaw = Angles.YawTowards(way);
        float level = new Vector2(way.X, way.Z).Length();
        camera.transform.localAngles = camera.transform.localAngles with { X = -MathF.Atan2(way.Y, level) * 180 / MathF.PI };
    }

    static Vector3 Between(GameObject first, GameObject last, float share) => Vector3.Lerp(first.transform.position, last.transform.position, share);
}
