using CardGame;
using Engine.Desktop;
using Pell2;

namespace Varnholt;

/// <summary>Saves all pictures on one sheet, to compare their quality.</summary>
static class PictureSheets
{
    [Command("--item-sheet FILE.png [NAME ...]", "saves a sheet of all pictures, or of those whose names start with NAME; --size N in pixels")]
    static int Run(Options options)
    {
        string file = options.Text("--item-sheet") ?? throw new UsageException("--item-sheet needs the name of a PNG file.");
        new ContentFiles().LoadTexts();
        ILookup<string, Item> items = ItemManager.Catalogue.items.ToLookup(item => item.image);
        ILookup<string, BaseSkill> skills = SkillManager.Catalogue.GetAllSkill().ToLookup(skill => skill.image);

        List<(string name, string caption)> pictures =
        [
            .. ItemPictures.AllNames().Union(Pictures.Names("Items"))
                .Select(name => ("Items/" + name, CaptionFor(name, items[name].Select(item => "Item/" + item.name)))),
            .. Pictures.Names("Skills")
                .Select(name => ("Skills/" + name, CaptionFor(name, skills[name].Select(skill => "Skill/" + skill.className)))),
            .. CardManager.Cards.Select(card => ("Cards/" + card.image, card.name)),
            .. Pictures.Names("Signs").Select(name => ("Signs/" + name, name)),
            .. Pictures.Names("Places").Select(name => ("Places/" + name, Texts.Get("Level/" + name))),
        ];
        if (options.Rest.Find(name => !pictures.Exists(picture => picture.name.StartsWith(name))) is { } unknown)
            throw new UsageException(
                $"There is no picture whose name starts with '{unknown}'.{SceneProblems.Suggest(unknown, pictures.Select(picture => picture.name))}");
        PictureSheet.Save(file, pictures.FindAll(picture => options.Rest.Count == 0 || options.Rest.Exists(picture.name.StartsWith)),
            Math.Clamp(options.Number("--size") ?? 96, 32, 256));
        return 0;
    }

    /// <summary>The texts of everything that uses the picture, or else its name.</summary>
    static string CaptionFor(string name, IEnumerable<string> terms) => string.Join(", ", terms.Distinct().Select(Texts.Get).DefaultIfEmpty(name));
}
