namespace Engine;

/// <summary>Label of a setting or value. It takes the free width of its row, so that the other widgets end on the right.</summary>
public sealed class Caption : Component
{
    [SerializedName("text"), TextTerm]
    public string? term { get => Label.term; set => Label.term = value; }

    public Text Label
    {
        get
        {
            if (gameObject.Child("caption")?.Get<Text>() is { } label)
                return label;
            label = gameObject.AddPart("caption", new() { size = new(0, 48), grows = true }, new Text { middle = true, singleLine = true });
            label.gameObject.siblingIndex = 0;   // also before widgets that a template has added
            return label;
        }
    }
}
