namespace Engine.Desktop;

/// <summary>
/// Look of a plate, the background of panels, buttons and slots. Colours are hex values, lengths are pixels at a window height of 720.
/// </summary>
sealed record PlateStyle(int Top, int Bottom)
{
    public int EdgeLight { get; init; } = Palette.GoldLight;
    public int EdgeDark { get; init; } = Palette.GoldDark;
    public float EdgeWidth { get; init; } = 4;
    public float CornerRadius { get; init; } = 7;
    public float Opacity { get; init; } = 1;

    /// <summary>Width of the black line around it.</summary>
    public float Outline { get; init; } = 1.2f;

    /// <summary>The fill is darker near the edge, over this width.</summary>
    public float FadeWidth { get; init; }

    /// <summary>Less noise than on stone and cloth.</summary>
    public bool IsPaper { get; init; }

    /// <summary>Transparent, with only an edge and a slight shadow along it.</summary>
    public bool IsWindow { get; init; }

    /// <summary>Fades out towards its sides instead of having an edge.</summary>
    public bool IsCloud { get; init; }

    /// <summary>Width of the shadow around it.</summary>
    public float ShadowWidth { get; init; }

    /// <summary>Colour of a glow in the middle.</summary>
    public int? Glow { get; init; }
    public bool HasInnerLine { get; init; }
    public bool HasRubies { get; init; }

    /// <summary>Draws nothing else, so that a picture can lie between the frame and its rubies.</summary>
    public bool HasOnlyRubies { get; init; }
    public bool HasLightUpperHalf { get; init; }
    public bool IsDiamond { get; init; }

    /// <summary>Texture of the fill, such as wood or cloth, instead of soft noise.</summary>
    public Grain? Grain { get; init; }

    /// <summary>Rivets along the middle of its longer side.</summary>
    public bool HasRivets { get; init; }

    /// <summary>Replaces all of the above: returns the colour of each pixel for its position and the plate's size.</summary>
    public Func<Vector2, Vector2, Color>? CustomPixelAt { get; init; }

    /// <summary>True if only the fill is visible inside the edge.</summary>
    public bool HasPlainFill => !(IsWindow || IsCloud || HasOnlyRubies || HasLightUpperHalf || HasRivets);

    static readonly PlateStyle Panel =
        new(Palette.PlateTop, Palette.PlateBottom) { FadeWidth = 26, HasInnerLine = true, HasRubies = true, Opacity = 0.95f, ShadowWidth = 22 };
    static readonly PlateStyle Button = new(0x6A2A22, 0x32100F) { EdgeWidth = 3, CornerRadius = 5, FadeWidth = 8, HasLightUpperHalf = true };
    static readonly PlateStyle Slot =
        new(0x0C090B, 0x0C090B) { EdgeWidth = 2, Outline = 1, CornerRadius = 4, EdgeLight = 0x3E302C, EdgeDark = 0x3A2C28 };
    static readonly PlateStyle Choice =
        new(0x0E0B0D, 0x0B090A) { EdgeWidth = 1.3f, Outline = 0, CornerRadius = 3, EdgeLight = 0x8A6A40, EdgeDark = 0x8A6A40 };
    static readonly PlateStyle Dark = new(0x0D0A0C, 0x0A0809) { EdgeWidth = 0, Outline = 0, CornerRadius = 3, Opacity = 0.9f, ShadowWidth = 14 };

    static readonly PlateStyle Card = Panel with
    {
        Opacity = 1, FadeWidth = 16, HasRubies = false, HasInnerLine = false, CornerRadius = 18, EdgeWidth = 11, Outline = 2,
        EdgeLight = 0xC8AE84, EdgeDark = 0x4E3820, ShadowWidth = 26,
    };
    static readonly PlateStyle Lane =
        new(0x3A1216, 0x2A0C10) { CornerRadius = 9, EdgeWidth = 1.6f, Outline = 0, EdgeLight = 0x8A5E3A, EdgeDark = 0x6A4428, Opacity = 0.55f };
    static readonly PlateStyle Wood = new(0x8A5A34, 0x66401F)
        { Grain = Grains.Find("planks"), EdgeWidth = 2, CornerRadius = 4, EdgeLight = 0xB0804E, EdgeDark = 0x3A2210, FadeWidth = 10 };

    static readonly PlateStyle Knob =
        new(0xE0603C, 0x7A1C14) { IsDiamond = true, EdgeWidth = 3, Outline = 1, EdgeLight = 0xFFE2A8, EdgeDark = 0xD8A860 };

