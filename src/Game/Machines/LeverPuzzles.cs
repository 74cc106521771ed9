namespace Pell2;

/// <summary>Levers that open a door if they are pulled in the right order. After a wrong order, all of them spring back.</summary>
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

/// <summary>One of several levers that open a door together.</summary>
public abstract class PuzzleLever : Component
{
    public GameObject lever;

    public bool isPulled { get; protected set; }

    protected abstract Door Door { get; }
    protected abstract void PullDown();
    protected abstract void ShowDown();

    /// <summary>After loading, the levers of an open door are still down.</summary>
    protected override void OnFirstFrame()
    {
        if (Door.doorData.isOpened)
            ShowDown();
    }

    protected override void OnWorldTap()
    {
        if (!WorldTap.IsInRangeOrNotify(this))
            return;
        if (Door.doorData.isOpened)
        {
            FloatingTextManager.Say("Dynamic/The door is already opened.", 2);
            return;
        }
        if (isPulled)
            return;
        isPulled = true;
        AudioManager2.PlayAt(this, "world/lever");
        PullDown();
    }
}

public class SwitchPuzzleChild : PuzzleLever
{
    const float TurnSeconds = 0.3f;
    static readonly Vector3 DownPose = new(-35, 0, 0), UpPose = new(35, 0, 0);

    public int id;

    SwitchPuzzle puzzleParent;

    protected override Door Door => puzzleParent.door;

    protected override void OnCreated()
    {
        puzzleParent = gameObject.GetInParents<SwitchPuzzle>()!;
        lever.transform.localAngles = UpPose;
    }

    protected override void PullDown() => lever.transform.TurnLocallyTo(DownPose, TurnSeconds).Then(() => puzzleParent.Pulled(id));
    protected override void ShowDown() => lever.transform.localAngles = DownPose;

    public void Reset() => lever.transform.TurnLocallyTo(UpPose, TurnSeconds).Then(() => isPulled = false);
}

/// <summary>Levers that open a door if all of them are down at the same time. Each lever springs back after a while.</summary>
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
            FloatingTextManager.SayBelow("Dynamic/OneLeverDown", 2.5f);
            return;
        }
        doorToOpen.Open();
        FloatingTextManager.Say("Dynamic/You hear the sound of an opening door.");
    }
}

public class SwitchPuzzleTimeBasedChild : PuzzleLever
{
    const float MoveSeconds = 0.3f, Depth = 0.118f;

    /// <summary>Seconds until the lever springs back.</summary>
    public float resetTime = 2;

    SwitchPuzzleTimeBased puzzleParent;

    protected override Door Door => puzzleParent.doorToOpen;

    protected override void OnCreated()
    {
        puzzleParent = gameObject.GetInParents<SwitchPuzzleTimeBased>()!;
        lever.transform.localPosition = new(0, 0, Depth);
    }

    protected override void PullDown()
    {
        lever.transform.MoveLocallyTo(new(0, 0, -Depth), MoveSeconds).Then(puzzleParent.Pulled);
        CallLater(Reset, resetTime);
    }

    protected override void ShowDown() => lever.transform.localPosition = new(0, 0, -Depth);

    /// <summary>Does nothing if the door is open: the lever stays down.</summary>
    void Reset()
    {
        if (Door.doorData.isOpened)
            return;
        isPulled = false;
        AudioManager2.PlayAt(this, "world/lever");
        lever.transform.MoveLocallyTo(new(0, 0, Depth), MoveSeconds);
    }
}
