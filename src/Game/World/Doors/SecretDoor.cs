namespace Pell2;

/// <summary>A piece of wall that moves away permanently. A tap only shows a hint; switches or puzzles open it.</summary>
public class SecretDoor : Component
{
    public enum OpenDirection { VERTICAL, HORIZONTAL, PROCEDURAL, VERTICAL_DOWN }

    /// <summary>Saved for every secret door of a level, under its name.</summary>
    public class SecretDoorData
    {
        public bool isOpened;
        public bool isMoving;
    }

    const float OffsetUp = 3.8f, OffsetDown = -15;

    public string clickText = "Something strange...";
    public float moveTime = 3.5f;
    public float moveAmount;
    public float proceduralMoveInsideAmount = 0.4f;
    public int waitTime;
    public OpenDirection openDirection;
    public SecretDoorData secretDoorData = new();
    public bool isExcludedFromStats;

    /// <summary>Stays at the original position when the wall moves.</summary>
    public Effect? openingDustParticleSystem;
    [SoundName] public string openSound = "doors/secret wall";

    Vector3 closedPosition;

    protected override void OnCreated() => closedPosition = transform.localPosition;

    Vector3 OpenPosition => closedPosition + openDirection switch
    {
        OpenDirection.HORIZONTAL => Vector3.Zero,
        OpenDirection.VERTICAL_DOWN => new(0, moveAmount == 0 ? OffsetDown : moveAmount, 0),
        _ => new(0, OffsetUp, 0),
    };

    public void Open()
    {
        AudioManager2.PlayAt(this, openSound);
        (secretDoorData.isOpened, secretDoorData.isMoving) = (true, true);
        GameEvents.Raise(new Opened(name));
        if (openDirection == OpenDirection.PROCEDURAL)
            transform.MoveBy(-transform.right * proceduralMoveInsideAmount, moveTime / 4).Then(Slide);
        else
            Slide();
        openingDustParticleSystem?.gameObject.SetParent(gameObject.parent);
        openingDustParticleSystem?.Play();
    }

    void Slide() => transform.MoveLocallyTo(OpenPosition, moveTime).Then(() =>
    {
        secretDoorData.isMoving = false;
        MakePassable();
    });

    /// <summary>Opens without animation or sound after loading.</summary>
    public void SetToOpenedState()
    {
        secretDoorData.isOpened = true;
        transform.localPosition = OpenPosition;
        MakePassable();
    }

    /// <summary>Makes the whole cell passable, even if the wall still covers a part of it.</summary>
    void MakePassable()
    {
        foreach (Collider collider in gameObject.GetAllBelow<Collider>())
            (collider.isTrigger, collider.blocksAgents) = (true, false);
        gameObject.tag = "";
    }

    protected override void OnWorldTap()
    {
        if (clickText == "" || secretDoorData.isOpened || !WorldTap.IsInRange(this))
            return;
        FloatingTextManager.SayText(Texts.Get("UI/" + clickText));
    }
}
