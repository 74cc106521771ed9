using static Engine.Desktop.Ring;

namespace Engine.Desktop;

/// <summary>Models for the garden of glass hedges.</summary>
static class GlassGarden
{
    const float HedgeHigh = 3.4f;
    const int Bronze = 0x8A6A44, Bone = 0xD8CCB0;

    // ---- Hedges ----

    static readonly int[] HedgeColours = [0x2FC878, 0xE0A93A, 0xD8567A];
    const int Dull = 0x6E8480;
    static readonly Vector3 OldLeaf = Colours.Rgb(0x2C4A54);

    /// <summary>
    /// Fills its cell until the light has its colour, then sinks into the ground. Variants: 0 green, 1 gold, 2 rose. Gaps show what is inside.
    /// </summary>
    public static void Hedge(ModelBuilder model)
    {
        const float Half = 2.55f;
        int colour = HedgeColours[Math.Clamp(model.Variant, 0, HedgeColours.Length - 1)];
        for (int side = 0; side < 4; side++)
        {
            Matrix4x4 turn = Matrix4x4.CreateTranslation(0, 0, Half) * Matrix4x4.CreateRotationY(side * PI / 2);
            int seed = model.Variant * 4 + side;
            AddStems(model, turn, 2 * Half, seed);
            AddLeaves(model, turn, 2 * Half, 210, colour, seed, hasGap: true);
            model.Add(Surfaces.Metal, mesh =>
                {
                    mesh.Transform = turn;
                    mesh.Box(new(0, 0.1f, 0.1f), new(Half + 0.2f, 0.12f, 0.1f));
                    mesh.Box(new(0, 0.42f, 0.16f), new(0.4f, 0.42f, 0.03f), 1, 0.9f);
                }, Bronze, 0.8f)
                .Add(Surfaces.Plain, mesh => AddSign(mesh, model.Variant, Matrix4x4.CreateScale(0.3f) * Matrix4x4.CreateTranslation(0, 0.45f, 0.2f) * turn), colour, 0.3f, glow: 1.6f);
        }
        foreach (int side in BothSides)
            model.Light(new(side * 3.2f, 1.5f, 0), Colours.Linear(colour) * 1.2f, 5).Light(new(0, 1.5f, side * 3.2f), Colours.Linear(colour) * 1.2f, 5);
    }

    /// <summary>The only hedge without light. It hides a secret door.</summary>
    public static void DullHedge(ModelBuilder model)
    {
        for (int side = 0; side < 4; side++)
        {
            Matrix4x4 turn = Matrix4x4.CreateTranslation(0, 0, 2.95f) * Matrix4x4.CreateRotationY(side * PI / 2);
            AddStems(model, turn, Cell.Size, side);
            AddLeaves(model, turn, Cell.Size, 330, Dull, side, hasGap: false, glow: 0.04f);
        }
    }

    /// <summary>A fixed hedge of six metres along one side of a cell.</summary>
    public static void HedgeSide(ModelBuilder model)
    {
        Matrix4x4 back = Matrix4x4.CreateTranslation(0, 0, ModelBuilder.Wall - 0.12f);
        AddStems(model, back, Cell.Size, model.Variant);
        AddLeaves(model, back, Cell.Size, 330, HedgeColours[0], model.Variant, hasGap: false);
        model.Add(Surfaces.Leaf, mesh =>   // dark background behind the leaves
        {
            mesh.Transform = back;
            mesh.Quad(new(-3, 0, -0.6f), new(3, 0, -0.6f), new(3, HedgeHigh - 0.3f, -0.6f), new(-3, HedgeHigh - 0.3f, -0.6f), new(0, 1), new(3, 0), 4, 3);
        }, 0x1E5A48, 0.4f, glow: 0.12f);
        if (model.Variant % 2 == 0)
            model.Light(new(0, 1.3f, 0.35f), Colours.Linear(HedgeColours[0]) * 0.7f, 5);
    }

    /// <summary>Closes the gap where two hedge sides meet. It faces the middle of the cell.</summary>
    public static void HedgeCorner(ModelBuilder model)
    {
        AddLeaves(model, Matrix4x4.Identity, 1.5f, 85, HedgeColours[0], model.Variant + 20, hasGap: false);
        model.Add(Surfaces.Leaf, mesh => mesh.Quad(new(-0.8f, 0, -0.45f), new(0.8f, 0, -0.45f), new(0.8f, HedgeHigh - 0.3f, -0.45f), new(-0.8f, HedgeHigh - 0.3f, -0.45f),
            new(0, 1), new(0.8f, 0), 1, 3), 0x1E5A48, 0.4f, glow: 0.12f);
    }

