namespace Engine;

/// <summary>The interface elements of scene files, and the components of each. docs/screens.md lists them.</summary>
static class WidgetFactory
{
    static readonly Dictionary<string, Action<GameObject>> elements = new()
    {
        // ---- Frames ----
        ["Canvas"]     = item => item.Make(new(), new Canvas()),
        ["Box"]        = item => item.Make(new()),
        ["Backdrop"]   = item => item.Make(new() { anchor = Anchor.Fill }, new Fader(), new Shade { tint = Colour.Black.WithAlpha(0.5f), takesHits = true }),
        ["Page"]       = item => item.Make(Sized(1896, 1056), new Fader(), new Plate { skin = "page" }, new TitleBar { side = 48, height = 129 }),
        ["Panel"]      = item => item.Make(Sized(888, 600), new Fader(), new Plate { skin = "panel" }, new TitleBar()),
        ["Popup"]      = item => item.Make(FitsHeight(480), new Fader(), new Plate { skin = "popup" }, Column(12, padding: 30)),
        ["ConfirmBox"] = item => item.Make(FitsHeight(720), new Fader(), new Plate { skin = "popup" }, Column(36, padding: 48)),
        ["Toast"]      = item => item.Make(Sized(372, 66), new Fader(), new Plate { skin = "toast" }, Row(padding: 12, spacing: 12)),
        ["News"]       = item => item.Make(Sized(720, 96), new Fader(), new Plate { skin = "cloud", takesHits = false }, Row(padding: 36, spacing: 12)),

        // ---- Layout ----
        ["Row"]        = item => item.Make(new(), new LayoutGroup { arrangement = LayoutGroup.Arrangement.Row, spacing = new(12) }),
        ["Column"]     = item => item.Make(new(), new LayoutGroup { arrangement = LayoutGroup.Arrangement.Column, spacing = new(12) }),
        ["Grid"]       = item => item.Make(new(), new LayoutGroup { arrangement = LayoutGroup.Arrangement.Grid, spacing = new(6) }),
        ["ScrollArea"] = item => item.Make(new() { clips = true }, new ScrollArea()),
        ["Setting"]    = item => item.Make(Sized(678, 48), new Caption(), new LayoutGroup { arrangement = LayoutGroup.Arrangement.Row, spacing = new(12), align = Anchor.Left }),

        // ---- Display ----
        ["Text"]          = item => item.Make(new(), new Text()),
        ["Value"]         = item => item.Make(new() { size = default, fit = Fit.Width }, new Text { style = "number", middle = true }),
        ["Picture"]       = item => item.Make(new(), new Picture()),
        ["Shade"]         = item => item.Make(new(), new Shade()),
        ["CutoutOverlay"] = item => item.Make(new() { anchor = Anchor.Fill }, new CutoutOverlay { tint = Colour.Black.WithAlpha(0.8f) }),
        ["Plate"]         = item => item.Make(new(), new Plate()),
        ["Line"]          = item => item.Make(Sized(600, 1.5f), new Shade { tint = Colour.Parse("B98A4A90"), fadeTo = Colour.Parse("B98A4A00"), fades = Shade.Direction.Ends }),
        ["Bar"]           = item => item.Make(Sized(300, 24), new Bar()),
        ["CameraView"]    = item => item.Make(new(), new CameraView()),
        ["MapView"]       = item => item.Make(new(), new MapView()),
        ["ParchmentMap"]  = item => item.Make(new(), new ParchmentMap()),
        ["Sparks"]        = item => item.Make(new(), new Sparks()),
        ["Badge"]         = item => item.Make(new() { size = new(18), anchor = Anchor.TopRight, ignoresLayout = true }, new Plate { skin = "badge", takesHits = false }),

        // ---- Input ----
        ["Button"]     = item => MakeButton(item, Sized(240, 60), "button"),
        ["Close"]      = item =>
        {
            MakeButton(item, new() { size = new(54), anchor = Anchor.TopRight, position = new(-42, -24), ignoresLayout = true },
                "button", "Signs/close");
            item.Get<Button>()!.key = "Escape";
        },
        ["Minus"]      = item => MakeButton(item, Sized(54, 48), "button", "Signs/minus").repeats = true,
        ["Plus"]       = item => MakeButton(item, Sized(54, 48), "button", "Signs/plus").repeats = true,
        ["Tab"]        = item => MakeButton(item, new() { size = new(0, 54), fit = Fit.Width }, "tab", padding: 24),
        ["ListRow"]    = item => MakeButton(item, Sized(480, 69), "row", padding: 18).Label.align = TextAlign.Left,
        ["Slot"]       = item => item.Make(Sized(96, 96), new Slot()),
        ["Slider"]     = item => item.Make(Sized(330, 48), new Plate { skin = "slider" }, new Slider()),
        ["Toggle"]     = item => item.Make(Sized(48, 48), new Plate { skin = "toggle" }, new Toggle()),
        ["DropDown"]   = item => { item.Make(Sized(330, 48), new Plate { skin = "choice" }, new DropDown()); AddLabel(item); },
        ["InputField"] = item =>
        {
            item.Make(Sized(330, 48), new Plate { skin = "field" }, new InputField());
            GameObject inside = Build("Box", item);
            (inside.name, inside.Get<Widget>()!.anchor, inside.Get<Widget>()!.clips) = ("inside", Anchor.Fill, true);
            inside.Get<Widget>()!.margin = new(15, 0, 15, 0);
            inside.AddPart("label",
                new() { anchor = Anchor.FillLeft, pivot = new(0, 0.5f), size = new(InputField.MaxWidth, 0) }, new Text { middle = true });
        },
    };

