using Engine.Desktop;

namespace Varnholt;

/// <summary>Exports single figures, models and sounds, for the people who create them.</summary>
static class Samples
{
    [Command("--figure-sheet FILE.png [NAME ...]", "saves a sheet of characters; --clip NAME shows an animation, --turn DEGREES turns them")]
    static int Figures(Options options)
    {
        string file = options.Text("--figure-sheet") ?? throw new UsageException("--figure-sheet needs the name of a PNG file.");
        using var window = new Window("Varnholt");
        foreach (var (name, triangles) in FigureSheet.Save(file, options.Rest, options.Text("--clip") ?? "", options.Number("--turn") ?? 20))
            Console.WriteLine($"{name,-24}{triangles,7:#,0} triangles");
        return 0;
    }

    [Command("--model-sheet FILE.png [NAME ...]", "saves a sheet of models; --look NAME sets the look of the wall behind them")]
    static int Models(Options options)
    {
        string file = options.Text("--model-sheet") ?? throw new UsageException("--model-sheet needs the name of a PNG file.");
        using var window = new Window("Varnholt");
        ModelSheet.Save(file, options.Rest, options.Text("--look") ?? "crypt");
        return 0;
    }

    [Command("--sounds DIR [NAME ...]", "saves sounds as WAV files: all, or those whose names contain NAME")]
    static int Sounds(Options options)
    {
        SoundExport.Save(options.Text("--sounds") ?? throw new UsageException("--sounds needs a folder for the files."), options.Rest);
        return 0;
    }
}
