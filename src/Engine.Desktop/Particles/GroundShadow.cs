namespace Engine.Desktop;

/// <summary>A soft dark disc below figures and objects. Without it, they would seem to float.</summary>
static class GroundShadow
{
    const float AboveGround = 0.02f;

    public static void Draw(Vector3 position, float radius = 0.95f, float strength = 0.62f)
    {
        Rlgl.DisableDepthMask();
        DrawFlat(Sprites.Shadow, position + new Vector3(0, AboveGround, 0), radius, Colours.ToColor(Vector3.Zero, strength));
        Rlgl.EnableDepthMask();
    }

    /// <summary>Draws a sprite flat on the ground.</summary>
    public static void DrawFlat(Rectangle sprite, Vector3 centre, float radius, Color colour)
    {
        Rlgl.SetTexture(Sprites.Texture.Id);
        Rlgl.Begin(DrawMode.Quads);
        Rlgl.Color4ub(colour.R, colour.G, colour.B, colour.A);
        Corner(0, 0);
        Corner(0, 1);
        Corner(1, 1);
        Corner(1, 0);
        Rlgl.End();
        Rlgl.SetTexture(0);

        void Corner(int u, int v)
        {
            Rlgl.TexCoord2f((sprite.X + u * sprite.Width) / Sprites.Texture.Width, v);
            Rlgl.Vertex3f(centre.X + (2 * u - 1) * radius, centre.Y, centre.Z + (2 * v - 1) * radius);
        }
    }
}
