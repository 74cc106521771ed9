using System.IO.Compression;
using System.Security.Cryptography;
using System.Text;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Pell2.StatusEffect;

namespace Pell2;

/// <summary>Converts records to the text of save files and back: JSON, compressed with gzip, in Base64.</summary>
public static class SaveText
{
    /// <summary>Size limit against forged files, which can need 200 times as much memory to parse. Real saves are far smaller.</summary>
    public const int MaxBytes = 16 << 20;
    const int MaxNesting = 64;

    public static InvalidDataException TooLarge => new("The save is larger than any game can be.");

    /// <summary>Appended before hashing, so that a valid hash can't be made without it.</summary>
    const string IntegrityMark = "Vh7#q2";

    static readonly JsonSerializerSettings Writing = new() { FloatFormatHandling = FloatFormatHandling.DefaultValue };
    static readonly JsonSerializerSettings Reading = new() { MaxDepth = MaxNesting };
    static readonly JsonSerializerSettings ReadingEffects = new() { MaxDepth = MaxNesting, Converters = { new StatusEffectConverter() } };

    public static string ToJson(object record) => JsonConvert.SerializeObject(record, Writing);

    public static T FromJson<T>(string json, bool withStatusEffects = false) =>
        JsonConvert.DeserializeObject<T>(json, withStatusEffects ? ReadingEffects : Reading) ?? throw new InvalidDataException("The save is empty.");

    public static string Compress(string text)
    {
        using var packed = new MemoryStream();
        using (var gzip = new GZipStream(packed, CompressionLevel.Optimal))
            gzip.Write(Encoding.UTF8.GetBytes(text));
        return Convert.ToBase64String(packed.ToArray());
    }

    public static string Decompress(string text)
    {
        using var gzip = new GZipStream(new MemoryStream(Convert.FromBase64String(text)), CompressionMode.Decompress);
        return ReadToEnd(gzip);
    }

    /// <summary>Throws if the text is far too large. The size in the header of a compressed file may be forged.</summary>
    public static string ReadToEnd(Stream compressed)
    {
        using var unpacked = new MemoryStream();
        var buffer = new byte[81920];
        for (int count = compressed.Read(buffer); count > 0; count = compressed.Read(buffer))
        {
            unpacked.Write(buffer, 0, count);
            if (unpacked.Length > MaxBytes)
                throw TooLarge;
        }
        return Encoding.UTF8.GetString(unpacked.GetBuffer(), 0, (int)unpacked.Length);
    }

    public static string GetHash(string storedText) =>
        Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(storedText + IntegrityMark)));
}

/// <summary>Creates saved status effects from the class name in the save.</summary>
sealed class StatusEffectConverter : JsonConverter
{
    public override bool CanConvert(Type objectType) => objectType == typeof(BaseStatusEffect);
    public override bool CanWrite => false;

    public override object? ReadJson(JsonReader reader, Type objectType, object? existingValue, JsonSerializer serializer)
    {
        if (JToken.Load(reader) is not JObject saved)
            return null;
        string name = (string?)saved["className"] ?? "";
        BaseStatusEffect effect = StatusEffects.Create(name)
            ?? throw new InvalidDataException($"The save names a status effect '{name}' that the game doesn't know.");
        serializer.Populate(saved.CreateReader(), effect);
        return effect;
    }

    public override void WriteJson(JsonWriter writer, object? value, JsonSerializer serializer) => throw new NotSupportedException();
}

public static class SystemExtension
{
    /// <summary>Deep copy of a record by serialization: it contains what a save would contain.</summary>
    public static T Clone<T>(this T source) where T : notnull => SaveText.FromJson<T>(SaveText.ToJson(source));
}
