namespace Legacy;

/// <summary>English texts for the old tables. They are added to the game's texts only when the tables are displayed.</summary>
public static class OldTexts
{
    const string Artifacts = """
        [Artifact]
        Not found yet = Nobody has found it yet.
        Grand1Desc = It shares its strength: {0}%.
        Grand2Desc = It whispers of weak spots: {0}%.
        Grand3Desc = It remembers old lessons: {0}%.
        Grand4Desc = It turns blows aside: {0}%.
        1Desc = The blacksmith gave it away. He won't say why.
        2Desc = The second of twelve. It hums near the first.
        3Desc = It fits between the second and the fourth.
        4Desc = Cold on Mondays.
        5Desc = Somebody has polished it for years.
        6Desc = Half of the set, and the better half.
        7Desc = It's lighter than it looks.
        8Desc = It looks lighter than it is.
        9Desc = The one that everybody forgets.
        10Desc = It points north, or to the eleventh.
        11Desc = Lonely without the twelfth.
        12Desc = The last one. The shelf is full now.
        """;

    public static void Load()
    {
        if (Texts.Exists("Artifact/Not found yet"))
            return;
        var notes = new NoteManager();
        notes.InitNotes();
        Texts.Load(Texts.Fallback, Artifacts.ReplaceLineEndings("\n").Split('\n'));
        Texts.Load(Texts.Fallback, notes.notes.Select(note => $"{note.id} = {note.content.Replace("\n", "\\n")}").Prepend("[Note]"));
    }
}
