using static Engine.Desktop.Ring;

namespace Engine.Desktop;

/// <summary>Models for the small 3D scenes behind pages of the interface, see content/templates/Stages.</summary>
static class Dioramas
{
    static void AddLantern(ModelBuilder model, Vector3 position, float strength = 5, float range = 9, float ropeLength = 0.5f)
    {
        model.Add(Surfaces.Metal, mesh =>
            {
                Lanterns.BuildCage(mesh);
                mesh.Box(new(0, 0.38f + ropeLength / 2, 0), new(0.012f, ropeLength / 2, 0.012f));
            }, 0x403A36, gloss: 0.7f, position: position)
            .Add(Surfaces.Plain, mesh => Lanterns.BuildPanes(mesh, 0.08f, 0.12f), 0xFFC060, gloss: 0.1f, glow: 4, position: position)
            .Emit(ParticleRecipes.LampGlow, position + new Vector3(0, 0.14f, 0))
            .Light(position + new Vector3(0, -0.2f, 0.25f), ModelColours.LanternLight * strength, range);
    }

    // ---- Shop ----

    public static void Stall(ModelBuilder model)
    {
        const float HalfWidth = 4.62f, CounterHeight = 1.5f, Front = 0.9f;
        float eaves = model.Variant == 0 ? 3.2f : 3.8f, ridge = eaves + 0.75f;
        model.Add(Surfaces.Wood, mesh =>
            {
                mesh.Box(new(0, CounterHeight - 0.05f, 0.25f), new(HalfWidth + 0.06f, 0.05f, 0.75f), 0.5f);
                foreach (int side in BothSides)
                {
                    mesh.Box(new(side * HalfWidth, eaves / 2, Front), new(0.07f, eaves / 2, 0.07f));
                    mesh.Box(new(side * HalfWidth, ridge / 2, -0.9f), new(0.07f, ridge / 2, 0.07f));
                }
                mesh.Box(new(0, eaves, Front), new(HalfWidth + 0.2f, 0.06f, 0.06f));
            }, 0xC09870, gloss: 0.25f)
            .Add(Surfaces.Wood, mesh =>
            {
                for (int board = 0; board < 18; board++)
                {
                    mesh.Tint = new Vector3(0.50f, 0.38f, 0.29f) * (0.75f + 0.4f * model.RandomValue(board));
                    mesh.Box(new((board - 8.5f) * HalfWidth / 9, CounterHeight / 2 - 0.06f, Front),
                        new(HalfWidth / 9 * 0.94f, CounterHeight / 2 - 0.03f, 0.03f), 0.5f);
                }
            }, gloss: 0.2f)
            .Add(Surfaces.Wood, mesh =>
            {
                mesh.Tint = new(0.12f);
                mesh.Box(new(0, (CounterHeight + ridge) / 2 - 0.15f, -0.97f), new(HalfWidth, (ridge - CounterHeight) / 2 + 0.1f, 0.02f), 0.5f);
                for (int board = -1; board < (model.Variant == 0 ? 8 : 10); board++)
                {
                    mesh.Tint = new Vector3(0.33f, 0.26f, 0.23f) * (0.8f + 0.3f * model.RandomValue(board, 4));
                    mesh.Box(new(0, CounterHeight + 0.14f + board * 0.29f, -0.92f), new(HalfWidth, 0.135f, 0.03f), 0.5f);
                }
                mesh.Tint = new Vector3(0.45f, 0.34f, 0.26f);
            }, gloss: 0.2f);
        for (int stripe = 0; stripe < 14; stripe++)
        {
            float left = -HalfWidth - 0.25f + stripe * (2 * HalfWidth + 0.5f) / 14, width = (2 * HalfWidth + 0.5f) / 14;
            model.Add(Surfaces.Cloth, mesh =>
            {
                mesh.Sheet(2, 6,
                    (u, v) => new(left + u * width, float.Lerp(eaves + 0.02f, ridge, v) - 0.10f * Sin(v * PI), float.Lerp(Front + 0.55f, -0.95f, v)),
                    (u, v) => new(u * 0.6f, v * 1.5f));
                mesh.Sheet(6, 2, (u, v) => new(left + u * width, eaves + 0.02f - (1 - v) * (0.16f + 0.12f * Sin(u * PI)), Front + 0.56f),
                    (u, v) => new(u * 0.6f, v * 0.2f));
            }, stripe % 2 == 0 ? 0x8C2A2C : 0xC8B088, gloss: 0.08f, isTwoSided: true);
        }
        foreach (float x in (float[])[-3.1f, 0, 3.1f])
            AddLantern(model, new(x, eaves - 0.58f, 0.55f), model.Variant == 0 ? 6 : 3, 9, 0.2f);
        if (model.Variant == 0)   // a perch
            model.Add(Surfaces.Wood, mesh => mesh.Box(new(1.55f, 2.38f, -0.65f), new(0.5f, 0.03f, 0.2f), 0.5f), 0x705440, gloss: 0.2f);
        if (model.Variant == 2)
            model.Add(Surfaces.Wood, mesh => mesh.Box(new(1.55f, 2.2f, -0.45f), new(1.9f, 0.05f, 0.45f), 0.5f), 0xB08A64, gloss: 0.25f);
        model.Shadow(2);
    }

