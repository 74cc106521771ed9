namespace Engine;

/// <summary>The 3D figure of a person, creature or monster. An <see cref="Animator"/> on the same object moves it.</summary>
public sealed class Figure : Component
{
    string? definitionName;
    FigureDefinition? definition;

    /// <summary>Name of a figure in content/art/figures.</summary>
    [BodyName]
    public string body = "";

    /// <summary>Replaces the figure's own weapon in the right hand. "none" removes it.</summary>
    public string weapon = "";

    public Colour tint = Colour.White;

    /// <summary>Width in pixels of the outline, of which the inner half is hidden behind the figure; 0 for none.</summary>
    public float outlineWidth;
    public Colour outlineColour = Colour.White;

    /// <summary>From 0 (whole) to 1 (gone). The figure burns away from its edges.</summary>
    public float dissolve;

    public FigureDefinition Definition
    {
        get
        {
            if (definitionName == body)
                return definition!;
            definitionName = body;
            if (FigureDefinition.Find(body) == null)
                Log.Error($"'{name}': there is no figure '{body}' in content/art/figures. A default figure is shown instead.");
            return definition = FigureDefinition.Find(body) ?? FigureDefinition.Fallback;
        }
    }

    public void ShowOutline(Colour colour, float width) => (outlineColour, outlineWidth) = (colour, width);
    public void HideOutline() => outlineWidth = 0;

    public Tween Dissolve(float seconds = 1.6f) => Tween.Value(this, () => dissolve, value => dissolve = value, 1, seconds);
}