    static void AddStems(ModelBuilder model, Matrix4x4 place, float wide, int seed) => model.Add(Surfaces.Metal, mesh =>
    {
        mesh.Transform = place;
        for (int stem = 0; stem < 9; stem++)
        {
            float x = ((stem + 0.5f) / 9 - 0.5f) * wide, lean = Noise.Hash(stem, seed, 3) - 0.5f;
            mesh.Beam(new(x, 0, -0.25f), new(x + lean, HedgeHigh * 0.55f, -0.2f), 0.035f, 0.035f);
            mesh.Beam(new(x + lean, HedgeHigh * 0.55f, -0.2f), new(x - lean * 0.6f, HedgeHigh * 0.95f, -0.25f), 0.025f, 0.025f);
        }
    }, Bronze, 0.8f);

    /// <summary>Two layers of leaves. The inner one is brighter, because the light comes from inside.</summary>
    static void AddLeaves(ModelBuilder model, Matrix4x4 place, float wide, int count, int colour, int seed, bool hasGap, float glow = 1)
    {
        foreach (bool isDeep in (bool[])[true, false])
            model.Add(Surfaces.Glass, mesh =>
            {
                Vector3 own = mesh.Tint;
                for (int leaf = 0; leaf < count; leaf++)
                {
                    float Roll(int roll) => Noise.Hash(leaf * 9 + roll, seed + (isDeep ? 50 : 0), 6);
                    float x = (Roll(0) - 0.5f) * wide, y = 0.1f + Roll(1) * HedgeHigh, size = 0.09f + 0.11f * Roll(2), old = Noise.Hash(leaf, seed, 7);
                    if (hasGap && Math.Abs(x) < 1.1f && Math.Abs(y - 2.1f) < 0.55f && Roll(3) < 0.9f)
                        continue;
                    // Outer leaves are brighter at the top, because of the moonlight.
                    float high = y / HedgeHigh, bright = isDeep ? 0.5f + 0.5f * Roll(4) : 0.25f + 0.4f * Roll(4) * Roll(4) + 0.35f * high * high;
                    mesh.Tint = Vector3.Lerp(own, OldLeaf, 0.75f * old * old) * bright;
                    mesh.Transform = Matrix4x4.CreateFromYawPitchRoll((Roll(5) - 0.5f) * 1.5f, (Roll(6) - 0.3f) * 0.9f, Roll(7) * 5)
                        * Matrix4x4.CreateTranslation(x, y, isDeep ? -0.35f : 0.08f * Roll(8)) * place;
                    AddLeaf(mesh, size, isFine: !isDeep);
                }
            }, colour, 1, glow * (isDeep ? 0.75f : 0.1f), isTwoSided: true);
    }

    /// <summary>A leaf with a bright and a dark half. From nearby, the bright half is rounded.</summary>
    static void AddLeaf(MeshBuilder mesh, float size, bool isFine = true)
    {
        Vector3 own = mesh.Tint, foot = new(0, -size, 0), tip = new(0, size * 1.2f, -size * 0.3f);
        foreach (int side in BothSides)
        {
            Vector3 normal = new(side * 0.7f, 0, 1), edge = new(side * size * 0.46f, -size * 0.3f, -size * 0.12f), shoulder = new(side * size * 0.36f, size * 0.4f, -size * 0.2f);
            mesh.Tint = own * (side > 0 ? 1.1f : 0.7f);
            Add(foot, edge, tip);
            if (isFine && side > 0 && mesh.SeenFrom == 0)
                Add(edge, shoulder, tip);

            void Add(Vector3 a, Vector3 b, Vector3 c) => mesh.Blade(side > 0 ? a : b, side > 0 ? b : a, c, normal);
        }
        mesh.Tint = own;
    }

    /// <summary>Symbol for a hedge colour, for players who can't tell colours apart: 0 a leaf, 1 a sun, 2 a rose. Its radius is 1.</summary>
    static void AddSign(MeshBuilder mesh, int colour, Matrix4x4 place)
    {
        void Petal(float turn, float from, float to, float half)
        {
            mesh.Transform = Matrix4x4.CreateRotationZ(turn) * place;
            mesh.Quad(new(0, from, 0), new(half, (from + to) / 2, 0), new(0, to, 0), new(-half, (from + to) / 2, 0), Vector2.Zero, Vector2.One);
        }
        switch (colour)
        {
            case 0:
                foreach (int side in BothSides)
                    Petal(side * 0.32f, -0.75f, 0.95f, 0.36f);
                break;
            case 1:
                for (int ray = 0; ray < 8; ray++)
                    Petal(ray * Tau / 8, 0.5f, 1, 0.12f);
                for (int part = 0; part < 4; part++)
                    Petal(part * PI / 4, -0.42f, 0.42f, 0.42f);
                break;
            default:
                for (int petal = 0; petal < 5; petal++)
                    Petal(petal * Tau / 5, 0.2f, 0.95f, 0.34f);
                Petal(0, -0.16f, 0.16f, 0.16f);
                break;
        }
    }