    // ---- Season ----

    public static void Milestone(ModelBuilder model)
    {
        bool isReached = model.Variant % 2 == 0;
        model.Add(Surfaces.Rock, mesh => mesh.Loft(16, 0.6f, Oval(-0.2f, 0.46f, 0.2f), Oval(0.5f, 0.43f, 0.18f), Oval(0.85f, 0.36f, 0.16f),
            Oval(1.02f, 0.2f, 0.1f), Oval(1.06f, 0.01f, 0.01f)), isReached ? 0xB0A490 : 0x7C7A7C, gloss: 0.2f, position: new(0, 0, 0.9f))
            .Add(Surfaces.Wood, mesh =>
            {
                mesh.Box(new(0, 1.5f, 0), new(0.06f, 1.7f, 0.06f));
                mesh.Box(new(0.2f, 3.05f, 0), new(0.32f, 0.04f, 0.04f));
            }, 0xA89078, gloss: 0.15f)
            .Shadow(0.6f);
        Vector3 position = new(0.45f, 2.55f, 0);
        if (isReached)
            AddLantern(model, position, 5, 8, 0.12f);
        else
            model.Add(Surfaces.Metal, mesh =>
            {
                mesh.Box(new(0, 0.34f, 0), new(0.16f, 0.05f, 0.16f), 1, taper: 0.4f);
                mesh.Box(new(0, 0.14f, 0), new(0.1f, 0.17f, 0.1f));
                mesh.Box(new(0, -0.05f, 0), new(0.14f, 0.03f, 0.14f));
                mesh.Box(new(0, 0.43f, 0), new(0.012f, 0.06f, 0.012f));
            }, 0x34302E, gloss: 0.5f, position: position);
    }

    // ---- Calendar: a house with 49 windows ----

    public const float ColumnWidth = 1.5f, FloorHeight = 1.14f;

