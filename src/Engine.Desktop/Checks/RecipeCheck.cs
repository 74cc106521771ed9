namespace Engine.Desktop;

/// <summary>Part of the content check: reads all recipes of pictures, figures and effects without drawing anything.</summary>
public static class RecipeCheck
{
    public static IEnumerable<string> Mistakes() =>
        Pictures.Names().Where(name => Pictures.Find(name) != null).Select(name => Complaint(() => PicturePainter.Check(name)))
            .Concat(FigureDefinition.All.Select(definition => Complaint(() => new Sculpture(definition, ""))))
            .Concat(from look in EffectDefinition.All
                    from stage in look.Stages
                    where !Sprites.Names.Contains(stage.Sprite)
                    select $"effect {look.Name}: there is no particle '{stage.Sprite}'.")
            .OfType<string>().Distinct();

    static string? Complaint(Action read)
    {
        try
        {
            read();
            return null;
        }
        catch (FormatException error)
        {
            return error.Message;
        }
    }
}
