using System.Runtime.InteropServices;

namespace Engine.Desktop;

/// <summary>
/// Vertex format of figures: each vertex follows up to four bones. LidHeight is 0 everywhere but on eyes. Looseness is 127 at the hem of a skirt and
/// 0 for everything that doesn't hang.
/// </summary>
[StructLayout(LayoutKind.Sequential)]
struct FigureVertex
{
    public Vector3 Position;
    public sbyte NormalX, NormalY, NormalZ, Looseness;
    public byte Red, Green, Blue, Glow;
    public byte Gloss, GrainKind, GrainStrength, LidHeight;
    public byte Bone0, Bone1, Bone2, Bone3;
    public byte Weight0, Weight1, Weight2, Weight3;
}
