namespace Pell2;

/// <summary>Scenery with a text. If there are several texts, each tap shows the next one, and the last one is repeated.</summary>
public class DecorationClick : Component, ITapRange, IStaticObject
{
    public float TapRange => 7;

    [TextTerm] public List<string> descriptions = [];
    public float showTimeInSeconds = 1.5f;

    /// <summary>The last text asks for something that this quest is about. It is left out once the quest's goals are reached.</summary>
    [QuestId] public int lastTextUntilQuest;

    /// <summary>If empty, the default sound for scenery is played.</summary>
    [SoundName] public string tapSound = "";

    /// <summary>Dialog that every tap starts instead of a text.</summary>
    [DialogId] public int dialogId;

    /// <summary>A tap counts as a found note of this quest.</summary>
    [QuestId] public int sideQuestId;
    public int sideQuestNoteId;

    int index;

    /// <summary>Position of the party when it read the last text.</summary>
    public Vector3? readFrom { get; private set; }

    protected override void OnWorldTap()
    {
        if (!WorldTap.IsInRangeOrNotify(this))
            return;
        if (sideQuestNoteId != 0)
            Game.sideQuestManager.SetNoteToFound(sideQuestId, sideQuestNoteId);
        if (dialogId != 0)
        {
            DialogsManagerUi.instance!.OpenDialogPanel(dialogId, fromClick: true);
            return;
        }
        int last = descriptions.Count - (Game.sideQuestManager.GetById(lastTextUntilQuest)?.IsGoalsReached() == true ? 2 : 1);
        index = Math.Min(index, last);
        if (Get<DecorationDroppable>() is { insertedItem: { } item })
            FloatingTextManager.SayText(item.GetColoredName(), showTimeInSeconds);   // the text describes an empty place
        else
            FloatingTextManager.Say(descriptions[index], showTimeInSeconds);
        if (index == last)
            readFrom = Game.playerObject.transform.position;
        index++;
        if (tapSound != "")
            AudioManager2.PlayAt(this, tapSound);
        else
            AudioManager2.DecorativeElelmentClick();
    }
}

/// <summary>Scenery in which one item fits. The item opens a door or leads to another level.</summary>
public class DecorationDroppable : Component, IItemTarget
{
    [ItemId] public int requiredItemId;
    public Door? targetDoor;
    public SecretDoor? targetSecretDoor;

    /// <summary>The inserted item, visible once the door is open.</summary>
    public GameObject? fittedGo;

    /// <summary>Set if it leads to another level instead of opening a door.</summary>
    [SceneName] public string levelName = "";
    public string startingPointName = "";

    public ItemTargetKind itemTargetKind => ItemTargetKind.Decoration;

    /// <summary>Null if the place is still empty.</summary>
    public Item? insertedItem => fittedGo?.activeSelf == true ? ItemManager.Catalogue.GetItemById(requiredItemId) : null;

    protected override void OnFirstFrame() => fittedGo?.SetActive(Passage.IsOpen(targetDoor, targetSecretDoor));

    public bool UseItem(Item item)
    {
        if (item.id != requiredItemId)
        {
            FloatingTextManager.Say("UI/This item won't fit.");
            return false;
        }
        if (levelName != "")
        {
            Game.LevelChangeFromPlayerMovement(levelName, startingPointName);
            return GameManager.IsLevelChanging;
        }
        if (!Passage.Open(targetDoor, targetSecretDoor))
        {
            FloatingTextManager.Say("UI/Nothing happened.");
            return false;
        }
        fittedGo?.SetActive(true);
        FloatingTextManager.Say("UI/The item fits, you hear the sound of an opening door.", 2);
        return true;
    }
}
