namespace Pell2;

// The rows that a character says, and their actions. The texts are "NpcTalk/KEY/Line1", "Line2" and so on.
public partial class BaseNpc
{
    /// <summary>Includes rows that only have an action and no text.</summary>
    public int numberOfTalkRows
    {
        get
        {
            int last = talkActions.Keys.DefaultIfEmpty().Max();
            while (Texts.Exists(GetTerm(last + 1)))
                last++;
            return last;
        }
    }

    public bool HasNextRow() => npcData.currentTalkRow <= numberOfTalkRows;

    /// <summary>Performs the action of the current row and returns its text. If the action fails (full bag), the row is repeated next time.</summary>
    public string GetCurrentTalkRow()
    {
        NpcData data = npcData;
        int row = Math.Clamp(data.currentTalkRow, 1, Math.Max(1, numberOfTalkRows));
        data.currentTalkRow = row;
        if (!talkActions.TryGetValue(row, out TalkAction? action) || action.Perform())
            data.currentTalkRow++;
        return GetRow(row);
    }

    /// <summary>All rows said so far, for the dialogue log.</summary>
    public IEnumerable<string> GetSaidRows() =>
        Enumerable.Range(1, Math.Clamp(npcData.currentTalkRow - 1, 0, numberOfTalkRows)).Select(GetRow).Where(row => row != "");

    /// <summary>The last row, which is repeated at every later visit.</summary>
    public string GetLastRow() => GetRow(numberOfTalkRows);

    string GetRow(int row) => Texts.Exists(GetTerm(row)) ? Texts.Get(GetTerm(row)) : "";

    string GetTerm(int row) => $"NpcTalk/{key}/Line{row}";
}
