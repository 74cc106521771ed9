namespace Pell2;

/// <summary>Opens a door when its elements are tapped in the right order. Only the last taps count.</summary>
public class DoorOpenerManager : Component
{
    const int NoteCount = 3;

    public List<int> openOrder = [];
    public Door? doorToOpen;
    public SecretDoor? secretDoorToOpen;

    /// <summary>If set, taps don't count and show the refusal until all notes of this quest are found.</summary>
    [QuestId] public int requiresQuestId;
    [TextTerm] public string refusal = "";

    readonly List<int> currentOrder = [];

    public void ElementClick(int index)
    {
        if (requiresQuestId != 0 && Game.sideQuestManager.GetById(requiresQuestId)!.foundNotes.Count < NoteCount)
        {
            FloatingTextManager.SayBelow(refusal, 4);
            return;
        }

        currentOrder.Add(index);
        if (!currentOrder.TakeLast(openOrder.Count).SequenceEqual(openOrder))
            return;
        if (Passage.Open(doorToOpen, secretDoorToOpen))
            FloatingTextManager.Say("UI/You hear the sound of an opening door.");
    }
}

public class DoorOpenerElement : Component
{
    public enum MoveType { Rotate, Pull }

    public MoveType moveType;
    public DoorOpenerManager doorOpenerManager;
    public int index;
    public float rotateAmount = 4;
    [SoundName] public string tapSound = "";

    Vector3 restPosition, restAngles;

    protected override void OnCreated() => (restPosition, restAngles) = (transform.localPosition, transform.localAngles);

    protected override void OnWorldTap()
    {
        if (!WorldTap.IsInRange(this))
            return;
        Tween.StopAll(transform);
        if (tapSound != "")
            AudioManager2.PlayAt(this, tapSound);
        else
            AudioManager2.UiCommonClick2();
        if (moveType == MoveType.Rotate)
            transform.TurnLocallyTo(restAngles + new Vector3(rotateAmount, 0, 0), 0.2f).Then(() => transform.TurnLocallyTo(restAngles, 0.2f));
        else
            transform.MoveLocallyTo(restPosition - new Vector3(0, 0.1f, 0), 0.2f).With(Ease.QuadInOut)
                .Then(() => transform.MoveLocallyTo(restPosition, 0.2f).With(Ease.QuadInOut));
        doorOpenerManager.ElementClick(index);
    }
}
