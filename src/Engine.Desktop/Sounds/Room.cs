namespace Engine.Desktop;

/// <summary>Gives a dry recording the echo of stone walls, a little different for each ear.</summary>
static class Room
{
    const float LowestPitch = 28;
    const float LowestEcho = 120;

    static readonly int[] WallDelays = [1103, 1193, 1283, 1361, 1429, 1499, 1571, 1637];
    static readonly int[] BlurDelays = [547, 433, 331];

    /// <summary>A loop goes round twice and keeps the second round, so that its echo already sounds at the start.</summary>
    public static StereoSound Fill(float[] recording, float share, float size = 1, bool isLoop = false)
    {
        float[] dry = Highpass(recording, LowestPitch, isLoop), echoing = Highpass(dry, LowestEcho, isLoop);
        return new(Side(dry, echoing, share, size, isLoop, 0), Side(dry, echoing, share, size, isLoop, 23));
    }

    static float[] Highpass(float[] samples, float pitch, bool isLoop)
    {
        var result = new float[samples.Length];
        float keep = Exp(-Tau * pitch / StereoSound.Rate), high = 0, before = 0;
        for (int round = isLoop ? 0 : 1; round < 2; round++)
            for (int i = 0; i < samples.Length; i++)
            {
                result[i] = high = keep * (high + samples[i] - before);
                before = samples[i];
            }
        return result;
    }

    static float[] Side(float[] dry, float[] echoing, float share, float size, bool isLoop, int delayOffset)
    {
        float[][] walls = WallDelays.Select(delay => new float[(int)((delay + delayOffset) * size)]).ToArray();
        float[][] blurs = BlurDelays.Select(delay => new float[delay + delayOffset]).ToArray();
        var softened = new float[walls.Length];
        float returned = 0.80f + 0.05f * size;

        var result = new float[dry.Length];
        for (int i = 0; i < dry.Length * (isLoop ? 2 : 1); i++)
        {
            int place = i % dry.Length;
            float echo = 0;
            for (int wall = 0; wall < walls.Length; wall++)
            {
                ref float delayed = ref walls[wall][i % walls[wall].Length];
                echo += delayed;
                softened[wall] = delayed * 0.68f + softened[wall] * 0.32f;
                delayed = echoing[place] * 0.06f + softened[wall] * returned;
            }
            foreach (float[] blur in blurs)
            {
                ref float delayed = ref blur[i % blur.Length];
                float arriving = delayed;
                delayed = echo + arriving * 0.5f;
                echo = arriving - echo * 0.5f;
            }
            result[place] = dry[place] * (1 - share) + echo * share * 2.2f;
        }
        return result;
    }
}