    static readonly Dictionary<string, PlateStyle> All = new()
    {
        ["panel"]         = Panel,
        ["page"]          = Panel with { Opacity = 1 },
        ["window"]        = Panel with { Opacity = 1, IsWindow = true },
        ["paper"]         = new(0xD9C8A4, 0xC2AA80) { IsPaper = true, EdgeWidth = 1.4f, Outline = 0, CornerRadius = 2, EdgeLight = 0xF0E0BC, EdgeDark = 0x8A6C44, FadeWidth = 16, ShadowWidth = 9 },
        ["slate"]         = new(0x2A2B30, 0x191A1E) { EdgeWidth = 4, Outline = 1, CornerRadius = 3, EdgeLight = 0xA87C50, EdgeDark = 0x5A3C24, FadeWidth = 9, ShadowWidth = 9 },
        ["book"]          = new(0, 0) { CustomPixelAt = OpenBook.PixelAt },
        ["popup"]         = Panel with { Opacity = 1, FadeWidth = 18 },
        ["frame"]         = Panel with { FadeWidth = 14, ShadowWidth = 8 },
        ["rubies"]        = Panel with { Opacity = 1, ShadowWidth = 0, HasOnlyRubies = true },
        ["button"]        = Button,
        ["bright button"] = Button with { Top = 0x9A4028, Bottom = 0x4C1A12, EdgeLight = 0xFFDC9A },
        ["off button"]    = Button with { Top = 0x35302F, Bottom = 0x1D1A1A, EdgeLight = 0x77706A, EdgeDark = 0x3A3634 },
        ["stone"]         = Button with { Top = 0x343234, Bottom = 0x1A181A, EdgeLight = 0x6E6A68, EdgeDark = 0x2E2A2A },
        ["slot"]          = Slot,
        ["choice"]        = Choice,
        ["field"]         = Choice,
        ["focused"]       = Choice with { EdgeWidth = 2, EdgeLight = Palette.Selection, EdgeDark = Palette.Selection },
        ["list"]          = Choice with { ShadowWidth = 18 },
        ["tooltip"]       = Dark,
        ["toast"]         = Dark with { Opacity = 0.82f, ShadowWidth = 6 },
        ["cloud"]         = Dark with { Opacity = 0.8f, ShadowWidth = 0, IsCloud = true },
        ["disc"]          = new(0x1C1418, 0x0E0A0C) { CornerRadius = 100, EdgeWidth = 3, FadeWidth = 8, Opacity = 0.9f, ShadowWidth = 6 },
        ["wood"]          = Wood,
        ["plank"]         = Wood with { HasRivets = true, CornerRadius = 2 },
        ["board"]         = Wood with { Top = 0x4E321E, Bottom = 0x38230F, EdgeWidth = 9, EdgeLight = 0x8A5A32, EdgeDark = 0x4A2C16, Outline = 2, FadeWidth = 40, ShadowWidth = 30 },
        ["quilt"]         = new(0x7C241E, 0x4A1210) { Grain = Grains.Find("quilt"), EdgeWidth = 0, CornerRadius = 6, FadeWidth = 22 },
        ["iron"]          = new(0x5A5654, 0x3C3836) { EdgeWidth = 2, CornerRadius = 2, EdgeLight = 0x8A8480, EdgeDark = 0x2A2624, HasRivets = true },
        ["brass"]         = new(0xD8A654, 0x8A5A22) { EdgeWidth = 2, CornerRadius = 9, FadeWidth = 10 },
        ["badge"]         = new(0xFFE08A, 0xE08A20) { CornerRadius = 100, EdgeWidth = 1.6f, EdgeLight = 0xFFF4D0, EdgeDark = 0xB06A14 },
        ["knob"]          = Knob,
        ["socket"]        = new(0xC8ECFF, 0x6AB0E0) { IsDiamond = true, EdgeWidth = 0 },
        ["empty socket"]  = new(0x4A4444, 0x383234) { IsDiamond = true, EdgeWidth = 0 },
        ["action point"]  = new(0xFFD070, 0xD8922A) { IsDiamond = true, EdgeWidth = 0 },
        ["no point"]      = new(0x2A2626, 0x1C1919) { IsDiamond = true, EdgeWidth = 0 },
        ["step"]          = Knob with { Top = 0x14100F, Bottom = 0x14100F, EdgeWidth = 1.6f, EdgeLight = 0x7A6040, EdgeDark = 0x7A6040 },
        ["step now"]      = Knob with { Top = 0xFFD880, Bottom = 0xE8A83C },
        ["step done"]     = Knob,

        // ---- The card table ----
        ["card"]           = Card,
        ["rare card"]      = Card with { EdgeLight = 0x9AD0FF, EdgeDark = 0x1E4A80 },
        ["epic card"]      = Card with { EdgeLight = 0xDCB0FF, EdgeDark = 0x5A2890 },
        ["legendary card"] = Card with { EdgeWidth = 12, EdgeLight = 0xFFE09A, EdgeDark = 0xB85A08, ShadowWidth = 34, Glow = 0x5A2C06 },
        ["card back"]      = Card with { Top = 0x7A2A22, Bottom = 0x4A1614, HasInnerLine = true },
        ["card shade"]     = new(0x0C080A, 0x0C080A) { EdgeWidth = 0, Outline = 0, CornerRadius = 18, Opacity = 0.56f },
        ["chosen card"]    = new(0xFFCF70, 0xE8A83C) { EdgeWidth = 0, Outline = 0, CornerRadius = 24, ShadowWidth = 20 },
        ["cloth"]          = new(0x4A1A1E, 0x2A0E12)
            { CornerRadius = 14, EdgeWidth = 3, EdgeLight = 0xB08A50, EdgeDark = 0x6A4A24,
                FadeWidth = 60, ShadowWidth = 26, HasInnerLine = true, Opacity = 0.97f },
        ["lane"]           = Lane,
        ["open lane"]      = Lane with { Top = 0x5E2A20, Bottom = 0x42201A, EdgeWidth = 2, EdgeLight = 0xE0B060, EdgeDark = 0xA87838, Glow = 0x4A2814 },
        ["album"]          = new(0x4A2A1A, 0x2A160C) { CornerRadius = 16, EdgeWidth = 6, EdgeLight = 0xA8824A, EdgeDark = 0x4A3016, FadeWidth = 40, ShadowWidth = 30 },
        ["album leaf"]     = new(0x705838, 0x4A3822) { CornerRadius = 5, EdgeWidth = 1.5f, Outline = 1, EdgeLight = 0xB09668, EdgeDark = 0x4A3820, FadeWidth = 60 },
        ["album pocket"]   = new(0x3A2A1A, 0x2A1E12) { CornerRadius = 8, EdgeWidth = 1.2f, Outline = 0, EdgeLight = 0x5A452C, EdgeDark = 0x8A7048, Opacity = 0.75f },
        ["strip"]          = new(0x2A2226, 0x181215) { CornerRadius = 4, EdgeWidth = 1.5f, Outline = 1, EdgeLight = 0x8A744E, EdgeDark = 0x4A3820 },
        ["seat"]           = new(0x1A1416, 0x0C090B) { CornerRadius = 4, EdgeWidth = 3.5f, EdgeLight = 0xA88A58, EdgeDark = 0x4A3418, ShadowWidth = 8 },
        ["seat now"]       = new(0x1A1416, 0x0C090B) { CornerRadius = 4, EdgeWidth = 4, EdgeLight = 0xFFE09A, EdgeDark = 0xE0A040, ShadowWidth = 8 },
    };

