namespace Engine.Desktop;

/// <summary>Draws figures, one draw call for each. The shader does the skinning.</summary>
sealed class FigurePainter
{
    public const int MaxBones = 40;

    const float OpenLidAngle = 12;   // degrees above the middle of the eye

    static readonly int lidsBone = Pose.BoneNumber("lids");

    readonly ShaderProgram shader = new("figure");
    readonly Matrix4x4[] skinMatrices = new Matrix4x4[MaxBones];
    readonly Vector4[] rows = new Vector4[MaxBones * 3];

    /// <summary>Must be called in 3D mode. Nothing else may be drawn until <see cref="End"/>.</summary>
    public void Begin(Vector3 eye, Atmosphere atmosphere, float ambient)
    {
        shader.Use();
        Rlgl.EnableTexture(FigureGrain.Texture.Id);
        shader.Set("view", ShaderProgram.ViewProjection);
        shader.Set("eye", eye);
        shader.Set("sky", atmosphere.Sky * ambient);
        shader.Set("ground", atmosphere.Ground * ambient);
        shader.Set("fog", atmosphere.Fog);
        shader.Set("fogDensity", atmosphere.FogDensity);
        shader.Set("sunDirection", atmosphere.SunDirection);
        shader.Set("sunColour", atmosphere.SunColour);
        shader.Set("outline", default(Vector2));
    }

    public void End() => ShaderProgram.Disable();

    /// <summary>Sets the lights for the figures drawn next. W of each position is the range of the light.</summary>
    public void SetLamps(Vector4[] positions, Vector3[] colours) => SetLights("lightCount", "lightPositions", positions, "lightColours", colours);

    /// <summary>Sets the lights that glow in the fog. W of each position is the strength of the glow.</summary>
    public void SetHalos(Vector4[] positions, Vector3[] colours) => SetLights("haloCount", "haloPositions", positions, "haloColours", colours);

    /// <summary><paramref name="transform"/> transforms from the figure's own space (metres, origin at its feet) to world space.</summary>
    public void SetBones(FigureMesh mesh, Pose pose, Matrix4x4 transform, bool hidesWeapon = false)
    {
        Skeleton skeleton = mesh.Skeleton;
        mesh.CalculateSkinMatrices(pose, skinMatrices);
        if (hidesWeapon && skeleton.Find("weapon") is var weapon and >= 0)   // shrinks it to a point in the hand
            skinMatrices[weapon] = Matrix4x4.CreateScale(0, skeleton.BindPose[weapon].Translation) * skinMatrices[weapon];
        Matrix4x4 toWorld = Matrix4x4.CreateScale(mesh.Height / 100) * transform;
        for (int i = 0; i < skeleton.Bones.Count; i++)
        {
            Matrix4x4 matrix = skinMatrices[i] * toWorld;
            rows[i * 3] = new(matrix.M11, matrix.M21, matrix.M31, matrix.M41);
            rows[i * 3 + 1] = new(matrix.M12, matrix.M22, matrix.M32, matrix.M42);
            rows[i * 3 + 2] = new(matrix.M13, matrix.M23, matrix.M33, matrix.M43);
        }
        shader.Set("rows", rows.AsSpan(0, skeleton.Bones.Count * 3));
        shader.Set("fall", skeleton.Hips is var hips and >= 0 ? new Vector2(-skinMatrices[hips].M12, -skinMatrices[hips].M32) : default);
        Vector3 lidRotation = pose.Rotation(lidsBone);
        shader.Set("lids", new Vector2(LidHeight(lidRotation.X + lidRotation.Z), LidHeight(lidRotation.X - lidRotation.Z)));
        shader.Set("lidColour", skeleton.LidColour);
    }

    /// <summary>
    /// Height down to which the lid covers the eye, see <see cref="FigureVertex.LidHeight"/>. Never 0, the value of all vertices that have no lid.
    /// </summary>
    static float LidHeight(float lidRotation) => lidRotation > 0 ? Math.Max(0.01f, 0.5f + (OpenLidAngle - lidRotation * 1.25f) / 180) : 2;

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

    void SetLights(string countName, string positionsName, Vector4[] positions, string coloursName, Vector3[] colours)
    {
        shader.Set(countName, positions.Length);
        shader.Set(positionsName, positions);
        shader.Set(coloursName, colours);
    }
}
