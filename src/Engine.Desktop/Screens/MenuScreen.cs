namespace Engine.Desktop;

sealed class MenuScreen() : SceneScreen(Village.ForMenu())
{
    static readonly string[] Entries = ["Continue", "New adventure", "Load", "Settings", "Quit"];

    readonly GoldenTitle title = new("VARNHOLT");

    public override void Draw()
    {
        base.Draw();
        DrawRectangleGradientH(0, 0, 620, Height, Colours.Solid(0x0A070C, 225), Colours.Solid(0x0A070C, 0));
        DrawRectangleGradientV(0, 480, Width, 240, Color.Blank, Colours.Solid(0x000000, 130));

        title.Draw(64, 46, 0.56f);
        Lettering.Draw("The Silent Bell", 70, 182, 28, Typeface.Quote, 0xE8CFA2);
        DrawRectangleGradientH(70, 222, 420, 2, Colours.Solid(Palette.GoldLight), Colours.Solid(Palette.GoldLight, 0));

        for (int i = 0; i < Entries.Length; i++)
            Button.Draw(Entries[i], 70, 252 + i * 66, 290, 54, i == 0 ? PlateStyle.ChosenButton : PlateStyle.Button, 26);
        Lettering.Draw("Version 0.1", 1262, 690, 16, colour: 0xCBBB9A, align: Align.Right);
    }
}
