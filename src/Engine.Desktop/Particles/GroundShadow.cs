namespace Engine.Desktop;

/// <summary>The soft dark disc under figures and things. Without it they seem to float.</summary>
static class GroundShadow
{
    const float AboveGround = 0.02f;

    public static void Draw(Vector3 position, float radius = 0.95f, float strength = 0.62f)
    {
        Rlgl.DisableDepthMask();
        Rlgl.SetTexture(Sprites.Texture.Id);
        Rlgl.Begin(DrawMode.Quads);
        Rlgl.Color4ub(0, 0, 0, Colours.ToByte(strength));
        foreach (var (u, v) in ((int, int)[])[(0, 0), (0, 1), (1, 1), (1, 0)])
        {
            Rlgl.TexCoord2f((Sprites.Shadow.X + u * Sprites.Shadow.Width) / Sprites.Texture.Width, v);
            Rlgl.Vertex3f(position.X + (2 * u - 1) * radius, position.Y + AboveGround, position.Z + (2 * v - 1) * radius);
        }
        Rlgl.End();
        Rlgl.SetTexture(0);
        Rlgl.EnableDepthMask();
    }
}
