namespace Engine.Desktop;

/// <summary>Bodies to copy from: one line or two make a new kind of creature.</summary>
static class Bestiary
{
    public static readonly Body Orc = new(BodyKind.Orc)
    {
        Height = 2.6f, Breadth = 1.28f, Belly = 1.25f, Arms = 1.42f, Legs = 1.15f, Head = 1.12f, StoopDegrees = 14,
        Skin = 0x4C5438, Trim = 0x4A3426, Weapon = Weapon.Axe,
    };

    public static readonly Body Townsman = new()
    {
        Height = 2.35f, Cloth = 0x38597A, Trim = 0x5A3C28, Hair = 0x8A5A30, Hat = Hat.Brim,
    };

    public static readonly Body Guard = new(BodyKind.Guard)
    {
        Height = 2.45f, Breadth = 1.1f, Arms = 1.1f, Cloth = 0x7A2C2A, Hair = 0x2A1C14, Boots = 0x5A3A22, Weapon = Weapon.Axe,
    };

    public static readonly Body Cultist = new()
    {
        Cloth = 0x3A2438, Trim = 0x2A1A26, Hair = 0x111111, Skin = 0x6E6A70, Hat = Hat.Hood, Weapon = Weapon.Staff,
    };

    public static readonly Body Skeleton = new(BodyKind.Skeleton)
    {
        Height = 2.4f, Arms = 0.55f, Legs = 0.55f, Skin = 0xC9B894, Trim = 0x4A2C26, Cloth = 0x4A2C26, Weapon = Weapon.Axe,
    };

    public static readonly Body Lizard = new(BodyKind.Lizard)
    {
        Height = 2.4f, StoopDegrees = 10, Skin = 0x34503C, Hair = 0x8A4A24, Trim = 0x5A4028, Cloth = 0x6A4A2C, Weapon = Weapon.Staff,
    };

    public static readonly Body Wolf = new(BodyKind.Wolf) { Height = 1.45f, Skin = 0x6A6460, Hair = 0x37322F };
    public static readonly Body Spider = new(BodyKind.Spider) { Height = 1.7f, Skin = 0x3A2C34, Cloth = 0xD0482C };
    public static readonly Body FireElemental = new(BodyKind.Elemental) { Skin = 0xF07018 };
}
