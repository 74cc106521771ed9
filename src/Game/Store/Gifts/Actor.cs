namespace Pell2;

/// <summary>
/// Somebody on the showman's stage. Whenever the scene begins, he stands where the file puts him, and then follows his cues. The game
/// is paused meanwhile, so all this happens in real time.
/// </summary>
public class Actor : Component
{
    public class Cue
    {
        /// <summary>Seconds after the scene has begun.</summary>
        public float at;

        /// <summary>A word that his motions know. It goes on for some seconds, or comes once if there are none.</summary>
        [MotionWord] public string does = "";
        public float seconds;

        /// <summary>How far to the right he comes meanwhile, in metres; to the left below 0.</summary>
        public float steps;
    }

    [Rows("Cue")] public List<Cue> cues = [];

    Vector3? home;
    float homeYaw;

    protected override void OnEnabled()
    {
        if (home == null)
            (home, homeYaw) = (transform.localPosition, transform.yaw);
        (transform.localPosition, transform.yaw) = (home.Value, homeYaw);
        StartRoutine(Play());
    }

    protected override void OnDisabled()
    {
        StopRoutines();
        Tween.StopAll(transform);
        foreach (Cue cue in cues.Where(cue => cue.seconds > 0))
            Get<Animator>()!.Set(cue.does, false);
    }

    IEnumerator<Wait?> Play()
    {
        float now = 0;
        foreach (Cue cue in cues)
        {
            yield return Wait.UnscaledSeconds(cue.at - now);
            now = cue.at + cue.seconds;
            if (cue.seconds == 0)
            {
                Get<Animator>()!.Trigger(cue.does);
                continue;
            }
            if (cue.steps != 0)
            {
                transform.yaw = cue.steps > 0 ? 90 : 270;
                transform.MoveTo(transform.position + new Vector3(cue.steps, 0, 0), cue.seconds).With(Ease.Linear).Unscaled();
            }
            Get<Animator>()!.Set(cue.does, true);
            yield return Wait.UnscaledSeconds(cue.seconds);
            Get<Animator>()!.Set(cue.does, false);
        }
    }
}

/// <summary>On a stage, for what comes and goes while one looks. Without it things become part of the place, which is lit once.</summary>
public class StageProp : Component;
