namespace Engine.Desktop;

/// <summary>Draws figures, each in one call, wherever their limbs are.</summary>
sealed unsafe class FigurePainter
{
    public const int MostLimbs = 40;

    readonly Shader shader = Assets.LoadShader("figure");
    readonly Dictionary<string, int> locations = [];
    readonly Matrix4x4[] limbs = new Matrix4x4[MostLimbs];
    readonly Vector4[] rows = new Vector4[MostLimbs * 3];

    /// <summary>Call it within a 3D mode. Until <see cref="End"/>, nothing else may be drawn.</summary>
    public void Begin(Vector3 eye, Atmosphere air, float ambient)
    {
        Rlgl.DrawRenderBatchActive();
        Rlgl.EnableShader(shader.Id);
        Rlgl.ActiveTextureSlot(0);
        Rlgl.EnableTexture(FigureGrain.Texture.Id);
        Rlgl.SetUniformMatrix(Location("view"),
            Matrix4x4.Transpose(Matrix4x4.Transpose(Rlgl.GetMatrixModelview()) * Matrix4x4.Transpose(Rlgl.GetMatrixProjection())));
        Set("eye", eye);
        Set("sky", air.Sky * ambient);
        Set("ground", air.Ground * ambient);
        Set("fog", air.Fog);
        Set("fogDensity", air.FogDensity);
        Set("sunDirection", air.SunDirection);
        Set("sunColour", air.SunColour);
        Set("outline", default(Vector2));
    }

    public void End()
    {
        Rlgl.DisableTexture();
        Rlgl.DisableShader();
    }

    /// <summary>The lamps that reach the figures drawn next; the fourth number of a place is the reach.</summary>
    public void SetLamps(Vector4[] places, Vector3[] colours) => SetAll("lightCount", "lightPlaces", places, "lightColours", colours);

    /// <summary>Lamps whose glow hangs in the haze; here the fourth number is its strength.</summary>
    public void SetHalos(Vector4[] places, Vector3[] colours) => SetAll("haloCount", "haloPlaces", places, "haloColours", colours);

    /// <summary><paramref name="place"/> leads from metres about the figure's feet to the drawn world.</summary>
    public void SetLimbs(FigureMesh mesh, Pose pose, Matrix4x4 place)
    {
        Rig rig = mesh.Rig;
        rig.Take(pose, limbs);
        Matrix4x4 toWorld = Matrix4x4.CreateScale(mesh.Height / 100) * place;
        for (int i = 0; i < rig.Limbs.Count; i++)
        {
            Matrix4x4 limb = limbs[i] * toWorld;
            rows[i * 3] = new(limb.M11, limb.M21, limb.M31, limb.M41);
            rows[i * 3 + 1] = new(limb.M12, limb.M22, limb.M32, limb.M42);
            rows[i * 3 + 2] = new(limb.M13, limb.M23, limb.M33, limb.M43);
        }
        fixed (Vector4* data = rows)
            Rlgl.SetUniform(Location("rows"), data, (int)ShaderUniformDataType.Vec4, rig.Limbs.Count * 3);
    }

    /// <summary>A coloured shape, a little larger than the figure. Draw the figure itself over it: what is left is a line round it.</summary>
    public void DrawOutline(FigureMesh mesh, Colour colour, float pixels, Vector2 pictureSize)
    {
        Set("colour", colour);
        Set("outline", new Vector2(2 * pixels) / pictureSize);
        Rlgl.DisableDepthMask();
        mesh.Draw(isFar: false);
        Rlgl.EnableDepthMask();
        Set("outline", default(Vector2));
    }

    public void Draw(FigureMesh mesh, Colour tint, float dissolve, bool isFar = false)
    {
        Set("colour", tint);
        Set("dissolve", dissolve);
        mesh.Draw(isFar);
    }

    void Set(string name, float value) => Rlgl.SetUniform(Location(name), &value, (int)ShaderUniformDataType.Float, 1);
    void Set(string name, Vector2 value) => Rlgl.SetUniform(Location(name), &value, (int)ShaderUniformDataType.Vec2, 1);
    void Set(string name, Vector3 value) => Rlgl.SetUniform(Location(name), &value, (int)ShaderUniformDataType.Vec3, 1);

    void SetAll(string countName, string placesName, Vector4[] places, string coloursName, Vector3[] colours)
    {
        int count = places.Length;
        Rlgl.SetUniform(Location(countName), &count, (int)ShaderUniformDataType.Int, 1);
        fixed (Vector4* data = places)
            Rlgl.SetUniform(Location(placesName), data, (int)ShaderUniformDataType.Vec4, count);
        fixed (Vector3* data = colours)
            Rlgl.SetUniform(Location(coloursName), data, (int)ShaderUniformDataType.Vec3, count);
    }

    void Set(string name, Colour value)
    {
        Vector4 numbers = new(value.r, value.g, value.b, value.a);
        Rlgl.SetUniform(Location(name), &numbers, (int)ShaderUniformDataType.Vec4, 1);
    }

    int Location(string name)
    {
        if (!locations.TryGetValue(name, out int location))
            locations[name] = location = GetShaderLocation(shader, name);
        return location;
    }
}
