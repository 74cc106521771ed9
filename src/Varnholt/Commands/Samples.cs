using Engine.Desktop;

namespace Varnholt;

/// <summary>Exports single figures, models and sounds, for the people who create them.</summary>
static class Samples
{
    [Command("--figure-sheet FILE.png NAME ...", "pictures of figures; with --clip NAME, the course of a motion")]
    static int Figures(Options options)
    {
        string file = options.Text("--figure-sheet") ?? throw new UsageException("--figure-sheet needs the name of a PNG file.");
        using var window = new Window("Varnholt");
        foreach (var (name, triangles) in FigureSheet.Save(file, options.Rest, options.Text("--clip") ?? "", options.Number("--turn") ?? 20))
            Console.WriteLine($"{name,-24}{triangles,7:#,0} triangles");
        return 0;
    }

    [Command("--model-sheet FILE.png NAME ...", "pictures of furniture and devices; with --look NAME, in the stone of that place")]
    static int Models(Options options)
    {
        string file = options.Text("--model-sheet") ?? throw new UsageException("--model-sheet needs the name of a PNG file.");
        using var window = new Window("Varnholt");
        ModelSheet.Save(file, options.Rest, options.Text("--look") ?? "crypt");
        return 0;
    }

    [Command("--sounds DIR NAME ...", "writes sounds as WAV files; all, or those whose names contain a word")]
    static int Sounds(Options options)
    {
        SoundStudio.Save(options.Text("--sounds") ?? throw new UsageException("--sounds needs a folder to write to."), options.Rest);
        return 0;
    }
}
