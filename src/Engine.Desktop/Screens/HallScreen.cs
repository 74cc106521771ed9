namespace Engine.Desktop;

/// <summary>A fight in the hall, under the whole interface.</summary>
sealed class HallScreen : SceneScreen
{
    sealed record Hero(string Name, Body Body, int Level, float Health, int Points, int Ground);

    const int LargestHealth = 148;
    const int PointsInTurn = 6;
    const int SlotSize = 52;

    static readonly Hero[] Heroes =
    [
        new("Aldric", new(BodyKind.Guard) { Height = 2.45f, Breadth = 1.1f, Cloth = 0x7A2C2A, Hair = 0x5A3A20 }, 7, 0.82f, 3, 0x4A3038),
        new("Lyra", new() { Height = 2.3f, Cloth = 0x35603C, Trim = 0x5A4428, Hair = 0xA05A24, HasBeard = false }, 8, 0.64f, 5, 0x2C4038),
        new("Борис", new() { Height = 2.4f, Cloth = 0x38597A, Trim = 0x5A3C28, Hat = Hat.Brim, Hair = 0x8A8078 }, 7, 0.31f, 4, 0x2C3448),
        new("Łucja", new() { Height = 2.3f, Cloth = 0x5A3068, Trim = 0x2A1A26, Hat = Hat.Hood, Hair = 0x2A1A14, HasBeard = false }, 8, 1, 6, 0x3C2C48),
    ];

    static readonly (string emblem, string paint, int colour)[] Skills =
    [
        ("sword-slice",         "steel",  0xB03828),
        ("fireball",            "fire",   0xD05010),
        ("snowflake-1",         "frost",  0x2068C0),
        ("power-lightning",     "spark",  0x5840D0),
        ("healing",             "holy",   0xC09020),
        ("poison-gas",          "venom",  0x408018),
        ("shield-reflect",      "silver", 0x506890),
        ("skull-crossed-bones", "bone",   0x602880),
    ];

    static readonly (string outline, string paints)[] Potions =
        [("health-potion", "glass,ruby,glass"), ("round-potion", "glass,sapphire,glass")];

    readonly Texture2D[] portraits;
    readonly Texture2D[] slots;
    readonly Texture2D enemyPortrait;

    public HallScreen() : base(SampleDungeon.Hall(DungeonLooks.OldKeep))
    {
        portraits = Heroes.Select(hero => Portrait.Head(renderer, hero.Body, 160, hero.Ground)).ToArray();
        enemyPortrait = Portrait.Head(renderer, Bestiary.Orc, 160, 0x40402C);
        slots =
        [
            .. Skills.Select((skill, i) => SkillPicture.Paint(skill.emblem, skill.paint, skill.colour, i + 4).ToTexture(SlotSize)),
            .. Potions.Select((potion, i) => PaintPotion(potion.outline, potion.paints, i).ToTexture(SlotSize)),
        ];
    }

    static Picture PaintPotion(string outline, string paints, int index) =>
        RarityTile.Paint(index + 1, index).Under(ItemPicture.Paint(outline, paints, 3, 0.8f));

    public override void Draw()
    {
        base.Draw();
        DrawRectangleGradientV(0, 560, Width, 160, Color.Blank, Colours.Solid(0x000000, 150));
        for (int i = 0; i < Heroes.Length; i++)
            DrawHero(i, 14, 14 + i * 84, isActing: i == 1);
        DrawEnemy();
        DrawMap(1116, 12);
        DrawQuest(1040, 176);
        DrawSkills(352, 632);
        DrawLog();
        Button.Draw("End turn", 1120, 660, 148, 46, PlateStyle.ChosenButton);
        Button.Draw("Retreat", 962, 660, 148, 46);
    }

