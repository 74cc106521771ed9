namespace Engine.Tests;

public class InterfaceTests : InterfaceFixture
{
    sealed class InputRecorder(List<string> events, bool refusesDrag = false) : Component, IPressable, IHoverable, IDraggable, IDropTarget
    {
        void Record(string callback) => events.Add($"{name} {callback}");
        public void PointerDown(Vector2 point) => Record("down");
        public void PointerUp(Vector2 point) => Record("up");
        public void PointerClick(Vector2 point) => Record("click");
        public void PointerEnter() => Record("enter");
        public void PointerExit() => Record("exit");
        public bool DragBegin(Vector2 point) { Record("drag"); return !refusesDrag; }
        public void DragMove(Vector2 point, Vector2 step) { }
        public void DragEnd(Vector2 point) => Record("end");
        public void Drop(GameObject dragged, Vector2 point) => Record("gets " + dragged.name);
    }

    Widget AddWidget(string name, float x, bool refusesDrag = false) =>
        Add(name, new() { anchor = Anchor.BottomLeft, position = new(x, 0), size = new(100) }, null, new Plate(), new InputRecorder(events, refusesDrag));

    [Test]
    public void WidgetsFollowTheirAnchors()
    {
        Widget corner = Add("corner", new() { anchor = Anchor.TopRight, position = new(-24, -24), size = new(200, 100) });
        Widget page = Add("page", new() { anchor = Anchor.Fill, margin = new(10, 20, 30, 40) });
        Widget inner = Add("inner", new() { anchor = Anchor.Bottom, position = new(0, 10), size = new(50, 50) }, page.gameObject);
        Assert.That(corner.screenPosition, Is.EqualTo(new Vector2(948, 528)));
        Assert.That(page.currentSize, Is.EqualTo(new Vector2(1880, 1020)));
        Assert.That(inner.screenPosition.Y, Is.EqualTo(25).Within(0.01));
    }

    [Test]
    public void LayoutGroupsFitTheirContent()
    {
        Widget column = Add("column", new() { anchor = Anchor.TopLeft, size = new(300, 0), fit = Fit.Height }, null,
            new LayoutGroup { arrangement = LayoutGroup.Arrangement.Column, spacing = new(10), padding = new(5), stretches = true });
        Add("text", new() { fit = Fit.Height }, column.gameObject,
            new Text { text = "A few words that need more than a single line of this column" });
        Widget last = Add("last", new() { size = new(50, 40) }, column.gameObject);
        float height = column.currentSize.Y;
        Assert.That(height, Is.InRange(5 + 2 * 27 + 10 + 40 + 5, 200));
        Assert.That(last.currentSize.X, Is.EqualTo(290));
        Assert.That(last.screenCentre.Y, Is.EqualTo(540 - (height - 25) / 2).Within(0.1));
        last.gameObject.SetActive(false);
        Assert.That(column.currentSize.Y, Is.EqualTo(height - 50).Within(0.01));
    }

    [Test]
    public void PointerUpGoesToThePressedWidgetAndDropComesBeforeDragEnd()
    {
        AddWidget("a", 0);
        AddWidget("b", 200);
        Vector2 onA = new(20, 20), onB = new(120, 20), nowhere = new(400, 300);
        Assert.That(Send(InputEvent.Move(onA), InputEvent.Press(onA), InputEvent.Release(onA)), Is.EqualTo("a enter, a down, a up, a click"));
        Assert.That(Send(InputEvent.Press(onA), InputEvent.Move(onB), InputEvent.Release(onB)),
            Is.EqualTo("a down, a drag, a exit, b enter, a up, b gets a, a end"));
        Assert.That(Send(InputEvent.Press(onB), InputEvent.Release(nowhere)), Is.EqualTo("b down, b drag, b exit, b up, b end"));
    }

    [Test]
    public void RefusedDragCanStillEndInAClick()
    {
        AddWidget("a", 0, refusesDrag: true);
        Assert.That(Send(InputEvent.Press(new(5, 5)), InputEvent.Move(new(40, 40)), InputEvent.Release(new(40, 40))),
            Is.EqualTo("a enter, a down, a drag, a up, a click"));
    }

    /// <summary>A key can open a panel while the mouse button is held.</summary>
    [Test]
    public void WidgetThatAppearsUnderAHeldPointerIsNotDragged()
    {
        Vector2 point = new(20, 20);
        Send(InputEvent.Press(point));
        AddWidget("new", 0);
        Assert.That(Send(InputEvent.Move(2 * point), InputEvent.Release(point)), Is.EqualTo("new enter"));
    }

