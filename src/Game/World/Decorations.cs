namespace Pell2;

/// <summary>Scenery that has something to say. With several texts, each tap brings the next one, and the last one stays.</summary>
public class DecorationClick : Component, ITapRange, IStandsStill
{
    public float TapRange => 7;

    [TextTerm] public List<string> descriptions = [];
    public float showTimeInSeconds = 1.5f;

    /// <summary>For what rings or hums. All else answers with the sound of a touch.</summary>
    [SoundName] public string tapSound = "";

    /// <summary>The party talks about it, every time.</summary>
    [DialogId] public int dialogId;

    /// <summary>What it says is a note for this quest.</summary>
    [QuestId] public int sideQuestId;
    public int sideQuestNoteId;

    int index;

    protected override void OnWorldTap()
    {
        if (!WorldTap.ReachesOrSaysSo(this))
            return;
        if (sideQuestNoteId != 0)
            Game.sideQuestManager.SetNoteToFound(sideQuestId, sideQuestNoteId);
        if (dialogId != 0)
        {
            DialogsManagerUi.instance!.OpenDialogPanel(dialogId, fromClick: true);
            return;
        }
        FloatingTextManager.Say(descriptions[index], showTimeInSeconds);
        index = Math.Min(index + 1, descriptions.Count - 1);
        if (tapSound != "")
            AudioManager2.PlayAt(this, tapSound);
        else
            AudioManager2.DecorativeElelmentClick();
    }
}

/// <summary>A gap in the scenery into which one thing fits. It opens a way.</summary>
public class DecorationDroppable : Component, IItemTarget
{
    [ItemId] public int requiredItemId;
    public Door? targetDoor;
    public SecretDoor? targetSecretDoor;

    /// <summary>The thing in its place, seen once it is there.</summary>
    public GameObject? fittedGo;

    /// <summary>Or it leads to another level.</summary>
    [SceneName] public string levelName = "";
    public string startingPointName = "";

    public ItemTargetKind itemTargetKind => ItemTargetKind.Decoration;

    protected override void OnFirstFrame() => fittedGo?.SetActive(Passage.IsOpen(targetDoor, targetSecretDoor));

    public bool UseItem(Item dropped)
    {
        if (dropped.id != requiredItemId)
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
