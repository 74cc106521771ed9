namespace Pell2;

/// <summary>Members of the party talk to each other, a line at a time. Line 5 of dialog 8 is the text "Dialogs/8-5".</summary>
/// <param name="level">Where it is held, for the content check.</param>
/// <param name="speakers">Their places in the party, 1 to 4.</param>
public class Dialog(int id, string level, params int[] speakers)
{
    public readonly int id = id;
    public readonly string level = level;
    public readonly DialogRow[] rows = [.. speakers.Select((speaker, row) => new DialogRow(speaker, $"{id}-{row + 1}"))];

    /// <summary>A recipe that comes up in it.</summary>
    public string recipe { get; init; } = "";
}

public record DialogRow(int playerIndex, string id);

/// <summary>All dialogs. Where each of them begins is told in docs/world.md, and what it sets off by the table of quests.</summary>
public static class DialogsManager
{
    public static readonly Dialog[] dialogs =
    [
        new(1,  "level1",                  1, 2, 1),
        new(2,  "level3",                  3, 1, 2),
        new(3,  "level2",                  2, 1),
        new(4,  "level3",                  3, 2, 1),
        new(5,  "level3",                  2, 1, 2, 1) { recipe = "SkillUpgradeRune" },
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
        new(18, "levelCirraneWellDungeon", 4, 1, 4),
        new(19, "levelCirrane",            2),
        new(20, "levelCirrane",            3),
        new(21, "levelCirrane",            4),
        new(22, "",                        1, 2, 1),   // wherever somebody catches the rabbit
        new(23, "levelStoneheartPath",     4, 3, 1),
    ];

    public static Dialog? GetDialogById(int id) => dialogs.FirstOrDefault(dialog => dialog.id == id);

    /// <summary>Those that were heard, in their order, and again if they were heard again.</summary>
    public static List<int> triggeredDialogs => Game.dialogsData.triggeredDialogs ??= [];

    /// <summary>The hero speaks for those who have not joined, or can't speak.</summary>
    public static Character GetCharacter(DialogRow row) => row.playerIndex switch
    {
        2 when Party.player2?.IsDead() == false => Party.player2,
        3 when Party.player3?.IsDead() == false => Party.player3,
        4 when Party.player4?.IsDead() == false => Party.player4,
        _ => Party.player1,
    };
}
