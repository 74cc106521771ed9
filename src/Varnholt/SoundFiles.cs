using Engine.Desktop;

namespace Varnholt;

static class SoundFiles
{
    [Command("--sounds DIR NAME ...", "writes sounds as WAV files; all, or those whose names contain a word")]
    static int Run(Options options)
    {
        SoundStudio.Save(options.Text("--sounds") ?? throw new UsageException("--sounds needs a folder to write to."), options.Rest);
        return 0;
    }
}
