/// <summary>Tests keep their hands off the saves and settings of whoever runs them. Without a namespace, so that it covers all of them.</summary>
[SetUpFixture]
public class OwnDataFolder
{
    readonly DirectoryInfo folder = Directory.CreateTempSubdirectory("varnholt-tests-");

    [OneTimeSetUp]
    public void Use()
    {
        DataFolder.Current = new(folder.FullName);
        new ContentFiles().LoadTexts();   // what the rules say needs no running game
    }

    [OneTimeTearDown]
    public void Remove() => folder.Delete(recursive: true);
}

/// <summary>A folder without saves and settings, for one test.</summary>
sealed class EmptyDataFolder : IDisposable
{
    readonly DataFolder usual = DataFolder.Current;

    public EmptyDataFolder() => DataFolder.Current = new(Directory.CreateTempSubdirectory("varnholt-test-").FullName);

    public void Dispose()
    {
        Directory.Delete(DataFolder.Current.Root, recursive: true);
        DataFolder.Current = usual;
    }
}
