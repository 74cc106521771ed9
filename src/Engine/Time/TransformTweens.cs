namespace Engine;

/// <summary>Tweens for objects in the 3D world.</summary>
public static class TransformTweens
{
    public static Tween MoveTo(this Transform item, Vector3 position, float seconds) =>
        Tween.Value(item, () => item.position, value => item.position = value, position, seconds);

    public static Tween MoveLocallyTo(this Transform item, Vector3 position, float seconds) =>
        Tween.Value(item, () => item.localPosition, value => item.localPosition = value, position, seconds);

    public static Tween MoveBy(this Transform item, Vector3 offset, float seconds)
    {
        Vector3 from = default;
        return Tween.Start(item, seconds, () => from = item.localPosition, progress => item.localPosition = from + offset * progress);
    }

    public static Tween ScaleTo(this Transform item, float scale, float seconds) =>
        Tween.Value(item, () => item.localScale, value => item.localScale = value, new Vector3(scale), seconds);

    /// <summary>Turns about the vertical axis, in the shorter direction.</summary>
    public static Tween TurnTo(this Transform item, float yaw, float seconds)
    {
        float from = 0;
        return Tween.Start(item, seconds, () => from = item.yaw,
            progress => item.yaw = progress == 1 ? yaw : from + Angles.Difference(from, yaw) * progress);
    }

    public static Tween TurnLocallyTo(this Transform item, Vector3 angles, float seconds)
    {
        Vector3 from = default;
        return Tween.Start(item, seconds, () => from = item.localAngles, progress => item.localAngles = progress == 1 ? angles : new(
            from.X + Angles.Difference(from.X, angles.X) * progress,
            from.Y + Angles.Difference(from.Y, angles.Y) * progress,
            from.Z + Angles.Difference(from.Z, angles.Z) * progress));
    }

    public static Tween TurnBy(this Transform item, Vector3 degrees, float seconds)
    {
        Vector3 from = default;
        return Tween.Start(item, seconds, () => from = item.localAngles, progress => item.localAngles = from + degrees * progress);
    }

    public static Tween LookTowards(this Transform item, Vector3 point, float seconds) =>
        item.TurnTo(Angles.YawTowards(point - item.position), seconds);
}
