namespace Pell2;

/// <summary>Members of the party talk to each other, a line at a time. Line 5 of dialog 8 is the text "Dialogs/8-5".</summary>
/// <param name="speakers">Their places in the party, 1 to 4.</param>
public class Dialog(int id, params int[] speakers)
{
    public readonly int id = id;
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
        new(1,  1, 2, 1),
        new(2,  3, 1, 2),
        new(3,  2, 1),
        new(4,  3, 2, 1),
        new(5,  2, 1, 2, 1) { recipe = "SkillUpgradeRune" },
        new(6,  3, 1, 2),
        new(7,  1, 4),
        new(8,  1, 2, 3, 1, 4, 4),
        new(9,  1, 2),
        new(10, 4, 1, 4, 1),
        new(11, 4, 3, 2, 1),
        new(12, 4, 2, 1, 3),
        new(13, 4, 1, 2, 1),
        new(14, 3, 1),
        new(15, 4, 1),
        new(16, 4, 2, 3, 1, 2, 1),
        new(17, 1, 2, 1),
        new(18, 4, 1, 4),
        new(19, 2),
        new(20, 3),
        new(21, 4),
        new(22, 1, 2, 1),
        new(23, 4, 3, 1),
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