    [Test]
    public void TransparentPanelsBlockThePointerAndInactiveOnesDoNot()
    {
        AddWidget("below", 0);
        Widget panel = Add("panel", new() { anchor = Anchor.Fill }, null, new Plate(), new Fader { alpha = 0 });
        Assert.That(Send(InputEvent.Press(new(5, 5))), Is.Empty);
        Assert.That(Pointer.IsOverInterface);
        Send(InputEvent.Release(new(5, 5)));
        panel.gameObject.SetActive(false);
        Assert.That(Send(InputEvent.Press(new(5, 5))), Does.Contain("below down"));
    }

    /// <summary>Otherwise it would still be highlighted when its panel opens again.</summary>
    [Test]
    public void QuicklyClickedButtonLosesItsHighlightWithItsPanel()
    {
        Button button = new();
        button.click = () => button.gameObject.SetActive(false);
        Add("button", new() { anchor = Anchor.Fill }, null, new Plate(), button);
        Send(InputEvent.Press(new(5, 5)), InputEvent.Release(new(5, 5)));
        game.Step(0.2f);
        Assert.That((button.gameObject.activeSelf, button.hover), Is.EqualTo((false, 0)));
    }

    /// <summary>Otherwise a double click could act on a panel whose data is already gone.</summary>
    [Test]
    public void PanelIgnoresInputWhileFadingOut()
    {
        AddWidget("below", 0);
        Fader panel = new();
        Widget panelWidget = Add("panel", new() { anchor = Anchor.Fill }, null, new Plate(), panel);
        Add("button", new() { anchor = Anchor.Fill }, panelWidget.gameObject,
            new Plate(), new Button { key = "W", click = () => events.Add("click") });
        InputEvent[] press = [InputEvent.Press(new(5, 5)), InputEvent.Release(new(5, 5)), InputEvent.KeyDown("W"), InputEvent.KeyUp("W")];
        Assert.That(Send(press), Is.EqualTo("click, click"));
        panel.Vanish(1);
        Assert.That(Send(press), Is.Empty);
        panel.Appear();
        Assert.That(Send(press), Is.EqualTo("click, click"));
    }

    /// <summary>Also tests an error in a tooltip. Each letter must arrive exactly once.</summary>
    [Test]
    public void ExceptionInAnInputHandlerDoesNotStopOtherInput()
    {
        var errors = new List<LogLine>();
        Log.Written += errors.Add;
        InputField field = new();
        Widget widget = Add("field", new() { size = new(400, 60), tooltip = null! }, null, new Plate(), field);
        field.Changed += _ =>
        {
            events.Add("letter");
            throw new InvalidOperationException("oops");
        };
        field.Focus();
        string received = Send(InputEvent.Letter("a"), InputEvent.Letter("b"), InputEvent.Move(widget.screenCentre));
        for (int i = 0; i < 60; i++)
            game.Step(0.01f);
        Log.Written -= errors.Add;
        Assert.That(received, Is.EqualTo("letter, letter"));
        Assert.That(errors.Select(error => error.Text.Split(':')[0]), Is.SupersetOf(new[] { "Engine.PointerInput", "Engine.Tooltip" }));
    }

    [Test]
    public void ButtonKeyWorksOnlyIfTheButtonCouldBeClicked()
    {
        int presses = 0;
        Button button = new() { key = "W", click = () => presses++ };
        Add("button", new() { size = new(100) }, null, new Plate(), button);
        Send(InputEvent.KeyDown("W"), InputEvent.KeyUp("W"));
        Assert.That(presses, Is.EqualTo(1));

        InputField field = new();
        Widget fieldWidget = Add("field", new() { anchor = Anchor.Top, size = new(100, 30) }, null, new Plate(), field);
        field.Focus();
        Send(InputEvent.KeyDown("W"), InputEvent.Letter("w"), InputEvent.Letter("ą"));
        Assert.That((field.text, presses), Is.EqualTo(("wą", 1)));
        fieldWidget.gameObject.SetActive(false);

        Add("cover", new() { size = new(300) }, null, new Plate());
        Send(InputEvent.KeyDown("W"));
        Assert.That(presses, Is.EqualTo(1));
    }

    [TestCase("", "Efyne")]
    [TestCase("Anna", "Anna")]
    [TestCase("ClickBeside Anna", "Anna")]
    [TestCase("An ClickBeside na", "Anna")]
    [TestCase("End s", "Efynes")]
    [TestCase("Backspace o", "o")]
    public void ProposedTextIsReplacedUnlessItIsEdited(string keys, string expected)
    {
        InputField field = new();
        int answers = 0;
        Add("field", new() { size = new(400, 60) }, null, new Plate(), field);
        Add("ok", new() { size = new(100), position = new(0, 200) }, null, new Plate(), new Button { isBright = true, click = () => answers++ });
        field.text = "Efyne";
        field.FocusProposal();
        foreach (string key in keys.Split(' '))
            if (key == "ClickBeside")
                Send(InputEvent.Press(new(5, 5)), InputEvent.Release(new(5, 5)));
            else if (key is "End" or "Backspace")
                Send(InputEvent.KeyDown(key), InputEvent.KeyUp(key));
            else
                Send([.. key.Select(letter => InputEvent.Letter($"{letter}"))]);
        Assert.That(field.text, Is.EqualTo(expected));
        Send(InputEvent.KeyDown("Enter"));
        Assert.That(answers, Is.EqualTo(keys == "" ? 1 : 0), "After typing, the first Enter only ends the input.");
    }

