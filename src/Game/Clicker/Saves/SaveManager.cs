using System.Security.Cryptography;
using System.Text;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Pell2;

namespace MinigameClicker;

/// <summary>
/// One save of the road for all profiles: readable JSON, and its hash beside it.
/// </summary>
public static class SaveManager
{
    const string DataName = "minigameSave.data", HashName = "minigameSaveHash.data";
    const string DamagedName = "minigameSaveDamaged.data", DamagedHashName = "minigameSaveDamagedHash.data";

    static DataFolder Folder => DataFolder.Current;

    /// <summary>All files change in one step, whenever the program may end.</summary>
    /// <param name="shared">What a purchase has changed for the party as well.</param>
    public static void Save(SaveData saveData, SaveFilePermanent? shared = null)
    {
        string text = SaveText.ToJson(saveData);
        Folder.WriteTogether([(DataName, text), (HashName, GetHash(text)), .. shared == null ? [] : Pell2.SaveManager.FilesOf(shared)]);
    }

    /// <summary>The SHA-256 of exactly this text, so that damage is noticed.</summary>
    public static string GetHash(string text) => Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(text)));

    public static bool IsSaveExists()
    {
        Folder.Recover();
        return Folder.Exists(DataName);
    }

    public static bool IsValidSave()
    {
        if (!IsSaveExists())
            return false;
        try
        {
            Load();
            return GetHash(Folder.ReadText(DataName)) == Folder.ReadText(HashName);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException or JsonException or InvalidDataException)
        {
            Log.Warning($"The save of the road can't be read: {error.Message}");
            return false;
        }
    }

    /// <summary>Ask first whether it is valid.</summary>
    public static SaveData Load()
    {
        string text = Folder.ReadText(DataName);
        if (HasHoles(text))
            throw new InvalidDataException("Something is missing in it.");
        return SaveChecks.FillGaps(SaveText.FromJson<SaveData>(text));
    }

    /// <summary>A whole list may be absent, and gold in a chest is no item. Whatever else is absent, somebody has taken out.</summary>
    static bool HasHoles(string text) => JToken.Parse(text) is JContainer save && save.Descendants().Any(thing =>
        thing.Type == JTokenType.Null && thing.Path.AsSpan().ContainsAny('.', '[') && !thing.Path.EndsWith(".item"));

    public static void Delete() => Folder.Delete(DataName);

    /// <summary>Before a new beginning is written over it: somebody may be able to mend it.</summary>
    public static void KeepDamaged()
    {
        Folder.Copy(DataName, DamagedName);
        if (Folder.Exists(HashName))
            Folder.Copy(HashName, DamagedHashName);
    }
}
