namespace Pell2;

/// <summary>The party looks along one of four directions, numbered as saves store them: 0 south, 1 west, 2 north, 3 east.</summary>
public static class Facings
{
    public static float Yaw(int facing) => (facing * 90 + 180) % 360;

    public static Vector3 Forward(int facing) => facing switch
    {
        0 => -Vector3.UnitZ,
        1 => -Vector3.UnitX,
        2 => Vector3.UnitZ,
        _ => Vector3.UnitX,
    };

    public static Vector3 Right(int facing) => Forward((facing + 1) % 4);

    /// <summary>Null if the yaw is not along an axis.</summary>
    public static int? FromYaw(float yaw) => Angles.Normalise(MathF.Round(yaw)) switch
    {
        180 => 0,
        270 => 1,
        0 => 2,
        90 => 3,
        _ => null,
    };
}
