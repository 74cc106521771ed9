using Pell2;

namespace Varnholt;

/// <summary>Prints random gear, to check what chests contain.</summary>
static class ItemCards
{
    [Command("--items SEED LEVEL COUNT", "prints random gear")]
    static int Run(Options options)
    {
        if (options.Number("--items") is not { } seed || options.Rest is not [var levelText, var countText]
            || !int.TryParse(levelText, out int level) || !int.TryParse(countText, out int count))
            throw new UsageException("Write --items SEED LEVEL COUNT, such as --items 7 10 5.");
        new ContentFiles().LoadTexts();
        GameRandom.Seed(seed);
        var catalogue = new ItemManager { areSocketsKnown = () => true };
        for (int i = 0; i < count; i++)
            Console.WriteLine(Card(catalogue.GenerateItemForLevel(level)));
        return 0;
    }

    static string Card(Item item)
    {
        IEnumerable<string> values = item.GetItemDamages()
            .Select(damage => $"{damage.damageMin}-{damage.damageMax} {GlobalGameManager.GetDamageTypeString(damage.damageType)}");
        if (item.GetArmor() > 0)
            values = values.Append($"{item.GetArmor()} armour");
        if (item.numberOfSockets > 0)
            values = values.Append($"sockets: {item.numberOfSockets}");
        string[] lines =
        [
            $"{TextLayout.WithoutMarkup(item.GetColoredRarity())} {item.GetItemTypeText().ToLowerInvariant()}, level {item.level}",
            string.Join(", ", values),
            .. item.GetAdditionalAbilitiesText().Split('\n').Select(TextLayout.WithoutMarkup),
            $"sells for {item.GetSellValue()}, costs {item.GetSellValueForBuy()}, gear score {item.GetGearScore()}, picture {item.image}",
        ];
        return string.Join("\n  ", lines.Where(line => line != "").Prepend(item.name)) + "\n";
    }
}
