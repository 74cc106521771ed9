namespace Varnholt;

/// <summary>Saves and settings for a command that plays by itself: it begins with none, leaves none, and touches nobody's.</summary>
sealed class PassingFolder : IDisposable
{
    readonly DirectoryInfo folder = Directory.CreateTempSubdirectory("varnholt-");

    public PassingFolder() => DataFolder.Current = new(folder.FullName);
    public void Dispose() => folder.Delete(recursive: true);
}