    /// <summary>
    /// The variant is the number of open windows, one for each collected day. Below 100, the window of the next day is open as well.
    /// </summary>
    public static void WindowHouse(ModelBuilder model)
    {
        const float HalfWidth = ColumnWidth * 3.5f + 0.3f, BaseHeight = 0.5f, Height = FloorHeight * 7;
        int collected = model.Variant % 100;
        model.Add(Surfaces.FieldStone,
            mesh => mesh.Box(new(0, BaseHeight / 2 - 0.3f, -1), new(HalfWidth + 0.1f, BaseHeight / 2 + 0.3f, 1.12f), 0.25f), gloss: 0.15f)
            .Add(Surfaces.Plaster, mesh => mesh.Box(new(0, BaseHeight + Height / 2, -1), new(HalfWidth, Height / 2, 1), 0.2f), 0xFFE4C0, gloss: 0.15f)
            .Add(Surfaces.Wood, mesh =>
            {
                for (int floor = 0; floor <= 7; floor++)   // The lowest beam stands out from the base, because texts are written on it.
                    mesh.Box(new(0, BaseHeight + floor * FloorHeight, 0.03f), new(HalfWidth + 0.08f, 0.075f, floor == 0 ? 0.11f : 0.06f), 0.5f);
                for (int post = 0; post <= 7; post++)
                    mesh.Box(new((post - 3.5f) * ColumnWidth, BaseHeight + Height / 2, 0.02f), new(0.05f, Height / 2, 0.045f), 0.5f);
                foreach (int side in BothSides)
                    mesh.Box(new(side * HalfWidth, BaseHeight + Height / 2, 0.02f), new(0.09f, Height / 2, 0.06f), 0.5f);
            }, 0x8A7058, gloss: 0.15f)
            .Add(Surfaces.Roof, mesh =>
            {
                mesh.Sheet(16, 5, (u, v) => new((2 * u - 1) * (HalfWidth + 0.45f - 1.1f * v),
                    BaseHeight + Height + 0.06f + 1.4f * v, 0.4f - 1.5f * v),
                    (u, v) => new(u * 5, 1 - v));
                mesh.Sheet(16, 1, (u, v) => new((2 * u - 1) * (HalfWidth + 0.45f), BaseHeight + Height + 0.06f - 0.14f * (1 - v), 0.4f),
                    (u, v) => new(u * 5, v * 0.06f));
            }, gloss: 0.3f);
        for (int day = 1; day <= 49; day++)
        {
            int column = (day - 1) % 7, floor = 6 - (day - 1) / 7;
            Vector3 position = new((column - 3) * ColumnWidth, BaseHeight + (floor + 0.55f) * FloorHeight, 0.04f);
            bool isOpen = day <= collected, isNext = day == collected + 1 && model.Variant < 100;
            model.Add(Surfaces.Plain, mesh => mesh.Box(Vector3.Zero, new(0.37f, 0.36f, 0.02f)),
                isOpen ? (model.RandomValue(day) > 0.5f ? 0xFF9A3C : 0xF08838) : isNext ? 0xFFC468 : 0x141820, gloss: 0.4f, isOpen ? 0.8f : isNext ? 1.0f : 0,
                position: position)
                .Add(Surfaces.Wood, mesh =>
                {
                    foreach (int side in BothSides)
                    {
                        mesh.Box(new(side * 0.39f, 0, 0.03f), new(0.025f, 0.40f, 0.035f));
                        mesh.Box(new(0, side * 0.385f, 0.03f), new(0.41f, 0.025f, 0.035f));
                    }
                    mesh.Box(new(0, -0.43f, 0.08f), new(0.46f, 0.03f, 0.09f));
                    if (isOpen)
                    {
                        mesh.Box(new(0, 0, 0.03f), new(0.018f, 0.38f, 0.02f));
                        mesh.Box(new(0, 0.08f, 0.03f), new(0.38f, 0.018f, 0.02f));
                    }
                }, 0xB09070, gloss: 0.2f, position: position)
                .Add(Surfaces.Wood, mesh =>
                {
                    foreach (int side in BothSides)
                        if (isOpen || isNext)
                            mesh.Box(new(side * 0.57f, 0, 0.06f), new(0.155f, 0.38f, 0.02f), 0.8f);
                        else
                            for (int slat = 0; slat < 5; slat++)
                                mesh.Box(new(side * 0.185f, -0.3f + slat * 0.15f, 0.05f), new(0.175f, 0.066f, 0.02f), 0.8f);
                }, ShutterColours[(day * 7 + column) % ShutterColours.Length], gloss: 0.2f, position: position);
            if (isNext)
                model.Light(position + new Vector3(0, 0, 0.9f), new Vector3(1, 0.66f, 0.3f) * 3.2f, 4);
            else if (isOpen)
                model.Light(position + new Vector3(0, 0, 0.7f), ModelColours.LanternLight * 0.9f, 2.6f);
        }
    }

    static readonly int[] ShutterColours = [0x78A8A4, 0xC86450, 0x98AC6C, 0x7894C4, 0xD8A458];

    // ---- Rewards: a small theatre above drawers ----

