namespace Engine;

/// <summary>Eye animation: the figure blinks every few seconds and sometimes looks a little aside afterwards.</summary>
sealed class EyeAnimation
{
    const float GazeSeconds = 1.4f;
    const float ClosedLidAngle = 38, MaxGazeYaw = 10;   // degrees

    static readonly int lidsBone = Pose.BoneNumber("lids"), rightEye = Pose.BoneNumber("eyeR"), leftEye = Pose.BoneNumber("eyeL");

    Clip? blink;
    float secondsSinceBlink = 100, secondsUntilBlink = GameRandom.Cosmetic.Range(0f, 6f), gazeYaw;

    /// <summary>Without a blink clip the eyes don't move.</summary>
    public void Step(float seconds, Clip? blink)
    {
        this.blink = blink;
        secondsSinceBlink += seconds;
        secondsUntilBlink -= seconds;
        if (secondsUntilBlink > 0 || blink == null)
            return;
        (secondsSinceBlink, secondsUntilBlink) = (0, blink.Seconds + GameRandom.Cosmetic.Range(2f, 6f));
        gazeYaw = GameRandom.Cosmetic.Range(0, 3) == 0 ? GameRandom.Cosmetic.Range(-MaxGazeYaw, MaxGazeYaw) : 0;
    }

    public void AddTo(Pose pose)
    {
        if (blink == null)
            return;
        float openness = 1 - Math.Clamp(pose.Rotation(lidsBone).X / ClosedLidAngle, 0, 1);   // eyes that are closed already, as in sleep, don't blink
        blink.AddTo(pose, Math.Min(1, secondsSinceBlink / blink.Seconds), openness);
        if (secondsSinceBlink > GazeSeconds)
            return;
        pose.Add(rightEye, 1, gazeYaw);
        pose.Add(leftEye, 1, gazeYaw);
    }
}
