namespace Engine.Desktop;

/// <summary>A plate with a bevelled edge. Colours are hex values, lengths are pixels of a window 720 high.</summary>
sealed record PlateStyle(int Top, int Bottom)
{
    public int EdgeLight { get; init; } = Palette.GoldLight;
    public int EdgeDark { get; init; } = Palette.GoldDark;
    public float EdgeWidth { get; init; } = 4;
    public float CornerRadius { get; init; } = 7;
    public float Opacity { get; init; } = 1;

    /// <summary>The fill is darker near the edge, over this width.</summary>
    public float FadeWidth { get; init; }
    public bool HasInnerLine { get; init; }
    public bool HasRubies { get; init; }
    public bool HasLightUpperHalf { get; init; }

    static readonly PlateStyle Panel =
        new(Palette.PlateTop, Palette.PlateBottom) { FadeWidth = 26, HasInnerLine = true, HasRubies = true, Opacity = 0.95f };
    static readonly PlateStyle Button = new(0x6A2A22, 0x32100F) { EdgeWidth = 3, CornerRadius = 5, FadeWidth = 8, HasLightUpperHalf = true };
    static readonly PlateStyle Slot = new(0x0E0B0D, 0x1A1518) { EdgeWidth = 2.5f, CornerRadius = 4, EdgeLight = 0x8A6A40, EdgeDark = 0x4A3520 };
    static readonly PlateStyle Choice = new(0x1E1619, 0x120D10) { EdgeWidth = 2, CornerRadius = 4, EdgeLight = 0x8A6A40, EdgeDark = 0x4A3520 };

    static readonly Dictionary<string, PlateStyle> All = new()
    {
        ["panel"]         = Panel,
        ["page"]          = Panel with { Opacity = 1 },
        ["popup"]         = Panel with { Opacity = 1, HasRubies = false, EdgeWidth = 3 },
        ["frame"]         = Panel with { FadeWidth = 14, HasInnerLine = false },
        ["chosen frame"]  = Panel with { FadeWidth = 14, HasInnerLine = false, EdgeLight = 0xFFE0A0, EdgeDark = 0xC08A3A },
        ["button"]        = Button,
        ["bright button"] = Button with { Top = 0x9A4028, Bottom = 0x4C1A12, EdgeLight = 0xFFDC9A },
        ["off button"]    = Button with { Top = 0x35302F, Bottom = 0x1D1A1A, EdgeLight = 0x77706A, EdgeDark = 0x3A3634 },
        ["slot"]          = Slot,
        ["chosen slot"]   = Slot with { EdgeWidth = 3.5f, EdgeLight = 0xFFE0A0, EdgeDark = Palette.Selection },
        ["choice"]        = Choice,
        ["field"]         = Choice,
        ["slider"]        = Choice,
        ["toggle"]        = Choice,
        ["tooltip"]       = new(0x171214, 0x0F0B0D) { EdgeWidth = 1.2f, CornerRadius = 4, EdgeLight = 0x2A2225, EdgeDark = 0x0A0808, Opacity = 0.96f },
    };

    public static PlateStyle? Find(string skin) => All.GetValueOrDefault(skin);
}
