using Engine.Desktop;

namespace Varnholt;

static class FigureSheetCommand
{
    [Command("--figure-sheet FILE.png NAME ...", "pictures of figures; with --clip NAME, the course of a motion")]
    static int Run(Options options)
    {
        string file = options.Text("--figure-sheet") ?? throw new UsageException("--figure-sheet needs the name of a PNG file.");
        using var window = new Window("Varnholt");
        FigureSheet.Save(file, options.Rest, options.Text("--clip") ?? "", options.Number("--turn") ?? 20);
        return 0;
    }
}
