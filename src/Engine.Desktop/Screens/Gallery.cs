namespace Engine.Desktop;

/// <summary>All that the sketch can show, by name.</summary>
static class Gallery
{
    public static readonly Dictionary<string, Func<Screen>> Screens = new()
    {
        ["corridor"] = () => new SceneScreen(SampleDungeon.Corridor(DungeonLooks.OldKeep)),
        ["door"] = () => new SceneScreen(SampleDungeon.DoorAndArches(DungeonLooks.OldKeep)),
        ["hall"] = () => new HallScreen(),
        ["ice"] = () => new SceneScreen(SampleDungeon.Corridor(DungeonLooks.IceLabyrinth)),
        ["mine"] = () => new SceneScreen(SampleDungeon.Hall(DungeonLooks.StoneheartCavern)),
        ["village"] = () => new SceneScreen(Village.WithPeople()),
        ["forest"] = () => new SceneScreen(Forest.AtNight()),
        ["menu"] = () => new MenuScreen(),
        ["spells"] = () => new SpellScreen(),
    };

    /// <summary>The names are those of the files one folder up.</summary>
    public static readonly Dictionary<string, Func<Image>> Pictures = new()
    {
        ["corridor-with-monster"] = () => Photograph(Screens["corridor"]()),
        ["door-and-arches"] = () => Photograph(Screens["door"]()),
        ["hall-with-interface"] = () => Photograph(Screens["hall"]()),
        ["more-dungeons"] = () => Stack(Crop(Photograph(Screens["ice"]()), 390), Crop(Photograph(Screens["mine"]()), 390)),
        ["forest-at-night"] = () => Photograph(Screens["forest"](), settleSeconds: 5),
        ["village-at-dusk"] = () => Photograph(Screens["village"](), settleSeconds: 5),
        ["main-menu"] = () => Photograph(Screens["menu"](), settleSeconds: 5),
        ["items-skills-enemies"] = ContactSheet.Items,
        ["gear-by-number"] = ContactSheet.Gear,
        ["motions-and-spells"] = () => Stack(
            Crop(Photograph(new SceneScreen(FigureRow.Motions())), 390),
            Crop(Photograph(Screens["spells"](), settleSeconds: 0.6f), 390)),
        ["figures-and-cards"] = () => Stack(
            Crop(Photograph(new SceneScreen(FigureRow.Creatures())), 390),
            Crop(Photograph(new SceneScreen(FigureRow.People())), 390),
            Crop(Photograph(new CardsScreen()), 370)),
    };

    static Image Photograph(Screen screen, float settleSeconds = 3)
    {
        screen.Settle(settleSeconds);
        screen.Present();
        return LoadImageFromScreen();
    }

    static Image Crop(Image image, int height)
    {
        const int Top = 150;
        ImageCrop(ref image, new(0, Top, image.Width, height));
        return image;
    }

    static Image Stack(params Image[] images)
    {
        Image page = GenImageColor(images.Max(image => image.Width), images.Sum(image => image.Height), Color.Black);
        int top = 0;
        foreach (Image image in images)
        {
            Rectangle whole = new(0, 0, image.Width, image.Height);
            ImageDraw(ref page, image, whole, whole with { Y = top }, Color.White);
            top += image.Height;
        }
        return page;
    }
}
