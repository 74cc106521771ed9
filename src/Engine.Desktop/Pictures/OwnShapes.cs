namespace Engine.Desktop;

/// <summary>Things of which we need many variants. The seed decides their proportions; coordinates lie on a 512 grid.</summary>
static class OwnShapes
{
    const float Middle = Outlines.GridSize / 2;

    static readonly Matrix3x2 Upright = Matrix3x2.Identity;
    static readonly Matrix3x2 Slanted = Matrix3x2.CreateRotation(PI / 4, new(Middle, Middle));
    static readonly string[] ShieldEmblems = ["cross-mark", "sun", "wolf-head", "oak-leaf", "lion", "eagle-emblem", "fleur-de-lys", "tower-flag"];

    public static Painting Paint(string shape, string paints, int seed, Vector3? glow = null)
    {
        var random = new Random(seed * 7919);
        Paint PaintOf(int part) => Paints.FromList(paints, part);
        List<Layer> layers = shape switch
        {
            "sword" => Sword(random, PaintOf),
            "ring" => Ring(random, PaintOf),
            "potion" => Potion(random, PaintOf),
            "shield" => Shield(random, PaintOf),
            _ => throw new ArgumentException($"There is no own shape \"{shape}\"."),
        };
        return Painter.Paint(layers, seed, glow);
    }

    static float Between(this Random random, float from, float to) => from + random.NextSingle() * (to - from);

    static float[] Fill(FormattableString path, Matrix3x2 turn) => Fill(FormattableString.Invariant(path), turn);

    static float[] Fill(string path, Matrix3x2 turn) =>
        Mask.Fill(PathReader.Read(path), turn * Matrix3x2.CreateScale(Mask.Size / Outlines.GridSize));

    static List<Layer> Sword(Random random, Func<int, Paint> part)
    {
        const float Top = 10;
        float width = random.Between(26, 46), point = random.Between(24, 70), hilt = Top + random.Between(300, 330);
        float guard = random.Between(50, 88), droop = random.Between(-26, 26), waist = width * random.Between(0.7f, 1.15f);
        float curve = random.Next(3) == 0 ? random.Between(20, 50) : 0;
        float shoulder = Top + point + 60, pommel = random.Between(21, 29), gem = 15;

        // Left and right of the middle, so that the paths read like a drawing.
        (float left, float right) At(float aside) => (Middle - aside, Middle + aside);
        var (bladeLeft, bladeRight) = At(width);
        var (waistLeft, waistRight) = At(waist);
        var (guardLeft, guardRight) = At(guard);
        var (pommelLeft, pommelRight) = At(pommel);

        float[] blade = Fill($"""
            M{Middle + curve} {Top} Q{bladeRight + curve * 0.5f} {Top + point * 0.6f} {waistRight} {shoulder}
            L{bladeRight} {hilt} L{bladeLeft} {hilt} L{waistLeft} {shoulder}
            Q{bladeLeft + curve * 0.4f} {Top + point * 0.6f} {Middle + curve} {Top}Z
            """, Slanted);
        float[] grip = Fill($"M243 {hilt + 8} L269 {hilt + 8} L272 {hilt + 96} L240 {hilt + 96}Z", Slanted);
        float[] crossguard = Fill($"""
            M{guardLeft} {hilt + droop} Q{guardLeft - 14} {hilt + droop + 14} {guardLeft} {hilt + droop + 20}
            L236 {hilt + 22} L276 {hilt + 22} L{guardRight} {hilt + droop + 20}
            Q{guardRight + 14} {hilt + droop + 14} {guardRight} {hilt + droop} L278 {hilt - 6} L234 {hilt - 6}Z
            """, Slanted);
        float[] knob = Fill($"""
            M{pommelLeft} {hilt + 104} A{pommel} {pommel} 0 1 0 {pommelRight} {hilt + 104}
            A{pommel} {pommel} 0 1 0 {pommelLeft} {hilt + 104}Z
            """, Slanted);
        float[] stone = Fill($"M{Middle - gem} {hilt + 8} L{Middle} {hilt - 4} L{Middle + gem} {hilt + 8} L{Middle} {hilt + 20}Z", Slanted);
        return [new(blade, part(0)), new(grip, part(1)), new(crossguard, part(2)), new(knob, part(2)), new(stone, part(3))];
    }

