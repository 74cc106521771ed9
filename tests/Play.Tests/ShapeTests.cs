using System.Numerics;
using Engine.Desktop;

namespace Play.Tests;

/// <summary>Checks generated meshes without drawing them.</summary>
public class ShapeTests
{
    /// <summary>The square base and capital are wider than the round shaft, so their corners need a top and an underside.</summary>
    [Test]
    public void ColumnsAreClosedAtTheCorners([Values] bool isNear)
    {
        var trim = new MeshBuilder();
        StoneTrim.AddColumn(trim, 1, 1, extraHeight: 0, isNear ? DetailLevel.Fine : DetailLevel.Coarse);
        Vector3[][] triangles = [.. TrianglesOf(trim.Build())];
        var corner = new Vector2(-0.62f, -0.6f);
        Assert.That(triangles.Any(triangle => Covers(triangle, corner) && triangle[0].Y < 0.5f && NormalOf(triangle).Y > 0.9f),
            "The base has no top at its corner.");
        Assert.That(triangles.Any(triangle => Covers(triangle, corner) && triangle[0].Y > 2 && NormalOf(triangle).Y < -0.9f),
            "The capital has no underside at its corner.");
    }

    [Test]
    public void LidHasNoHoleInTheMiddle()
    {
        var lid = new MeshBuilder();
        lid.Loft(12, 1, Ring.Circle(0, 0.4f), Ring.Circle(0.01f, 0.01f));
        Assert.That(TrianglesOf(lid.Build()).Any(triangle => Covers(triangle, new(0.003f, 0.002f))));
    }

    /// <summary>The grain of the wood texture runs vertically.</summary>
    [TestCase(2, 0.1f, 0.3f)]
    [TestCase(0.3f, 2, 0.1f)]
    [TestCase(0.1f, 0.3f, 2)]
    public void WoodGrainRunsAlongTheLongestSide(float width, float height, float depth)
    {
        const float Scale = 0.35f;
        Vector3 size = new(width, height, depth), longest = width == 2 ? Vector3.UnitX : height == 2 ? Vector3.UnitY : Vector3.UnitZ;
        var wood = new MeshBuilder { HasGrain = true };
        wood.Box(Vector3.Zero, size / 2, Scale);
        MeshData board = wood.Build();
        foreach (Vertex[] triangle in board.Indices.Chunk(3).Select(corners => corners.Select(corner => board.Vertices[corner]).ToArray()))
        {
            bool isEnd = Math.Abs(Vector3.Dot(NormalOf([.. triangle.Select(corner => corner.Position)]), longest)) > 0.5f;
            if (!isEnd)
                Assert.That(Math.Abs(triangle[2].TexCoord.Y - triangle[0].TexCoord.Y),
                    Is.EqualTo(Scale * Math.Abs(Vector3.Dot(triangle[2].Position - triangle[0].Position, longest))).Within(0.001f));
        }
    }

    static IEnumerable<Vector3[]> TrianglesOf(MeshData mesh) => mesh.Indices.Chunk(3)
        .Select(corners => corners.Select(corner => mesh.Vertices[corner].Position).ToArray());

    static Vector3 NormalOf(Vector3[] triangle) => Vector3.Normalize(Vector3.Cross(triangle[1] - triangle[0], triangle[2] - triangle[0]));

    /// <summary>True if the triangle covers the point when seen from above.</summary>
    static bool Covers(Vector3[] triangle, Vector2 point)
    {
        float[] sides = [.. Enumerable.Range(0, 3).Select(i => Side(triangle[i], triangle[(i + 1) % 3]))];
        return sides.All(side => side > 0) || sides.All(side => side < 0);

        float Side(Vector3 from, Vector3 to) => (to.X - from.X) * (point.Y - from.Z) - (to.Z - from.Z) * (point.X - from.X);
    }
}
