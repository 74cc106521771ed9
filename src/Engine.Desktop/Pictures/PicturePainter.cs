namespace Engine.Desktop;

/// <summary>Paints a picture by its name, from the recipes in content/art/pictures.</summary>
static class PicturePainter
{
    public static Painting? Paint(string name)
    {
        if (Pictures.Find(name) is not { } recipe)
            return null;
        int seed = TextHash.Of(name) & 0xFFFF;
        return name.Split('/')[0] switch
        {
            "Signs" => Sign.Paint(recipe.Line),
            "Skills" => SkillPicture.Paint(Drawing.Read(recipe.Line, 2), Convert.ToInt32(recipe.Line.Word(1), 16), seed),
            "Cards" => CardPicture.Paint(recipe.Line, seed),
            _ => Painter.Paint(recipe.Line.Key.Contains("..") ? Gear.Draw(recipe) : Drawing.Read(recipe.Line, 1), seed),
        };
    }

    /// <summary>Parses the recipe of a picture without painting it, which is a thousand times faster.</summary>
    public static void Check(string name)
    {
        PictureRecipe recipe = Pictures.Find(name)!;
        switch (name.Split('/')[0])
        {
            case "Signs": Sign.PathOf(recipe.Line); break;
            case "Skills": Drawing.Check(recipe.Line, 2); break;
            case "Cards": CardPicture.Check(recipe.Line); break;
            case var _ when recipe.Line.Key.Contains(".."): Gear.Check(recipe); break;
            default: Drawing.Check(recipe.Line, 1); break;
        }
    }
}
