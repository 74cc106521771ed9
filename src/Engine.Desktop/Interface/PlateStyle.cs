namespace Engine.Desktop;

/// <summary>A plate with a bevelled edge. Colours are hex values, lengths are pixels.</summary>
sealed record PlateStyle(int Top, int Bottom)
{
    public int EdgeLight { get; init; } = Palette.GoldLight;
    public int EdgeDark { get; init; } = Palette.GoldDark;
    public float EdgeWidth { get; init; } = 4;
    public float CornerRadius { get; init; } = 7;

    /// <summary>The fill is darker near the edge, over this width.</summary>
    public float FadeWidth { get; init; }
    public bool HasInnerLine { get; init; }
    public bool HasRubies { get; init; }
    public bool HasLightUpperHalf { get; init; }

    public static readonly PlateStyle Panel =
        new(Palette.PlateTop, Palette.PlateBottom) { FadeWidth = 26, HasInnerLine = true, HasRubies = true };

    public static readonly PlateStyle Slot = new(0x0E0B0D, 0x1A1518) { EdgeWidth = 2.5f, CornerRadius = 4 };

    public static readonly PlateStyle Button =
        new(0x6A2A22, 0x32100F) { EdgeWidth = 3, CornerRadius = 5, FadeWidth = 8, HasLightUpperHalf = true };

    public static readonly PlateStyle ChosenButton = Button with { Top = 0x9A4028, Bottom = 0x4C1A12 };

    public static readonly PlateStyle OffButton =
        Button with { Top = 0x35302F, Bottom = 0x1D1A1A, EdgeLight = 0x77706A, EdgeDark = 0x3A3634 };
}
