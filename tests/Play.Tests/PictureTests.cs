using CardGame;
using Engine.Desktop;
using Pell2;
using Pell2.StatusEffect;

namespace Play.Tests;

public class PictureTests
{
    const int Thumbnail = 16;

    /// <summary>Players recognise things by their pictures, so no two pictures may look the same.</summary>
    [Test]
    public void EveryPictureExistsAndLooksDifferent()
    {
        IEnumerable<string> skills = SkillManager.Catalogue.GetAllSkill().Select(skill => skill.image)
            .Concat(StatusEffects.Names.Select(name => StatusEffects.Create(name)!.icon)).Where(icon => icon != "");
        IEnumerable<string> needed = ItemPictures.AllNames().Select(name => "Items/" + name).Concat(skills.Select(name => "Skills/" + name));
        Assert.That(needed.Where(name => !Pictures.Exists(name)), Is.Empty);

        string[] names =
            [.. from atlas in (string[])["Items", "Skills", "Signs", "Cards"] from name in Pictures.Names(atlas) select $"{atlas}/{name}"];
        Vector4[][] thumbnails = [.. names.AsParallel().AsOrdered().Select(name => PicturePainter.Paint(name)!.Shrink(Thumbnail))];
        Assert.That(
            from i in Enumerable.Range(0, names.Length).AsParallel()
            from j in Enumerable.Range(0, i)
            where Difference(thumbnails[i], thumbnails[j]) < 0.004
            select $"{names[i]} looks like {names[j]}", Is.Empty);
    }

    [TestCase("M0,0K9,9", "bones.txt:1: the path has an unknown command 'K'.")]
    [TestCase("M0,0z9",   "bones.txt:1: the path has a number without a command.")]
    [TestCase("M0,0L9",   "bones.txt:1: the path ends too early.")]
    public void MistakeInAPathIsReportedWithItsLine(string path, string message)
    {
        ArtLine line = ArtText.Parse("bones.txt", [$"bone {path} bone"]).Single();
        Assert.That(() => Drawing.Read(line, 1), Throws.TypeOf<FormatException>().With.Message.EqualTo(message));
    }

    [Test]
    public void LandscapeInACardPictureMatchesTheAbilityOfTheCard()
    {
        Dictionary<string, string> grounds = File.ReadLines(Content.Find("art/pictures/Cards/cards.txt")).Select(line => line.Split(' '))
            .Where(words => words[0] is not ("" or "#")).ToDictionary(words => words[0], words => words[1]);
        Assert.That(
            from card in CardManager.Cards
            where grounds[card.image] != card.Ground.ToLowerInvariant() + (card.IsSpell ? "*" : "")
            select $"{card.name}: the ability needs the landscape '{card.Ground}', but cards.txt says '{grounds[card.image]}'. Spells end in *.", Is.Empty);
    }

    /// <summary>The second start uses the file written by the first one, unless it is damaged.</summary>
    [TestCase(false)]
    [TestCase(true)]
    public void PictureIsCachedForTheNextStart(bool isDamaged)
    {
        DataFolder previousFolder = DataFolder.Current;
        string folder = Directory.CreateTempSubdirectory("Özgür Жук ").FullName;   // letters as in the user names of some players
        DataFolder.Current = new(folder);
        try
        {
            Vector4[] first = PictureDiskCache.Find("Items/beer")!.Shrink(Thumbnail);
            string file = Directory.GetFiles(folder, "beer.*.png", SearchOption.AllDirectories).Single();
            if (isDamaged)
                File.WriteAllText(file, "no picture");
            Assert.That(Difference(first, PictureDiskCache.Find("Items/beer")!.Shrink(Thumbnail)), Is.LessThan(0.002));
        }
        finally
        {
            DataFolder.Current = previousFolder;
            Directory.Delete(folder, recursive: true);
        }
    }

    static float Difference(Vector4[] first, Vector4[] second)
    {
        float sum = 0;
        for (int i = 0; i < first.Length; i++)
            sum += Vector4.Dot(Vector4.Abs(first[i] - second[i]), Vector4.One);
        return sum / first.Length / 4;
    }
}
