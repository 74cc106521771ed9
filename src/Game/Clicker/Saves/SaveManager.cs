using System.Security.Cryptography;
using System.Text;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Pell2;

namespace MinigameClicker;

/// <summary>Saves the clicker game. All profiles share one save file: readable JSON, with its hash in a second file.</summary>
public static class SaveManager
{
    const string DataName = "minigameSave.data", HashName = "minigameSaveHash.data";
    const string DamagedName = "minigameSaveDamaged.data", DamagedHashName = "minigameSaveDamagedHash.data";

    static DataFolder Folder => DataFolder.Current;

    /// <summary>Replaces all files in one step, so that they match even if the program ends in between.</summary>
    /// <param name="shared">Data of the main game that a purchase has changed, too.</param>
    public static void Save(SaveData saveData, SaveFilePermanent? shared = null)
    {
        string text = SaveText.ToJson(saveData);
        Folder.WriteTogether([(DataName, text), (HashName, GetHash(text)), .. shared == null ? [] : Pell2.SaveManager.FilesOf(shared)]);
    }

    /// <summary>SHA-256 of the text, to detect damage.</summary>
    public static string GetHash(string text) => Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(text)));

    public static bool IsSaveExists()
    {
        Folder.TryRecover();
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
        catch (Exception error)
        {
            Log.Warning($"The save of the clicker game can't be read: {error.Message}");
            return false;
        }
    }

    /// <summary>Throws if the file is damaged. Check <see cref="IsValidSave"/> first.</summary>
    public static SaveData Load() => Open(Folder.ReadText(DataName));

    /// <summary>Parses and checks the content of a save file.</summary>
    public static SaveData Open(string text)
    {
        if (HasInvalidNulls(text))
            throw new InvalidDataException("A required value is null.");
        SaveData save = SaveChecks.FillGaps(SaveText.FromJson<SaveData>(text));
        List<ChestContent> contents = [.. save.droppedChestRewards.SelectMany(chest => chest.chestContents)];
        IEnumerable<Item> items = [.. save.ownedItems, .. save.companionEquippedItems.Values.SelectMany(worn => worn),
            .. contents.Select(content => content.item).OfType<Item>()];
        if (!contents.TrueForAll(IsValid) || !items.All(IsValid))
            throw new InvalidDataException("An item or a chest has an unknown type or an infinite bonus.");
        return save;
    }

    static bool IsValid(ChestContent content) => Enum.IsDefined(content.type) && (content.type != ChestContent.Type.ITEM || content.item != null);

    static bool IsValid(Item item) => Enum.IsDefined(item.rarity) && float.IsFinite(item.dpsModifier + item.globalDpsModifier
        + item.goldDropModifier + item.clickDamageModifier + item.criticalClickDamageModifier + item.criticalClickChanceModifier);

    /// <summary>
    /// Top-level lists may be null, and so may the item of a chest's content, which can be gold. Any other null means that the file is damaged.
    /// </summary>
    static bool HasInvalidNulls(string text) => JToken.Parse(text) is JContainer save && save.Descendants().Any(token =>
        token.Type == JTokenType.Null && token.Path.AsSpan().ContainsAny('.', '[') && !token.Path.EndsWith(".item"));

    public static void Delete() => Folder.Delete(DataName);

    /// <summary>Copies the damaged file before a new game overwrites it, because it may be possible to repair it.</summary>
    public static void KeepDamaged()
    {
        foreach (var (name, copy) in new[] { (DataName, DamagedName), (HashName, DamagedHashName) })
            if (Folder.Exists(name))
                Folder.Copy(name, copy);
    }
}
