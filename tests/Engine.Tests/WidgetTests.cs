namespace Engine.Tests;

public class WidgetTests : InterfaceFixture
{
    T Build<T>(string element, GameObject? parent = null) where T : Component => WidgetFactory.Build(element, parent ?? canvas).Get<T>()!;

    void Click(Widget widget) => Send(InputEvent.Press(widget.screenCentre), InputEvent.Release(widget.screenCentre));

    void Wait(float seconds)
    {
        for (float waited = 0; waited < seconds; waited += 0.05f)
            game.Step(0.05f);
    }

    string TextsOnScreen => string.Join("|",
        game.Interface.Shown.Select(shown => shown.widget.Get<Text>()?.text).Where(text => !string.IsNullOrEmpty(text)));

    [Test]
    public void ChangedIsRaisedOnlyForRealChanges()
    {
        var slider = Build<Slider>("Slider");
        (slider.min, slider.max, slider.wholeNumbers) = (-20, 0, true);
        slider.Changed += value => events.Add($"{value}");
        slider.value = -5.2f;
        slider.value = -5;
        slider.value = 7;
        Assert.That(events, Is.EqualTo(new[] { "-5", "0" }));
    }

    /// <summary>Enter clicks the centre of the focused widget.</summary>
    [Test]
    public void EnterDoesNotMoveSliders()
    {
        var slider = Build<Slider>("Slider");
        game.Step(0.01f);
        Send(InputEvent.KeyDown("Down"), InputEvent.KeyDown("Enter"));
        Assert.That(slider.value, Is.EqualTo(0));
    }

    [Test]
    public void ClickOnTheKnobOfASliderKeepsItsValue()
    {
        var slider = Build<Slider>("Slider");
        slider.value = 0.2f;
        Widget widget = slider.Get<Widget>()!;
        float width = widget.currentSize.X;
        Vector2 knob = widget.ToScreen(new((Slider.KnobSize * 0.8f + 0.2f * (width - Slider.KnobSize)) / width, 0.5f));
        Send(InputEvent.Press(knob), InputEvent.Release(knob));
        Assert.That(slider.value, Is.EqualTo(0.2f).Within(0.001f));
    }

    [Test]
    public void ClickIntoATextMovesTheCaret()
    {
        var field = Build<InputField>("InputField");
        field.text = "anna";
        Vector2 start = field.Get<Widget>()!.ToScreen(new(0, 0.5f)) + new Vector2(1, 0);
        Send(InputEvent.Press(start), InputEvent.Release(start), InputEvent.Letter("J"), InputEvent.Letter("o"));
        Assert.That(field.text, Is.EqualTo("Joanna"));
    }

    [Test]
    public void TextMovesBackIntoViewWhenItGetsShorter()
    {
        var field = Build<InputField>("InputField");
        field.Focus();
        Send([.. Enumerable.Repeat(InputEvent.Letter("W"), 40)]);
        Widget label = field.gameObject.Child("inside/label")!.Get<Widget>()!;
        Assert.That(label.position.X, Is.Negative);
        Send([.. Enumerable.Repeat(InputEvent.KeyDown("Backspace"), 38)]);
        Assert.That(label.position.X, Is.Zero);
    }

    /// <summary>An error in one widget must not stop the layout of the others.</summary>
    [Test]
    public void LayoutErrorAffectsOnlyItsOwnWidget()
    {
        var errors = new List<LogLine>();
        Widget broken = Add("broken", new()), intact = Add("sound", new());
        game.Step(0.01f);
        broken.parts.group = new();   // not attached to any object
        Log.Written += errors.Add;
        intact.size = new(100, 50);
        game.Step(0.01f);
        Log.Written -= errors.Add;
        Assert.That(errors.Single().Text, Does.StartWith("broken: "));
        Assert.That(intact.laidOutSize, Is.EqualTo(new Vector2(100, 50)));
        Assert.That(game.Interface.Shown.Select(shown => shown.widget), Does.Contain(intact));
    }

