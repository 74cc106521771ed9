using System.Runtime.CompilerServices;
using System.Runtime.Intrinsics;

namespace Engine.Desktop;

/// <summary>Four vectors for SIMD calculations.</summary>
struct FourVectors(Vector128<float> x, Vector128<float> y, Vector128<float> z)
{
    public Vector128<float> X = x, Y = y, Z = z;

    /// <summary>The same vector four times.</summary>
    public FourVectors(Vector3 value) : this(Vector128.Create(value.X), Vector128.Create(value.Y), Vector128.Create(value.Z)) { }

    public void Set(int index, Vector3 value) =>
        (X, Y, Z) = (X.WithElement(index, value.X), Y.WithElement(index, value.Y), Z.WithElement(index, value.Z));

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static FourVectors operator -(in FourVectors a, in FourVectors b) => new(a.X - b.X, a.Y - b.Y, a.Z - b.Z);

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static FourVectors operator *(in FourVectors a, in FourVectors b) => new(a.X * b.X, a.Y * b.Y, a.Z * b.Z);

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static Vector128<float> Dot(in FourVectors a, in FourVectors b) => a.X * b.X + a.Y * b.Y + a.Z * b.Z;

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static FourVectors Cross(in FourVectors a, in FourVectors b) =>
        new(a.Y * b.Z - a.Z * b.Y, a.Z * b.X - a.X * b.Z, a.X * b.Y - a.Y * b.X);

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static FourVectors Min(in FourVectors a, in FourVectors b) =>
        new(Vector128.MinNative(a.X, b.X), Vector128.MinNative(a.Y, b.Y), Vector128.MinNative(a.Z, b.Z));

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static FourVectors Max(in FourVectors a, in FourVectors b) =>
        new(Vector128.MaxNative(a.X, b.X), Vector128.MaxNative(a.Y, b.Y), Vector128.MaxNative(a.Z, b.Z));
}
