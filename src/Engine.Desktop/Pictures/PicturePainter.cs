namespace Engine.Desktop;

/// <summary>From a picture's name to the painting, by the tables in content/art/pictures.</summary>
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
}
