namespace Engine;

/// <summary>The folder "content", with everything that designers edit.</summary>
public static class Content
{
    static string? folder;

    /// <summary>Searched for from the program's folder upwards, so that it is found by builds, tests and releases alike.</summary>
    public static string Folder => folder ??= FindFolder();

    public static string Find(string path) => Path.Combine(Folder, path);

    static string FindFolder()
    {
        for (DirectoryInfo? directory = new(AppContext.BaseDirectory); directory != null; directory = directory.Parent)
        {
            string candidate = Path.Combine(directory.FullName, "content");
            if (Directory.Exists(candidate))
                return candidate;
        }
        throw new DirectoryNotFoundException($"The folder 'content' is missing. It belongs beside the program or above {AppContext.BaseDirectory}.");
    }
}
