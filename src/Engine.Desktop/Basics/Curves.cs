using System.Runtime.CompilerServices;

namespace Engine.Desktop;

static class Curves
{
    /// <summary>Signs of the two sides, for parts that come in pairs.</summary>
    public static readonly int[] BothSides = [-1, 1];

    /// <summary>0 at <paramref name="from"/>, 1 at <paramref name="to"/>, with a soft start and end.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static float SmoothStep(float from, float to, float x)
    {
        x = Math.Clamp((x - from) / (to - from), 0, 1);
        return x * x * (3 - 2 * x);
    }
}
