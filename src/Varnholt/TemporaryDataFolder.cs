namespace Varnholt;

/// <summary>Temporary data folder for commands that play by themselves. It starts empty and is deleted afterwards.</summary>
sealed class TemporaryDataFolder : IDisposable
{
    readonly DirectoryInfo folder = Directory.CreateTempSubdirectory("varnholt-");

    public TemporaryDataFolder() => DataFolder.Current = new(folder.FullName);
    public void Dispose() => folder.Delete(recursive: true);
}
