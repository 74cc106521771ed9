using System.Globalization;

namespace Pell2;

/// <summary>Names that scene files may refer to (items, skills, quests, ...), for the content check.</summary>
public static class GameNames
{
    /// <summary>Tags that code looks for on triggers and obstacles.</summary>
    static readonly string[] Tags =
    [
        "wall", "door", "notWalkableTile", "changeLevel", "blacksmith", "spikeTrap", "hall", "Player", "enemy", "PatrolingGuard",
        "localTeleport", "FallDownFloor", "rotateTrap", "dialogTrigger", "moveCompletedTrigger", "tutorialTrigger",
    ];

    /// <summary>Adds a check for each kind of name. It returns the problem with a name, or null.</summary>
    public static void AddTo(Dictionary<string, Func<string, string?>> checks)
    {
        checks["item"] = id => IsItem(id) ? null : "there is no item with this id.";
        checks["skill"] = name => SkillManager.Catalogue.GetSkillByClassName(name) != null ? null : "there is no such skill.";
        checks["lesson"] = name => Lessons.Exists(name) ? null : "there is no such lesson.";
        checks["flag"] = name => (typeof(GameManager).GetField(name) ?? typeof(TutorialManager.TutorialData).GetField(name)) != null
            ? null : "neither GameManager nor its TutorialData has such a flag.";
        checks["tag"] = name => Tags.Contains(name) ? null : $"no code uses this tag.{SceneProblems.Suggest(name, Tags)}";
        checks["quest"] = id => SideQuestTable.All().Exists(quest => $"{quest.id}" == id) ? null : "there is no quest with this id.";
        checks["dialog"] = id => Array.Exists(DialogsManager.dialogs, dialog => $"{dialog.id}" == id) ? null : "there is no dialog with this id.";
    }

    static bool IsItem(string id) => id == "0" || ItemManager.Catalogue.GetItemById(int.Parse(id, CultureInfo.InvariantCulture)) != null;
}
