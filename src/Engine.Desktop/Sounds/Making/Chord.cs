namespace Engine.Desktop;

/// <summary>A chord such as "Dm", "Bb" or "Fs7". Sharps are written "s".</summary>
sealed class Chord
{
    /// <summary>Semitones from the root to each step of the scale.</summary>
    static readonly Dictionary<string, int[]> kinds = new()
    {
        [""]     = [0, 2, 4, 5, 7, 9, 11],
        ["m"]    = [0, 2, 3, 5, 7, 8, 10],
        ["7"]    = [0, 2, 4, 5, 7, 9, 10],
        ["sus2"] = [0, 2, 2, 5, 7, 9, 10],
        ["sus4"] = [0, 2, 5, 5, 7, 9, 10],
        ["dim"]  = [0, 1, 3, 5, 6, 8, 9],
    };

    /// <summary>MIDI note numbers. Roots are between the G at the bottom of a bass voice and the F sharp above.</summary>
    const int LowestRoot = 43, MiddleA = 69;

    readonly int root;
    readonly int[] steps;

    public Chord(string name, ArtLine line)
    {
        int rootLength = name.Length > 1 && name[1] is 'b' or 's' && !name[1..].StartsWith("sus") ? 2 : 1;
        int tone = SemitoneOf(name[..rootLength]) ?? throw line.Error($"'{name}' is not a chord. Begin with a note, such as D, Eb or Fs.");
        root = LowestRoot + ((tone - LowestRoot) % 12 + 12) % 12;
        steps = kinds.GetValueOrDefault(name[rootLength..])
            ?? throw line.Error($"'{name}' is not a chord. Chords on D are {string.Join(", ", kinds.Keys.Select(kind => "D" + kind))}.");
    }

    /// <summary>Pitch of a step in Hz: 1 is the root, 3 the third, 8 the next root above.</summary>
    public float Pitch(int step) => PitchOf(root + steps[(step - 1) % 7] + 12 * ((step - 1) / 7));

    /// <summary>"D4", "Bb3", "Cs5" in Hz.</summary>
    public static float? PitchOf(string note) =>
        note.Length is 2 or 3 && char.IsAsciiDigit(note[^1]) && SemitoneOf(note[..^1]) is { } tone ? PitchOf(tone + 12 * (note[^1] - '0' + 1)) : null;

    static float PitchOf(int semitone) => 440 * Pow(2, (semitone - MiddleA) / 12f);

    static int? SemitoneOf(string letters)
    {
        int tone = "C D EF G A B".IndexOf(letters[0]);
        if (tone < 0 || letters[0] == ' ')
            return null;
        return letters.Length == 1 ? tone : letters[1] switch { 's' => tone + 1, 'b' => tone - 1, _ => null };
    }
}
