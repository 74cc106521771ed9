using Engine.Desktop;

namespace Play.Tests;

/// <summary>Sounds are made by our own code: what ears would notice at once is measured here.</summary>
public class SoundMakingTests
{
    static StereoSound Make(params string[] lines) => Make(0, lines);

    static StereoSound Make(int take, params string[] lines)
    {
        DirectoryInfo folder = Directory.CreateTempSubdirectory("varnholt-sounds-");
        try
        {
            File.WriteAllLines(Path.Combine(folder.FullName, "test.txt"), ["sound", .. lines.Select(line => "    " + line)]);
            return new SoundBook(folder.FullName).Find("test/sound")!.Make(take);
        }
        finally
        {
            folder.Delete(recursive: true);
        }
    }

    [Test]
    public void InstrumentsAreInTune(
        [Values("lute", "harp", "strings", "flute", "horn", "man:a")] string wave, [Values(73.42f, 220, 1174.7f)] float pitch)
    {
        StereoSound sound = Make(FormattableString.Invariant($"{wave} 0 2 {pitch} 1 .001 9000"));
        float cents = 1200 * MathF.Log2(PitchOf(sound.Left, pitch) / pitch);
        Assert.That(cents, Is.EqualTo(0).Within(8));
    }

    /// <summary>By the standard for meters, a tone near 1000 Hz counts as it is, a deep one less and a high one more.</summary>
    [TestCase(40, -5.6f)]
    [TestCase(997, 0.7f)]
    [TestCase(6000, 4)]
    public void LoudnessIsWhatEarsMakeOfIt(float pitch, float more)
    {
        float[] tone = Enumerable.Range(0, StereoSound.Rate).Select(i => MathF.Sqrt(2) * MathF.Sin(MathF.Tau * pitch * i / StereoSound.Rate)).ToArray();
        float loudness = new StereoSound(tone, new float[tone.Length]).FindLoudness(isLoop: false);
        Assert.That(20 * MathF.Log10(loudness), Is.EqualTo(more).Within(0.3f));
    }

    /// <summary>Whatever a recipe consists of: sounds of one level are equally loud. A single click can't be, as it is over too soon.</summary>
    [Test]
    public void EverySoundIsAsLoudAsItSays()
    {
        var strays = from recipe in SoundBook.Own.All.AsParallel()
                     where !recipe.IsLoop && recipe.Layers.Count == 0 && recipe.End(1) < 6
                     let loudness = 20 * MathF.Log10(recipe.Make(recipe.Takes / 2).FindLoudness(isLoop: false))
                     where Math.Abs(loudness - recipe.Level - StereoSound.LoudnessAboveLevel) > 1.5f
                     select $"{recipe.Name}: {loudness}";
        Assert.That(strays, Is.Empty);
    }

    /// <summary>Whoever stays in a place for an hour wants to hear its wind, too.</summary>
    [Test]
    public void MusicOfPlacesRestsAndIsNoLouderThanThey()
    {
        Recipe[] places = SoundBook.Own.All.Where(recipe => recipe.Layers is [{ Pause.most: 0 }, _, ..]).ToArray();
        Assert.That(places, Has.Length.GreaterThan(15));
        var tooMuch = from place in places
                      let own = place.Layers.Where(layer => layer.Pause.most == 0).Max(layer => (float?)layer.Level)
                      from music in place.Layers
                      where music.Text.Contains("tune ") && (music.Pause.most == 0 || music.Level > own)
                      select $"{music.Name} in {place.Name}";
        Assert.That(tooMuch, Is.Empty);
    }

    /// <summary>Who is attacked hears that at once. A tune may take a rest later.</summary>
    [Test]
    public void EveryOpeningIsHeardAtOnce()
    {
        const int Soon = 2 * StereoSound.Rate;
        const float Quieter = 12;
        var late = from recipe in SoundBook.Own.All.AsParallel()
                   where recipe.Openings.Length > 1
                   let sound = recipe.Make()
                   from opening in recipe.Openings
                   let start = (int)(opening * StereoSound.Rate)
                   let begin = new StereoSound(sound.Left[start..(start + Soon)], sound.Right[start..(start + Soon)])
                   let loudness = 20 * MathF.Log10(begin.FindLoudness(isLoop: true))
                   where loudness < recipe.Level + StereoSound.LoudnessAboveLevel - Quieter
                   select $"{recipe.Name} at {opening} s: {loudness}";
        Assert.That(late, Is.Empty);
    }

    /// <summary>The click and the body of a slam are two lines. In no recording may one hear them apart.</summary>
    [Test]
    public void WhatStartsTogetherStaysTogether([Range(0, 2)] int take)
    {
        StereoSound sound = Make(take, "takes 3", "sine 1 .1 400 1 .0001 9000 side -1", "sine 1 .1 400 1 .0001 9000 side 1");
        int left = Array.FindIndex(sound.Left, sample => Math.Abs(sample) > 0.01f), right = Array.FindIndex(sound.Right, sample => Math.Abs(sample) > 0.01f);
        Assert.That(left, Is.EqualTo(right).Within(StereoSound.Rate / 500));
    }

