namespace Engine.Desktop;

/// <summary>Part of the content check: reads all recipes of pictures, figures and effects without drawing anything.</summary>
public static class RecipeCheck
{
    public static IEnumerable<string> Mistakes() =>
        Pictures.Names().Where(name => Pictures.Find(name) != null).Select(name => FindError(() => PicturePainter.Check(name)))
            .Concat(FigureDefinition.All.Select(figure => FindError(() => new Sculpture(figure, ""))))
            .Concat(from effect in EffectDefinition.All
                    from stage in effect.Stages
                    where !Sprites.Names.Contains(stage.Sprite)
                    select $"effect {effect.Name}: there is no particle '{stage.Sprite}'.")
            .OfType<string>().Distinct();

    static string? FindError(Action read)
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
