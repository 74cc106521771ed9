namespace Engine.Tests;

[AlignsToCorridor]
public class Gate : Component
{
    public enum Kind { Wood, Iron }

    public Kind kind;
    public float seconds = 1;
    [TextTerm] public string sign = "";
    public Text? label;
    public GameObject handle;
    public List<Gate> others = [];
    public Template? splinter;
    [ListElement("Loot")] public List<LootEntry> loot = [];
    public List<Button> levers;
    [Inline] public Watch watch = new();

    public int opened;
    public void Open_Click() => opened++;
    public void Open_Times(int times) => opened += times;
}

public class Chain : Component
{
    public Gate gate;
    public Action? pulled;
}

public class LootEntry { public int item; public int amount = 1; }
public class Watch { public int strength; public List<Cell> route = []; [ListElement("Shift")] public List<Shift> shifts = []; }
public class Shift { [ListElement("Loot")] public List<LootEntry> loot = []; }

public class SceneBuilderTests
{
    string folder;
    SceneBuilder builder;
    Runtime game;

    [SetUp]
    public void NewContent()
    {
        ElementRegistry.AddComponents(typeof(Gate).Assembly);
        folder = Directory.CreateTempSubdirectory().FullName;
        builder = new(new(folder));
        game = new();
        game.Scenes.build = builder.Build;
        Write("templates/Torch.xml", """<Group><Group name="flame"/></Group>""");
    }

    [TearDown]
    public void CleanUp() => Directory.Delete(folder, recursive: true);