    void DrawHero(int index, float x, float y, bool isActing)
    {
        Hero hero = Heroes[index];
        Plate.Draw(PlateStyle.Panel, x, y, 226, 78);
        Plate.Draw(PlateStyle.Slot, x + 10, y + 9, 60, 60);
        Portrait.Draw(portraits[index], x + 13, y + 12, 54);
        Lettering.Draw(hero.Name, x + 80, y + 8, 20, Typeface.Heading, isActing ? 0xFFD98A : Palette.Text);
        Lettering.Draw($"{hero.Level}", x + 206, y + 10, 17, Typeface.Number, Palette.QuietText, Align.Right);
        Bar.Draw(x + 81, y + 34, 128, 12, hero.Health, $"{(int)(hero.Health * LargestHealth)}");
        for (int point = 0; point < PointsInTurn; point++)
            DrawActionPoint(x + 88 + point * 17, y + 60, isLeft: point < hero.Points);
        if (isActing)
            DrawRectangleLinesEx(new(x + 1, y + 1, 224, 76), 2, Colours.Solid(Palette.Selection));
    }

    static void DrawActionPoint(float x, float y, bool isLeft)
    {
        DrawPoly(new(x, y), 4, 6.5f, 0, Colours.Solid(0x0A0808));
        DrawPoly(new(x, y), 4, 5, 0, Colours.Solid(isLeft ? Palette.ActionPoint : 0x3A3230));
        if (isLeft)
            DrawPoly(new(x - 1, y - 1.5f), 4, 2, 0, Colours.Solid(0xFFF0C0));
    }

    void DrawEnemy()
    {
        Plate.Draw(PlateStyle.Panel, 468, 12, 344, 62);
        Plate.Draw(PlateStyle.Slot, 478, 18, 50, 50);
        Portrait.Draw(enemyPortrait, 481, 21, 44);
        Lettering.Draw("Орк-мародёр", 538, 17, 21, Typeface.Heading, Palette.Heading);
        Lettering.Draw("12", 794, 19, 18, Typeface.Number, Palette.QuietText, Align.Right);
        Bar.Draw(539, 46, 255, 13, 0.58f, "212 / 365");
    }

    static void DrawMap(int x, int y)
    {
        const int Step = 14;
        Cell party = new(3, 4);
        Plate.Draw(PlateStyle.Panel, x, y, 152, 152);
        foreach (Cell cell in SampleDungeon.Map.OpenCells())
            DrawRectangle(x + 14 + cell.X * Step, y + 14 + cell.Z * Step, Step - 1, Step - 1, Colours.Solid(cell == party ? 0xE8B050 : 0x8A7456, 220));

        Vector2 arrow = new(x + 63, y + 70);
        DrawTriangle(arrow, arrow + new Vector2(0, 13), arrow + new Vector2(8, 6.5f), Colours.Solid(0x2A0A08));
    }

    static void DrawQuest(float x, float y)
    {
        Plate.Draw(PlateStyle.Panel, x, y, 228, 96);
        Lettering.Draw("The Silent Bell", x + 16, y + 9, 20, Typeface.Heading, Palette.Heading);
        Lettering.Draw("• Find the bell keeper", x + 16, y + 34, 18, colour: 0xD8C9A8);
        Lettering.Draw("• Light the braziers  2/3", x + 16, y + 55, 18, colour: 0xD8C9A8);
    }

    void DrawSkills(float x, float y)
    {
        const int Chosen = 1, Cooling = 3;
        Plate.Draw(PlateStyle.Panel, x, y, 576, 78);
        for (int i = 0; i < slots.Length; i++)
        {
            int left = (int)(x + 14 + i * 55.5f), top = (int)y + 13;
            DrawTexture(slots[i], left, top, Color.White);
            if (i == Cooling)
            {
                DrawRectangle(left, top, SlotSize, SlotSize, Colours.Solid(0x000000, 150));
                Lettering.Draw("2", left + 26, top + 11, 28, Typeface.Number, 0xFFFFFF, Align.Centre);
            }
            if (i == Chosen)
                DrawRectangleLinesEx(new(left - 2, top - 2, SlotSize + 4, SlotSize + 4), 2, Colours.Solid(Palette.Selection));
            Lettering.Draw($"{(i + 1) % 10}", left + 48, top + 35, 15, Typeface.Number, Palette.Bright, Align.Right);
        }
    }

    static void DrawLog()
    {
        Lettering.Draw("Aldric hits the marauder for 34", 22, 664, 18, colour: 0xD8C9A8);
        Lettering.Draw("Łucja gains Frost Ward", 22, 685, 18, colour: Palette.MagicText);
    }
}
