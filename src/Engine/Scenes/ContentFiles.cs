using System.Xml;
using System.Xml.Linq;

namespace Engine;

/// <summary>The folder "content", with everything a designer would touch.</summary>
public sealed class ContentFiles(string root)
{
    readonly Dictionary<string, XElement> elements = [];

    /// <summary>The game's own content; tests bring a folder of theirs.</summary>
    public ContentFiles() : this(Content.Folder) { }

    public string PathOf(string name) => Path.Combine(root, name);
    public bool Exists(string name) => elements.ContainsKey(name) || File.Exists(PathOf(name));

    /// <summary>Names without ending, in a fixed order, of all files with this ending in a folder.</summary>
    public IEnumerable<string> Names(string folder, string ending) =>
        Directory.Exists(PathOf(folder))
            ? Directory.GetFiles(PathOf(folder), "*" + ending).Select(file => Path.GetFileName(file)[..^ending.Length]).Order(StringComparer.Ordinal)
            : [];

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
    public void Forget() => elements.Clear();

    public void LoadTexts()
    {
        foreach (string language in Names("texts", ".txt"))
            Texts.Load(language, File.ReadLines(PathOf($"texts/{language}.txt")));
    }
}

/// <summary>A content file that can't be read at all.</summary>
public sealed class SceneFileException(string message) : Exception(message);