    /// <summary>Trimmed to a point, and taller than all hedges.</summary>
    public static void Cypress(ModelBuilder model)
    {
        float high = 6 + 2.5f * model.Chance(1), wide = 1.3f + 0.5f * model.Chance(2);
        model.Add(Surfaces.Glass, mesh =>
        {
            for (int leaf = 0; leaf < 240; leaf++)
            {
                float up = 1 - Sqrt(1 - leaf / 240f), around = leaf * 2.4f;
                mesh.Transform = Matrix4x4.CreateRotationX(-0.25f)
                    * Matrix4x4.CreateTranslation(0, 0.3f + high * up, wide * (1 - up) * (0.9f + 0.2f * model.Chance(leaf)))
                    * Matrix4x4.CreateRotationY(around);
                mesh.Tint = Colours.Rgb(0x2FB888) * (0.2f + 0.5f * model.Chance(leaf, 3));
                AddLeaf(mesh, 0.42f * (1.15f - up));
            }
        }, glow: 0.35f, gloss: 1, isTwoSided: true);
    }

    // ---- Lamps that move the hedges ----

    /// <summary>A bronze lily with the symbols of the three colours on its petals.</summary>
    public static void ColourLamp(ModelBuilder model)
    {
        model.Add(Surfaces.Metal, mesh =>
        {
            mesh.Box(new(0, -0.1f, ModelBuilder.Wall + 0.05f), new(0.2f, 0.5f, 0.05f), 1, 0.8f);
            mesh.Beam(new(0, -0.42f, ModelBuilder.Wall + 0.1f), new(0, -0.02f, 0), 0.04f, 0.04f);
            for (int petal = 0; petal < 6; petal++)
            {
                mesh.Transform = Matrix4x4.CreateRotationX(0.6f) * Matrix4x4.CreateRotationY(petal * Tau / 6 + PI / 6);
                mesh.Box(new(0, 0.24f, 0.08f), new(0.12f, 0.24f, 0.012f), 1, 0.4f);
            }
        }, Bronze, 0.9f);
        for (int colour = 0; colour < 3; colour++)
            model.Add(Surfaces.Plain, mesh => AddSign(mesh, colour, Matrix4x4.CreateScale(0.085f) * Matrix4x4.CreateTranslation(0, 0.2f, 0.105f)
                * Matrix4x4.CreateRotationX(0.6f) * Matrix4x4.CreateRotationY((colour - 1) * Tau / 6)), HedgeColours[colour], 0.3f, glow: 1.4f);
    }

    /// <summary>The variant is the colour of the light.</summary>
    public static void LampBulb(ModelBuilder model) => model
        .Add(Surfaces.Glass, mesh => mesh.Ball(new(0, 0.38f, 0), new(0.2f, 0.25f, 0.2f), 14), HedgeColours[model.Variant % 3], 1, glow: 1.4f)
        .Light(new(0, 0.5f, 0.4f), Colours.Linear(HedgeColours[model.Variant % 3]) * 2, 7)
        .Emit(ParticleRecipes.CrystalGlow(HedgeColours[model.Variant % 3], 0.7f), new(0, 0.38f, 0));

    // ---- The giant skull ----

    const float Crown = 11.4f, Palate = 4.1f, MouthHalf = 2.95f;

