using System.Globalization;

namespace Engine.Desktop;

/// <summary>Music as text. A track is "instrument gain beats | notes"; a dash holds the note, a dot is silence.</summary>
static class Tune
{
    const int Beats = 32;
    const float BeatSeconds = 0.80f;

    static readonly string[] Tracks =
    [
        "pluck .50 .5 | D3 A3 D4 F4 A4 F4 D4 A3 Bb2 F3 Bb3 D4 F4 D4 Bb3 F3 C3 G3 C4 E4 G4 E4 C4 G3 A2 E3 A3 C#4 E4 C#4 A3 E3 "
            + "D3 A3 D4 F4 A4 F4 D4 A3 G2 D3 G3 Bb3 D4 Bb3 G3 D3 Bb2 F3 Bb3 D4 C3 G3 C4 E4 D3 A3 D4 F4 D4 A3 F3 A3",
        "flute .16 1 | . . . . . . . . . . . . . . A4 - D5 - - C5 A4 - F4 G4 G4 - - Bb4 A4 G4 E4 - F4 - - E4 D4 - C4 E4 D4 - - - . . . .",
        "saw .055 4 | D3 Bb2 C3 A2 D3 G2 Bb2 D3",
        "saw .055 4 | D3 Bb2 C3 A2 D3 G2 Bb2 D3",
        "saw .045 4 | A3 F3 G3 E3 A3 Bb3 F3 A3",
        "saw .035 4 | F4 D4 E4 C#4 F4 D4 D4 F4",
        "drum .5 2 | D2 D2 D2 D2 D2 D2 D2 D2 D2 D2 D2 D2 D2 D2 D2 D2",
    ];

    public static StereoSound Play()
    {
        var recording = new float[(int)(Beats * BeatSeconds * StereoSound.Rate)];
        var random = new Random(2);
        for (int track = 0; track < Tracks.Length; track++)
            PlayTrack(recording, Tracks[track], track, random);
        return Room.Fill(recording, 0.26f, 1.4f, isLoop: true);
    }

    static void PlayTrack(float[] recording, string track, int number, Random random)
    {
        string[] halves = track.Split('|'), head = halves[0].Split(' '), notes = halves[1].Split(' ', StringSplitOptions.RemoveEmptyEntries);
        float gain = float.Parse(head[1], CultureInfo.InvariantCulture), step = float.Parse(head[2], CultureInfo.InvariantCulture) * BeatSeconds;

        for (int i = 0; i < notes.Length && i * step < Beats * BeatSeconds - 0.01f; i++)
        {
            if (notes[i] is "." or "-")
                continue;
            int held = notes.Skip(i + 1).TakeWhile(note => note == "-").Count();
            Note(head[0], i, i * step, step * (held + 1), Pitch(notes[i]), gain, number, random).AddTo(recording, random, isLoop: true);
        }
    }

    static Voice Note(string instrument, int index, float start, float length, float pitch, float gain, int track, Random random)
    {
        bool isStrongBeat = index % 2 == 0;
        float detuned = pitch * (1 + ((track + 1) % 3 - 1) * 0.0022f);   // the three saws beat against each other like strings
        return instrument switch
        {
            "pluck" => new("pluck", start + random.NextSingle() * 0.012f, 2.6f, (pitch, pitch), gain, 0.001f, (4200, 1800)),
            "flute" => new("flute", start, length * 1.04f, (pitch, pitch), gain, 0.07f, (3800, 3200)),
            "saw" => new("saw", start, length * 1.35f, (detuned, detuned), gain, length * 0.3f, (620, 900)),
            _ when isStrongBeat => new("sine", start, 0.32f, (92, 46), 0.34f, 0.003f, (1200, 600)),
            _ => new("sine", start, 0.32f, (120, 70), 0.13f, 0.003f, (1200, 600)),
        };
    }

    /// <summary>"C#4" to Hz.</summary>
    static float Pitch(string note)
    {
        int halfTone = "C D EF G A B".IndexOf(note[0]) + (note[1] == '#' ? 1 : note[1] == 'b' ? -1 : 0);
        int octave = note[^1] - '4';
        return 440 * Pow(2, (halfTone + 12 * octave - 9) / 12f);
    }
}
