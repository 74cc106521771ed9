using Engine.Desktop;

namespace Varnholt;

static class ModelSheetCommand
{
    [Command("--model-sheet FILE.png NAME ...", "pictures of furniture and devices; with --look NAME, in the stone of that place")]
    static int Run(Options options)
    {
        string file = options.Text("--model-sheet") ?? throw new UsageException("--model-sheet needs the name of a PNG file.");
        using var window = new Window("Varnholt");
        ModelSheet.Save(file, options.Rest, options.Text("--look") ?? "crypt");
        return 0;
    }
}
