namespace Engine;

/// <summary>Somebody or something alive. An <see cref="Animator"/> on the same object moves it.</summary>
public sealed class Figure : Component
{
    string? askedFor;
    FigureBody? found;

    /// <summary>A body of content/art/figures.</summary>
    [BodyName]
    public string body = "";

    /// <summary>What it holds in its right hand, in place of the body's own weapon. "none" empties the hand.</summary>
    public string weapon = "";

    public Colour tint = Colour.White;

    /// <summary>A line round the whole figure, in pixels, half of it hidden behind the figure; 0 for none.</summary>
    public float outlineWidth;
    public Colour outlineColour = Colour.White;

    /// <summary>From 0, whole, to 1, gone: it burns away from its edges.</summary>
    public float dissolve;

    public FigureBody Body
    {
        get
        {
            if (askedFor == body)
                return found!;
            askedFor = body;
            if (FigureBody.Find(body) == null)
                Log.Error($"'{name}' has the body '{body}', which content/art/figures lacks. A stranger takes its place.");
            return found = FigureBody.Find(body) ?? FigureBody.Stranger;
        }
    }

    public void ShowOutline(Colour colour, float width) => (outlineColour, outlineWidth) = (colour, width);
    public void HideOutline() => outlineWidth = 0;

    public Tween Dissolve(float seconds = 1.6f) => Tween.Value(this, () => dissolve, value => dissolve = value, 1, seconds);
}