    /// <summary>It appears below the widget if there is no room above.</summary>
    [TestCase(0), TestCase(380)]
    public void TooltipDoesNotCoverItsWidget(float height)
    {
        Widget card = Add("card",
            new() { size = new(200, 300), position = new(0, height), tooltipText = "Bites.", explainsAbove = true }, null, new Plate());
        Send(InputEvent.Move(card.screenCentre));
        Wait(0.6f);
        Widget tooltip = game.Interface.Shown.Single(shown => shown.widget.Get<Text>()?.text == "Bites.").widget;
        float bottom = tooltip.ToScreen(Vector2.Zero).Y, top = tooltip.ToScreen(Vector2.One).Y;
        Assert.That(bottom > card.ToScreen(Vector2.One).Y || top < card.ToScreen(Vector2.Zero).Y,
            $"The tooltip covers its widget: it reaches from {bottom} to {top}.");
        Assert.That((bottom, top), Is.EqualTo((Math.Max(0, bottom), Math.Min(Screen.size.Y, top))), "The tooltip must be inside the screen.");
    }

    [Test]
    public void DropDownSelectsAnOptionAndClosesOnAClickOutside()
    {
        var language = Build<DropDown>("DropDown");
        language.SetOptions(["English", "Deutsch", "Polski"], 1);
        language.Changed += value => events.Add(language.options[value]);
        game.Step(0.01f);

        Click(language.Get<Widget>()!);
        Click(game.Interface.Shown.Last(shown => shown.widget.Get<Text>()?.text == "Polski").widget);
        Assert.That((events.Single(), language.value, TextsOnScreen), Is.EqualTo(("Polski", 2, "Polski")));

        Click(language.Get<Widget>()!);
        Assert.That(TextsOnScreen, Does.Contain("English"));
        Send(InputEvent.Press(new(5, 5)), InputEvent.Release(new(5, 5)));
        Assert.That(TextsOnScreen, Is.EqualTo("Polski"));

        Click(language.Get<Widget>()!);
        Send(InputEvent.KeyDown("Down"), InputEvent.KeyDown("Down"), InputEvent.KeyDown("Enter"));
        Assert.That((events.Single(), TextsOnScreen), Is.EqualTo(("Deutsch", "Deutsch")));
    }

    [Test]
    public void LongListCreatesOnlyVisibleRows()
    {
        var area = Build<ScrollArea>("ScrollArea");
        area.Get<Widget>()!.size = new(400, 300);
        Add("rows", new() { anchor = Anchor.FillTop, size = new(0, 10) }, area.gameObject);
        string content = Directory.CreateTempSubdirectory().FullName;
        File.WriteAllText(Directory.CreateDirectory(Path.Combine(content, "templates")) + "/Line.xml", """<Text size="400 100"/>""");
        var list = area.gameObject.Child("rows")!.Add(
            new RecyclingList { cellSize = 100, cell = new SceneBuilder(new(content)).FindTemplate("Line")! });
        for (int load = 0; load < 2; load++)
        {
            list.Load(1000, (row, index) => row.Get<Text>()!.text = $"{index}");
            game.Step(0.01f);
            Assert.That(TextsOnScreen, Is.EqualTo("0|1|2|3"), "Each row must keep its place, or quick clicks on a changing list don't all count.");
        }

        area.offset = 5050;
        game.Step(0.01f);
        Assert.That(list.gameObject.Children, Has.Count.EqualTo(4));
        Assert.That(TextsOnScreen.Split('|').Order(), Is.EqualTo(new[] { "50", "51", "52", "53" }));
        area.position = 1;
        game.Step(0.01f);
        Assert.That(TextsOnScreen, Does.Contain("999"));
        Directory.Delete(content, recursive: true);
    }

