namespace Engine;

/// <summary>Something that a widget shows.</summary>
public abstract class Graphic : Component
{
    Colour colour = Colour.White;
    bool isOff;

    public Colour tint { get => colour; set => Set(ref colour, value); }

    /// <summary>Not drawn, but its object goes on as before.</summary>
    public bool isHidden { get => isOff; set => Set(ref isOff, value); }

    /// <summary>Whether the pointer stops here. Pictures and texts that only decorate let it through.</summary>
    public bool takesHits;

    protected void Set<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;
        field = value;
        Runtime.Current.Interface.Changed();
    }
}

/// <summary>A painted ground with an edge: the body of panels, buttons, slots and bars. It is painted anew for every size.</summary>
public sealed class Plate : Graphic
{
    string style = "panel";

    public Plate() => takesHits = true;

    /// <summary>A name from the table of skins, such as "panel", "popup", "button" or "slot".</summary>
    public string skin { get => style; set => Set(ref style, value); }
}

/// <summary>A sprite: "Items/Axe_12", "Signs/close".</summary>
public sealed class Picture : Graphic
{
    string spriteName = "";
    float share = 1;
    bool isStretched;

    [PictureName]
    public string sprite { get => spriteName; set => Set(ref spriteName, value); }

    /// <summary>The part of it that shows, from the left, 0 to 1.</summary>
    public float fill { get => share; set => Set(ref share, Math.Clamp(value, 0, 1)); }

    /// <summary>Fills its rectangle; otherwise it keeps its proportions.</summary>
    public bool stretches { get => isStretched; set => Set(ref isStretched, value); }
}

/// <summary>A plain coloured area, upright or fading to one side.</summary>
public sealed class Shade : Graphic
{
    Colour end = Colour.Clear;
    bool fades;

    /// <summary>Runs from the tint to this colour, from left to right.</summary>
    public Colour fadeTo { get => end; set { fades = true; Set(ref end, value); } }
    public bool isFading => fades;
}

/// <summary>Health, experience, progress: the front jumps, and the lost part follows a little later.</summary>
public sealed class Bar : Graphic
{
    const float WaitBeforeLoss = 0.4f, LossSeconds = 0.7f;

    float share = 1, shownLoss = 1;
    string kind = "health";

    public string skin { get => kind; set => Set(ref kind, value); }

    /// <summary>0 to 1.</summary>
    public float value
    {
        get => share;
        set
        {
            value = Math.Clamp(float.IsNaN(value) ? 0 : value, 0, 1);
            if (value == share)
                return;
            Set(ref share, value);
            Tween.StopAll(this);
            if (value >= shownLoss || !isEnabled)
                lost = value;
            else
                Tween.Value(this, () => lost, x => lost = x, value, LossSeconds).After(WaitBeforeLoss).Unscaled();
        }
    }

    /// <summary>Where the part that was just lost still ends.</summary>
    [FilledByCode]
    public float lost { get => shownLoss; set => Set(ref shownLoss, value); }

    /// <summary>Without an animation.</summary>
    public void Jump(float newValue)
    {
        value = newValue;
        Tween.StopAll(this);
        lost = value;
    }
}