    /// <summary>A jump between the last and the first sample would click at every turn.</summary>
    [Test]
    public void ALoopHasNoSeam()
    {
        float[] sound = Make("loop 3", "spread 4", "    sine 0 1.5 100 1 .7 9000", "scatter 5", "    bell 0 2 300 .5 .01 9000", "room .5 2").Left;
        float largestStep = sound.Zip(sound.Skip(1), (one, next) => Math.Abs(next - one)).Max();
        Assert.That(Math.Abs(sound[0] - sound[^1]), Is.LessThanOrEqualTo(largestStep));
    }

    /// <summary>One tune that comes back without a rest wears everybody out.</summary>
    [Test]
    public void AMusicianRestsBetweenTwoRounds()
    {
        DirectoryInfo folder = Directory.CreateTempSubdirectory("varnholt-sounds-");
        File.WriteAllText(Path.Combine(folder.FullName, "test.txt"), "sound\n    loop 1\n    pause 2 2\n    sine 0 1 200 1 .01 9000\n");
        Recipe recipe = new SoundBook(folder.FullName).Find("test/sound")!;
        folder.Delete(recursive: true);
        var second = new short[2 * StereoSound.Rate];
        Array.Fill(second, (short)8000);
        var playing = new PlayingSound(new() { isLooping = true }, new(recipe, 0) { Samples = second }, 1, 1, isOwn: true) { Wanted = Vector2.One, Place = 0 };
        var mix = new SoundMix();
        mix.Add(playing);
        var heard = new float[2 * 5 * StereoSound.Rate];
        mix.Fill(heard);
        Assert.That(Enumerable.Range(0, 5).Select(at => heard[2 * at * StereoSound.Rate + StereoSound.Rate] > 0.1f), Is.EqualTo(new[] { true, false, false, true, false }));
    }

    /// <summary>An hour without loudspeakers leaves thousands of steps and clicks. Only the music goes on when they are back.</summary>
    [TestCase(false, 0)]
    [TestCase(true, 0.5f)]
    public void WhatNobodyFetchedInTimeIsNotHeardLater(bool isMusic, float loudness)
    {
        var second = new short[2 * StereoSound.Rate];
        Array.Fill(second, (short)(short.MaxValue / 2));
        Recipe recipe = SoundBook.Own.All.First(recipe => recipe.Pause.most == 0);
        var mix = new SoundMix();
        var waiting = new PlayingSound(new() { isLooping = isMusic }, new(recipe, 0) { Samples = second }, 1, 1, isOwn: true) { Wanted = Vector2.One, Place = 0 };
        mix.Add(waiting);
        mix.DropWaiting();
        var heard = new float[100];
        mix.Fill(heard);
        Assert.That(heard.Max(), Is.EqualTo(loudness).Within(0.01f));
        Assert.That(waiting.IsOver, Is.Not.EqualTo(isMusic), "so that the game forgets it, too");
    }

    [TestCase(5, 0, 1, 1)]
    [TestCase(20, 0, 0.25f, 0.25f)]      // twice as far, half as loud
    [TestCase(0, -10, 0.65f, 0.27f)]     // on the left
    [TestCase(50, 0, 0, 0)]
    public void AThingGrowsQuieterWithDistance(float ahead, float aside, float left, float right)
    {
        Vector2 heard = Ears.Hear(new(aside, 0, ahead), Vector3.UnitX).Loudness;
        Assert.That(heard.X, Is.EqualTo(left).Within(0.01f));
        Assert.That(heard.Y, Is.EqualTo(right).Within(0.01f));
    }

    [Test]
    public void ASlipInARecipeNamesItsLineAndTheMend() =>
        Assert.That(() => Make("takes 2", "mettal 0 1 440 1 .001 9000"),
            Throws.TypeOf<FormatException>().With.Message.EqualTo("test.txt:3: there is no wave 'mettal'. Did you mean 'metal'?"));

    /// <summary>After how many samples a sound repeats itself best, looked for near so many turns of the expected pitch.</summary>
    static float PitchOf(float[] sound, float expected)
    {
        const int Start = 2000, Length = 5000;
        int turns = Math.Max(4, (int)(expected / 25));
        float middle = turns * StereoSound.Rate / expected, reach = middle / turns / 3;
        double best = double.MinValue;
        int bestLag = 0;
        for (int lag = (int)(middle - reach); lag <= middle + reach; lag++)
        {
            double likeness = 0, energy = 0;
            for (int i = Start; i < Start + Length; i++)
            {
                likeness += sound[i] * sound[i + lag];
                energy += sound[i + lag] * sound[i + lag];
            }
            likeness /= Math.Sqrt(energy);
            if (likeness > best)
                (best, bestLag) = (likeness, lag);
        }
        return turns * (float)StereoSound.Rate / bestLag;
    }
}