    /// <summary>The list is ten times as high as the visible part, so it moves ten times as far as the pointer on the scroll bar.</summary>
    [Test]
    public void ListFollowsItsScrollBarAndStaysInRangeWhenItGetsShorter()
    {
        var area = Build<ScrollArea>("ScrollArea");
        area.Get<Widget>()!.size = new(400, 300);
        Widget rows = Add("rows", new() { anchor = Anchor.FillTop, size = new(0, 3000) }, area.gameObject);
        game.Step(0.01f);
        Vector2 barPosition = area.Get<Widget>()!.ToScreen(new(1, 0.9f)) + new Vector2(10, 0) * area.Get<Widget>()!.pixelsPerUnit;
        Vector2 newPosition = barPosition - new Vector2(0, 30), beyondTheEnd = barPosition + new Vector2(0, 200);
        Vector2 slowBegin = barPosition + new Vector2(0, 5);   // not far enough for a drag
        Send(InputEvent.Press(barPosition), InputEvent.Move(slowBegin), InputEvent.Move(beyondTheEnd), InputEvent.Move(newPosition),
            InputEvent.Release(newPosition));
        Assert.That(area.offset, Is.EqualTo(300 / area.Get<Widget>()!.pixelsPerUnit).Within(1));

        for (int frame = 0; frame < 60; frame++)
            Send(InputEvent.Scroll(-0.05f));   // a touchpad
        Assert.That(area.offset, Is.GreaterThan(300 / area.Get<Widget>()!.pixelsPerUnit + 200), "It must move while the fingers do.");

        rows.size = new(0, 350);
        game.Step(0.01f);
        game.Step(0.01f);
        Assert.That(area.offset, Is.EqualTo(50).Within(1));
    }

    [Test]
    public void EnterPressesTheFocusedButtonOrElseTheBrightOneWithoutAKey()
    {
        foreach (var (text, key) in new[] { ("Next", ""), ("End turn", "Space") })
        {
            var button = Build<Button>("Button");
            (button.text, button.isBright, button.key, button.click) = (text, true, key, () => events.Add(text));
            button.Get<Widget>()!.position = new(0, key == "" ? 100 : -100);
        }
        Assert.That(Send(InputEvent.KeyDown("Enter")), Is.EqualTo("Next"));
        Assert.That(Send(InputEvent.KeyDown("Space")), Is.EqualTo("End turn"));
        Assert.That(Send(InputEvent.KeyDown("Down"), InputEvent.KeyDown("Down"), InputEvent.KeyDown("Enter")), Is.EqualTo("End turn"));
    }

    /// <summary>Enter closes the list of recipes, but must also choose one of them. A focus outside the panel is left from before.</summary>
    [TestCase(true,  "chosen")]
    [TestCase(false, "closed")]
    public void EnterPressesTheFocusedButtonInAPanelThatItCloses(bool isInPanel, string pressed)
    {
        GameObject panel = WidgetFactory.Build("Popup", canvas);
        var recipe = Build<Button>("Button", isInPanel ? panel : canvas);
        recipe.click = () => events.Add("chosen");
        recipe.Get<Widget>()!.position = new(700, 0);
        Send(InputEvent.KeyDown("Down"));
        var close = Build<Button>("Button", panel);
        (close.key, close.click) = ("Enter", () => events.Add("closed"));
        Assert.That(Send(InputEvent.KeyDown("Enter")), Is.EqualTo(pressed));
    }

    [Test]
    public void ArrowKeysReachAllRowsOfALongList()
    {
        var area = Build<ScrollArea>("ScrollArea");
        area.Get<Widget>()!.size = new(400, 300);
        Widget rows = Add("rows", new() { anchor = Anchor.FillTop, size = new(0, 1000) }, area.gameObject);
        for (int row = 0; row < 10; row++)
        {
            Widget line = Add($"{row}", new() { anchor = Anchor.TopLeft, position = new(0, -100 * row), size = new(400, 100) }, rows.gameObject);
            Add("button", new() { size = new(100, 40) }, line.gameObject, new Plate(), new Button { click = () => events.Add(line.name) });
        }
        game.Step(0.01f);
        var reachedRows = new HashSet<string>();
        for (int press = 0; press < 30; press++)
        {
            Send(InputEvent.KeyDown("Down"), InputEvent.KeyUp("Down"));
            Wait(0.2f);
            reachedRows.Add(Send(InputEvent.KeyDown("Enter"), InputEvent.KeyUp("Enter")));
        }
        Assert.That(reachedRows, Has.Count.EqualTo(10));
    }

