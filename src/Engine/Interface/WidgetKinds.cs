namespace Engine;

/// <summary>The elements that screens are written with, and what each is made of.</summary>
static class WidgetKinds
{
    public static void Register()
    {
        Add("Canvas",     () => [new Canvas()]);
        Add("Box",        () => []);
        Add("Panel",      () => [new Plate { skin = "panel" }, new Fader()]);
        Add("Text",       () => [new Text()]);
        Add("Picture",    () => [new Picture()]);
        Add("Shade",      () => [new Shade()]);
        Add("Plate",      () => [new Plate()]);
        Add("Bar",        () => [new Bar()]);
        Add("Button",     () => [new Plate { skin = "button" }, new Button()]);
        Add("Row",        () => [new LayoutGroup { way = LayoutGroup.Way.Row }]);
        Add("Column",     () => [new LayoutGroup { way = LayoutGroup.Way.Column }]);
        Add("Grid",       () => [new LayoutGroup { way = LayoutGroup.Way.Grid }]);
        Add("ScrollArea", () => [new ScrollArea()]);
        Add("Slider",     () => [new Plate { skin = "slider" }, new Slider()]);
        Add("Toggle",     () => [new Plate { skin = "toggle" }, new Toggle()]);
        Add("DropDown",   () => [new Plate { skin = "choice" }, new DropDown()]);
        Add("InputField", () => [new Plate { skin = "field" }, new InputField()]);
    }

    static void Add(string element, Func<Component[]> parts) => ElementKinds.Add(element, item =>
    {
        item.Add(new Widget());
        foreach (Component part in parts())
            item.Add(part);
        if (element is "DropDown" or "InputField")
            AddLabel(item);
        if (element == "ScrollArea")
            item.Get<Widget>()!.clips = true;
    });

    static void AddLabel(GameObject item)
    {
        var label = new GameObject("label");
        label.Add(new Widget { anchor = Anchor.Fill, margin = new(15, 0, 15, 0) });
        label.Add(new Text { middle = true, singleLine = true });
        label.SetParent(item, keepWorldPlace: false);
    }
}
