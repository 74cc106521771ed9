namespace Engine.Desktop;

/// <summary>Many small pictures on one page, painted side by side on all cores.</summary>
static class ContactSheet
{
    static readonly Color Ground = new(22, 19, 22, 255);

    public static Image Paint(int count, int columns, int size, int gap, Func<int, Painting?> pictureAt)
    {
        int rows = (count + columns - 1) / columns, step = size + gap;
        var pictures = new Painting?[count];
        Parallel.For(0, count, i => pictures[i] = pictureAt(i));

        Image sheet = GenImageColor(columns * step + gap, rows * step + gap, Ground);
        for (int i = 0; i < count; i++)
        {
            if (pictures[i] == null)
                continue;
            Image image = pictures[i]!.ToImage(size > 64 ? 128 : 64);
            ImageResize(ref image, size, size);
            ImageDraw(ref sheet, image, new(0, 0, size, size), new(gap + i % columns * step, gap + i / columns * step, size, size), Color.White);
            UnloadImage(image);
        }
        return sheet;
    }

    public static Image Gear()
    {
        const int Columns = 16;
        return Paint(GearPictures.Families.Length * Columns, Columns, 64, 4, i =>
        {
            GearFamily family = GearPictures.Families[i / Columns];
            int number = i % Columns + 1;
            return number > family.Count ? null : RarityTile.Paint(number % 6, 3).Under(family.Paint(number));
        });
    }

    public static Image Items()
    {
        string[] lines = SampleItems.Split('\n');
        return Paint(lines.Length, 12, 96, 8, i =>
        {
            string[] words = lines[i].Split(' ', StringSplitOptions.RemoveEmptyEntries);
            int rarity = int.Parse(words[2]), seed = i + 3;
            Vector3? glow = rarity >= 4 ? Colours.Rgb(Palette.Rarity[rarity]) * 0.8f : null;
            Painting item = words[0].StartsWith('@')
                ? OwnShapes.Paint(words[0][1..], words[1], seed, glow)
                : ItemPicture.Paint(words[0], words[1], seed, 0.80f, glow: glow);
            return RarityTile.Paint(rarity, i).Under(item);
        });
    }

    // Outline, paints, rarity.
    const string SampleItems = """
        broadsword          steel,gold,leather,gold,ruby           1
        piercing-sword      steel,leather,gold                     3
        croc-sword          blood,gold,darkleather,gold            5
        rune-sword          blacksteel,sapphire                    4
        @sword              steel,leather,gold,ruby                2
        @sword              blacksteel,darkleather,silver,amethyst 4
        @sword              gold,leather,bronze,emerald            5
        @sword              verdigris,wood,iron,topaz              2
        battle-axe          steel,wood,iron                        2
        fire-axe            iron,wood,steel                        0
        war-axe             bronze,darkwood,gold                   3
        sharp-axe           blood,darkwood,gold                    5
        flanged-mace        steel,darkleather,gold                 3
        thor-hammer         stone,wood,gold                        1
        warhammer           steel,wood,gold                        3
        barbed-spear        steel,wood,leather                     2
        crystal-wand        amethyst,darkwood,gold                 4
        orb-wand            gold,darkwood,sapphire                 3
        wizard-staff~       wood,gold                              1
        pocket-bow          wood,leather,steel                     2
        elf-helmet          silver,gold,steel                      5
        heavy-helm          steel,gold,iron                        3
        horned-helm         iron,bone,bronze                       2
        black-knight-helm   blacksteel,gold                        4
        chest-armor         steel,gold,iron                        3
        abdominal-armor     bronze,leather,gold                    2
        leather-armor       leather,darkleather,gold               1
        mail-shirt          iron,leather                           1
        metal-boot          leather,iron                           1
        leather-boot        leather,darkleather                    1
        gauntlet            steel,gold,iron                        3
        bracer              leather,steel,gold                     2
        belt~               leather,gold                           2
        cape~               cloth,gold                             3
        robe                bluecloth,gold                         4
        round-shield        wood,iron,steel                        1
        @shield             cloth,steel,gold                       3
        @shield             bluecloth,gold,silver                  4
        @shield             greencloth,bronze,bone                 2
        dragon-shield       blood,gold                             5
        diamond-ring        gold,sapphire,sapphire                 3
        @ring               gold,ruby                              4
        @ring               silver,sapphire                        3
        @ring               bronze,emerald                         2
        gem-pendant         gold,emerald,gold                      5
        health-potion       glass,ruby,glass                       1
        @potion             glass,ruby,wood,gold                   1
        @potion             glass,sapphire,wood,silver             3
        round-potion        glass,emerald,glass                    2
        cheese-wedge        cheese                                 0
        sliced-bread        crust                                  0
        shiny-apple         ruby,leaf                              0
        meat                flesh,bone                             0
        boss-key            gold,ruby                              5
        key                 iron                                   1
        rune-stone          stone,sapphire,stone                   3
        scroll-quill        paper,leather                          2
        secret-book         leather,gold                           4
        open-chest          wood,gold,iron                         2
        coins               gold                                   1
        small-fire          fire                                   5
        snowflake-1         frost                                  3
        power-lightning     spark                                  4
        poison-gas          venom                                  2
        orc-head            orcskin,bone                           0
        ogre                flesh,bone                             0
        ghost               ghost                                  3
        golem-head          stone,topaz                            1
        crystal-cluster     emerald                                2
        skull-crossed-bones bone                                   0
        wolf-head           iron,topaz                             0
        spider-face         blacksteel,ruby                        0
        """;
}