    /// <summary>It has no buttons that the focus could move to.</summary>
    [Test]
    public void ArrowKeysScrollALongTextToItsEndAndBack()
    {
        var panel = Build<TitleBar>("Panel");
        panel.close = () => events.Add("closed");
        GameObject area = WidgetFactory.Build("ScrollArea", panel.gameObject);
        area.Get<Widget>()!.size = new(400, 300);
        Add("text", new() { anchor = Anchor.FillTop, size = new(0, 1000) }, area);
        game.Step(0.01f);
        foreach (var (key, end) in new[] { ("Down", 700), ("Up", 0) })
        {
            for (int press = 0; press < 8; press++)
            {
                Send(InputEvent.KeyDown(key), InputEvent.KeyUp(key));
                Wait(0.2f);
            }
            Assert.That(area.Get<ScrollArea>()!.offset, Is.EqualTo(end).Within(1));
        }
        Assert.That(Send(InputEvent.KeyDown("Enter")), Is.EqualTo("closed"), "The focus must have moved on to the button above the text.");
    }

    /// <summary>The quest book leaves the list of tracked quests visible beside it. The bag has a small menu to sort it.</summary>
    [TestCase(false, "closed")]
    [TestCase(true,  "menu")]
    public void FirstArrowKeyMovesTheFocusIntoTheTopmostPanel(bool hasMenu, string pressed)
    {
        GameObject backdrop = WidgetFactory.Build("Backdrop", canvas);
        var panel = Build<TitleBar>("Panel", backdrop);
        panel.close = () => events.Add("closed");
        if (hasMenu)
            Build<Button>("Button", WidgetFactory.Build("Popup", panel.gameObject)).click = () => events.Add("menu");
        var questInHud = Build<Button>("Button");
        questInHud.click = () => events.Add("HUD");
        questInHud.Get<Widget>()!.position = new(700, 0);
        Assert.That(Send(InputEvent.KeyDown("Down"), InputEvent.KeyDown("Enter")), Is.EqualTo(pressed));
    }

    [Test]
    public void EscapeClosesOneLayerAtATime()
    {
        foreach (string name in (string[])["lower", "upper"])
        {
            GameObject backdrop = WidgetFactory.Build("Backdrop", canvas);
            var panel = Build<TitleBar>("Panel", backdrop);
            panel.close = () =>
            {
                events.Add(name);
                backdrop.SetActive(false);
            };
        }
        Assert.That(Send(InputEvent.KeyDown("Escape")), Is.EqualTo("upper"));
        Assert.That(Send(InputEvent.KeyDown("Escape")), Is.EqualTo("lower"));
    }

    [Test]
    public void AHeldButtonRepeatsAndDoesNotClickOnceMoreAtTheEnd()
    {
        var plus = Build<Button>("Plus");
        plus.click = () => events.Add("+");
        Vector2 point = plus.Get<Widget>()!.screenCentre;
        Send(InputEvent.Press(point));
        Wait(0.6f);
        int clicks = events.Count;
        Assert.That(clicks, Is.GreaterThan(1));
        Input.Send(InputEvent.Release(point));
        Wait(0.6f);
        Assert.That(events, Has.Count.EqualTo(clicks));
        Click(plus.Get<Widget>()!);
        Assert.That(events, Has.Count.EqualTo(1));
    }

