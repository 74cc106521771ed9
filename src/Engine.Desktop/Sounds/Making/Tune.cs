namespace Engine.Desktop;

/// <summary>
/// Music as text: parts with chords, and below each part its players.
/// <code>
/// tune 66                          beats per minute
///     part A Dm Bb F C             a chord lasts 4 beats; "C:2" lasts 2
///         lute  .5  .5 1 5 8 10    gain, beats per note, then steps of the chord, repeated for each chord
///         flute .2  1  A4 - D5 .   or a melody: "-" holds the note, "." is silence, "+" joins notes, "?" plays only now and then
///     order A A B
///     opens A B                    playback can start with any of these
/// </code>
/// </summary>
sealed class Tune : Line
{
    const float BeatsPerChord = 4, ChordsPerPhrase = 4;

    /// <summary>Time for notes to fade after the end of a part.</summary>
    const float TailSeconds = 6;

    sealed record Player(SoundRecipe Instrument, float Gain, float NoteBeats, float Pan, string[] Notes)
    {
        public bool IsMelody => Notes.Any(note => char.IsAsciiLetter(note.TrimStart('?')[0]));
        public float Beats => Notes.Length * NoteBeats;
    }

    sealed record Part(List<(Chord chord, float beats)> Chords, List<Player> Players)
    {
        public float Beats => Chords.Sum(chord => chord.beats);

        /// <summary>Length of the first chord if it is between 2 and 8 beats, as in a dance. Otherwise 4.</summary>
        public float BeatsPerBar => Chords[0].beats is > 2 and < 8 ? Chords[0].beats : BeatsPerChord;
    }

    readonly float secondsPerBeat;
    readonly List<Part> order = [], startParts = [];

    // ---- Reading ----

    public Tune(ArtLine line, SoundLibrary library)
    {
        secondsPerBeat = 60 / line.Number(1);
        var parts = new Dictionary<string, Part>();
        foreach (ArtLine below in line.Below)
            if (below.Key == "part")
                parts[below.Word(1)] = ReadPart(below, library);
            else if (below.Key is "order" or "opens")
                (below.Key == "order" ? order : startParts).AddRange(
                    below.Words[1..].Select(name => parts.GetValueOrDefault(name) ?? throw below.Error($"there is no part '{name}'.")));
            else
                throw below.Error($"'{below.Key}' is unknown. Write part, order or opens.");
        if (order.Count == 0)
            order.AddRange(parts.Values);
    }

    static Part ReadPart(ArtLine line, SoundLibrary library)
    {
        var part = new Part([], []);
        foreach (string word in line.Words[2..])
        {
            string[] halves = word.Split(':');
            part.Chords.Add((new Chord(halves[0], line), halves.Length > 1 ? line.ToNumber(halves[1]) : BeatsPerChord));
        }
        foreach (ArtLine below in line.Below)
        {
            float pan = PanOf(below);
            string[] notes = below.Words is [.., "side", _] ? below.Words[3..^2] : below.Words[3..];
            if (notes.FirstOrDefault(note => !IsNote(note)) is { } invalid)
                throw below.Error($"'{invalid}' is not a note.");
            var player = new Player(library.Find("instruments/" + below.Key, below), below.Number(1), below.Number(2), pan, notes);
            if (player.IsMelody && part.Beats % player.Beats > 0.01f)
                throw below.Error($"the melody lasts {player.Beats} beats, so its part can't last {part.Beats}. Repeat the melody or cut it.");
            part.Players.Add(player);
        }
        return part;
    }

    static bool IsNote(string word) => word is "." or "-"
        || word.TrimStart('?').Split('+').All(tone => int.TryParse(tone, out int step) ? step > 0 : Chord.PitchOf(tone) != null);

    // ---- Playing ----

    public override IEnumerable<SoundRecipe> Uses => order.SelectMany(part => part.Players).Select(player => player.Instrument);
    public override float End(float noteSeconds) => order.Sum(part => part.Beats) * secondsPerBeat;

    /// <summary>
    /// Times in seconds at which playback can start. Most fights end before their music does, and would otherwise all have the same first bars.
    /// </summary>
    public IEnumerable<float> StartTimes => startParts.Select(part =>
        order.TakeWhile(earlierPart => earlierPart != part).Sum(earlierPart => earlierPart.Beats) * secondsPerBeat);

    public override void Play(Recording recording, in PlaybackSettings settings, Random random)
    {
        int seed = random.Next();
        var played = new Recording[order.Count];
        Parallel.For(0, order.Count, new ParallelOptions { MaxDegreeOfParallelism = 4 }, i => played[i] = Record(order[i], new Random(seed + i)));

        float start = settings.Start;
        for (int i = 0; i < order.Count; i++)
        {
            recording.Add(played[i], start, settings.Gain);
            start += order[i].Beats * secondsPerBeat;
        }
    }

    Recording Record(Part part, Random random)
    {
        var recording = new Recording(part.Beats * secondsPerBeat + TailSeconds, isLoop: false);
        float bar = part.BeatsPerBar, phrase = ChordsPerPhrase * bar;
        foreach (Player player in part.Players)
        {
            List<(float beat, string note, Chord chord)> notes = NotesOf(part, player);
            for (int i = 0; i < notes.Count; i++)
            {
                var (startBeat, note, chord) = notes[i];
                if (note is "." or "-" || note[0] == '?' && random.Next(2) == 0)
                    continue;
                float beats = player.NoteBeats * (1 + notes.Skip(i + 1).TakeWhile(next => next.note == "-").Count());
                if ((startBeat + beats) % phrase < 0.01f)
                    beats -= Min(1, beats / 2);   // a short rest at the end of a phrase
                foreach (string tone in note.TrimStart('?').Split('+'))
                    player.Instrument.Play(recording, new PlaybackSettings(
                        startBeat * secondsPerBeat + 0.012f * random.NextSingle(),
                        player.Gain * (startBeat % bar == 0 ? 1.05f : 0.9f) * (0.9f + 0.15f * random.NextSingle())
                            * Swell(startBeat % phrase / phrase),
                        Chord.PitchOf(tone) ?? chord.Pitch(int.Parse(tone)), player.Pan, beats * secondsPerBeat), random);
            }
        }
        return recording;
    }

    /// <summary>Volume within a phrase: louder towards the middle, softer at the end.</summary>
    static float Swell(float progress) => 0.76f + 0.32f * Sin(PI * progress);

    /// <summary>All notes of a player in order. Steps start again with each chord, melodies continue across chords.</summary>
    static List<(float beat, string note, Chord chord)> NotesOf(Part part, Player player)
    {
        var notes = new List<(float, string, Chord)>();
        float chordStart = 0;
        foreach (var (chord, beats) in part.Chords)
        {
            if (!player.IsMelody)
                for (int i = 0; i * player.NoteBeats < beats - 0.01f; i++)
                    notes.Add((chordStart + i * player.NoteBeats, player.Notes[i % player.Notes.Length], chord));
            chordStart += beats;
        }
        if (player.IsMelody)
            for (int i = 0; i * player.NoteBeats < part.Beats - 0.01f; i++)
                notes.Add((i * player.NoteBeats, player.Notes[i % player.Notes.Length], part.Chords[0].chord));
        return notes;
    }
}
