namespace Engine.Desktop;

/// <summary>Files that the build copies next to the program: shaders, fonts and icon outlines.</summary>
static class Assets
{
    const string Include = "#include \"";

    public static string Find(string name) => Path.Combine(AppContext.BaseDirectory, "assets", name);

    /// <summary>Loads the shader pair NAME.vert and NAME.frag.</summary>
    public static Shader LoadShader(string name) => LoadShaderFromMemory(ReadShader(name + ".vert"), ReadShader(name + ".frag"));

    /// <summary>A line <c>#include "light.glsl"</c> is replaced by the text of that file.</summary>
    static string ReadShader(string file) => string.Join('\n', File.ReadLines(Find(file)).Select(line =>
        line.StartsWith(Include) ? ReadShader(line[Include.Length..].TrimEnd('"', ' ')) : line));
}
