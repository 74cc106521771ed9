namespace Pell2;

/// <summary>
/// A figure in a scene of the showman's theatre. It starts at its original position whenever the scene is shown, and follows its cues in real time,
/// because the game is paused.
/// </summary>
public class Actor : Component
{
    public class Cue
    {
        /// <summary>Seconds after the scene has begun.</summary>
        public float at;

        /// <summary>Name of an animation. It runs for <see cref="seconds"/>, or plays once if that is 0.</summary>
        [AnimatorParameter] public string does = "";
        public float seconds;

        /// <summary>Distance in metres that the figure walks meanwhile: positive to the right, negative to the left.</summary>
        public float steps;
    }

    [ListElement("Cue")] public List<Cue> cues = [];

    Vector3? startPosition;
    float startYaw;

    protected override void OnEnabled()
    {
        if (startPosition == null)
            (startPosition, startYaw) = (transform.localPosition, transform.yaw);
        (transform.localPosition, transform.yaw) = (startPosition.Value, startYaw);
        StartCoroutine(Play());
    }

    protected override void OnDisabled()
    {
        StopCoroutines();
        Tween.StopAll(transform);
        foreach (Cue cue in cues.Where(cue => cue.seconds > 0))
            Get<Animator>()!.Set(cue.does, false);
    }

    IEnumerator<Wait?> Play()
    {
        float time = 0;
        foreach (Cue cue in cues)
        {
            yield return Wait.UnscaledSeconds(cue.at - time);
            time = cue.at + cue.seconds;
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

/// <summary>Marks objects that move, appear or disappear. Without it, an object is part of the static level with its baked light.</summary>
public class StageProp : Component;