    static readonly Dictionary<Colour, PlateStyle> rarities = [];

    /// <summary>All skins, including those that <see cref="PlateDrawing"/> draws without a style.</summary>
    public static IEnumerable<string> Names => All.Keys.Concat(["row", "tab", "slider", "toggle", "none"]);

    public static PlateStyle? Find(string skin) => All.GetValueOrDefault(skin);

    /// <summary>Background of an item: dark, with a thin edge and a glow in the colour of its rarity.</summary>
    public static PlateStyle ForRarity(Colour colour)
    {
        if (rarities.TryGetValue(colour, out PlateStyle? style))
            return style;

        // Full colours would be too bright, so they are less saturated, and the edge is darker at the bottom. Common items are almost grey.
        Vector3 rarityColour = new(colour.r, colour.g, colour.b), grey = new(Vector3.Dot(rarityColour, new(0.3f, 0.59f, 0.11f)));
        bool isGrey = (rarityColour - grey).Length() < 0.1f;
        Vector3 soft = isGrey ? new(0.55f, 0.50f, 0.43f) : Vector3.Lerp(rarityColour, grey, 0.25f);
        return rarities[colour] = Slot with
        {
            Top = 0x15131A, Bottom = 0x100E12, EdgeWidth = 2.2f, CornerRadius = 5,
            EdgeLight = Colours.Hex(soft * 0.85f), EdgeDark = Colours.Hex(soft * 0.5f), Glow = Colours.Hex(soft * (isGrey ? 0.35f : 0.75f)),
        };
    }
}
