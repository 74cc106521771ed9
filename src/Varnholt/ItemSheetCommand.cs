using Engine.Desktop;
using Pell2;

namespace Varnholt;

/// <summary>All pictures on one page, to look for weak ones.</summary>
static class ItemSheetCommand
{
    [Command("--item-sheet FILE.png [NAME ...]", "every picture, or those whose names begin so (Items/Axe_ Skills); --size N pixels")]
    static int Run(Options options)
    {
        string file = options.Text("--item-sheet") ?? throw new UsageException("--item-sheet needs the name of a PNG file.");
        new ContentFiles().LoadTexts();
        ILookup<string, Item> items = ItemManager.Catalogue.items.ToLookup(item => item.image);
        ILookup<string, BaseSkill> skills = SkillManager.Catalogue.GetAllSkill().ToLookup(skill => skill.image);

        var names = ItemPictures.AllNames().Select(name => (name: "Items/" + name, words: Words(name, items[name].Select(item => Texts.Get("Item/" + item.name)))))
            .Concat(Pictures.Names("Skills").Select(name => ("Skills/" + name, Words(name, skills[name].Select(skill => Texts.Get("Skill/" + skill.className))))))
            .Concat(Pictures.Names("Signs").Select(name => ("Signs/" + name, name)))
            .Where(picture => options.Rest.Count == 0 || options.Rest.Any(picture.Item1.StartsWith));
        PictureSheet.Save(file, [.. names], Math.Clamp(options.Number("--size") ?? 96, 32, 256));
        return 0;
    }

    static string Words(string name, IEnumerable<string> users) => string.Join(", ", users.Distinct().DefaultIfEmpty(name));
}