    /// <summary>A stage as large as a table, above twenty drawers.</summary>
    public static void ShowChest(ModelBuilder model)
    {
        const float HalfWidth = 4.6f, DrawerWidth = 0.9f, DrawersTop = 1.9f, StageTop = 4.3f, StageHalfWidth = 2.6f;
        model.Add(Surfaces.Wood, mesh =>
            {
                mesh.Box(new(0, DrawersTop / 2, -0.55f), new(HalfWidth, DrawersTop / 2, 0.5f), 0.5f);
                mesh.Box(new(0, DrawersTop + 0.03f, -0.5f), new(HalfWidth + 0.12f, 0.06f, 0.68f), 0.5f);
                mesh.Box(new(0, 0.0f, -0.5f), new(HalfWidth + 0.12f, 0.07f, 0.66f), 0.5f);
            }, 0xC08A60, gloss: 0.35f);
        for (int drawer = 0; drawer < 20; drawer++)
        {
            Vector3 position = new((drawer % 10 - 4.5f) * DrawerWidth, drawer < 10 ? 1.41f : 0.53f, 0);
            model.Add(Surfaces.Wood, mesh => mesh.Box(Vector3.Zero, new(0.41f, 0.39f, 0.04f), 0.8f), 0xD09A6C, gloss: 0.35f, position: position)
                .Add(Surfaces.Metal, mesh => mesh.Ball(new(0, -0.31f, 0.06f), new(0.045f, 0.045f, 0.04f), 8), 0xF0C050, gloss: 0.9f, position: position);
        }
        // the stage
        model.Add(Surfaces.Wood, mesh =>
            {
                foreach (int side in BothSides)
                    mesh.Box(new(side * (StageHalfWidth + 0.14f), (DrawersTop + StageTop) / 2, -0.1f),
                        new(0.14f, (StageTop - DrawersTop) / 2, 0.14f), 0.5f);
                mesh.Box(new(0, StageTop + 0.1f, -0.1f), new(StageHalfWidth + 0.4f, 0.14f, 0.18f), 0.5f);
            }, 0xB87838, gloss: 0.5f)
            .Add(Surfaces.Metal, mesh =>
            {
                mesh.Ball(new(0, StageTop + 0.34f, -0.1f), new(0.16f, 0.16f, 0.12f));
                foreach (int side in BothSides)
                    mesh.Ball(new(side * (StageHalfWidth + 0.14f), StageTop + 0.34f, -0.1f), new(0.1f, 0.13f, 0.1f));
            }, 0xF0C050, gloss: 0.9f)
            .Add(Surfaces.Cloth, mesh =>
            {
                foreach (int side in BothSides)   // open curtains
                    mesh.Sheet(24, 8, (u, v) =>
                    {
                        float gather = 0.62f + 0.38f * Math.Abs(v - 0.35f) * 1.5f, x = u * 1.05f * gather;
                        return new(side * (StageHalfWidth - x), DrawersTop + 0.08f + v * (StageTop - DrawersTop - 0.1f),
                            -0.12f + 0.07f * Sin(u * 26));
                    }, (u, v) => new(u, v * 1.5f), flipped: side > 0);
                mesh.Sheet(40, 3, (u, v) => new((2 * u - 1) * StageHalfWidth,
                    StageTop - 0.42f * (1 - v) - 0.10f * Math.Abs(Sin(u * PI * 5)) * (1 - v),
                    -0.02f + 0.04f * Sin(u * 60)), (u, v) => new(u * 3, v * 0.4f));
            }, 0xA02C2C, gloss: 0.08f, isTwoSided: true);
        for (int candle = 0; candle < 7; candle++)
            model.Add(Surfaces.Metal, mesh => mesh.Loft(10, 1, Circle(0, 0.05f), Circle(0.05f, 0.08f), Circle(0.06f, 0.07f), Circle(0.03f, 0.01f)),
                0xD8A040, gloss: 0.9f, position: new((candle - 3) * 0.72f, DrawersTop + 0.07f, 0.08f))
                .Add(Surfaces.Plain, mesh => mesh.Loft(8, 1, Circle(0.02f, 0.022f), Circle(0.09f, 0.022f), Circle(0.1f, 0.002f)),
                    0xE8DCC0, gloss: 0.3f, position: new((candle - 3) * 0.72f, DrawersTop + 0.06f, 0.08f));
        foreach (float x in (float[])[-1.5f, 0, 1.5f])
            model.Light(new(x, DrawersTop + 0.5f, 0.3f), ModelColours.LanternLight * 2.2f, 5);
        foreach (int side in BothSides)
            AddLantern(model, new(side * 3.75f, 2.05f, -0.3f), 4, 7, 0.02f);
        model.Shadow(2);
    }

