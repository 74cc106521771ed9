namespace Play.Tests;

/// <summary>Base of the tests that run the program. Each uses a new data folder, which is deleted afterwards.</summary>
public abstract class ProgramFixture
{
    DataFolder usual;
    protected string folder;

    [SetUp]
    public void NewFolder()
    {
        usual = DataFolder.Current;
        folder = Directory.CreateTempSubdirectory("varnholt-").FullName;
        DataFolder.Current = new(folder);
    }

    [TearDown]
    public void CleanUp()
    {
        DataFolder.Current = usual;
        Directory.Delete(folder, recursive: true);
    }

    protected string[] Playing(string script) =>
        ["--data", folder, "--windowless", "--script", Path.Combine(AppContext.BaseDirectory, "scripts", script)];
}
