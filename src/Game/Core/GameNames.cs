using System.Globalization;

namespace Pell2;

/// <summary>Tells the content check which things of the game scene files may name.</summary>
public static class GameNames
{
    public static void AddTo(Dictionary<string, Func<string, string?>> names)
    {
        names["item"] = id => IsItem(id) ? null : "there is no item with this id.";
        names["skill"] = name => SkillManager.Catalogue.GetSkillByClassName(name) != null ? null : "there is no such skill.";
        names["lesson"] = name => Lessons.Find(name) != null ? null : "there is no such lesson.";
        names["quest"] = id => SideQuestTable.All().Exists(quest => $"{quest.id}" == id) ? null : "there is no quest with this id.";
        names["dialog"] = id => Array.Exists(DialogsManager.dialogs, dialog => $"{dialog.id}" == id) ? null : "there is no dialog with this id.";
    }

    static bool IsItem(string id) => id == "0" || ItemManager.Catalogue.GetItemById(int.Parse(id, CultureInfo.InvariantCulture)) != null;
}
