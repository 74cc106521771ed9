/// <summary>Tests keep their hands off the saves and settings of whoever runs them. Without a namespace, so that it covers all of them.</summary>
[SetUpFixture]
public class OwnDataFolder
{
    readonly DirectoryInfo folder = Directory.CreateTempSubdirectory("varnholt-tests-");

    [OneTimeSetUp]
    public void Use() => DataFolder.Current = new(folder.FullName);

    [OneTimeTearDown]
    public void Remove() => folder.Delete(recursive: true);
}
