using System.Text;

namespace Legacy;

public sealed class Note
{
    public enum NoteType { STORY, PUZZLE }

    public int id;
    public NoteType noteType;
    public string content = "";

    public Note() { }
    public Note(int id, NoteType noteType, string content) => (this.id, this.noteType, this.content) = (id, noteType, content);
}

/// <summary>Old notes about levers and puzzles, and the page with all found notes.</summary>
public sealed class NoteManager
{
    const int NoteCount = 21;

    static readonly (string heading, string body)[] noteTexts =
    [
        ("Tombs of the Cruel Wolf", "Third day in this damned dungeon and still haven’t found the entrance to the next level. Some of the skeletons are immune to fire damage."),
        ("Tombs of the Cruel Wolf", "Now I'm sure the last lever to pull is the first one from the left. I hope I can find out the remaining ones soon and then I can take all the treasure!"),
        ("Tombs of the Cruel Wolf Level 2", "I heard about a room full of treasure chests. The stranger also told me about some levers. The third one to pull is the third from the left."),
        ("Pits of the Cursed Queen", "The blood is red, the snow is white."),
        ("Tombs of the Cruel Wolf", "!... the first one to pull is the second lever..."),
        ("The Cursed Labyrinth", "!I have no other chance, the trees of memories all have burned down to ashes in that massacre. I am forced to call the engraved writings to mind and try to unriddle the long gone medium's words...  She carved hints about the things what I am searching for. It's so obscure... This one might be rigid yet fragile, and a symbol... a symbol of our greatest treasure which has a tricky nature. It shows again and again how it passes judgement inexorably upon all of us."),
        ("The Cursed Labyrinth", "!Something that spring up to nourish their spirit at times, when other beings damp off in the breathless, muggy deepness - and they disappear, when the invader beasts get too close and destroy their secret nets."),
        ("The Cursed Labyrinth", "!The Souls are thirsty for their arch-rivals' hushed, numbed hearts - whom they call the monstrous Sons of Orcus. An eye for an eye..."),
        ("The Cursed Labyrinth", "!They are craving for the gifts of the hollowed heart of Mother Earth. They're amazed by their iridescent glory."),
        ("The Cursed Labyrinth", "!Dhorodynne's faded history tells that many doors are closed forever by hidden runes of the souls of ancient heroes, who had protected their failing provinces. What kind of power could defy their rails?"),
        ("The Cursed Labyrinth", "!I sense the presence of unknown magic all over here... I'm trying to find a way out from these cursed corridors, but the dungeon hardly lets its pilgrims loose. Our scratches are vanished, and we are shadowed by hords of savage ogres. But the worse beings around here those decaying zombies. Whatever they were before, they're sly enough and figure out our moves."),
    ];

    public readonly List<Note> notes = [];
    readonly StringBuilder stringBuilder = new();
    int cachedElementCount = -1;
    string cachedString = "";

    /// <summary>The first note is part of the story, the others are hints for puzzles. Most of them have no text.</summary>
    public void InitNotes()
    {
        for (int id = 1; id <= NoteCount; id++)
        {
            Note.NoteType type = id == 1 ? Note.NoteType.STORY : Note.NoteType.PUZZLE;
            string colour = id == 1 ? "0875FF" : "0C9A03";
            notes.Add(new(id, type, id > noteTexts.Length ? ""
                : $"<size=18><color=#{colour}>{noteTexts[id - 1].heading}</color></size>\n{noteTexts[id - 1].body}"));
        }
    }

    public Note? GetById(int id) => notes.Find(note => note.id == id);

    public void InvalidateCache() => (cachedElementCount, cachedString) = (-1, "");

    /// <summary>The number of found notes never decreases, so the cached text is valid until it increases.</summary>
    public string GetAllFound(List<int> found)
    {
        if (cachedElementCount >= found.Count)
            return cachedString;
        cachedElementCount = found.Count;
        if (found.Count == 0)
            return cachedString = $"<color=#BABABA>{Texts.Get("Dynamic/You didn't found any notes yet.")}</color>";
        stringBuilder.Clear();
        foreach (int id in found)
            if (GetById(id) != null)
                stringBuilder.Append(Texts.Get($"Note/{id}")).Append("\n\n");
        return cachedString = stringBuilder.Replace("<size=18>", "").Replace("</size>", "").ToString();
    }
}
