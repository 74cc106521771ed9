namespace Engine.Desktop;

/// <summary>Converts a picture of a figure into an ink drawing, and into the watercolour under it.</summary>
static unsafe class InkDrawing
{
    const int Ink = 0x3A2212;
    const float HatchStep = 5.2f, HatchAngle = 0.66f;

    /// <summary>Lines where light and dark meet, an outline, and hatching in the shadows.</summary>
    public static void ToLines(Image picture)
    {
        int size = picture.Width;
        Color* pixels = (Color*)picture.Data;
        float[] brightness = new float[size * size], coverage = new float[size * size];
        for (int i = 0; i < brightness.Length; i++)
        {
            coverage[i] = pixels[i].A / 255f;
            // Brightens dark clothes, so that their folds stay visible.
            float luminance = (0.3f * pixels[i].R + 0.59f * pixels[i].G + 0.11f * pixels[i].B) / 255;
            brightness[i] = float.Lerp(1, Pow(Math.Min(1, luminance / 0.7f), 0.59f), coverage[i]);
        }

        float[] coarseBlur = Blur(brightness, size, 4), fineBlur = Blur(brightness, size, 2), softCoverage = Blur(coverage, size, 1);
        for (int i = 0; i < brightness.Length; i++)
        {
            // Each factor is 1 where the paper stays blank, and 0 where there is ink.
            float crease = InverseLerp(brightness[i] / Math.Max(coarseBlur[i], 0.02f), 0.25f, 1);
            float outline = 1 - Math.Clamp(3.2f * coverage[i] * (1 - softCoverage[i]), 0, 1);
            float wave = 0.5f + 0.5f * Sin((i % size * Sin(HatchAngle) + i / size * Cos(HatchAngle)) * Tau / HatchStep);
            float hatch = 1 - (1 - InverseLerp(wave, 0.2f, 0.62f)) * (1 - InverseLerp(fineBlur[i], 0.08f, 0.62f));
            float paper = Pow(InverseLerp(crease * outline * hatch, 0.12f, 0.92f), 1.6f);
            pixels[i] = Colours.ToColor(Colours.Rgb(Ink), (1 - paper) * coverage[i]);
        }
    }

    /// <summary>Pale, uneven colours that extend slightly beyond the outlines.</summary>
    public static void ToWatercolour(Image picture)
    {
        int size = picture.Width;
        Color* pixels = (Color*)picture.Data;
        var coverage = new float[size * size];
        for (int i = 0; i < coverage.Length; i++)
            coverage[i] = pixels[i].A / 255f;

        float[] softCoverage = Blur(coverage, size, 1);
        for (int i = 0; i < coverage.Length; i++)
        {
            Vector3 colour = new Vector3(pixels[i].R, pixels[i].G, pixels[i].B) / 255, grey = new(Vector3.Dot(colour, new(0.3f, 0.59f, 0.11f)));
            colour = Vector3.Clamp(Vector3.Lerp(grey, colour, 1.2f) * 1.15f, Vector3.Zero, Vector3.One);
            float pigment = 0.55f + 0.4f * Noise.Clouds(i % size / 48f, i / size / 48f, seed: 9);
            pixels[i] = Colours.ToColor(new(Pow(colour.X, 0.8f), Pow(colour.Y, 0.8f), Pow(colour.Z, 0.8f)),
                InverseLerp(softCoverage[i], 0.2f, 0.8f) * pigment);
        }
    }

    static float InverseLerp(float value, float from, float to) => Math.Clamp((value - from) / (to - from), 0, 1);

    /// <summary>Box blur, three times in each direction, which is close to a Gaussian blur. Each pass swaps rows and columns.</summary>
    static float[] Blur(float[] values, int size, int radius)
    {
        float[] result = values;
        for (int pass = 0; pass < 6; pass++)
        {
            float[] source = result;
            result = new float[source.Length];
            for (int row = 0; row < size; row++)
            {
                float ValueAt(int x) => source[row * size + Math.Clamp(x, 0, size - 1)];
                float sum = 0;
                for (int x = -radius; x <= radius; x++)
                    sum += ValueAt(x);
                for (int x = 0; x < size; x++, sum += ValueAt(x + radius) - ValueAt(x - radius - 1))
                    result[x * size + row] = sum / (2 * radius + 1);
            }
        }
        return result;
    }
}
