namespace Pell2;

/// <summary>A hole in the floor that can have a lid.</summary>
public class FallDownFloor : Component
{
    public enum Type { SEPARATE_LID, ONE_LID }

    /// <summary>Saved for every such floor of a level, under its name.</summary>
    public class FallDownFloorData
    {
        public bool isLidClosed;
    }

    static readonly Vector3 OpenAngles = new(88, 0, 0);

    public Type type;
    [Inline] public FallDownFloorData fallDownFloorData = new();
    public GameObject? destinationTransform;
    public GameObject? lidOpenedGo, lidClosedGo;

    protected override void OnFirstFrame() => ShowLid(fallDownFloorData.isLidClosed, seconds: 0);

    public void OpenLid() => ShowLid(isClosed: false, seconds: 0.8f);
    public void CloseLid() => ShowLid(isClosed: true, seconds: 0.8f);

    public void UpdateStateAfterLoad(FallDownFloorData saved)
    {
        fallDownFloorData = saved;
        ShowLid(saved.isLidClosed, seconds: 0);
    }

    void ShowLid(bool isClosed, float seconds)
    {
        if (type == Type.SEPARATE_LID)
        {
            lidOpenedGo?.SetActive(!isClosed);
            lidClosedGo?.SetActive(isClosed);
            fallDownFloorData.isLidClosed = isClosed;
        }
        else if (lidOpenedGo != null)
        {
            Transform lid = lidOpenedGo.transform;
            Tween.StopAll(lid);
            Vector3 angles = isClosed ? Vector3.Zero : OpenAngles;
            if (seconds == 0)
                (lid.localAngles, fallDownFloorData.isLidClosed) = (angles, isClosed);
            else
                lid.TurnLocallyTo(angles, seconds).Then(() => fallDownFloorData.isLidClosed = isClosed);
        }
    }
}

public class FallDownFloorLidLever : SpringLever
{
    public FallDownFloor fallDownFloor;
    public bool showHearText = true;

    protected override void Pulled()
    {
        if (fallDownFloor.fallDownFloorData.isLidClosed)
            fallDownFloor.OpenLid();
        else
            fallDownFloor.CloseLid();
        if (showHearText)
            FloatingTextManager.Say("Dynamic/You hear a loud sound.");
    }
}
