namespace Engine.Desktop;

/// <summary>Files that the build lays beside the program: shaders, fonts and icon outlines.</summary>
static class Assets
{
    public static string Find(string name) => Path.Combine(AppContext.BaseDirectory, "assets", name);
}
