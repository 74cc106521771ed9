namespace Engine;

/// <summary>
/// Marks a field that names something outside the scene file, so that <c>./play --check</c> reports a misspelt name with file and line.
/// </summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public abstract class NameReferenceAttribute(string kind) : Attribute
{
    /// <summary>Kind of name, for messages: "item", "text".</summary>
    public readonly string Kind = kind;
}

public sealed class TextTermAttribute() : NameReferenceAttribute("text");
public sealed class PictureNameAttribute() : NameReferenceAttribute("picture");

/// <summary>Style of a plate or button.</summary>
public sealed class SkinNameAttribute() : NameReferenceAttribute("skin");
public sealed class TextStyleNameAttribute() : NameReferenceAttribute("style");
public sealed class SoundNameAttribute() : NameReferenceAttribute("sound");
public sealed class SceneNameAttribute() : NameReferenceAttribute("scene");

/// <summary>Materials, colours and light of a level.</summary>
public sealed class LookNameAttribute() : NameReferenceAttribute("look");
public sealed class ModelNameAttribute() : NameReferenceAttribute("model");

/// <summary>3D figure of a person or creature.</summary>
public sealed class BodyNameAttribute() : NameReferenceAttribute("body");
public sealed class EffectNameAttribute() : NameReferenceAttribute("effect");
public sealed class ItemIdAttribute() : NameReferenceAttribute("item");

/// <summary>Names of keys, separated by spaces.</summary>
public sealed class KeyNamesAttribute() : NameReferenceAttribute("keys");

/// <summary>A flag or trigger that starts a clip.</summary>
public sealed class AnimatorParameterAttribute() : NameReferenceAttribute("motion");

/// <summary>
/// For a list of plain records. Each child element of this name adds a record, which may contain such lists
/// itself. <c>[ListElement("Loot")] List&lt;LootElement&gt; loot</c> reads <c>&lt;Loot item="110" amount="2"/&gt;</c>.
/// </summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class ListElementAttribute(string element) : Attribute
{
    public readonly string Element = element;
}

/// <summary>For a field that holds a plain record. Scene files set the record's fields as if they were the component's own.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class InlineAttribute : Attribute;

/// <summary>A field that code fills while the game runs; scene files leave it alone.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class NotSerializedAttribute : Attribute;

/// <summary>The name that scene files use for this member, where code needs another one.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class SerializedNameAttribute(string name) : Attribute
{
    public readonly string Name = name;
}
