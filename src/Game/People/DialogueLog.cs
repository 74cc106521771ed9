namespace Pell2;

/// <summary>Text of all conversations so far, with other characters and within the party.</summary>
public static class DialogueLog
{
    public static string GetAllText()
    {
        string[] conversations = [.. People.All.Select(GetText).Concat(DialogsManager.dialogs.Select(GetText)).Where(text => text != "")];
        return conversations.Length > 0 ? string.Join("\n\n", conversations) : Texts.Get("UI/DIALOGUES_DESC");
    }

    static string GetText(BaseNpc person) => person.npcData.talkCount == 0 ? ""
        : $"<color=#F2C27A><b>{person.fancyName}</b></color>\n{string.Join('\n', person.GetSaidRows())}";

    static string GetText(Dialog dialog) => !DialogsManager.triggeredDialogs.Contains(dialog.id) ? ""
        : string.Join('\n', dialog.rows.Select(row =>
            $"<b>{Text.Escape(DialogsManager.GetCharacter(row).name)}:</b> {Texts.Get("Dialogs/" + row.id)}"));
}