    public static void Register()
    {
        foreach (var (element, make) in elements)
            ElementRegistry.Add(element, make);
    }

    /// <summary>Creates the same object as an element of this name in a scene file.</summary>
    public static GameObject Build(string element, GameObject parent)
    {
        var item = new GameObject(element);
        elements[element](item);
        item.SetParent(parent, keepWorldPosition: false);
        return item;
    }

    static void Make(this GameObject item, Widget widget, params Component[] parts)
    {
        item.Add(widget);
        foreach (Component part in parts)
            item.Add(part);
    }

    /// <summary>Adds a child with one component and returns that component.</summary>
    public static T AddPart<T>(this GameObject parent, string name, Widget widget, T part) where T : Component
    {
        var item = new GameObject(name);
        item.Make(widget, part);
        item.SetParent(parent, keepWorldPosition: false);
        return part;
    }

    static Widget Sized(float width, float height) => new() { size = new(width, height) };
    static Widget FitsHeight(float width) => new() { size = new(width, 0), fit = Fit.Height };

    static LayoutGroup Column(float spacing, float padding) =>
        new() { arrangement = LayoutGroup.Arrangement.Column, spacing = new(spacing), padding = new(padding), stretches = true };

    static LayoutGroup Row(float padding, float spacing) =>
        new()
        {
            arrangement = LayoutGroup.Arrangement.Row, spacing = new(spacing), padding = new(padding, 0, padding, 0), align = Anchor.Center, stretches = true,
        };

    /// <summary>The icon, the label and other children are placed side by side.</summary>
    static Button MakeButton(GameObject item, Widget widget, string skin, string sign = "", float padding = 12)
    {
        item.Make(widget, new Plate { skin = skin }, new Button(), Row(padding, spacing: padding));
        Button button = item.Get<Button>()!;
        if (sign != "")
            button.sign = sign;
        return button;
    }

    static void AddLabel(GameObject item) =>
        item.AddPart("label", new() { anchor = Anchor.Fill, margin = new(18, 0, 48, 0) }, new Text { middle = true, singleLine = true });
}
