namespace Pell2;

/// <summary>Stones that the party throws or puts down.</summary>
public class ItemProjectileManager : Component
{
    public const int Rock = 7105;
    public const float ThrowHeight = 2.3f;
    const float LowThrowOffset = 1.3f, SideOffset = 1.7f, MaxAimDistance = 8, HeightAbovePlate = 2;

    /// <summary>Part of the name of bars and gratings: stones can be thrown through them.</summary>
    const string PassableNamePart = "ThrowTrough";

    public static ItemProjectileManager? instance;

    public Template rockProjectileTemplate;

    protected override void OnCreated() => Singleton.KeepFirst(this, ref instance);

    public static bool IsPassable(GameObject obstacle) => obstacle.name.Contains(PassableNamePart);

    /// <summary>
    /// Throws a stone ahead from the left, the middle or the right, depending on the pointer. Puts it down instead if the pointer is low or
    /// on a pressure plate, or if the party looks down.
    /// </summary>
    public void ThrowRock(Vector2 pointer)
    {
        Transform party = Game.playerObject.transform;
        Vector2 aim = pointer / Screen.size;
        bool isLow = aim.Y < 0.2f;
        Vector3 start = party.position with { Y = ThrowHeight - (isLow ? LowThrowOffset : 0) } + party.forward * 0.5f
            + party.right * (aim.X switch { < 0.4f => -SideOffset, > 0.6f => SideOffset, _ => 0 });

        GameObject? plate = PlateUnder(pointer);
        if (plate != null)
            start = plate.transform.position + new Vector3(0, HeightAbovePlate, 0);

        ItemProjectile rock = rockProjectileTemplate.Copy(null).Get<ItemProjectile>()!;
        rock.transform.position = start;
        if (isLow || plate != null || GridMovement.instance!.isLookingDown)
            rock.PlaceDown();
        else
            rock.StartMove(party.forward);
    }

    /// <summary>Finds a plate behind one grating as well.</summary>
    static GameObject? PlateUnder(Vector2 pointer)
    {
        var (from, direction) = Camera.Main!.ScreenToRay(pointer);
        foreach (Hit hit in Runtime.Current.Space.RaycastAll(from, direction, MaxAimDistance, ~(1 << Layers.Party)).Take(2))
            if (hit.gameObject.GetInParents<PressurePlateCommon>() is { } plate)
                return plate.gameObject;
            else if (!IsPassable(hit.gameObject))
                return null;
        return null;
    }
}

/// <summary>Flies straight ahead until it hits something or reaches its maximum distance, then falls down. It can be picked up again.</summary>
public class ItemProjectile : Component, ITapRange
{
    public const float FarthestThrow = 18;
    const float LandingSpeed = 4, ReboundSpeed = 1.6f, SideOffset = 0.7f;

    public float TapRange => WorldTap.NextCellRange;

    public float speed = 8;
    public float maximumFlyAmount = FarthestThrow;

    bool isMoving, hasPressed;
    Vector3 startedAt, forward;

    RigidBody Body => Get<RigidBody>()!;

    protected override void OnCreated() => Body.touched = Press;

    public void StartMove(Vector3 direction)
    {
        (isMoving, startedAt, forward) = (true, transform.position, direction);
        Body.isKinematic = true;
        AudioManager2.PlayAt(this, "devices/throw");
    }

    public void PlaceDown() => FallDown(Vector3.Zero);

    protected override void OnFrame()
    {
        if (!isMoving)
            return;
        transform.position += forward * (speed * GameTime.delta);
        if (Vector3.Distance(transform.position, startedAt) > maximumFlyAmount)
            FallDown(forward * LandingSpeed);
    }

    void FallDown(Vector3 push)
    {
        isMoving = false;
        Get<Collider>()!.isTrigger = false;
        Body.Push(push);
    }

    protected override void OnTriggerEnter(GameObject other)
    {
        if (!isMoving || other.tag is not ("wall" or "door" or "enemy") || other.tag != "enemy" && ItemProjectileManager.IsPassable(other))
            return;
        AudioManager2.PlayAt(this, "devices/rock lands");
        Press(other);
        Vector3 sideways = Vector3.Cross(Vector3.UnitY, forward) * GameRandom.Range(-SideOffset, SideOffset);   // spreads several stones
        FallDown(forward * -ReboundSpeed + sideways);
    }

    /// <summary>Pushes a wall plate once, either in flight or while falling.</summary>
    void Press(GameObject obstacle)
    {
        if (hasPressed || obstacle.Get<WallPressurePlate>() is not { } plate)
            return;
        hasPressed = true;
        plate.ItemHit();
    }

    protected override void OnWorldTap()
    {
        if (!isMoving && WorldTap.IsInRange(this) && Bag.AddItemById(ItemProjectileManager.Rock))
            gameObject.Remove();
    }
}