    [TestCase(false, 5)]
    [TestCase(true, 2)]
    public void DoubleClickOnACostlyButtonCountsOnce(bool isCostly, int expectedPresses)
    {
        int presses = 0;
        Add("button", new() { size = new(100) }, null, new Plate(), new Button { key = "W", isCostly = isCostly, click = () => presses++ });
        for (int i = 0; i < 5; i++)
        {
            Send(InputEvent.KeyDown("W"), InputEvent.KeyUp("W"));
            for (int frame = 0; frame < 10; frame++)
                game.Step(0.01f);
        }
        Assert.That(presses, Is.EqualTo(expectedPresses), "Number of clicks within 0.6 seconds.");
    }

    /// <summary>The first click removes the button and shows another one at the same place, or with the same key.</summary>
    [TestCase("",       false, "next")]
    [TestCase("",       true,  "next")]
    [TestCase("Enter",  false, "next")]
    [TestCase("Escape", false, "next, begin")]   // closes one panel after another
    public void DoubleClickDoesNotReachAButtonThatItsFirstClickHasShown(string key, bool isCostly, string expectedClicks)
    {
        Add("begin", new() { size = new(100) }, null, new Plate(), new Button { key = key, isCostly = isCostly, click = () => events.Add("begin") });
        Widget next = Add("next", new() { size = new(100) }, null, new Plate(), new Button { key = key });
        next.Get<Button>()!.click = () =>
        {
            events.Add("next");
            next.gameObject.SetActive(false);
        };
        InputEvent[] click = key == "" ? [InputEvent.Press(next.screenCentre), InputEvent.Release(next.screenCentre)]
            : [InputEvent.KeyDown(key), InputEvent.KeyUp(key)];
        Assert.That(Send([.. click, .. click]), Is.EqualTo(expectedClicks));
        Assert.That(Send(click), Is.EqualTo("begin"), "A third click counts again.");
    }

    [Test]
    public void QuickClicksAllCountOnAListThatEachOfThemRebuilds()
    {
        Widget list = Add("list", new() { size = new(100) });
        void ShowRow(int number)
        {
            list.gameObject.RemoveChildren();
            Add("row", new() { size = new(100) }, list.gameObject, new Plate(), new Button
            {
                click = () =>
                {
                    events.Add($"{number}");
                    ShowRow(number + 1);
                },
            });
        }
        ShowRow(1);
        InputEvent[] click = [InputEvent.Press(list.screenCentre), InputEvent.Release(list.screenCentre)];
        Assert.That(Send([.. click, .. click, .. click, .. click]), Is.EqualTo("1, 2, 3, 4"));
    }

    /// <summary>The keyboard focus stays on a button when a page opens above it.</summary>
    [Test]
    public void EnterDoesNotPressACoveredButton()
    {
        Add("button", new() { size = new(100) }, null, new Plate(), new Button { click = () => events.Add("click") });
        Assert.That(Send(InputEvent.KeyDown("Down"), InputEvent.KeyDown("Enter"), InputEvent.KeyUp("Enter")), Is.EqualTo("click"));
        Add("page", new() { size = new(300) }, null, new Plate());
        Assert.That(Send(InputEvent.KeyDown("Enter"), InputEvent.KeyUp("Enter")), Is.Empty);
    }

    [TestCase(false, "click")]
    [TestCase(true,  "")]
    public void EnterPressesNoButtonWhileTheMouseButtonIsHeld(bool isHeld, string expected)
    {
        Add("button", new() { size = new(100) }, null, new Plate(), new Button { isBright = true, click = () => events.Add("click") });
        Send(InputEvent.Press(new(5, 5)));
        if (!isHeld)
            Send(InputEvent.Release(new(5, 5)));
        Assert.That(Send(InputEvent.KeyDown("Enter"), InputEvent.KeyUp("Enter")), Is.EqualTo(expected));
    }

    sealed class Rock(List<string> events) : Component
    {
        protected internal override void OnWorldPress() => events.Add($"press {Pointer.IsOverInterface}");
        protected internal override void OnWorldTap() => events.Add($"tap {Pointer.IsOverInterface}");
    }