    void Write(string file, string text)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(Path.Combine(folder, file))!);
        File.WriteAllText(Path.Combine(folder, file), text);
    }

    void Load(string xml, string name = "scenes/test.xml")
    {
        Write(name, xml);
        game.Scenes.Load(Path.GetFileNameWithoutExtension(name));
        game.Step(0.01f);
    }

    string Problems => string.Join("\n", builder.Problems.Found);

    [Test]
    public void LevelFilePlacesObjectsInTheCellsOfItsMap()
    {
        Load("""
            <Level name="hall" look="crypt">
              <Map>
                ####
                #..#
                ####
              </Map>
              <Gate name="gate" at="2 1" wall="E" kind="Iron" seconds="2.5" others="second">
                <Loot item="110" amount="2"/>
                <Loot item="7"/>
                <Group name="handle" height="1"/>
              </Gate>
              <Gate name="second" at="1 1"><Group name="handle"/></Gate>
              <Torch name="torch" at="1 1" wall="N" shift="0 2 0.5"/>
            </Level>
            """, "levels/test.xml");

        Assert.That(Problems, Is.Empty);
        Gate gate = World.Find("gate")!.Get<Gate>()!;
        Assert.That((gate.kind, gate.seconds, gate.loot[0].amount, gate.loot[1].item), Is.EqualTo((Gate.Kind.Iron, 2.5f, 2, 7)));
        Assert.That(gate.transform.position, Is.EqualTo(new Vector3(14.5f, 0, -6)));
        Assert.That(gate.transform.yaw, Is.EqualTo(270), "An object at the east wall must face west.");
        Assert.That(gate.handle.transform.position.Y, Is.EqualTo(1));
        Assert.That(gate.others.Single().name, Is.EqualTo("second"));
        Assert.That(World.Find("flame")!.transform.position, Is.EqualTo(new Vector3(6, 2, -4)));
        Assert.That(game.Space.Raycast(new(6, 1, -6), Vector3.UnitZ, 4, out Hit hit) ? hit.tag : "", Is.EqualTo("wall"));
    }

    [Test]
    public void StageIsSeparateFromTheLevelMapAndBlocksNothingThere()
    {
        Load("""
            <Level name="hall" look="crypt">
              <Map>
                #.#
              </Map>
              <Stage name="stage" look="crypt">
                <Map>
                  .#.
                </Map>
                <Camera name="eye" drawOrder="1"/>
                <Torch name="there" at="2 0"/>
              </Stage>
              <Torch name="here" at="1 0"/>
            </Level>
            """);
        Assert.That(Problems, Is.Empty);
        Assert.That(World.FindFirst<LevelMap>()!.rows, Is.EqualTo(new[] { "#.#" }));
        Assert.That(World.FindAllTags("wall").Select(wall => Cell.At(wall.transform.position).column), Is.EquivalentTo(new[] { 0, 1, 1, 2 }));
        Assert.That(Stage.Open!.gameObject.name, Is.EqualTo("stage"));
        World.Find("eye")!.SetActive(false);
        Assert.That(Stage.Open, Is.Null);
    }

    [Test]
    public void LevelAttributesOverrideThoseOfTheTemplate()
    {
        Write("templates/Gate.xml", """<Gate height="2.3" kind="Iron" seconds="9"><Group name="handle"/></Gate>""");
        Write("templates/Chain.xml", """<Chain pulled="Open_Click"><Torch name="light"/></Chain>""");
        Load("""
            <Level name="hall">
              <Map>
                #####
                #...#
                #####
              </Map>
              <Gate name="gate" at="2 1" seconds="1"/>
              <Chain name="chain" at="1 1" wall="W"/>
            </Level>
            """);
        Assert.That(Problems, Is.Empty);
        Gate gate = World.Find("gate")!.Get<Gate>()!;
        Assert.That((gate.kind, gate.seconds, gate.transform.position, gate.transform.yaw),
            Is.EqualTo((Gate.Kind.Iron, 1f, new Vector3(12, 2.3f, -6), 90f)));
        Chain chain = World.Find("chain")!.Get<Chain>()!;
        chain.pulled!();
        Assert.That((chain.gate, gate.opened), Is.EqualTo((gate, 1)));
        Assert.That(chain.gameObject.Child("light/flame"), Is.Not.Null);
    }

    [Test]
    public void FieldsAndHandlersOfAScreenAreConnectedByName()
    {
        Load("""
            <Canvas name="canvas">
              <Template><Torch name="splinter"/></Template>
              <Panel name="panel" component="Gate">
                <Text name="label" text="UI/Settings"/>
                <Button name="handle" text="UI/Settings" click="Open_Click"/>
                <Button name="more" click="Open_Times 5"/>
              </Panel>
            </Canvas>
            """);
        Assert.That(Problems, Is.Empty);
        Gate gate = World.FindFirst<Gate>()!;
        gate.handle.Get<Button>()!.click!();
        World.Find("more")!.Get<Button>()!.click!();
        Assert.That(gate.opened, Is.EqualTo(6));
        Assert.That(gate.label!.term, Is.EqualTo("UI/Settings"));
        Assert.That(gate.splinter!.Copy(gate.gameObject).Children.Single().name, Is.EqualTo("flame"));
    }

    [Test]
    public void RecordsAndListsAreFilledFromXml()
    {
        Load("""
            <Gate name="gate" strength="3" route="2,10 1,12">
              <Shift><Loot item="4"/><Loot item="5"/></Shift>
              <Row name="levers"><Button name="first"/><Text name="between"/><Button name="second"/></Row>
              <Group name="handle"/>
            </Gate>
            """);
        Assert.That(Problems, Is.Empty);
        Gate gate = World.FindFirst<Gate>()!;
        Assert.That((gate.watch.strength, gate.watch.route[1], gate.watch.shifts[0].loot[1].item), Is.EqualTo((3, new Cell(1, 12), 5)));
        Assert.That(gate.levers.Select(lever => lever.name), Is.EqualTo(new[] { "first", "second" }));
    }

    [Test]
    public void NamespaceDistinguishesComponentsOfTheSameName()
    {
        Load("""<Engine.Tests.Upstairs.Lamp name="lamp" component="Engine.Tests.Downstairs.Lamp"/>""");
        Assert.That(Problems, Is.Empty);
        Assert.That((World.FindFirst<Upstairs.Lamp>()?.name, World.FindFirst<Downstairs.Lamp>()?.name), Is.EqualTo(("lamp", "lamp")));
    }

    [TestCase("""<Gat name="x"/>""", "content/scenes/test.xml:1: there is no component or template 'Gat'. Did you mean 'Gate'?")]
    [TestCase("""<Lamp/>""",
        "content/scenes/test.xml:1: several components are called 'Lamp': write Engine.Tests.Downstairs.Lamp or Engine.Tests.Upstairs.Lamp.")]
    [TestCase("""<Gate name="x" secnds="1"><Group name="handle"/></Gate>""",
        "content/scenes/test.xml:1: 'x' has no field 'secnds'. Did you mean 'seconds'?")]
    [TestCase("""<Gate seconds="soon"><Group name="handle"/></Gate>""", "content/scenes/test.xml:1: seconds: 'soon' isn't valid: write a number.")]
    [TestCase("""<Gate kind="Glass"><Group name="handle"/></Gate>""",
        "content/scenes/test.xml:1: kind: 'Glass' isn't valid: write one of Wood, Iron.")]
    [TestCase("""<Chain/>""",
        "content/scenes/test.xml:1: Chain needs a Gate called 'gate', below it or in this file. Add it, or name another one in an attribute.")]
    [TestCase("""<Level><Map>#.</Map><Group at="0 0"/></Level>""", "content/scenes/test.xml:1: at=\"0 0\": this cell of the map is solid.")]
    [TestCase("""<Gate/>""",
        "content/scenes/test.xml:1: Gate needs a GameObject called 'handle', below it or in this file. Add it, or name another one in an attribute.")]
    [TestCase("""<Gate sign="UI/Nope"><Group name="handle"/></Gate>""", "content/scenes/test.xml:1: sign=\"UI/Nope\": unknown")]
    [TestCase("""<Button click="Nothing"/>""", "content/scenes/test.xml:1: no component above 'Button' or in this file has a method 'Nothing'.")]
    public void ProblemIsReportedWithItsLineAndAFix(string xml, string problem)
    {
        builder.NameChecks["text"] = _ => "unknown";
        Load(xml);
        Assert.That(Problems, Is.EqualTo(problem));
    }

    [Test]
    public void InvalidXmlIsReportedWithItsLine()
    {
        Write("scenes/test.xml", "<Scene>\n<Group>\n</Scene>");
        Assert.That(() => builder.Build("test"), Throws.TypeOf<SceneFileException>().With.Message.StartsWith("content/scenes/test.xml:3:"));
        Assert.That(() => builder.Build("tst"), Throws.TypeOf<SceneFileException>().With.Message.Contains("Did you mean 'test'?"));

        Load("<Scene><Group name=\"here\"/></Scene>", "scenes/sound.xml");
        game.Scenes.Load("test");
        game.Step(0.01f);
        Assert.That(World.Find("here"), Is.Not.Null, "The previous scene must stay loaded.");
    }
}
