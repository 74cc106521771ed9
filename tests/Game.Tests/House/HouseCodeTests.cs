using System.IO.Compression;
using System.Text;
using static Pell2.PlayerHousingManager;

namespace Game.Tests;

public class HouseCodeTests
{
    static PlayerHousingSaveData House(int things) => new()
    {
        name = "The <b>Fat</b> Otter",
        elements = [.. Enumerable.Range(0, things)
            .Select(i => new PlayerHousingElementData { n = "Chair01", pX = 24.5f + i * 0.01f, pZ = -36, rY = 90, s = 1.25f })],
    };

    [Test]
    public void HouseCodeKeepsTheOrderOfItsFields() =>
        Assert.That(StringCompression.Decompress(HouseCode.Encode(new())),
            Is.EqualTo("""{"name":"","musicIndex":-1,"lightColor":{"r":0,"g":0,"b":0,"a":0},"elements":[]}"""));

    [Test]
    public void HouseCodeContainsTheHouseButNotTheUnlockedElements()
    {
        PlayerHousingSaveData mine = House(700);
        mine.unlockedElements!.Add("Chicken3");

        var (theirs, problem) = HouseCode.Decode(HouseCode.Encode(mine));

        Assert.That(problem, Is.Empty);
        Assert.That(theirs!.elements, Is.EqualTo(mine.elements));
        Assert.That(theirs.name, Is.EqualTo(mine.name));
        Assert.That(theirs.unlockedElements, Does.Not.Contain("Chicken3"));
    }

    static string Pack(string text) => StringCompression.Compress(text);
    static string Good => HouseCode.Encode(House(20));

    static string ZlibInPlaceOfDeflate()
    {
        using var packed = new MemoryStream();
        using (var zlib = new ZLibStream(packed, CompressionLevel.Optimal))
            zlib.Write(Encoding.UTF8.GetBytes("{}"));
        return Convert.ToBase64String(packed.ToArray());
    }

    static IEnumerable<TestCaseData> DamagedCodes()
    {
        (string what, string code, string problem)[] cases =
        [
            ("empty text",             "",                                        "House/CodeIsNone"),
            ("five letters",           "AAAAA",                                   "House/CodeIsNone"),
            ("ordinary text",          "Look at my house!",                       "House/CodeIsNone"),
            ("line feed at the end",   Good + "\n",                               "House/CodeIsNone"),
            ("spaces inside",          Good.Insert(8, "    "),                    "House/CodeIsNone"),
            ("first letter missing",   Good[1..],                                 "House/CodeIsNone"),
            ("end missing",            Good[..(Good.Length / 8 * 4)],             "House/CodeIsBroken"),
            ("beginning missing",      Good[16..],                                "House/CodeIsBroken"),
            ("zlib, not deflate",      ZlibInPlaceOfDeflate(),                    "House/CodeIsBroken"),
            ("PNG image",              "iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAYAAAA=", "House/CodeIsBroken"),
            ("save file",              SaveText.Compress("{}"),                   "House/CodeIsBroken"),
            ("single space",           Pack(" "),                                 "House/CodeIsBroken"),
            ("incomplete JSON",        Pack("""{"name":"""),                      "House/CodeIsBroken"),
            ("two JSON objects",       Pack("{}{}"),                              "House/CodeIsBroken"),
            ("JSON without an object", Pack("true"),                              "House/CodeIsBroken"),
            ("deeply nested JSON",     Pack(new string('[', 5000) + new string(']', 5000)), "House/CodeIsBroken"),
            ("JSON list",              Pack("[1,2]"),                             "House/CodeIsNoHouse"),
            ("text instead of a list", Pack("""{"elements":"many"}"""),           "House/CodeIsNoHouse"),
            ("null in the list",       Pack("""{"elements":[null]}"""),           "House/CodeIsNoHouse"),
            ("music out of range",     Pack("""{"musicIndex":99999999999}"""),    "House/CodeIsNoHouse"),
            ("colour out of range",    Pack("""{"lightColor":{"r":900}}"""),      "House/CodeIsNoHouse"),
            ("decompression bomb",     Pack("{" + new string(' ', 30_000_000) + "}"), "House/CodeIsBroken"),
            ("text too long",          new string('A', 400_000),                  "House/CodeTooLong"),
        ];
        return cases.Select(one => new TestCaseData(one.code, one.problem).SetName($"{nameof(ADamagedCodeSaysWhatIsWrong)}: {one.what}"));
    }

    [TestCaseSource(nameof(DamagedCodes))]
    public void ADamagedCodeSaysWhatIsWrong(string code, string problem)
    {
        var (house, found) = HouseCode.Decode(code);
        Assert.That(house, Is.Null);
        Assert.That(found, Is.EqualTo(problem));
    }

    [Test]
    public void InvalidElementsAreDropped()
    {
        string[] absurd =
        [
            """{"n":"Chair01","pX":NaN,"s":1}""", """{"n":"Chair01","pY":1e30,"s":1}""", """{"n":"Chair01","rY":Infinity,"s":1}""",
            """{"n":"Chair01","s":0}""", """{"n":"Chair01","s":-1}""", """{"n":"Chair01","s":1e9}""", """{"n":null,"s":1}""",
        ];
        string good = """{"n":"Chair02","pX":1,"s":1}""";

        var (house, _) = HouseCode.Decode(Pack($$"""{"name":"{{new string('x', 9000)}}","elements":[{{string.Join(',', absurd.Append(good))}}]}"""));
        var (crowd, _) = HouseCode.Decode(Pack($$"""{"elements":[{{string.Join(',', Enumerable.Repeat(good, 5000))}}]}"""));

        Assert.That(house!.elements.Select(thing => thing.n), Is.EqualTo((string[])["Chair02"]));
        Assert.That(house.name, Has.Length.EqualTo(HouseCode.MaxNameLength));
        Assert.That(crowd!.elements, Has.Count.EqualTo(HouseCode.MaxElements));
    }

    /// <summary>Save files from before houses existed contain an empty record.</summary>
    [TestCase("{}", 20)]
    [TestCase("""{"unlockedElements":["Chair01","Globe"]}""", 2)]
    public void SavedHouseKeepsItsUnlockedElements(string saved, int unlocked) =>
        Assert.That(SaveText.FromJson<PlayerHousingSaveData>(saved).unlockedElements, Has.Count.EqualTo(unlocked));
}