    [Test]
    public void WorldObjectsReceivePressesUnderAPanel()
    {
        var rock = new GameObject("rock");
        rock.transform.position = new(0, 0, 5);
        rock.Add(new BoxCollider());
        rock.Add(new Rock(events));
        var camera = new GameObject("eye");
        camera.Add(new Camera());
        game.Tree.Add([rock, camera]);
        Vector2 centre = Screen.size / 2;
        Assert.That(Send(InputEvent.Press(centre), InputEvent.Release(centre)), Is.EqualTo("press False, tap False"));

        // A message that closes when the pointer is pressed must still cover the object behind it until the release.
        Button message = new();
        message.Pressed += () => message.gameObject.SetActive(false);
        Add("message", new() { anchor = Anchor.Fill }, null, new Plate(), message);
        Assert.That(Send(InputEvent.Press(centre), InputEvent.Release(centre)), Is.EqualTo("press True, tap True"));
        Assert.That(Send(InputEvent.Press(centre), InputEvent.Release(centre)), Is.EqualTo("press True, tap True"), "The second click of a double click.");
        Assert.That(Send(InputEvent.Press(centre), InputEvent.Release(centre)), Is.EqualTo("press False, tap False"));
    }

    [Test]
    public void DragRightAfterClosingAPanelTurnsTheView()
    {
        Vector2 centre = Screen.size / 2, aside = centre + new Vector2(Screen.size.X / 4, 0);
        Button message = new();
        message.Pressed += () => message.gameObject.SetActive(false);
        Add("message", new() { anchor = Anchor.Fill }, null, new Plate(), message);
        void OnSwiped(Vector2 direction, bool startedOverInterface) => events.Add($"swipe {startedOverInterface}");
        Pointer.Swiped += OnSwiped;
        Send(InputEvent.Press(centre), InputEvent.Release(centre));
        Assert.That(Send(InputEvent.Press(centre), InputEvent.Move(aside), InputEvent.Release(aside)), Is.EqualTo("swipe False"));
        Pointer.Swiped -= OnSwiped;
    }

    [Test]
    public void TextTagsCloseInAnyOrderAndUnknownOnesAreShown()
    {
        var layout = new TextLayout("<b>A<color=#FF0000>B</b>C</color> <what> <link=here>D</link>", TextStyle.All["text"], 27, 0, false);
        Assert.That(string.Join("|",
            layout.Runs.Select(run => $"{run.letters}{(run.typeface == Typeface.Number ? "!" : "")}{(run.colour != null ? "#" : "")}{run.link}")),
            Is.EqualTo("A!|B!#|C#| <what> |Dhere"));
        Assert.That(new TextLayout(Text.Escape("<b>Bold</b>"), TextStyle.All["text"], 27, 0, false).Runs.Single().letters, Is.EqualTo("<b>Bold</b>"));
    }

    [Test]
    public void LineBreaksKeepASignWithItsNumber()
    {
        float width = new TextLayout("Luck +", TextStyle.All["text"], 27, 0, false).Size.X;
        Assert.That(new TextLayout("Luck + 5", TextStyle.All["text"], 27, width, false).Runs.Select(run => run.letters),
            Is.EqualTo(new[] { "Luck ", "+ 5" }));
        Assert.That(new TextLayout("Luck <b>up</b>.", TextStyle.All["text"], 27, width, false).Runs.Select(run => run.line),
            Is.EqualTo(new[] { 0, 1, 1 }),
            "A full stop must stay on the line of its word.");
    }

    [Test]
    public void WrappedLinesDoNotBeginWithSpaces()
    {
        float width = new TextLayout("Luck", TextStyle.All["text"], 27, 0, false).Size.X;
        Assert.That(new TextLayout("Luck   up", TextStyle.All["text"], 27, width, false).Runs.Select(run => run.letters),
            Is.EqualTo(new[] { "Luck ", "up" }));
    }

    [Test]
    public void WordsThatAreLongerThanALineAreBroken()
    {
        float width = new TextLayout("mmmmm", TextStyle.All["text"], 27, 0, false).Size.X;
        Assert.That(new TextLayout("Code: <b>(</b>mmmmmmmm ok", TextStyle.All["text"], 27, width, false).Runs.Select(run => (run.line, run.letters)),
            Is.EqualTo(new[] { (0, "Code: "), (1, "("), (1, "mmmm"), (2, "mmmm "), (3, "ok") }));
    }

    [TestCase("French", "Fin\u00A0: 17:59. Or\u00A0: 5")]
    [TestCase("German", "Fin: 17:59. Or: 5")]
    public void OnlyFrenchHasASpaceBeforeColons(string language, string expected)
    {
        Texts.Load(language, []);
        Texts.language = language;
        try
        {
            Assert.That(string.Concat(
                new TextLayout("Fin: 17:59. <b>Or</b>: 5", TextStyle.All["text"], 27, 0, false).Runs.Select(run => run.letters)),
                    Is.EqualTo(expected));
        }
        finally
        {
            Texts.language = Texts.Fallback;
        }
    }
}
