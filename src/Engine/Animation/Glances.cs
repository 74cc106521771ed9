namespace Engine;

/// <summary>What eyes do by themselves: every few seconds they blink, and sometimes they look a little aside after it.</summary>
sealed class Glances
{
    const float BlinkSeconds = 0.15f, AsideSeconds = 1.4f;
    const float Closed = 38, MostAside = 10;   // degrees

    static readonly int lids = Pose.LimbNumber("lids"), right = Pose.LimbNumber("eyeR"), left = Pose.LimbNumber("eyeL");

    float sinceBlink = 1, untilBlink = GameRandom.ForShow.Range(0f, 6f), aside;

    public void Step(float seconds)
    {
        sinceBlink += seconds;
        untilBlink -= seconds;
        if (untilBlink > 0)
            return;
        (sinceBlink, untilBlink) = (0, GameRandom.ForShow.Range(2f, 6f));
        aside = GameRandom.ForShow.Range(0, 3) == 0 ? GameRandom.ForShow.Range(-MostAside, MostAside) : 0;
    }

    public void AddTo(Pose pose)
    {
        float open = Math.Min(sinceBlink, untilBlink) / (BlinkSeconds / 2);
        float blink = Closed * Math.Min(1, 1.5f - 1.5f * open);
        pose.Add(lids, 0, Math.Max(0, blink - pose.Turn(lids).X));   // a sleeper's are closed already
        if (sinceBlink > AsideSeconds)
            return;
        pose.Add(right, 1, aside);
        pose.Add(left, 1, aside);
    }
}
