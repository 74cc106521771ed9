namespace Pell2;

/// <summary>Levers that open a door in one order only. Once all are down they are judged, and spring back.</summary>
public class SwitchPuzzle : Component
{
    public List<int> correctOrder = [];
    public Door door;

    readonly List<int> currentOrder = [];
    SwitchPuzzleChild[] childs = [];

    protected override void OnFirstFrame() => childs = [.. gameObject.GetAllBelow<SwitchPuzzleChild>()];

    public void Pulled(int lever)
    {
        currentOrder.Add(lever);
        if (currentOrder.Count < childs.Length)
            return;
        if (currentOrder.SequenceEqual(correctOrder))
        {
            door.Open();
            FloatingTextManager.Say("Dynamic/You hear the sound of an opening door.", 2);
            return;
        }
        FloatingTextManager.Say("Dynamic/You hear moving gears, but the door is still closed.", 2.5f);
        AudioManager2.PlayAt(this, "devices/wrong lever");
        foreach (SwitchPuzzleChild child in childs)
            child.Reset();
        currentOrder.Clear();
    }
}

public class SwitchPuzzleChild : Component
{
    const float TurnSeconds = 0.3f;
    static readonly Vector3 DownPose = new(-35, 0, 0), UpPose = new(35, 0, 0);

    public int id;
    public GameObject lever;

    SwitchPuzzle puzzleParent;
    bool isPulled;

    protected override void OnCreated()
    {
        puzzleParent = gameObject.GetInParents<SwitchPuzzle>()!;
        lever.transform.localAngles = UpPose;
    }

    protected override void OnWorldTap()
    {
        if (!WorldTap.Reaches(this))
            return;
        if (puzzleParent.door.doorData.isOpened)
            FloatingTextManager.Say("Dynamic/The door is already opened.", 2);
        if (isPulled || puzzleParent.door.doorData.isOpened)
            return;
        isPulled = true;
        AudioManager2.PlayAt(this, "world/lever");
        lever.transform.TurnLocallyTo(DownPose, TurnSeconds).Then(() => puzzleParent.Pulled(id));
    }

    public void Reset() => lever.transform.TurnLocallyTo(UpPose, TurnSeconds).Then(() => isPulled = false);
}

/// <summary>Levers that have to be down at the same time, and each of them springs back.</summary>
public class SwitchPuzzleTimeBased : Component
{
    public Door doorToOpen;

    SwitchPuzzleTimeBasedChild[] childs = [];

    protected override void OnFirstFrame() => childs = [.. gameObject.GetAllBelow<SwitchPuzzleTimeBasedChild>()];

    public void Pulled()
    {
        if (doorToOpen.doorData.isOpened)
            return;
        if (!childs.All(child => child.isPulled))
        {
            FloatingTextManager.Say("Dynamic/You hear moving gears, but the door is still closed.", 2.5f);
            return;
        }
        doorToOpen.Open();
        FloatingTextManager.Say("Dynamic/You hear the sound of an opening door.");
    }
}

public class SwitchPuzzleTimeBasedChild : Component
{
    const float MoveSeconds = 0.3f, Depth = 0.118f;

    /// <summary>Until it springs back.</summary>
    public float resetTime = 2;
    public GameObject lever;

    SwitchPuzzleTimeBased puzzleParent;

    public bool isPulled { get; private set; }

    protected override void OnCreated()
    {
        puzzleParent = gameObject.GetInParents<SwitchPuzzleTimeBased>()!;
        lever.transform.localPosition = new(0, 0, Depth);
    }

    protected override void OnWorldTap()
    {
        if (!WorldTap.Reaches(this))
            return;
        if (puzzleParent.doorToOpen.doorData.isOpened)
            FloatingTextManager.Say("Dynamic/The door is already opened.", 2);
        if (isPulled || puzzleParent.doorToOpen.doorData.isOpened)
            return;
        isPulled = true;
        AudioManager2.PlayAt(this, "world/lever");
        lever.transform.MoveLocallyTo(new(0, 0, -Depth), MoveSeconds).Then(puzzleParent.Pulled);
        CallLater(Reset, resetTime);
    }

    /// <summary>Behind an open door it stays down.</summary>
    void Reset()
    {
        if (puzzleParent.doorToOpen.doorData.isOpened)
            return;
        isPulled = false;
        AudioManager2.PlayAt(this, "world/lever");
        lever.transform.MoveLocallyTo(new(0, 0, Depth), MoveSeconds);
    }
}
