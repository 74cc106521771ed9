namespace Pell2;

// What he says, row by row, and what that sets off. His words are the texts "NpcTalk/KEY/Line1" and so on, as many as there are.
public partial class BaseNpc
{
    /// <summary>A row without words only does something.</summary>
    public int numberOfTalkRows
    {
        get
        {
            int last = talkActions.Keys.DefaultIfEmpty().Max();
            while (Texts.Exists(TermOf(last + 1)))
                last++;
            return last;
        }
    }

    public bool HasNextRow() => npcData.currentTalkRow <= numberOfTalkRows;

    /// <summary>
    /// The row that is due, after doing what belongs to it. If that can't be done, as when the bag is full, the same row comes again.
    /// </summary>
    public string GetCurrentTalkRow()
    {
        NpcData memory = npcData;
        int row = Math.Clamp(memory.currentTalkRow, 1, Math.Max(1, numberOfTalkRows));
        memory.currentTalkRow = row;
        if (!talkActions.TryGetValue(row, out TalkAction? action) || action.Perform())
            memory.currentTalkRow++;
        return GetRow(row);
    }

    /// <summary>Everything so far, to be read again.</summary>
    public IEnumerable<string> GetSaidRows() =>
        Enumerable.Range(1, Math.Min(npcData.currentTalkRow - 1, numberOfTalkRows)).Select(GetRow).Where(row => row != "");

    /// <summary>The last row, which everybody hears who comes back.</summary>
    public string GetUsualWords() => GetRow(numberOfTalkRows);

    string GetRow(int row) => Texts.Exists(TermOf(row)) ? Texts.Get(TermOf(row)) : "";

    string TermOf(int row) => $"NpcTalk/{key}/Line{row}";
}
