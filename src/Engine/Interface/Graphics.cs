namespace Engine;

/// <summary>Something that a widget shows. It is read anew for every picture, so its values can change at no cost.</summary>
public abstract class Graphic : Component
{
    bool stopsPointer;

    public Colour tint = Colour.White;

    /// <summary>Not drawn, but its object goes on as before.</summary>
    public bool isHidden;

    /// <summary>Whether the pointer stops here. Pictures and texts that only decorate let it through.</summary>
    public bool takesHits
    {
        get => stopsPointer;
        set { if (stopsPointer != value) { stopsPointer = value; Runtime.Current.Interface.Changed(Stale.Order); } }
    }

    /// <summary>What a player can read on it, marks included.</summary>
    internal virtual string Words => "";

    /// <summary>Everywhere in its rectangle, if it says nothing else.</summary>
    internal virtual bool StopsAt(Vector2 screenPoint) => Get<Widget>()!.Contains(screenPoint);

    protected internal override void OnEnabled() => Runtime.Current.Interface.Changed(Stale.Parts);
}

/// <summary>A painted ground with an edge: the body of panels, buttons and fields. It is painted anew for every size.</summary>
public sealed class Plate : Graphic
{
    public Plate() => takesHits = true;

    /// <summary>A name from the table of skins, such as "panel", "button" or "row".</summary>
    [SkinName]
    public string skin = "panel";
}

/// <summary>A sprite: "Items/Axe_12", "Signs/close".</summary>
public sealed class Picture : Graphic
{
    float share = 1;

    [PictureName]
    public string sprite = "";

    /// <summary>The part of it that shows, from the left, 0 to 1.</summary>
    public float fill { get => share; set => share = Math.Clamp(value, 0, 1); }

    /// <summary>It fills from below instead, with a soft edge, like colour that soaks into paper.</summary>
    public bool fillsUpwards;

    /// <summary>Fills its rectangle; otherwise it keeps its proportions.</summary>
    public bool stretches;
}

/// <summary>What a camera sees, live, inside a panel. The camera names this widget as its <see cref="Camera.target"/>.</summary>
public sealed class CameraView : Graphic;

/// <summary>A plain coloured area, which may run into another colour: half darkness behind a panel, thin lines, warm light.</summary>
public sealed class Shade : Graphic
{
    public enum Way { Right, Down, Ends, Around }

    /// <summary>The colour at its far side. Without one it is the same everywhere.</summary>
    public Colour? fadeTo;

    /// <summary>To the right, downwards, from the middle to both ends of its longer side, or from the middle all around.</summary>
    public Way fades;
}

/// <summary>A shade with a clear place in it, through which the pointer goes, too.</summary>
public sealed class Darkness : Graphic
{
    Vector2 lowerLeft, upperRight;

    public Darkness() => takesHits = true;

    /// <summary>How far the clear place fades into the dark, in units of the canvas.</summary>
    public float softEdge = 30;

    /// <summary>Corners of the clear place, in pixels of the screen.</summary>
    [FilledByCode] public Vector2 low { get => lowerLeft; set => Set(ref lowerLeft, value); }
    [FilledByCode] public Vector2 high { get => upperRight; set => Set(ref upperRight, value); }

    void Set(ref Vector2 corner, Vector2 value)
    {
        if (corner == value)
            return;
        corner = value;
        Runtime.Current.Interface.Changed(Stale.Order);
    }

    public bool Covers(Vector2 screenPoint) => !new ClipArea(low, high).Contains(screenPoint);

    internal override bool StopsAt(Vector2 screenPoint) => base.StopsAt(screenPoint) && Covers(screenPoint);
}

/// <summary>Health, experience, progress: the front jumps, and the lost part follows a little later.</summary>
public sealed class Bar : Graphic
{
    const float WaitBeforeLoss = 0.4f, LossSeconds = 0.7f;

    float share = 1;

    [SkinName]
    public string skin = "health";

    /// <summary>Written in it: "152/186".</summary>
    [FilledByCode]
    public string text = "";

    internal override string Words => text;

    /// <summary>What it is going to gain, in green behind the front.</summary>
    [FilledByCode]
    public float gain;

    /// <summary>Where the part that was just lost still ends.</summary>
    public float lost { get; private set; } = 1;

    /// <summary>0 to 1.</summary>
    public float value
    {
        get => share;
        set
        {
            value = Math.Clamp(float.IsNaN(value) ? 0 : value, 0, 1);
            if (value == share)
                return;
            share = value;
            Tween.StopAll(this);
            if (value >= lost || !isEnabled)
                lost = value;
            else
                Tween.Value(this, () => lost, x => lost = x, value, LossSeconds).After(WaitBeforeLoss).Unscaled();
        }
    }

    /// <summary>Without an animation.</summary>
    public void Jump(float newValue)
    {
        value = newValue;
        Tween.StopAll(this);
        lost = value;
    }
}

/// <summary>A place for one item or skill, with the marks on it. Marks show only above zero.</summary>
public sealed class Slot : Graphic, IHoverable
{
    public Slot() => takesHits = true;

    [PictureName]
    public string sprite = "";

    /// <summary>What belongs here, as a faint outline while it is empty.</summary>
    [PictureName]
    public string emptySprite = "";

    /// <summary>Colours the ground and the edge behind an item.</summary>
    public Colour? rarity;

    public int amount, tier, sockets, filledSockets;

    /// <summary>In fights: the price in action points, the rounds until it is ready, and the key that uses it.</summary>
    public int cost, wait;
    public string keyName = "";

    public bool isChosen, isNew, isRefused, isDimmed;

    /// <summary>A sign across the item: what is going to happen to it.</summary>
    [PictureName]
    public string mark = "";

    public bool isEmpty => sprite == "";
    public bool isTouched { get; private set; }
    internal override string Words => amount > 0 ? Texts.Amount(amount) : "";

    public void PointerEnter() => isTouched = true;
    public void PointerExit() => isTouched = false;
    protected internal override void OnDisabled() => isTouched = false;

    public void Clear()
    {
        (sprite, rarity, keyName, mark) = ("", null, "", "");
        (amount, tier, sockets, filledSockets, cost, wait) = (0, 0, 0, 0, 0, 0);
        (isChosen, isNew, isRefused, isDimmed) = (false, false, false, false);
    }
}
