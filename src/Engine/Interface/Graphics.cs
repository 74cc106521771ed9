namespace Engine;

/// <summary>Visible content of a widget. The renderer reads it in each frame, so its values can change at no cost.</summary>
public abstract class Graphic : Component
{
    public Colour tint = Colour.White;

    /// <summary>Hides only this graphic. Its object stays active.</summary>
    public bool isHidden;

    /// <summary>True if it blocks the pointer. Decorative pictures and texts let it through.</summary>
    public bool takesHits
    {
        get;
        set { if (field != value) { field = value; Runtime.Current.Interface.Changed(DirtyLevel.Order); } }
    }

    /// <summary>The text that it shows, including markup.</summary>
    internal virtual string VisibleText => "";

    /// <summary>True if it blocks the pointer at this point. By default that is its whole rectangle.</summary>
    internal virtual bool StopsAt(Vector2 screenPoint) => Get<Widget>()!.Contains(screenPoint);

    protected internal override void OnEnabled() => Runtime.Current.Interface.Changed(DirtyLevel.Parts);
}

/// <summary>Background with a border, for panels, buttons and fields. It is painted for each size instead of being stretched.</summary>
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
    [PictureName]
    public string sprite = "";

    /// <summary>Visible part of the picture, from the left, 0 to 1.</summary>
    public float fill { get; set => field = Math.Clamp(value, 0, 1); } = 1;

    /// <summary>Fills from the bottom instead of from the left, with a soft edge.</summary>
    public bool fillsUpwards;

    /// <summary>Stretches the picture to the rectangle. Otherwise it keeps its proportions.</summary>
    public bool stretches;
}

/// <summary>Live view of a camera inside a panel. The camera's <see cref="Camera.target"/> refers to this widget.</summary>
public sealed class CameraView : Graphic;

/// <summary>A plain colour or a gradient, for dimmed backgrounds, thin lines and warm light.</summary>
public sealed class Shade : Graphic
{
    public enum Direction { Right, Down, Ends, Around }

    /// <summary>Second colour of the gradient; null for a plain colour.</summary>
    public Colour? fadeTo;

    /// <summary>
    /// Direction of the gradient: to the right, down, from the middle to both ends of the longer side, or from the middle to all sides.
    /// </summary>
    public Direction fades;
}

/// <summary>A dark overlay with a clear rectangle, which also lets the pointer through.</summary>
public sealed class CutoutOverlay : Graphic
{
    public CutoutOverlay() => takesHits = true;

    /// <summary>Width of the soft edge around the clear area, in canvas units.</summary>
    public float softEdge = 30;

    /// <summary>Lower left and upper right corner of the clear area, in screen pixels.</summary>
    [NotSerialized] public Vector2 min { get; set => Set(ref field, value); }
    [NotSerialized] public Vector2 max { get; set => Set(ref field, value); }

    void Set(ref Vector2 corner, Vector2 value)
    {
        if (corner == value)
            return;
        corner = value;
        Runtime.Current.Interface.Changed(DirtyLevel.Order);
    }

    public bool Covers(Vector2 screenPoint) => !new ClipArea(min, max).Contains(screenPoint);

    internal override bool StopsAt(Vector2 screenPoint) => base.StopsAt(screenPoint) && Covers(screenPoint);
}

/// <summary>Bar for health, experience or progress. The value changes at once; the lost part follows a little later.</summary>
public sealed class Bar : Graphic
{
    const float WaitBeforeLoss = 0.4f, LossSeconds = 0.7f;

    [SkinName]
    public string skin = "health";

    /// <summary>Text on the bar, such as "152/186".</summary>
    [NotSerialized]
    public string text = "";

    internal override string VisibleText => text;

    /// <summary>Preview of a gain, as a fraction of the bar, drawn in green after the value.</summary>
    [NotSerialized]
    public float gain;

    /// <summary>End of the part that was just lost, from 0 to 1. It moves towards <see cref="value"/>.</summary>
    public float lost { get; private set; } = 1;

    /// <summary>0 to 1.</summary>
    public float value
    {
        get;
        set
        {
            value = Math.Clamp(float.IsNaN(value) ? 0 : value, 0, 1);
            if (value == field)
                return;
            field = value;
            Tween.StopAll(this);
            if (value >= lost || !isEnabled)
                lost = value;
            else
                Tween.Value(this, () => lost, x => lost = x, value, LossSeconds).After(WaitBeforeLoss).Unscaled();
        }
    } = 1;

    /// <summary>Sets the value without animation.</summary>
    public void SetImmediately(float newValue)
    {
        value = newValue;
        Tween.StopAll(this);
        lost = value;
    }
}

/// <summary>A slot for one item or skill. Numbers are shown only if they are above 0.</summary>
public sealed class Slot : Graphic, IHoverable
{
    public Slot() => takesHits = true;

    [PictureName]
    public string sprite = "";

    /// <summary>Faint outline of what belongs here, shown while the slot is empty.</summary>
    [PictureName]
    public string emptySprite = "";

    /// <summary>Colour of the background and border behind an item.</summary>
    public Colour? rarity;

    public int amount, tier, sockets, filledSockets;

    /// <summary>For fights: cost in action points, remaining cooldown in rounds, and the key that uses the skill.</summary>
    public int cost, wait;
    public string keyName = "";

    public bool isChosen, isNew, isRefused, isDimmed;

    /// <summary>Icon across the item that shows what will happen to it.</summary>
    [PictureName]
    public string mark = "";

    public bool isEmpty => sprite == "";
    public bool isHovered { get; private set; }
    internal override string VisibleText => amount > 0 ? Texts.Amount(amount) : "";

    public void PointerEnter() => isHovered = true;
    public void PointerExit() => isHovered = false;
    protected internal override void OnDisabled() => isHovered = false;

    public void Clear()
    {
        (sprite, rarity, keyName, mark) = ("", null, "", "");
        (amount, tier, sockets, filledSockets, cost, wait) = (0, 0, 0, 0, 0, 0);
        (isChosen, isNew, isRefused, isDimmed) = (false, false, false, false);
    }
}
