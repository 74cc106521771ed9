using Legacy;
using Pell2;

namespace Varnholt;

/// <summary>Prints the tables of the older game and gear from its generator.</summary>
static class OldItems
{
    [Command("--old-items COUNT", "prints the tables of an older game, and COUNT random items")]
    static int Run(Options options)
    {
        int count = options.Number("--old-items") ?? throw new UsageException("Write --old-items COUNT, such as --old-items 10.");
        new ContentFiles().LoadTexts();
        OldTexts.Load();
        GameRandom.Seed(options.Number("--seed") ?? Environment.TickCount);
        var catalogue = new Legacy.ItemManager();
        catalogue.InitItems();
        List<MarketElement> offers = new MarketManager().GetAll();
        var notes = new NoteManager();
        notes.InitNotes();

        foreach (Item item in catalogue.items)
            Console.WriteLine($"{item.id} {item.name} ({item.itemType}, {item.rarity}, {item.sellValue} {item.tradeType}, {item.image})");
        Console.WriteLine();
        foreach (MarketElement offer in offers)
            Console.WriteLine(Offer(catalogue, offer));
        Console.WriteLine();
        foreach (string line in notes.GetAllFound(notes.notes.ConvertAll(note => note.id)).TrimEnd().Split('\n'))
            Console.WriteLine(TextLayout.WithoutMarkup(line));
        Console.WriteLine();
        foreach (Opponent opponent in new OpponentManager().GetAllPlayableOpponent())
            Console.WriteLine(
                $"{opponent.name}, level {opponent.level}, reward after {opponent.neededWinAmountForReward} wins, {opponent.cards?.Values.Sum() ?? 0} cards");
        foreach (Spell spell in new SpellsManager().spells)
            Console.WriteLine($"{spell.name} ({spell.type}): {spell.GetDescription()}");
        Console.WriteLine();
        for (int i = 0; i < count; i++)
            Console.WriteLine(Card(catalogue.GenerateItemForLevel(GameRandom.Range(1, 21))));
        Console.WriteLine($"{catalogue.items.Count} items, {catalogue.AllImages.Count()} pictures, {offers.Count} offers, {notes.notes.Count} notes");
        return 0;
    }

    static string Offer(Legacy.ItemManager catalogue, MarketElement offer)
    {
        (int id, int amount)[] required =
        [
            (offer.requiredItem1Id, offer.requiredItem1Amount),
            (offer.requiredItem2Id, offer.requiredItem2Amount),
            (offer.requiredItem3Id, offer.requiredItem3Amount)
        ];
        string price = string.Join(", ",
            required.Where(item => item.amount > 0).Select(item => Name(item.id, item.amount)).Append($"{offer.requiredGoldAmount} gold"));
        return $"{Name(offer.rewardItemId, offer.rewardItemAmount)} for {price}";

        string Name(int id, int amount) => $"{amount} {catalogue.GetItemById(id)?.name}";
    }

    static string Card(Item item)
    {
        (string name, int value)[] values =
        [
            ("defence", item.defense), ("power", item.addPower), ("dexterity", item.addDexterity), ("luck", item.addLuck),
            ("defence bonus", item.addDefense), ("spirit", item.addSpirit), ("vitality", item.addVitality), ("sockets", item.numberOfSockets)
        ];
        return $"{item.name} ({item.itemType}, {item.rarity}, level {item.level}, sells for {item.sellValue}, {item.image})\n  "
            + string.Join(", ", values.Where(pair => pair.value != 0).Select(pair => $"{pair.name} {pair.value}"));
    }
}
