/// <summary>
/// Gives all tests a data folder of their own, so that they don't touch the user's save files and settings. It has no namespace, because only then it
/// applies to all tests.
/// </summary>
[SetUpFixture]
public class OwnDataFolder
{
    readonly DirectoryInfo folder = Directory.CreateTempSubdirectory("varnholt-tests-");

    [OneTimeSetUp]
    public void Use()
    {
        DataFolder.Current = new(folder.FullName);
        new ContentFiles().LoadTexts();   // the rules need texts even without a running game
    }

    [OneTimeTearDown]
    public void Remove() => folder.Delete(recursive: true);
}

/// <summary>An empty data folder for one test.</summary>
sealed class EmptyDataFolder : IDisposable
{
    readonly DataFolder previousFolder = DataFolder.Current;

    public EmptyDataFolder() => DataFolder.Current = new(Directory.CreateTempSubdirectory("varnholt-test-").FullName);

    public void Dispose()
    {
        Directory.Delete(DataFolder.Current.Root, recursive: true);
        DataFolder.Current = previousFolder;
    }
}
