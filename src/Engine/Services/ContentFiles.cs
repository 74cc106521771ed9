using System.Xml;
using System.Xml.Linq;

namespace Engine;

/// <summary>Finds, reads and caches the files of the folder "content".</summary>
public sealed class ContentFiles(string root)
{
    readonly Dictionary<string, XElement> elements = [];
    readonly Dictionary<string, string[]> files = [];

    /// <summary>Uses the game's own content. Tests pass a folder of theirs.</summary>
    public ContentFiles() : this(Content.Folder) { }

    public string PathOf(string name) => Path.Combine(root, name);
    public bool Exists(string name) => elements.ContainsKey(name) || File.Exists(PathOf(name));

    /// <summary>Names without extension, in a fixed order, of all XML files in a folder and its subfolders.</summary>
    public IEnumerable<string> Names(string folder) =>
        FilesIn(folder).Where(file => file.EndsWith(".xml")).Select(Path.GetFileNameWithoutExtension).Order(StringComparer.Ordinal)!;

    /// <summary>Path of a file in a folder or its subfolders: "templates/Doors/WoodenDoor.xml" for "WoodenDoor.xml" in "templates".</summary>
    public string? Find(string folder, string file) =>
        Exists($"{folder}/{file}") ? $"{folder}/{file}" : FilesIn(folder).FirstOrDefault(path => path.EndsWith("/" + file));

    /// <summary>All files in a folder and its subfolders, as "folder/file".</summary>
    string[] FilesIn(string folder)
    {
        if (!files.TryGetValue(folder, out string[]? found))
            files[folder] = found = Directory.Exists(PathOf(folder))
                ? [.. Directory.GetFiles(PathOf(folder), "*", SearchOption.AllDirectories)
                    .Select(file => Path.GetRelativePath(root, file).Replace('\\', '/')).Order(StringComparer.Ordinal)]
                : [];
        return found;
    }

    /// <summary>The root element of an XML file, which is read only once. Throws with the line number if the XML is invalid.</summary>
    public XElement Xml(string name)
    {
        if (!elements.ContainsKey(name))
            AddXml(name, File.ReadAllText(PathOf(name)));
        return elements[name];
    }

    /// <summary>Adds or replaces a file in memory only. Tests use it for their own levels.</summary>
    public void AddXml(string name, string xml)
    {
        try
        {
            XDocument document = XDocument.Parse(xml, LoadOptions.SetLineInfo | LoadOptions.PreserveWhitespace);
            document.AddAnnotation(name);
            elements[name] = document.Root!;
        }
        catch (XmlException error)
        {
            throw new SceneFileException($"content/{name}:{error.LineNumber}: the XML is invalid. {error.Message}");
        }
    }

    /// <summary>File and line of an element, for messages: "content/levels/level1.xml:42".</summary>
    public static string LocationOf(XObject node) => $"content/{node.Document!.Annotation<string>()}:{((IXmlLineInfo)node).LineNumber}";

    /// <summary>Clears the cache, so that changed files are read again.</summary>
    public void Forget()
    {
        elements.Clear();
        files.Clear();
    }

    public void LoadTexts()
    {
        Texts.Clear();
        foreach (string file in FilesIn("texts"))
            Texts.Load(file.Split('/')[1], File.ReadLines(PathOf(file)), "content/" + file);   // "texts/English/items.txt"
    }
}

/// <summary>A content file that can't be read at all.</summary>
public sealed class SceneFileException(string message) : Exception(message);