    /// <summary>Three cells deep. It looks along its front, with an open mouth that is one cell wide.</summary>
    public static void Skull(ModelBuilder model)
    {
        model.Add(Surfaces.Rock, mesh => mesh.Sheet(120, 44, (u, v) => OnSkull(u * Tau, Palate + (Crown - Palate) * Sin(v * PI / 2 * 0.999f)),
                (u, v) => new(u * 9, v * 3), tone: (u, v) => SkullTone(u * Tau, Palate + (Crown - Palate) * Sin(v * PI / 2))), Bone, 0.25f)
            .Add(Surfaces.Rock, mesh => mesh.Sheet(90, 10, (u, v) => OnSkull(MouthEdge + u * (Tau - 2 * MouthEdge), v * (Palate + 0.02f)),
                (u, v) => new(u * 8, v * 1.4f), tone: (_, v) => 0.62f + 0.38f * v), Bone, 0.25f)
            .Add(Surfaces.Rock, mesh =>   // inside of the mouth
            {
                const float Front = 8.2f, Back = -3.2f;
                foreach (int side in BothSides)
                    mesh.Sheet(16, 6, (u, v) => new(side * MouthHalf * (1 - 0.12f * v * v), v * Palate, float.Lerp(Front, Back, side < 0 ? u : 1 - u)), (u, v) => new(u * 3, v),
                        tone: (u, _) => 0.75f - 0.5f * (side < 0 ? u : 1 - u));
                mesh.Sheet(8, 16, (u, v) => new((u - 0.5f) * 2 * MouthHalf, Palate - 0.5f + 0.6f * Sin(u * PI) + 0.06f * Sin(v * 60), float.Lerp(Back, Front, v)), (u, v) => new(u * 2, v * 4),
                    tone: (_, v) => 0.2f + 0.5f * v);
                mesh.Quad(new(-3, 0, Back), new(3, 0, Back), new(3, Palate, Back), new(-3, Palate, Back), new(0, 1), new(2, 0), 6, 4);
            }, 0x9A8A78, 0.3f)
            .Add(Surfaces.Rock, mesh =>
            {
                for (int tooth = 0; tooth < 8; tooth++)
                    AddTooth(mesh, tooth, Palate + 0.35f, -1);
            }, 0xE8DCC0, 0.55f);
    }

    /// <summary>Angle in radians from the middle of the mouth to its edge, seen from the middle of the head.</summary>
    static readonly float MouthEdge = Asin(MouthHalf / 4.9f);

    /// <summary>Point on the surface of the skull. The angle is 0 at the front and a quarter turn at its left.</summary>
    static Vector3 OnSkull(float around, float y)
    {
        float ahead = Cos(around), aside = Sin(around), up = Math.Max(0, (y - Palate) / (Crown - Palate));
        float slim = Pow(Math.Max(0, 1 - Pow(up, 2.5f)), 0.45f), face = SmoothStep(0.1f, 0.75f, ahead) * SmoothStep(0.75f, 0.35f, up);
        float x = aside * float.Lerp(6.4f, 4.9f, face) * slim;
        float z = ahead > 0 ? ahead * float.Lerp(7.6f, 8.5f, SmoothStep(0.4f, 0.05f, up)) * slim : -0.2f + ahead * 8.75f * slim;
        if (ahead > 0.2f)
        {
            float eye = EyeAt(x, y), nose = NoseAt(x, y);
            float brow = Exp(-((y - 8.3f) * (y - 8.3f)) / 0.35f) * SmoothStep(4.6f, 3.2f, Math.Abs(x)), cheek = Exp(-((y - 5.1f) * (y - 5.1f) + (Math.Abs(x) - 4) * (Math.Abs(x) - 4)) / 0.9f);
            z += -2.6f * SmoothStep(1.1f, 0.7f, eye) - 1.6f * SmoothStep(1.15f, 0.75f, nose) + 0.55f * brow + 0.6f * cheek;
        }
        else
            x -= Math.Sign(x) * 0.7f * Exp(-(ahead - 0.1f) * (ahead - 0.1f) * 9) * SmoothStep(0.1f, 0.3f, up) * SmoothStep(0.75f, 0.5f, up);   // temples
        return new(x, y + 0.08f * Noise.Soft(x * 1.3f + 30, z * 1.3f + 30, 2), z);
    }

    /// <summary>Distance from the middle of an eye socket, or of the nose. Below 1 is inside the hole.</summary>
    static float EyeAt(float x, float y) => new Vector2((Math.Abs(x) - 2.3f) / 1.5f, (y - 6.95f + (Math.Abs(x) - 2.3f) * 0.18f) / 1.15f).Length();
    static float NoseAt(float x, float y) => new Vector2(x / (0.25f + 0.5f * Math.Clamp(6 - y, 0, 1.3f)), (y - 5.25f) / 0.75f).Length();

    /// <summary>Brightness of the bone: black in the holes, darker along the seams.</summary>
    static float SkullTone(float around, float y)
    {
        Vector3 place = OnSkull(around, y);
        float seam = Math.Abs(place.Z + 2 + 0.5f * Sin(place.X * 4) + 0.2f * Sin(place.X * 11)) < 0.14f || Math.Abs(place.X + 0.3f * Sin(place.Z * 5)) < 0.1f && place.Z < -2 ? 0.6f : 1;
        float hole = Cos(around) > 0.2f ? Math.Max(SmoothStep(1.05f, 0.75f, EyeAt(place.X, y)), SmoothStep(1.1f, 0.7f, NoseAt(place.X, y))) : 0;
        return seam * (1 - 0.94f * hole) * (0.75f + 0.35f * Noise.Clouds(place.X * 0.5f + 40, y * 0.5f + place.Z * 0.4f + 40, 3));
    }

