namespace Engine;

/// <summary>The folder "content": everything that a designer would touch.</summary>
public static class Content
{
    static string? folder;

    /// <summary>Found by walking up from the program's own folder, so that it serves a build, a test and a release alike.</summary>
    public static string Folder
    {
        get => folder ??= FindFolder();
        set => folder = value;
    }

    public static string Find(string path) => Path.Combine(Folder, path);

    static string FindFolder()
    {
        for (DirectoryInfo? at = new(AppContext.BaseDirectory); at != null; at = at.Parent)
        {
            string candidate = Path.Combine(at.FullName, "content");
            if (Directory.Exists(candidate))
                return candidate;
        }
        throw new DirectoryNotFoundException($"The folder 'content' is missing. It belongs beside the program or above {AppContext.BaseDirectory}.");
    }
}
