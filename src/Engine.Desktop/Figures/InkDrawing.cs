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
        float[] light = new float[size * size], cover = new float[size * size];
        for (int i = 0; i < light.Length; i++)
        {
            cover[i] = pixels[i].A / 255f;
            // Brightens dark clothes, so that their folds stay visible.
            float bright = (0.3f * pixels[i].R + 0.59f * pixels[i].G + 0.11f * pixels[i].B) / 255;
            light[i] = float.Lerp(1, Pow(Math.Min(1, bright / 0.7f), 0.59f), cover[i]);
        }

        float[] around = Blur(light, size, 4), soft = Blur(light, size, 2), inside = Blur(cover, size, 1);
        for (int i = 0; i < light.Length; i++)
        {
            float fold = Share(light[i] / Math.Max(around[i], 0.02f), 0.25f, 1);
            float outline = 1 - Math.Clamp(3.2f * cover[i] * (1 - inside[i]), 0, 1);
            float wave = 0.5f + 0.5f * Sin((i % size * Sin(HatchAngle) + i / size * Cos(HatchAngle)) * Tau / HatchStep);
            float hatch = 1 - (1 - Share(wave, 0.2f, 0.62f)) * (1 - Share(soft[i], 0.08f, 0.62f));
            float paper = Pow(Share(fold * outline * hatch, 0.12f, 0.92f), 1.6f);
            pixels[i] = Colours.Solid(Colours.Rgb(Ink), (1 - paper) * cover[i]);
        }
    }

    /// <summary>Pale, uneven colours that extend slightly beyond the outlines.</summary>
    public static void ToWatercolour(Image picture)
    {
        int size = picture.Width;
        Color* pixels = (Color*)picture.Data;
        var cover = new float[size * size];
        for (int i = 0; i < cover.Length; i++)
            cover[i] = pixels[i].A / 255f;

        float[] wet = Blur(cover, size, 1);
        for (int i = 0; i < cover.Length; i++)
        {
            Vector3 colour = new Vector3(pixels[i].R, pixels[i].G, pixels[i].B) / 255, grey = new(Vector3.Dot(colour, new(0.3f, 0.59f, 0.11f)));
            colour = Vector3.Clamp(Vector3.Lerp(grey, colour, 1.2f) * 1.15f, Vector3.Zero, Vector3.One);
            float pigment = 0.55f + 0.4f * Noise.Clouds(i % size / 48f, i / size / 48f, seed: 9);
            pixels[i] = Colours.Solid(new(Pow(colour.X, 0.8f), Pow(colour.Y, 0.8f), Pow(colour.Z, 0.8f)), Share(wet[i], 0.2f, 0.8f) * pigment);
        }
    }

    static float Share(float value, float from, float to) => Math.Clamp((value - from) / (to - from), 0, 1);

    /// <summary>Box blur, three times in each direction, which is close to a Gaussian blur. Each pass swaps rows and columns.</summary>
    static float[] Blur(float[] values, int size, int reach)
    {
        float[] result = values;
        for (int pass = 0; pass < 6; pass++)
        {
            float[] source = result;
            result = new float[source.Length];
            for (int row = 0; row < size; row++)
            {
                float At(int x) => source[row * size + Math.Clamp(x, 0, size - 1)];
                float sum = 0;
                for (int x = -reach; x <= reach; x++)
                    sum += At(x);
                for (int x = 0; x < size; x++, sum += At(x + reach) - At(x - reach - 1))
                    result[x * size + row] = sum / (2 * reach + 1);
            }
        }
        return result;
    }
}
