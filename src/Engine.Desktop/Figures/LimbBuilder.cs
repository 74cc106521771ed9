namespace Engine.Desktop;

/// <summary>What all body builders share. Lengths are shares of the figure's height.</summary>
abstract class LimbBuilder(Body body)
{
    protected const int Right = -1;
    protected const int Left = 1;
    protected static readonly int[] BothSides = [Right, Left];

    protected readonly Body body = body;

    protected Limb Joint(string name, Limb? parent, float x, float y, float z)
    {
        var limb = new Limb(name, new Vector3(x, y, z) * body.Height);
        parent?.Children.Add(limb);
        return limb;
    }

    protected void Shape(Limb limb, Surface surface, int colour, float gloss, Action<MeshBuilder> build, float glow = 0, float scale = 1)
    {
        var mesh = new MeshBuilder
        {
            Tint = Colours.Rgb(colour),
            Gloss = gloss,
            Transform = Matrix4x4.CreateScale(body.Height * scale),
        };
        build(mesh);
        limb.Shapes.Add((mesh.Build(), surface, glow));
    }
}
