namespace Pell2;

/// <summary>Something that somebody asks of the party.</summary>
public class SideQuest
{
    public int id;
    public bool isStarted;
}

public class SideQuestManager
{
    /// <summary>Here the party learns what sockets are for.</summary>
    public const int ArcaneBoxPart2 = 5;

    public List<SideQuest> sideQuests = [];

    public SideQuest? GetById(int id) => sideQuests.Find(quest => quest.id == id);
}
