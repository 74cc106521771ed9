namespace Pell2;

/// <summary>A conversation between party members. Line 5 of dialog 8 is the text "Dialogs/8-5".</summary>
/// <param name="level">Level in which it takes place, for the content check.</param>
/// <param name="speakers">Speaker of each line, by position in the party from 1 to 4.</param>
public class Dialog(int id, string level, params int[] speakers)
{
    public readonly int id = id;
    public readonly string level = level;
    public readonly DialogRow[] rows = [.. speakers.Select((speaker, row) => new DialogRow(speaker, $"{id}-{row + 1}"))];

    /// <summary>Recipe that the party learns from the dialog.</summary>
    public string recipe { get; init; } = "";
}

public record DialogRow(int playerIndex, string id);

/// <summary>All dialogs. docs/world.md lists where they start, and <see cref="SideQuestTable"/> which quests they affect.</summary>
public static class DialogsManager
{
    public static readonly Dialog[] dialogs =
    [
        new(1,  "level1",                  1, 2, 1),
        new(2,  "level3",                  3, 1, 2),
        new(3,  "level2",                  2, 1),
        new(4,  "level3",                  3, 2, 1),
        new(5,  "level5",                  2, 1, 2, 1) { recipe = "SkillUpgradeRune" },
        new(6,  "level2",                  3, 1, 2),
        new(7,  "level2",                  1, 4),
        new(8,  "level2",                  1, 2, 3, 1, 4, 4),
        new(9,  "level5",                  1, 2),
        new(10, "level6",                  4, 1, 4, 1),
        new(11, "level7",                  4, 3, 2, 1),
        new(12, "level9",                  4, 2, 1, 3),
        new(13, "level6",                  4, 1, 2, 1),
        new(14, "level8",                  3, 1),
        new(15, "level10",                 4, 1),
        new(16, "levelCirrane",            4, 2, 3, 1, 2, 1),
        new(17, "levelCirrane",            1, 2, 1),
        new(18, "",                        4, 1, 4),   // on arrival in levelCirraneWellDungeon
        new(19, "levelCirrane",            2),
        new(20, "levelCirrane",            3),
        new(21, "levelCirrane",            4),
        new(22, "",                        1, 2, 1),   // when a treasure rabbit is caught, in any level
        new(23, "levelStoneheartPath",     4, 3, 1),
    ];

    public static Dialog? GetDialogById(int id) => dialogs.FirstOrDefault(dialog => dialog.id == id);

    /// <summary>Ids of all dialogs heard so far, in order. A dialog can appear more than once.</summary>
    public static List<int> triggeredDialogs => Game.dialogsData.triggeredDialogs ??= [];

    /// <summary>The hero speaks for members who are dead or have not joined yet.</summary>
    public static Character GetCharacter(DialogRow row) => row.playerIndex switch
    {
        2 when Party.player2?.IsDead() == false => Party.player2,
        3 when Party.player3?.IsDead() == false => Party.player3,
        4 when Party.player4?.IsDead() == false => Party.player4,
        _ => Party.player1,
    };
}