    /// <summary>As tall as a man. The teeth form an arc.</summary>
    static void AddTooth(MeshBuilder mesh, int tooth, float root, int way, float back = 0)
    {
        float x = (tooth - 3.5f) * 0.74f, z = 8.35f - x * x * 0.09f, high = tooth is 0 or 7 ? 1.2f : tooth is 2 or 5 ? 1.75f : 1.45f, wide = 0.35f;
        mesh.Transform = Matrix4x4.CreateRotationY(x * 0.1f) * Matrix4x4.CreateTranslation(x, root, z - back);
        mesh.Loft(10, 0.5f, Oval(0, wide * 0.8f, 0.26f), Oval(way * high * 0.5f, wide, 0.26f), Oval(way * high * 0.88f, wide * 0.86f, 0.2f),
            Oval(way * high, wide * 0.4f, 0.08f), Oval(way * (high + 0.01f), 0.01f, 0.01f));
    }

    /// <summary>Closes the mouth. It is placed in the cell in front of the throat.</summary>
    public static void Jaw(ModelBuilder model)
    {
        const float ToThroat = 6, High = 1.35f;
        model.Add(Surfaces.Rock, mesh =>
            {
                mesh.Transform = Matrix4x4.CreateTranslation(0, 0, -ToThroat);
                mesh.Sheet(26, 10, (u, v) =>
                {
                    float x = (0.5f - u) * 2 * MouthHalf, bulge = 0.45f * Sin(v * PI);
                    return new(x, High * Math.Min(1, v * 1.4f), 8.2f - x * x * 0.09f + bulge + 0.35f - Math.Max(0, v - 0.71f) * 3.4f);
                }, (u, v) => new(u * 3, v), flipped: true, tone: (_, v) => 0.55f + 0.5f * v);
            }, Bone, 0.25f)
            .Add(Surfaces.Rock, mesh =>
            {
                for (int tooth = 0; tooth < 8; tooth++)
                    AddTooth(mesh, tooth, High - 0.1f, 1, ToThroat);
            }, 0xE8DCC0, 0.55f);
    }

    /// <summary>A spiral staircase down into green light. It is flat, so it needs no hole in the ground.</summary>
    public static void StairDown(ModelBuilder model)
    {
        model.Add(Surfaces.Plain, mesh => mesh.Loft(28, 1, Round(0.02f, 2.3f), Round(0.03f, 0.02f)), 0x03100A, 0.05f);
        model.Add(Surfaces.Rock, mesh =>
        {
            const int Steps = 12;
            Vector3 own = mesh.Tint;
            for (int step = 0; step < Steps; step++)
            {
                float from = step * Tau / Steps * 0.9f + PI * 0.15f, to = from + Tau / Steps * 0.86f, outer = 2.25f - step * 0.07f;
                mesh.Tint = own * (1 - step / (float)Steps * 0.9f);
                mesh.Quad(Spot(from, 0.35f), Spot(from, outer), Spot(to, outer), Spot(to, 0.35f), Vector2.Zero, Vector2.One, 2, 2);
                Vector3 Spot(float around, float far) => new(Sin(around) * far, 0.06f - step * 0.002f, Cos(around) * far);
            }
            mesh.Tint = own;
            for (int stone = 0; stone < 16; stone++)
            {
                mesh.Transform = Matrix4x4.CreateTranslation(0, 0.12f, 2.4f) * Matrix4x4.CreateRotationY(stone * Tau / 16);
                mesh.Box(Vector3.Zero, new(0.44f, 0.14f, 0.2f), 0.5f, 0.92f);
            }
        }, 0xC0B8A0, 0.3f);
        model.Light(new(0, 0.8f, 0), Colours.Linear(HedgeColours[0]) * 5, 9).Emit(ParticleRecipes.CrystalGlow(HedgeColours[0], 1.6f), new(0, 0.4f, 0));
    }

    // ---- Garden objects ----

