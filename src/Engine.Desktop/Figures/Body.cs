namespace Engine.Desktop;

/// <summary>The dozen numbers that make a townsman, an orc or a spider. Widths are factors, 1 is a townsman.</summary>
sealed record Body(BodyKind Kind = BodyKind.Person)
{
    public float Height { get; init; } = 2.5f;
    public float Breadth { get; init; } = 1;
    public float Belly { get; init; } = 1;
    public float Arms { get; init; } = 1;
    public float Legs { get; init; } = 1;
    public float Head { get; init; } = 1;
    public float StoopDegrees { get; init; }

    public int Skin { get; init; } = 0xC98F68;
    public int Cloth { get; init; } = 0x6D3B2C;
    public int Trim { get; init; } = 0x3B2A1E;
    public int Hair { get; init; } = 0x4A2F1C;
    public int Boots { get; init; } = 0x4A3020;

    public bool HasBeard { get; init; } = true;
    public Hat Hat { get; init; }
    public Weapon Weapon { get; init; }
}
