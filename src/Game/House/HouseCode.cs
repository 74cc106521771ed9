using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Pell2;

/// <summary>Converts a house to the code that players share, and back. Codes are untrusted: invalid or too large data is rejected here.</summary>
public static class HouseCode
{
    public const int MaxLength = 200_000, MaxElements = 701, MaxNameLength = 60;

    /// <summary>Largest coordinate in units, from the centre of the level. Far outside the garden.</summary>
    const float MaxCoordinate = 500;

    const float MinScale = 0.01f, MaxScale = 20;

    static readonly JsonSerializerSettings WriteSettings = new() { NullValueHandling = NullValueHandling.Ignore };
    static readonly JsonSerializerSettings ReadSettings = new() { MaxDepth = 8 };

    /// <summary>The code contains name, furniture and music, but not the unlocked furniture or the harvest times.</summary>
    public static string Encode(PlayerHousingManager.PlayerHousingSaveData house) => StringCompression.Compress(JsonConvert.SerializeObject(
        new PlayerHousingManager.PlayerHousingSaveData
        {
            name = house.name,
            elements = house.elements,
            musicIndex = house.musicIndex,
            unlockedElements = null,
            collectibleIngredients = null,
        }, WriteSettings));

    /// <summary>The house, or the name of the text that describes the error.</summary>
    public static (PlayerHousingManager.PlayerHousingSaveData? house, string problem) Decode(string code)
    {
        if (code.Length > MaxLength)
            return (null, "House/CodeTooLong");
        if (!IsBase64(code))
            return (null, "House/CodeIsNone");
        try
        {
            string text = StringCompression.Decompress(code);
            if (!IsValidJson(text))
                return (null, "House/CodeIsBroken");
            return JsonConvert.DeserializeObject<PlayerHousingManager.PlayerHousingSaveData>(text, ReadSettings) is { } house
                ? (Sanitize(house), "") : (null, "House/CodeIsNoHouse");
        }
        catch (InvalidDataException)
        {
            return (null, "House/CodeIsBroken");
        }
        catch (JsonException)
        {
            return (null, "House/CodeIsNoHouse");
        }
    }

    public static bool IsBase64(string? text) =>
        !string.IsNullOrEmpty(text) && text.Length % 4 == 0 && !text.AsSpan().ContainsAny(" \t\r\n")
        && Convert.TryFromBase64String(text, new byte[text.Length], out _);

    public static bool IsValidJson(string? text)
    {
        text = text?.Trim() ?? "";
        if (!(text.StartsWith('{') && text.EndsWith('}')) && !(text.StartsWith('[') && text.EndsWith(']')))
            return false;
        try
        {
            using var reader = new JsonTextReader(new StringReader(text)) { MaxDepth = ReadSettings.MaxDepth };
            JToken.Load(reader);
            return !reader.Read();
        }
        catch (JsonException)
        {
            return false;
        }
    }

    /// <summary>Removes furniture with invalid values. Also used for save files, which can be damaged, too.</summary>
    public static PlayerHousingManager.PlayerHousingSaveData Sanitize(PlayerHousingManager.PlayerHousingSaveData house)
    {
        house.name = Shortened(house.name ?? "");
        house.elements = [.. (house.elements ?? []).Where(IsValidElement).Take(MaxElements)];
        return house;
    }

    public static string Shortened(string name) => name.Length <= MaxNameLength ? name : name[..MaxNameLength];

    static bool IsValidElement(PlayerHousingManager.PlayerHousingElementData element) =>
        element.n != null && IsValidCoordinate(element.pX) && IsValidCoordinate(element.pY) && IsValidCoordinate(element.pZ)
            && float.IsFinite(element.rY) && element.s is >= MinScale and <= MaxScale;

    static bool IsValidCoordinate(float coordinate) => Math.Abs(coordinate) <= MaxCoordinate;   // false for NaN
}