    /// <summary>Two bronze lilies that have grown together.</summary>
    public static void Gate(ModelBuilder model)
    {
        model.Add(Surfaces.Metal, mesh =>
        {
            foreach (int side in BothSides)
            {
                mesh.Box(new(side * 1.9f, 0.3f, 0), new(0.32f, 0.3f, 0.32f), 1, 0.85f);
                mesh.Beam(new(side * 1.9f, 0.5f, 0), new(side * 1.8f, 3, 0), 0.1f, 0.1f);
                for (int piece = 0; piece < 8; piece++)
                    mesh.Beam(Bow(piece / 8f, side), Bow((piece + 1.1f) / 8, side), 0.08f, 0.08f);
                for (int bar = 0; bar < 5; bar++)   // the wings stand open
                    mesh.Beam(new(side * (1.85f + bar * 0.04f), 0.2f, -0.25f - bar * 0.32f), new(side * (1.85f + bar * 0.04f), 2.2f + 0.25f * Sin(bar), -0.25f - bar * 0.32f), 0.03f, 0.03f);
                foreach (float y in (float[])[0.35f, 1.9f])
                    mesh.Beam(new(side * 1.85f, y, -0.1f), new(side * 2.02f, y, -1.65f), 0.03f, 0.04f);
            }
        }, Bronze, 0.85f);
        model.Add(Surfaces.Glass, mesh =>
        {
            for (int leaf = 0; leaf < 26; leaf++)
            {
                int side = leaf % 2 * 2 - 1;
                mesh.Transform = Matrix4x4.CreateFromYawPitchRoll(leaf, 0.4f, leaf * 2.4f) * Matrix4x4.CreateTranslation(Bow(leaf / 26f, side));
                mesh.Quad(new(0, -0.1f, 0), new(0.12f, 0.08f, 0), new(0, 0.34f, 0), new(-0.12f, 0.08f, 0), Vector2.Zero, Vector2.One);
            }
        }, HedgeColours[0], 1, 0.9f, isTwoSided: true);
        model.Light(new(0, 3, 0.5f), Colours.Linear(HedgeColours[0]) * 3, 7);

        static Vector3 Bow(float share, int side) => new(side * 1.8f * Cos(share * PI / 2), 3 + 1.1f * Sin(share * PI / 2), 0);
    }

    public static void Sundial(ModelBuilder model) => model
        .Add(Surfaces.Rock, mesh => mesh.Loft(16, 0.6f, Round(0, 0.5f), Round(0.12f, 0.48f), Round(0.18f, 0.26f), Round(0.7f, 0.2f), Round(1, 0.3f),
            Round(1.06f, 0.62f), Round(1.14f, 0.62f), Round(1.15f, 0.01f)), 0xB8B4A8, 0.3f)
        .Add(Surfaces.Metal, mesh =>
        {
            mesh.Loft(24, 1, Round(1.15f, 0.54f), Round(1.17f, 0.54f), Round(1.172f, 0.01f));
            mesh.Quad(new(0, 1.17f, -0.36f), new(0, 1.17f, 0.2f), new(0, 1.18f, 0.2f), new(0, 1.62f, -0.36f), Vector2.Zero, Vector2.One);
            mesh.Quad(new(0, 1.17f, 0.2f), new(0, 1.17f, -0.36f), new(0, 1.62f, -0.36f), new(0, 1.18f, 0.2f), Vector2.Zero, Vector2.One);
            for (int hour = 0; hour < 12; hour++)
            {
                mesh.Transform = Matrix4x4.CreateTranslation(0, 1.18f, 0.45f) * Matrix4x4.CreateRotationY(hour * Tau / 12);
                mesh.Box(Vector3.Zero, new(0.012f, 0.008f, hour % 3 == 0 ? 0.07f : 0.035f));
            }
        }, Bronze, 0.9f)
        .Shadow(0.7f);

    /// <summary>A bronze cup on a stem, to display something small.</summary>
    public static void LilyStand(ModelBuilder model) => model.Add(Surfaces.Metal, mesh =>
    {
        mesh.Loft(10, 1, Round(0, 0.3f), Round(0.05f, 0.26f), Round(0.1f, 0.06f), Round(0.85f, 0.045f), Round(0.95f, 0.1f), Round(1.02f, 0.2f), Round(1.03f, 0.16f), Round(0.99f, 0.01f));
        for (int petal = 0; petal < 6; petal++)
        {
            mesh.Transform = Matrix4x4.CreateRotationX(0.5f) * Matrix4x4.CreateTranslation(0, 0.98f, 0.17f) * Matrix4x4.CreateRotationY(petal * Tau / 6);
            mesh.Box(new(0, 0.1f, 0), new(0.08f, 0.12f, 0.01f), 1, 0.4f);
        }
    }, Bronze, 0.9f).Shadow(0.4f);