    [Test]
    public void TextThatDoesNotFitIsShownInATooltipAfterAMoment()
    {
        var row = Build<Button>("ListRow");
        row.text = "A name that is far too long for the row in which it has to stand";
        Send(InputEvent.Move(row.Get<Widget>()!.screenCentre));
        Wait(0.2f);
        Assert.That(TextsOnScreen, Is.EqualTo(row.text));
        Wait(0.4f);
        Assert.That(TextsOnScreen, Is.EqualTo($"{row.text}|{row.text}"));
        Send(InputEvent.Move(new(1, 1)));
        Assert.That(TextsOnScreen, Is.EqualTo(row.text));
    }

    [Test]
    public void TooltipFollowsItsTextWhileThePointerRests()
    {
        Widget card = Add("card", new() { size = new(200, 300), tooltipText = "Bites." }, null, new Plate());
        Send(InputEvent.Move(card.screenCentre));
        foreach (string text in (string[])["Bites.", "", "Sleeps."])
        {
            card.tooltipText = text;
            Wait(0.6f);
            Assert.That(TextsOnScreen, Is.EqualTo(text));
        }
    }

    [Test]
    public void TextsTooLongForTheirButtonAreFoundEvenOnHiddenPanels()
    {
        GameObject panel = WidgetFactory.Build("Panel", canvas);
        panel.SetActive(false);
        foreach (string text in (string[])["Save", "Save and quit", "Save, quit and never come back"])
            Build<Button>("Button", panel).text = text;
        Assert.That(new TextFitCheck().Problems(), Is.Not.Empty.And.All.Contains("'Save, quit and never come back' is too long"));
    }

    [Test]
    public void WidgetKeepsItsScreenPositionInANewParent()
    {
        Widget hand = Add("hand", new() { position = new(-300, -200), scale = new(0.5f) });
        Widget lane = Add("lane", new() { position = new(200, 100) });
        Widget card = Add("card", new() { position = new(40, 20) }, hand.gameObject);
        Vector2 position = card.screenPosition;
        card.gameObject.SetParent(lane.gameObject);
        Assert.That(Vector2.Distance(card.screenPosition, position), Is.LessThan(0.01f));
        card.gameObject.SetParent(hand.gameObject, keepWorldPosition: false);
        Assert.That(Vector2.Distance(card.screenPosition, position), Is.GreaterThan(10));
    }

    [Test]
    public void HealthBarFollowsItsEnemyAndLetsThePointerThrough()
    {
        var camera = new GameObject("eye");
        camera.Add(new Camera());
        var enemy = new GameObject("enemy");
        enemy.transform.position = new(1, 0, 10);
        game.Tree.Add([camera, enemy]);
        Widget bar = Add("bar", new() { size = new(200, 20) }, enemy, new Plate(), new Canvas { inWorld = true });
        Vector2 screenPosition = bar.screenPosition, distantSize = bar.ToScreen(Vector2.One) - bar.ToScreen(Vector2.Zero);
        Assert.That((screenPosition.X > Screen.size.X / 2, game.Interface.HitAt(screenPosition)), Is.EqualTo((true, (Widget?)null)));

        enemy.transform.position = new(1, 0, 5);
        Vector2 nearSize = bar.ToScreen(Vector2.One) - bar.ToScreen(Vector2.Zero);
        Assert.That((nearSize / distantSize).Y, Is.EqualTo(2).Within(0.01f));
        enemy.transform.position = new(1, 0, 50);
        Canvas canvas = bar.Get<Canvas>()!;
        canvas.staysReadable = true;
        Assert.That((bar.ToScreen(Vector2.One) - bar.ToScreen(Vector2.Zero)).Y, Is.EqualTo(bar.size.Y * canvas.scaleFactor).Within(0.001f));
        enemy.transform.position = new(1, 0, -5);
        Assert.That(game.Interface.Shown.Any(shown => shown.widget == bar), Is.False);
    }

    [Test]
    public void IdleFrameCausesNoNewLayout()
    {
        Build<TitleBar>("Panel").title = "Menu";
        game.Step(0.01f);
        int version = game.Interface.Version;
        Send(InputEvent.Move(new(300, 200)), InputEvent.Move(new(301, 200)));
        Assert.That(game.Interface.Version, Is.EqualTo(version));
    }
}
