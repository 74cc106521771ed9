namespace Engine.Desktop;

sealed class CardsScreen : Screen
{
    sealed record Card(string Name, string Text, int Rarity, int Ground, int Cost, int Attack = 0, int Health = 0)
    {
        public bool IsCreature => Health > 0;
    }

    const int CardWidth = 236;
    const int CardHeight = 330;
    const int PictureHeight = 190;

    readonly (Card card, Texture2D picture)[] cards;

    public CardsScreen()
    {
        var renderer = new SceneRenderer();
        (Card, Texture2D) Creature(Card card, Body body) => (card, Portrait.Bust(renderer, body, 400, card.Ground));
        (Card, Texture2D) Spell(Card card, string emblem, string paint, int seed) =>
            (card, SkillPicture.Paint(emblem, paint, card.Ground, seed).ToTexture(Mask.Size));

        cards =
        [
            Creature(new("Marauder", "Charge", 2, 0x5A4020, 4, 5, 6), Bestiary.Orc),
            Creature(new("Cultist", "Draws a card when it falls", 4, 0x3A1848, 3, 2, 4), Bestiary.Cultist),
            Spell(new("Frost Ward", "Freeze the foe in a lane", 3, 0x2068C0, 2), "snowflake-1", "frost", 2),
            Spell(new("Ember Storm", "Deal 3 to every enemy", 5, 0xD05010, 6), "fireball", "fire", 3),
            Creature(new("Gatekeeper", "Shields its neighbours", 1, 0x384858, 2, 2, 5), Bestiary.Guard),
        ];
    }

    public override void Draw()
    {
        DrawRectangleGradientV(0, 0, Width, Height, Colours.Solid(0x2A2024), Colours.Solid(0x0C090C));
        for (int i = 0; i < cards.Length; i++)
            DrawCard(cards[i].card, cards[i].picture, 20 + i * 250, 170);
    }

    static void DrawCard(Card card, Texture2D picture, int x, int y)
    {
        Plate.Draw(PlateStyle.Panel, x, y, CardWidth, CardHeight);
        DrawPicture(card, picture, x + 14, y + 40, CardWidth - 28);
        Lettering.Draw(card.Name, x + CardWidth / 2 + 10, y + 11, 23, Typeface.Heading, 0xF2DCB0, Align.Centre);
        Lettering.Draw(card.Text, x + CardWidth / 2, y + 246, 17, colour: 0xD8C9A8, align: Align.Centre);

        DrawNumber(x + 18, y + 22, 0x2A62B8, card.Cost);
        if (card.IsCreature)
        {
            DrawNumber(x + 26, y + CardHeight - 24, 0xA8701C, card.Attack);
            DrawNumber(x + CardWidth - 26, y + CardHeight - 24, 0xA8222A, card.Health);
        }
    }

    static void DrawPicture(Card card, Texture2D picture, int x, int y, int width)
    {
        BeginScissorMode(x, y, width, PictureHeight);
        if (card.IsCreature)
            Portrait.Draw(picture, x, y - 4, width);
        else
            DrawTexturePro(picture, new(14, 14, picture.Width - 28, picture.Height - 28), new(x, y - 9, width, width), default, 0, Color.White);
        EndScissorMode();

        DrawRectangleGradientV(x, y + 140, width, 50, Color.Blank, Colours.Solid(Palette.PlateBottom));
        Color frame = Colours.Solid(Colours.Rgb(Palette.Rarity[card.Rarity]) * 0.78f);
        DrawRectangleLinesEx(new(x - 1, y - 1, width + 2, PictureHeight + 2), 2, frame);
    }

    static void DrawNumber(float x, float y, int colour, int value)
    {
        DrawPoly(new(x, y), 6, 22, 0, Colours.Solid(0x0A0608));
        DrawPoly(new(x, y), 6, 20, 0, Colours.Solid(0xC99A50));
        DrawPoly(new(x, y), 6, 17, 0, Colours.Solid(colour));
        DrawPoly(new(x - 3, y - 4), 6, 9, 0, Colours.Solid(0xFFFFFF, 40));
        Lettering.Draw($"{value}", x, y - 13, 25, Typeface.Number, 0xFFFFFF, Align.Centre);
    }
}