    /// <summary>Fits into an eye of the small skull. Variant 0 is a ruby, 1 a sapphire.</summary>
    public static void Gem(ModelBuilder model) => model
        .Add(Surfaces.Glass, mesh => mesh.Loft(8, 1, Round(-0.12f, 0.01f), Round(0, 0.15f), Round(0.06f, 0.13f), Round(0.1f, 0.07f),
            Round(0.101f, 0.01f)), model.Variant == 0 ? 0xFF2838 : 0x2868FF, 1, glow: 1)
        .Emit(ParticleRecipes.Sparkle, new(0, 0.05f, 0));

    public static void LostRing(ModelBuilder model) => model
        .Add(Surfaces.Metal, mesh =>
        {
            mesh.Transform = Matrix4x4.CreateRotationX(0.5f) * Matrix4x4.CreateTranslation(0, 0.1f, 0);
            for (int piece = 0; piece < 14; piece++)
                mesh.Beam(new(Sin(piece * Tau / 14) * 0.1f, Cos(piece * Tau / 14) * 0.1f, 0), new(Sin((piece + 1.1f) * Tau / 14) * 0.1f, Cos((piece + 1.1f) * Tau / 14) * 0.1f, 0), 0.018f, 0.025f);
        }, 0xFFD070, 0.95f, glow: 0.5f)
        .Emit(ParticleRecipes.Sparkle, new(0, 0.2f, 0))
        .Light(new(0, 0.5f, 0), Colours.Linear(0xFFD070) * 1.6f, 3);

    /// <summary>Hang on a hook with the blades down. They rotate around their origin.</summary>
    public static void Shears(ModelBuilder model) => model
        .Add(Surfaces.Metal, mesh =>
        {
            foreach (int side in BothSides)
            {
                mesh.Beam(new(side * 0.02f, -0.05f, 0), new(side * 0.16f, -0.75f, 0), 0.055f, 0.012f);
                mesh.Beam(new(-side * 0.02f, 0, 0), new(-side * 0.16f, 0.22f, 0), 0.025f, 0.02f);
            }
            mesh.Ball(Vector3.Zero, new(0.05f, 0.05f, 0.04f), 8);
        }, 0xC8CCD0, 0.95f, at: new(0, 0, ModelBuilder.Wall + 0.16f))
        .Add(Surfaces.Wood, mesh =>
        {
            foreach (int side in BothSides)
                mesh.Beam(new(side * 0.15f, 0.2f, 0), new(side * 0.24f, 0.55f, 0), 0.04f, 0.035f);
        }, 0xB04A34, 0.4f, at: new(0, 0, ModelBuilder.Wall + 0.16f))
        .Light(new(0, 0, 0.3f), new Vector3(1, 0.95f, 0.85f) * 0.8f, 3);

    /// <summary>Two names are carved into its back. One of them is worn away.</summary>
    public static void BenchForTwo(ModelBuilder model) => model
        .Add(Surfaces.Rock, mesh =>
        {
            mesh.Box(new(0, 0.5f, 0), new(1.05f, 0.07f, 0.3f), 0.5f);
            mesh.Box(new(0, 0.98f, -0.27f), new(1.05f, 0.34f, 0.06f), 0.5f, 0.94f);
            foreach (int side in BothSides)
                mesh.Box(new(side * 0.8f, 0.22f, 0), new(0.12f, 0.22f, 0.24f), 0.5f, 0.9f);
        }, 0xC4C0B4, 0.3f)
        .Add(Surfaces.Plain, mesh =>
        {
            for (int letter = 0; letter < 5; letter++)
                mesh.Box(new(-0.72f + letter * 0.14f, 1.02f, -0.2f), new(0.02f + 0.02f * (letter % 2), 0.07f, 0.008f));
            mesh.Box(new(0.02f, 1.02f, -0.2f), new(0.05f, 0.02f, 0.008f));
        }, 0x3A3A34, 0.1f)
        .Shadow(1);

    /// <summary>A broken watering can of glass.</summary>
    public static void WateringCan(ModelBuilder model) => model
        .Add(Surfaces.Glass, mesh =>
        {
            mesh.Loft(12, 1, Round(0.02f, 0.2f), Round(0.24f, 0.22f), Round(0.25f, 0.19f), Round(0.05f, 0.17f));
            mesh.Beam(new(0.2f, 0.08f, 0), new(0.5f, 0.36f, 0), 0.025f, 0.025f);
            for (int shard = 0; shard < 9; shard++)
            {
                mesh.Transform = Matrix4x4.CreateRotationX(-1.4f) * Matrix4x4.CreateRotationY(shard * 2.4f)
                    * Matrix4x4.CreateTranslation(0.55f * Sin(shard * 1.7f) - 0.2f, 0.03f, 0.45f * Cos(shard * 2.9f));
                mesh.Quad(new(-0.07f, 0, 0), new(0.06f, 0.02f, 0), new(0.02f, 0.15f, 0), new(-0.02f, 0.1f, 0), Vector2.Zero, Vector2.One);
            }
        }, 0x9AE0C8, 1, 0.35f, isTwoSided: true);