    /// <summary>Flame of a candle at the edge of the stage. A separate model, because the candles go out one by one.</summary>
    public static void Flame(ModelBuilder model) =>
        model.Add(Surfaces.Plain, mesh => mesh.Ball(Vector3.Zero, new(0.024f, 0.06f, 0.024f), 8), 0xFFB050, gloss: 0.1f, glow: 2.4f);

    /// <summary>Background of the stage: painted hills on cloth.</summary>
    public static void Backcloth(ModelBuilder model) => model
        .Add(Surfaces.Cloth, mesh => mesh.Sheet(12, 12, (u, v) => new((2 * u - 1) * 2.7f, v * 2.5f, 0.03f * Sin(u * 30)),
            (u, v) => new(u * 2, v * 2), brightness: (u, v) => 0.55f + 0.6f * v), 0x5C86A8, gloss: 0.05f, isTwoSided: true)
        .Add(Surfaces.Cloth, mesh => mesh.Sheet(24, 2, (u, v) =>
            new((2 * u - 1) * 2.7f, v * (0.8f + 0.25f * Sin(u * 9) + 0.12f * Sin(u * 23)), 0.12f), (u, v) => new(u * 2, v)), 0x4C6A38, gloss: 0.05f,
            isTwoSided: true)
        .Add(Surfaces.Plain, mesh => mesh.Ball(new(1.2f, 1.75f, 0.1f), new(0.25f, 0.25f, 0.02f), 16), 0xFFE0A0, gloss: 0.1f, glow: 1.4f);

    // ---- Missions ----

    public static void NoticeBoard(ModelBuilder model)
    {
        model.Add(Surfaces.Wood, mesh =>
        {
            for (int board = 0; board < 12; board++)
            {
                mesh.Tint = new Vector3(0.62f, 0.47f, 0.35f) * (0.8f + 0.35f * model.RandomValue(board));
                mesh.Box(new(0, 0.25f + board * 0.5f, 0.01f * model.RandomValue(board, 2)), new(5.4f, 0.245f, 0.05f), 0.4f);
            }
            mesh.Tint = new(0.1f);   // keeps the lit wall from shining through the gaps
            mesh.Box(new(0, 3, -0.08f), new(5.4f, 3, 0.01f));
        }, gloss: 0.2f);
        AddLantern(model, new(1.66f, 4.1f, 0.45f), 7, 10, 1.4f);
    }

    // ---- Deal in the shop ----

    public static void Parcel(ModelBuilder model) => model
        .Add(Surfaces.Cloth, mesh =>
        {
            mesh.Box(new(0, 0.33f, 0), new(0.62f, 0.33f, 0.36f), 0.8f);
            mesh.Box(new(0, 0.70f, 0), new(0.66f, 0.07f, 0.40f), 0.8f);
        }, 0x2C5840, gloss: 0.1f)
        .Add(Surfaces.Cloth, mesh =>
        {
            mesh.Box(new(0, 0.39f, 0), new(0.085f, 0.392f, 0.412f), 0.8f);
            mesh.Box(new(0, 0.36f, 0), new(0.672f, 0.075f, 0.372f), 0.8f);
            foreach (int side in BothSides)
            {
                mesh.Transform = Matrix4x4.CreateRotationZ(side * 0.45f) * Matrix4x4.CreateTranslation(side * 0.17f, 0.88f, 0.05f);
                mesh.Ball(Vector3.Zero, new(0.19f, 0.10f, 0.08f), 12);
            }
            mesh.Transform = Matrix4x4.Identity;
            mesh.Ball(new(0, 0.84f, 0.08f), new(0.07f, 0.07f, 0.07f), 10);
        }, 0xA8762C, gloss: 0.25f);
}
