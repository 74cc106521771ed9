using System.IO.Compression;
using System.Text;
using static Pell2.PlayerHousingManager;

namespace Game.Tests;

public class HouseCodeTests
{
    static PlayerHousingSaveData House(int elementCount) => new()
    {
        name = "The <b>Fat</b> Otter",
        elements = [.. Enumerable.Range(0, elementCount)
            .Select(i => new PlayerHousingElementData { n = "Chair01", pX = 24.5f + i * 0.01f, pZ = -36, rY = 90, s = 1.25f })],
    };

    [Test]
    public void HouseCodeKeepsTheOrderOfItsFields() =>
        Assert.That(StringCompression.Decompress(HouseCode.Encode(new())),
            Is.EqualTo("""{"name":"","musicIndex":-1,"lightColor":{"r":0,"g":0,"b":0,"a":0},"elements":[]}"""));

    [Test]
    public void HouseCodeContainsTheHouseButNotTheUnlockedElements()
    {
        PlayerHousingSaveData house = House(700);
        house.unlockedElements!.Add("Chicken3");

        var (decoded, problem) = HouseCode.Decode(HouseCode.Encode(house));

        Assert.That(problem, Is.Empty);
        Assert.That(decoded!.elements, Is.EqualTo(house.elements));
        Assert.That(decoded.name, Is.EqualTo(house.name));
        Assert.That(decoded.unlockedElements, Does.Not.Contain("Chicken3"));
    }

    static string Compress(string text) => StringCompression.Compress(text);
    static string ValidCode => HouseCode.Encode(House(20));

    static string ZlibInPlaceOfDeflate()
    {
        using var packed = new MemoryStream();
        using (var zlib = new ZLibStream(packed, CompressionLevel.Optimal))
            zlib.Write(Encoding.UTF8.GetBytes("{}"));
        return Convert.ToBase64String(packed.ToArray());
    }

    static IEnumerable<TestCaseData> DamagedCodes()
    {
        (string description, string code, string problem)[] cases =
        [
            ("empty text",             "",                                            "House/CodeIsNone"),
            ("five letters",           "AAAAA",                                       "House/CodeIsNone"),
            ("ordinary text",          "Look at my house!",                           "House/CodeIsNone"),
            ("line feed at the end",   ValidCode + "\n",                              "House/CodeIsNone"),
            ("spaces inside",          ValidCode.Insert(8, "    "),                   "House/CodeIsNone"),
            ("first letter missing",   ValidCode[1..],                                "House/CodeIsNone"),
            ("end missing",            ValidCode[..(ValidCode.Length / 8 * 4)],       "House/CodeIsBroken"),
            ("beginning missing",      ValidCode[16..],                               "House/CodeIsBroken"),
            ("zlib, not deflate",      ZlibInPlaceOfDeflate(),                        "House/CodeIsBroken"),
            ("PNG image",              "iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAYAAAA=",    "House/CodeIsBroken"),
            ("save file",              SaveText.Compress("{}"),                       "House/CodeIsBroken"),
            ("single space",           Compress(" "),                                 "House/CodeIsBroken"),
            ("incomplete JSON",        Compress("""{"name":"""),                      "House/CodeIsBroken"),
            ("two JSON objects",       Compress("{}{}"),                              "House/CodeIsBroken"),
            ("JSON without an object", Compress("true"),                              "House/CodeIsBroken"),
            ("deeply nested JSON",     Compress(new string('[', 5000) + new string(']', 5000)), "House/CodeIsBroken"),
            ("JSON list",              Compress("[1,2]"),                             "House/CodeIsNoHouse"),
            ("text instead of a list", Compress("""{"elements":"many"}"""),           "House/CodeIsNoHouse"),
            ("null in the list",       Compress("""{"elements":[null]}"""),           "House/CodeIsNoHouse"),
            ("music out of range",     Compress("""{"musicIndex":99999999999}"""),    "House/CodeIsNoHouse"),
            ("colour out of range",    Compress("""{"lightColor":{"r":900}}"""),      "House/CodeIsNoHouse"),
            ("decompression bomb",     Compress("{" + new string(' ', 30_000_000) + "}"), "House/CodeIsBroken"),
            ("text too long",          new string('A', 400_000),                      "House/CodeTooLong"),
        ];
        return cases.Select(testCase => new TestCaseData(testCase.code, testCase.problem)
            .SetName($"{nameof(ADamagedCodeSaysWhatIsWrong)}: {testCase.description}"));
    }

    [TestCaseSource(nameof(DamagedCodes))]
    public void ADamagedCodeSaysWhatIsWrong(string code, string problem)
    {
        var (house, actualProblem) = HouseCode.Decode(code);
        Assert.That(house, Is.Null);
        Assert.That(actualProblem, Is.EqualTo(problem));
    }

    [Test]
    public void InvalidElementsAreDropped()
    {
        string[] invalidElements =
        [
            """{"n":"Chair01","pX":NaN,"s":1}""", """{"n":"Chair01","pY":1e30,"s":1}""", """{"n":"Chair01","rY":Infinity,"s":1}""",
            """{"n":"Chair01","s":0}""", """{"n":"Chair01","s":-1}""", """{"n":"Chair01","s":1e9}""", """{"n":null,"s":1}""",
        ];
        string validElement = """{"n":"Chair02","pX":1,"s":1}""";

        var (house, _) = HouseCode.Decode(
            Compress($$"""{"name":"{{new string('x', 9000)}}","elements":[{{string.Join(',', invalidElements.Append(validElement))}}]}"""));
        var (largeHouse, _) = HouseCode.Decode(Compress($$"""{"elements":[{{string.Join(',', Enumerable.Repeat(validElement, 5000))}}]}"""));

        Assert.That(house!.elements.Select(element => element.n), Is.EqualTo((string[])["Chair02"]));
        Assert.That(house.name, Has.Length.EqualTo(HouseCode.MaxNameLength));
        Assert.That(largeHouse!.elements, Has.Count.EqualTo(HouseCode.MaxElements));
    }

    /// <summary>Save files from before houses existed contain an empty record.</summary>
    [TestCase("{}", 20)]
    [TestCase("""{"unlockedElements":["Chair01","Globe"]}""", 2)]
    public void SavedHouseKeepsItsUnlockedElements(string saved, int unlocked) =>
        Assert.That(SaveText.FromJson<PlayerHousingSaveData>(saved).unlockedElements, Has.Count.EqualTo(unlocked));
}
