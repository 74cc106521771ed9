namespace Engine.Desktop;

/// <summary>A shader program made of NAME.vert and NAME.frag, with access to its uniforms by name.</summary>
sealed unsafe class ShaderProgram(string name)
{
    readonly Shader shader = Assets.LoadShader(name);
    readonly Dictionary<string, int> locations = [];

    /// <summary>Activates the shader until <see cref="Disable"/>. Flushes raylib's render batch first.</summary>
    public void Use()
    {
        Rlgl.DrawRenderBatchActive();
        Rlgl.EnableShader(shader.Id);
        Rlgl.ActiveTextureSlot(0);
    }

    public static void Disable()
    {
        Rlgl.DisableVertexArray();
        Rlgl.DisableTexture();
        Rlgl.DisableShader();
    }

    /// <summary>View-projection matrix of the current 3D mode.</summary>
    public static Matrix4x4 ViewProjection =>
        Matrix4x4.Transpose(Matrix4x4.Transpose(Rlgl.GetMatrixModelview()) * Matrix4x4.Transpose(Rlgl.GetMatrixProjection()));

    public void Set(string uniform, Matrix4x4 value) => Rlgl.SetUniformMatrix(Location(uniform), value);
    public void Set(string uniform, int value) => Rlgl.SetUniform(Location(uniform), &value, (int)ShaderUniformDataType.Int, 1);
    public void Set(string uniform, float value) => Rlgl.SetUniform(Location(uniform), &value, (int)ShaderUniformDataType.Float, 1);
    public void Set(string uniform, Vector2 value) => Rlgl.SetUniform(Location(uniform), &value, (int)ShaderUniformDataType.Vec2, 1);
    public void Set(string uniform, Vector3 value) => Rlgl.SetUniform(Location(uniform), &value, (int)ShaderUniformDataType.Vec3, 1);
    public void Set(string uniform, Vector4 value) => Rlgl.SetUniform(Location(uniform), &value, (int)ShaderUniformDataType.Vec4, 1);

    public void Set(string uniform, ReadOnlySpan<Vector3> values)
    {
        fixed (Vector3* data = values)
            Rlgl.SetUniform(Location(uniform), data, (int)ShaderUniformDataType.Vec3, values.Length);
    }

    public void Set(string uniform, ReadOnlySpan<Vector4> values)
    {
        fixed (Vector4* data = values)
            Rlgl.SetUniform(Location(uniform), data, (int)ShaderUniformDataType.Vec4, values.Length);
    }

    int Location(string uniform)
    {
        if (!locations.TryGetValue(uniform, out int location))
            locations[uniform] = location = GetShaderLocation(shader, uniform);
        return location;
    }
}