    /// <summary>Variant 1 is broken and has lost most of its teeth.</summary>
    public static void Rake(ModelBuilder model) => model
        .Add(Surfaces.Wood, mesh => mesh.Beam(new(0.25f, 0.1f, 0.1f), new(-0.15f, model.Variant == 1 ? 1.2f : 2, ModelBuilder.Wall + 0.1f), 0.025f, 0.025f), 0xB89468, 0.3f)
        .Add(Surfaces.Metal, mesh =>
        {
            mesh.Beam(new(-0.1f, 0.1f, 0.14f), new(0.6f, 0.1f, 0.08f), 0.02f, 0.03f);
            for (int tooth = 0; tooth < 8; tooth++)
                if (model.Variant != 1 || tooth is 1 or 6)
                    mesh.Beam(new(-0.08f + tooth * 0.095f, 0.1f, 0.13f), new(-0.08f + tooth * 0.095f, 0.02f, 0.24f), 0.01f, 0.01f);
        }, 0x8A8A90, 0.7f);

    /// <summary>A heap of worn gloves.</summary>
    public static void Gloves(ModelBuilder model) => model.Add(Surfaces.Leather, mesh =>
    {
        for (int glove = 0; glove < 9; glove++)
        {
            mesh.Transform = Matrix4x4.CreateRotationY(glove * 1.9f) * Matrix4x4.CreateTranslation(0.55f * Sin(glove * 2.4f), 0.04f, 0.5f * Cos(glove * 2.4f));
            mesh.Box(Vector3.Zero, new(0.07f, 0.03f, 0.09f), 1, 0.9f);
            for (int finger = 0; finger < 4; finger++)
                mesh.Box(new(-0.05f + finger * 0.034f, 0, 0.13f), new(0.013f, 0.018f, 0.05f));
            mesh.Box(new(0.09f, 0, 0.03f), new(0.035f, 0.018f, 0.014f));
        }
    }, 0xC08A58, 0.3f);

    public static void Shed(ModelBuilder model) => model
        .Add(Surfaces.Wood, mesh =>
        {
            mesh.Box(new(0, 1.2f, 0), new(1.7f, 1.2f, 1.2f), 0.5f);
            mesh.Box(new(0, 1.05f, 1.22f), new(0.5f, 1, 0.03f), 0.9f);
        }, 0x7C8A84, 0.2f)
        .Add(Surfaces.Roof, mesh => mesh.Box(new(0, 2.85f, 0), new(2, 0.5f, 1.5f), 0.5f, 0.2f), 0x90A8B0, 0.2f)
        .Add(Surfaces.Plain, mesh => mesh.Box(new(1.1f, 1.45f, 1.21f), new(0.28f, 0.28f, 0.02f)), 0xFFC070, 0.1f, glow: 2.4f)
        .Light(new(1.1f, 1.5f, 2), Colours.Linear(0xFFC070) * 4, 8)
        .Shadow(2);

    /// <summary>A heap of broken glass leaves that still glow.</summary>
    public static void BrokenLeaves(ModelBuilder model) => model
        .Add(Surfaces.Glass, mesh =>
        {
            for (int leaf = 0; leaf < 150; leaf++)
            {
                float far = 1.2f * Sqrt(model.Chance(leaf, 1)), high = 0.75f * (1 - far / 1.25f);
                mesh.Tint = Colours.Rgb(HedgeColours[leaf % 7 == 0 ? 1 : leaf % 11 == 0 ? 2 : 0]) * (0.5f + 0.6f * model.Chance(leaf, 2));
                mesh.Transform = Matrix4x4.CreateFromYawPitchRoll(leaf, 0.9f * model.Chance(leaf, 3) - 1.4f, leaf * 2)
                    * Matrix4x4.CreateTranslation(Sin(leaf * 2.4f) * far, 0.05f + high * model.Chance(leaf, 4), Cos(leaf * 2.4f) * far);
                mesh.Quad(new(0, -0.14f, 0), new(0.08f, 0, 0), new(0, 0.18f, 0), new(-0.08f, 0, 0), Vector2.Zero, Vector2.One);
            }
        }, 0xFFFFFF, 1, 0.7f, isTwoSided: true)
        .Light(new(0, 0.9f, 0), Colours.Linear(HedgeColours[0]) * 2.5f, 5)
        .Shadow(1.3f);
}
