using System.Xml;
using System.Xml.Linq;

namespace Engine;

/// <summary>The folder "content", with everything a designer would touch.</summary>
public sealed class ContentFiles(string root)
{
    readonly Dictionary<string, XElement> elements = [];
    readonly Dictionary<string, string[]> files = [];

    /// <summary>The game's own content; tests bring a folder of theirs.</summary>
    public ContentFiles() : this(Content.Folder) { }

    public string PathOf(string name) => Path.Combine(root, name);
    public bool Exists(string name) => elements.ContainsKey(name) || File.Exists(PathOf(name));

    /// <summary>Names without ending, in a fixed order, of all XML files in a folder and below it.</summary>
    public IEnumerable<string> Names(string folder) =>
        FilesIn(folder).Where(file => file.EndsWith(".xml")).Select(Path.GetFileNameWithoutExtension).Order(StringComparer.Ordinal)!;

    /// <summary>"templates/Doors/WoodenDoor.xml" for "WoodenDoor.xml" in "templates". A file's own folder only keeps order, so nobody has to name it.</summary>
    public string? Find(string folder, string file) =>
        Exists($"{folder}/{file}") ? $"{folder}/{file}" : FilesIn(folder).FirstOrDefault(path => path.EndsWith("/" + file));

    /// <summary>As "folder/file", also from folders below it.</summary>
    string[] FilesIn(string folder)
    {
        if (!files.TryGetValue(folder, out string[]? found))
            files[folder] = found = Directory.Exists(PathOf(folder))
                ? [.. Directory.GetFiles(PathOf(folder), "*", SearchOption.AllDirectories)
                    .Select(file => Path.GetRelativePath(root, file).Replace('\\', '/')).Order(StringComparer.Ordinal)]
                : [];
        return found;
    }

    /// <summary>The root element of an XML file, read once. A broken file says where it breaks.</summary>
    public XElement Xml(string name)
    {
        if (!elements.ContainsKey(name))
            Write(name, File.ReadAllText(PathOf(name)));
        return elements[name];
    }

    /// <summary>A file that lives only in memory: a test's own level among the game's real ones.</summary>
    public void Write(string name, string xml)
    {
        try
        {
            XDocument document = XDocument.Parse(xml, LoadOptions.SetLineInfo | LoadOptions.PreserveWhitespace);
            document.AddAnnotation(name);
            elements[name] = document.Root!;
        }
        catch (XmlException error)
        {
            throw new SceneFileException($"content/{name}:{error.LineNumber}: this is no sound XML. {error.Message}");
        }
    }

    /// <summary>"content/levels/level1.xml:42", for messages.</summary>
    public static string PlaceOf(XObject written) => $"content/{written.Document!.Annotation<string>()}:{((IXmlLineInfo)written).LineNumber}";

    /// <summary>The next look at a file sees what has changed in it.</summary>
    public void Forget()
    {
        elements.Clear();
        files.Clear();
    }

    public void LoadTexts()
    {
        Texts.Forget();
        foreach (string file in FilesIn("texts"))
            Texts.Load(file.Split('/')[1], File.ReadLines(PathOf(file)), "content/" + file);
    }
}

/// <summary>A content file that can't be read at all.</summary>
public sealed class SceneFileException(string message) : Exception(message);
