namespace Engine.Desktop;

/// <summary>From a picture's name to the picture, by the table content/art/pictures.txt. Numbered gear comes from its families.</summary>
static class PictureTable
{
    static readonly Lazy<Dictionary<string, ArtLine>> rows = new(() =>
    {
        var found = new Dictionary<string, ArtLine>();
        foreach (ArtLine atlas in ArtText.Read(Content.Find("art/pictures.txt")))
            foreach (ArtLine row in atlas.Below)
                if (!found.TryAdd($"{atlas.Key}/{row.Key}", row))
                    throw row.Error($"there are two pictures '{row.Key}' in {atlas.Key}.");
        return found;
    });

    public static IEnumerable<string> Names =>
        rows.Value.Keys.Concat(GearPictures.Families.SelectMany(family => family.Names).Select(name => "Items/" + name));

    public static bool Exists(string name) => rows.Value.ContainsKey(name) || GearNumber(name) != null;

    static (GearFamily family, int number)? GearNumber(string name)
    {
        if (!name.StartsWith("Items/"))
            return null;
        string gear = name["Items/".Length..];
        GearFamily? family = GearPictures.Families.Where(family => gear.StartsWith(family.Prefix)).MaxBy(family => family.Prefix.Length);
        return family != null && int.TryParse(gear[family.Prefix.Length..], out int number) ? (family, number) : null;
    }

    public static Painting? Paint(string name)
    {
        if (rows.Value.TryGetValue(name, out ArtLine? row))
            return Paint(name, row);
        return GearNumber(name) is var (family, number) ? family.Paint(number) : null;
    }

    static Painting Paint(string name, ArtLine row)
    {
        int seed = TextHash.Of(name) & 0xFFFF;
        string outline = row.Word(1), paints = row.Word(2);
        if (row.Words.Length > 3)
            return SkillPicture.Paint(outline, paints, Convert.ToInt32(row.Word(3), 16), seed);
        return outline.StartsWith('@') ? OwnShapes.Paint(outline[1..], paints, seed) : ItemPicture.Paint(outline, paints, seed);
    }
}
