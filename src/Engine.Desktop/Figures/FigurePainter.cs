namespace Engine.Desktop;

/// <summary>Draws figures, one draw call for each. The shader does the skinning.</summary>
sealed class FigurePainter
{
    public const int MostLimbs = 40;

    const float OpenLids = 12;   // degrees above the middle of the eye

    static readonly int lids = Pose.LimbNumber("lids");

    readonly ShaderProgram shader = new("figure");
    readonly Matrix4x4[] limbs = new Matrix4x4[MostLimbs];
    readonly Vector4[] rows = new Vector4[MostLimbs * 3];

    /// <summary>Must be called in 3D mode. Nothing else may be drawn until <see cref="End"/>.</summary>
    public void Begin(Vector3 eye, Atmosphere air, float ambient)
    {
        shader.Use();
        Rlgl.EnableTexture(FigureGrain.Texture.Id);
        shader.Set("view", ShaderProgram.View);
        shader.Set("eye", eye);
        shader.Set("sky", air.Sky * ambient);
        shader.Set("ground", air.Ground * ambient);
        shader.Set("fog", air.Fog);
        shader.Set("fogDensity", air.FogDensity);
        shader.Set("sunDirection", air.SunDirection);
        shader.Set("sunColour", air.SunColour);
        shader.Set("outline", default(Vector2));
    }

    public void End() => ShaderProgram.Disable();

    /// <summary>Sets the lights for the figures drawn next. W of each position is the range of the light.</summary>
    public void SetLamps(Vector4[] positions, Vector3[] colours) => SetAll("lightCount", "lightPlaces", positions, "lightColours", colours);

    /// <summary>Sets the lights that glow in the fog. W of each position is the strength of the glow.</summary>
    public void SetHalos(Vector4[] positions, Vector3[] colours) => SetAll("haloCount", "haloPlaces", positions, "haloColours", colours);

    /// <summary><paramref name="transform"/> transforms from the figure's own space (metres, origin at its feet) to world space.</summary>
    public void SetLimbs(FigureMesh mesh, Pose pose, Matrix4x4 transform)
    {
        Skeleton skeleton = mesh.Skeleton;
        skeleton.Take(pose, limbs);
        Matrix4x4 toWorld = Matrix4x4.CreateScale(mesh.Height / 100) * transform;
        for (int i = 0; i < skeleton.Bones.Count; i++)
        {
            Matrix4x4 limb = limbs[i] * toWorld;
            rows[i * 3] = new(limb.M11, limb.M21, limb.M31, limb.M41);
            rows[i * 3 + 1] = new(limb.M12, limb.M22, limb.M32, limb.M42);
            rows[i * 3 + 2] = new(limb.M13, limb.M23, limb.M33, limb.M43);
        }
        shader.Set("rows", rows.AsSpan(0, skeleton.Bones.Count * 3));
        shader.Set("fall", skeleton.Hips is var hips and >= 0 ? new Vector2(-limbs[hips].M12, -limbs[hips].M32) : default);
        Vector3 closed = pose.Turn(lids);
        shader.Set("lids", new Vector2(LidHeight(closed.X + closed.Z), LidHeight(closed.X - closed.Z)));
        shader.Set("lidColour", skeleton.LidColour);
    }

    /// <summary>
    /// Height down to which the lid covers the eye, see <see cref="FigureVertex.LidHeight"/>. Never 0, the value of all vertices that have no lid.
    /// </summary>
    static float LidHeight(float closed) => closed > 0 ? Math.Max(0.01f, 0.5f + (OpenLids - closed * 1.25f) / 180) : 2;

    /// <summary>
    /// Draws a slightly larger silhouette in one colour. Draw the figure over it afterwards, so that only the outline stays visible.
    /// </summary>
    public void DrawOutline(FigureMesh mesh, Colour colour, float pixels, Vector2 pictureSize, bool isFar)
    {
        shader.Set("colour", new Vector4(colour.r, colour.g, colour.b, colour.a));
        shader.Set("outline", new Vector2(2 * pixels) / pictureSize);
        Rlgl.DisableDepthMask();
        mesh.Draw(isFar);
        Rlgl.EnableDepthMask();
        shader.Set("outline", default(Vector2));
    }

    public void Draw(FigureMesh mesh, Colour tint, float dissolve, bool isFar = false)
    {
        shader.Set("colour", new Vector4(tint.r, tint.g, tint.b, tint.a));
        shader.Set("dissolve", dissolve);
        mesh.Draw(isFar);
    }

    void SetAll(string countName, string placesName, Vector4[] positions, string coloursName, Vector3[] colours)
    {
        shader.Set(countName, positions.Length);
        shader.Set(placesName, positions);
        shader.Set(coloursName, colours);
    }
}
