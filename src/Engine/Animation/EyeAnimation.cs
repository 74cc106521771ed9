namespace Engine;

/// <summary>Eye animation: the figure blinks every few seconds and sometimes looks a little aside afterwards.</summary>
sealed class EyeAnimation
{
    const float AsideSeconds = 1.4f;
    const float Closed = 38, MostAside = 10;   // degrees

    static readonly int lids = Pose.LimbNumber("lids"), right = Pose.LimbNumber("eyeR"), left = Pose.LimbNumber("eyeL");

    Clip? blink;
    float sinceBlink = 100, untilBlink = GameRandom.ForShow.Range(0f, 6f), aside;

    /// <summary>Without a blink clip the eyes don't move.</summary>
    public void Step(float seconds, Clip? blink)
    {
        this.blink = blink;
        sinceBlink += seconds;
        untilBlink -= seconds;
        if (untilBlink > 0 || blink == null)
            return;
        (sinceBlink, untilBlink) = (0, blink.Seconds + GameRandom.ForShow.Range(2f, 6f));
        aside = GameRandom.ForShow.Range(0, 3) == 0 ? GameRandom.ForShow.Range(-MostAside, MostAside) : 0;
    }

    public void AddTo(Pose pose)
    {
        if (blink == null)
            return;
        float open = 1 - Math.Clamp(pose.Turn(lids).X / Closed, 0, 1);   // eyes that are closed already, as in sleep, don't blink
        blink.AddTo(pose, Math.Min(1, sinceBlink / blink.Seconds), open);
        if (sinceBlink > AsideSeconds)
            return;
        pose.Add(right, 1, aside);
        pose.Add(left, 1, aside);
    }
}
