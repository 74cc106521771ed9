namespace Engine.Desktop;

/// <summary>What a shape is made of: a colour texture and the bumps that belong to it. Made when first drawn.</summary>
sealed class Surface(int size, float relief, Func<float, float, Texel> recipe, float bumpiness = 1)
{
    readonly Lazy<(Texture2D colours, Texture2D normals)> textures = new(() => Make(size, relief, recipe));

    public float Bumpiness => bumpiness;
    public Texture2D Colours => textures.Value.colours;
    public Texture2D Normals => textures.Value.normals;

    static (Texture2D, Texture2D) Make(int size, float relief, Func<float, float, Texel> recipe)
    {
        var texels = new Texel[size * size];
        Parallel.For(0, size, y =>
        {
            for (int x = 0; x < size; x++)
                texels[y * size + x] = recipe((x + 0.5f) / size, (y + 0.5f) / size);
        });

        float HeightAt(int x, int y) => texels[Noise.Wrap(y, size) * size + Noise.Wrap(x, size)].Height;

        Vector3 NormalAt(int x, int y)
        {
            float right = HeightAt(x + 1, y) - HeightAt(x - 1, y), down = HeightAt(x, y + 1) - HeightAt(x, y - 1);
            float steepness = relief * size / 512;
            return Vector3.Normalize(new(-right * steepness, -down * steepness, 1));
        }

        var colours = Upload(size, (x, y) => Desktop.Colours.Solid(texels[y * size + x].Colour, texels[y * size + x].Gloss));
        var normals = Upload(size, (x, y) => Desktop.Colours.Solid(NormalAt(x, y) * 0.5f + new Vector3(0.5f)));
        return (colours, normals);
    }

    static unsafe Texture2D Upload(int size, Func<int, int, Color> colourAt)
    {
        Image image = GenImageColor(size, size, Color.White);
        var pixels = (Color*)image.Data;
        Parallel.For(0, size, y =>
        {
            for (int x = 0; x < size; x++)
                pixels[y * size + x] = colourAt(x, y);
        });

        Texture2D texture = LoadTextureFromImage(image);
        UnloadImage(image);
        GenTextureMipmaps(ref texture);
        SetTextureFilter(texture, TextureFilter.Trilinear);
        SetTextureWrap(texture, TextureWrap.Repeat);
        return texture;
    }
}
