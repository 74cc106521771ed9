namespace Play.Tests;

/// <summary>Base of the tests that run the program. Each uses a new data folder, which is deleted afterwards.</summary>
public abstract class ProgramFixture
{
    DataFolder previousFolder;
    protected string folder;

    [SetUp]
    public void NewFolder()
    {
        previousFolder = DataFolder.Current;
        folder = Directory.CreateTempSubdirectory("varnholt-").FullName;
        DataFolder.Current = new(folder);
    }

    [TearDown]
    public void CleanUp()
    {
        DataFolder.Current = previousFolder;
        Directory.Delete(folder, recursive: true);
    }

    protected string[] OptionsFor(string script) =>
        ["--data", folder, "--windowless", "--script", Path.Combine(AppContext.BaseDirectory, "scripts", script)];
}
