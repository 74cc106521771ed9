namespace Engine;

public static class Angles
{
    const float SnapDegrees = 0.01f;

    /// <summary>Normalises an angle to 0 or more, but less than 360. An angle that is very close to a quarter turn becomes exactly that.</summary>
    public static float Normalise(float degrees)
    {
        degrees %= 360;
        if (degrees < 0)
            degrees += 360;
        float quarter = MathF.Round(degrees / 90) * 90;
        if (MathF.Abs(degrees - quarter) <= SnapDegrees)
            degrees = quarter;
        return degrees >= 360 ? 0 : degrees;
    }

    /// <summary>The shortest rotation from one angle to another, from -180 to 180.</summary>
    public static float Difference(float from, float to)
    {
        float difference = Normalise(to - from);
        return difference > 180 ? difference - 360 : difference;
    }

    public static float YawTowards(Vector3 direction) => Normalise(float.RadiansToDegrees(MathF.Atan2(direction.X, direction.Z)));

    /// <summary>Angle between two directions, from 0 to 180.</summary>
    public static float Between(Vector3 a, Vector3 b)
    {
        float lengths = a.Length() * b.Length();
        return lengths == 0 ? 0 : float.RadiansToDegrees(MathF.Acos(Math.Clamp(Vector3.Dot(a, b) / lengths, -1, 1)));
    }

    /// <summary>Exact for quarter turns, without rounding errors.</summary>
    public static (float sin, float cos) SinCos(float degrees) => Normalise(degrees) switch
    {
        0 => (0, 1),
        90 => (1, 0),
        180 => (0, -1),
        270 => (-1, 0),
        var other => MathF.SinCos(float.DegreesToRadians(other)),
    };

    /// <summary>Rotates about z, then about x, then about y.</summary>
    public static Matrix4x4 Rotation(Vector3 degrees)
    {
        Matrix4x4 yawRotation = AxisRotation(degrees.Y, (sin, cos) => new(cos, 0, -sin, 0, 0, 1, 0, 0, sin, 0, cos, 0, 0, 0, 0, 1));
        if (degrees.X == 0 && degrees.Z == 0)
            return yawRotation;
        Matrix4x4 pitchRotation = AxisRotation(degrees.X, (sin, cos) => new(1, 0, 0, 0, 0, cos, sin, 0, 0, -sin, cos, 0, 0, 0, 0, 1));
        Matrix4x4 rollRotation = AxisRotation(degrees.Z, (sin, cos) => new(cos, sin, 0, 0, -sin, cos, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1));
        return rollRotation * pitchRotation * yawRotation;
    }

    static Matrix4x4 AxisRotation(float degrees, Func<float, float, Matrix4x4> createMatrix)
    {
        var (sin, cos) = SinCos(degrees);
        return createMatrix(sin, cos);
    }
}