    static List<Layer> Ring(Random random, Func<int, Paint> part)
    {
        const float Radius = 150, Height = Radius * 0.93f, Centre = 300, GemCentre = Centre - Height - 12;
        float thickness = random.Between(24, 40);
        int corners = random.Next(3, 9);
        float gem = random.Between(52, 78);

        float inner = Radius - thickness, innerHeight = Height - thickness * 0.8f;
        float[] band = Fill($"""
            M{Middle - Radius} {Centre} A{Radius} {Height} 0 1 0 {Middle + Radius} {Centre} A{Radius} {Height} 0 1 0 {Middle - Radius} {Centre}Z
            M{Middle - inner} {Centre} A{inner} {innerHeight} 0 1 1 {Middle + inner} {Centre} A{inner} {innerHeight} 0 1 1 {Middle - inner} {Centre}Z
            """, Upright);

        float[] Polygon(float radius)
        {
            var points = Enumerable.Range(0, corners).Select(corner => (corner + 0.5f) * Tau / corners - PI / 2)
                .Select(angle => FormattableString.Invariant($"{Middle + radius * Cos(angle)} {GemCentre + radius * 0.85f * Sin(angle)}"));
            return Fill("M" + string.Join('L', points) + "Z", Upright);
        }
        return [new(band, part(0)), new(Polygon(gem + 17), part(0)), new(Polygon(gem), part(1))];
    }

    static List<Layer> Potion(Random random, Func<int, Paint> part)
    {
        const float Centre = 330, GlassThickness = 20;
        float belly = random.Between(110, 150), neck = random.Between(30, 44), squash = random.Between(0.8f, 1.1f);
        float surface = Centre + random.Between(-30, 30), shoulder = Centre - belly * 0.85f;

        float inner = belly - GlassThickness, innerNeck = neck - 14;
        float[] glass = Fill($"""
            M{Middle - neck} 120 L{Middle + neck} 120 L{Middle + neck} {shoulder}
            A{belly} {belly * squash} 0 1 1 {Middle - neck} {shoulder}Z
            """, Upright);
        float[] liquid = Fill($"""
            M{Middle - innerNeck} 150 L{Middle + innerNeck} 150 L{Middle + innerNeck} {shoulder + 18}
            A{inner} {inner * squash} 0 1 1 {Middle - innerNeck} {shoulder + 18}Z
            """, Upright);
        float[] belowSurface = Fill($"M0 {surface - 30} Q256 {surface - 6} 512 {surface - 30} L512 512 L0 512Z", Upright);
        for (int i = 0; i < liquid.Length; i++)
            liquid[i] *= belowSurface[i];

        float[] lip = Fill($"M{Middle - neck - 12} 112 L{Middle + neck + 12} 112 L{Middle + neck + 10} 138 L{Middle - neck - 10} 138Z", Upright);
        float[] cork = Fill($"M{Middle - neck + 6} 66 L{Middle + neck - 6} 66 L{Middle + neck - 10} 112 L{Middle - neck + 10} 112Z", Upright);
        return [new(glass, part(0)), new(liquid, part(1)), new(lip, part(3)), new(cork, part(2))];
    }

    static List<Layer> Shield(Random random, Func<int, Paint> part)
    {
        const float RimWidth = 26;
        float width = random.Between(130, 175), top = random.Between(60, 90), tip = random.Between(430, 480), dip = random.Between(0, 40);

        float[] Plate(float rim)
        {
            float left = Middle - width + rim, right = Middle + width - rim, peak = top - dip * 0.5f + rim, corner = top - 4 + rim;
            return Fill($"""
                M{Middle} {peak} Q{Middle + width * 0.55f} {top + dip + rim} {right} {corner} L{right} 260
                Q{Middle + width * 0.8f - rim} {380 - rim * 0.5f} {Middle} {tip - rim * 1.3f}
                Q{Middle - width * 0.8f + rim} {380 - rim * 0.5f} {left} 260 L{left} {corner}
                Q{Middle - width * 0.55f} {top + dip + rim} {Middle} {peak}Z
                """, Upright);
        }

        Matrix3x2 onField = Matrix3x2.CreateScale(0.36f) * Matrix3x2.CreateTranslation(Middle - 92, 235 - 92);
        float[] emblem = Fill(Outlines.Find(ShieldEmblems[random.Next(ShieldEmblems.Length)]), onField);
        return [new(Plate(0), part(1)), new(Plate(RimWidth), part(0)), new(emblem, part(2))];
    }
}
