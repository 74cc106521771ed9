namespace Engine;

/// <summary>The elements that screens are written with, and what each is made of. docs/screens.md shows them all.</summary>
static class WidgetKinds
{
    static readonly Dictionary<string, Action<GameObject>> kinds = new()
    {
        // ---- Frames ----
        ["Canvas"]     = item => item.Make(new(), new Canvas()),
        ["Box"]        = item => item.Make(new()),
        ["Backdrop"]   = item => item.Make(Filling(), new Fader(), new Shade { tint = Colour.Black.WithAlpha(0.5f), takesHits = true }),
        ["Page"]       = item => item.Make(Filling(12), new Fader(), new Plate { skin = "page" }, new TitleRow { side = 48, height = 129 }),
        ["Panel"]      = item => item.Make(Sized(888, 600), new Fader(), new Plate { skin = "panel" }, new TitleRow()),
        ["Popup"]      = item => item.Make(new() { size = new(480, 0), fit = Fit.Height }, new Fader(), new Plate { skin = "popup" }, Column(12, 30)),

        // ---- Order ----
        ["Row"]        = item => item.Make(new(), new LayoutGroup { way = LayoutGroup.Way.Row, spacing = new(12) }),
        ["Column"]     = item => item.Make(new(), new LayoutGroup { way = LayoutGroup.Way.Column, spacing = new(12) }),
        ["Grid"]       = item => item.Make(new(), new LayoutGroup { way = LayoutGroup.Way.Grid, spacing = new(6) }),
        ["ScrollArea"] = item => item.Make(new() { clips = true }, new ScrollArea()),
        ["Line"]       = item => item.Make(Sized(600, 1.5f), new Shade { tint = Colour.Parse("B98A4A90"), fadeTo = Colour.Parse("B98A4A00"), fades = Shade.Way.Ends }),

        // ---- Things to see ----
        ["Text"]       = item => item.Make(new(), new Text()),
        ["Picture"]    = item => item.Make(new(), new Picture()),
        ["Shade"]      = item => item.Make(new(), new Shade()),
        ["Plate"]      = item => item.Make(new(), new Plate()),
        ["Bar"]        = item => item.Make(Sized(300, 24), new Bar()),
        ["Badge"]      = item => item.Make(new() { anchor = Anchor.TopRight, pivot = new(0.5f), size = new(18), ignoresLayout = true }, new Plate { skin = "badge", takesHits = false }),

        // ---- Things to press ----
        ["Button"]     = item => item.Make(Sized(240, 60), new Plate { skin = "button" }, new Button(), Line(12, 12)),
        ["Close"]      = item =>
        {
            item.Make(new() { anchor = Anchor.TopRight, position = new(-42, -24), size = new(54), ignoresLayout = true },
                new Plate { skin = "button" }, new Button { key = "Escape" }, Line(9, 0));
            item.Get<Button>()!.sign = "Signs/close";
        },
        ["Tab"]        = item =>
        {
            item.Make(new() { size = new(0, 54), fit = Fit.Width }, new Plate { skin = "tab" }, new Button(), Line(24, 12));
        },
        ["ListRow"]    = item =>
        {
            item.Make(Sized(480, 69), new Plate { skin = "row" }, new Button(), Line(18, 18));
            item.Get<Button>()!.Label.align = TextAlign.Left;
        },
        ["Slot"]       = item => item.Make(Sized(96, 96), new Slot()),
        ["Slider"]     = item => item.Make(Sized(330, 48), new Plate { skin = "slider" }, new Slider()),
        ["Toggle"]     = item => item.Make(Sized(48, 48), new Plate { skin = "toggle" }, new Toggle()),
        ["DropDown"]   = item => { item.Make(Sized(330, 48), new Plate { skin = "choice" }, new DropDown()); AddLabel(item, 48); },
        ["InputField"] = item => { item.Make(Sized(330, 48), new Plate { skin = "field" }, new InputField()); AddLabel(item, 15); },
    };

    public static void Register()
    {
        foreach (var (element, make) in kinds)
            ElementKinds.Add(element, make);
    }

    /// <summary>The same object that an element of this name in a scene file makes.</summary>
    public static GameObject Build(string element, GameObject parent)
    {
        var item = new GameObject(element);
        kinds[element](item);
        item.SetParent(parent, keepWorldPlace: false);
        return item;
    }

    static void Make(this GameObject item, Widget widget, params Component[] parts)
    {
        item.Add(widget);
        foreach (Component part in parts)
            item.Add(part);
    }

    /// <summary>Adds a child with one component, and answers that component.</summary>
    public static T AddPart<T>(this GameObject parent, string name, Widget widget, T part) where T : Component
    {
        var item = new GameObject(name);
        item.Make(widget, part);
        item.SetParent(parent, keepWorldPlace: false);
        return part;
    }

    static Widget Sized(float width, float height) => new() { size = new(width, height) };
    static Widget Filling(float margin = 0) => new() { anchor = Anchor.Fill, margin = new(margin) };

    static LayoutGroup Column(float spacing, float padding) =>
        new() { way = LayoutGroup.Way.Column, spacing = new(spacing), padding = new(padding), stretches = true };

    /// <summary>The inside of buttons: a sign, words and whatever else, side by side.</summary>
    static LayoutGroup Line(float padding, float spacing) =>
        new() { way = LayoutGroup.Way.Row, spacing = new(spacing), padding = new(padding, 0, padding, 0), align = Anchor.Center, stretches = true };

    static void AddLabel(GameObject item, float right) =>
        item.AddPart("label", new() { anchor = Anchor.Fill, margin = new(18, 0, right, 0) }, new Text { middle = true, singleLine = true });
}
