using static Engine.Desktop.Ring;

namespace Engine.Desktop;

/// <summary>Skull of a giant, large enough to walk into.</summary>
static class GiantSkull
{
    const int Bone = 0xD8CCB0;
    const float Crown = 11.4f, Palate = 4.1f, MouthHalfWidth = 2.95f;

    /// <summary>Angle in radians from the middle of the mouth to its edge, seen from the middle of the head.</summary>
    static readonly float MouthEdge = Asin(MouthHalfWidth / 4.9f);

    /// <summary>Three cells deep. The face points to +z, and the open mouth is one cell wide.</summary>
    public static void Head(ModelBuilder model)
    {
        model.Add(Surfaces.Rock, mesh => mesh.Sheet(120, 44, (u, v) => OnSkull(u * Tau, Palate + (Crown - Palate) * Sin(v * PI / 2 * 0.999f)),
                (u, v) => new(u * 9, v * 3),
                brightness: (u, v) => SkullBrightness(u * Tau, Palate + (Crown - Palate) * Sin(v * PI / 2))), Bone, gloss: 0.25f)
            .Add(Surfaces.Rock, mesh => mesh.Sheet(90, 10, (u, v) => OnSkull(MouthEdge + u * (Tau - 2 * MouthEdge), v * (Palate + 0.02f)),
                (u, v) => new((MouthEdge / Tau * (1 - 2 * u) + u) * 9, (v - 1) * 1.4f),   // continues the texture above
                brightness: (_, v) => 0.62f + 0.38f * v), Bone, gloss: 0.25f)
            .Add(Surfaces.Rock, mesh =>   // inside of the mouth
            {
                const float Back = -3.2f, JawEdge = 7.7f;
                foreach (int side in BothSides)
                    mesh.Sheet(16, 6,
                        (u, v) =>
                        {
                            float inwards = side < 0 ? u : 1 - u, front = float.Lerp(JawEdge, FaceAt(MouthHalfWidth), v);
                            return new(side * MouthHalfWidth * (1 - 0.12f * v * v * inwards), v * Palate, float.Lerp(front, Back, inwards));
                        },
                        (u, v) => new(u * 3, v),
                        brightness: (u, _) => 0.75f - 0.5f * (side < 0 ? u : 1 - u));
                mesh.Sheet(8, 16,
                    (u, v) =>
                    {
                        float x = (u - 0.5f) * 2 * MouthHalfWidth;
                        return new(x, Palate + 0.06f - (0.5f - 0.5f * Sin(u * PI) + 0.06f * Sin(v * 60)) * (1 - v), float.Lerp(Back, FaceAt(x), v));
                    },
                    (u, v) => new(u * 2, v * 4),
                    brightness: (_, v) => 0.2f + 0.5f * v);
                mesh.Quad(new(-3, 0, Back), new(3, 0, Back), new(3, Palate, Back), new(-3, Palate, Back), new(0, 1), new(2, 0), 6, 4);
            }, 0x9A8A78, gloss: 0.3f)
            .Add(Surfaces.Rock, mesh =>
            {
                for (int tooth = 0; tooth < 8; tooth++)
                    AddTooth(mesh, tooth, Palate + 0.35f, -1);
            }, 0xE8DCC0, gloss: 0.55f);
    }

    /// <summary>Position of the upper lip at this distance from the middle of the face.</summary>
    static float FaceAt(float x) => OnSkull(Asin(x / 4.9f), Palate).Z;

    /// <summary>Point on the surface of the skull. The angle is 0 at the front and a quarter turn at its left.</summary>
    static Vector3 OnSkull(float angle, float y)
    {
        float forward = Cos(angle), sideways = Sin(angle), height = Math.Max(0, (y - Palate) / (Crown - Palate));
        float widthScale = Pow(Math.Max(0, 1 - Pow(height, 2.5f)), 0.45f), face = SmoothStep(0.1f, 0.75f, forward) * SmoothStep(0.75f, 0.35f, height);
        float x = sideways * float.Lerp(6.4f, 4.9f, face) * widthScale;
        float z = forward > 0 ? forward * float.Lerp(7.6f, 8.5f, SmoothStep(0.4f, 0.05f, height)) * widthScale : -0.2f + forward * 8.75f * widthScale;
        if (forward > 0.2f)
        {
            float eyeDistance = EyeDistance(x, y), noseDistance = NoseDistance(x, y);
            float brow = Exp(-((y - 8.3f) * (y - 8.3f)) / 0.35f) * SmoothStep(4.6f, 3.2f, Math.Abs(x)),
                cheek = Exp(-((y - 5.1f) * (y - 5.1f) + (Math.Abs(x) - 4) * (Math.Abs(x) - 4)) / 0.9f);
            z += -2.6f * SmoothStep(1.1f, 0.7f, eyeDistance) - 1.6f * SmoothStep(1.15f, 0.75f, noseDistance) + 0.55f * brow + 0.6f * cheek;
        }
        else
            // Temples.
            x -= Math.Sign(x) * 0.7f * Exp(-(forward - 0.1f) * (forward - 0.1f) * 9)
                * SmoothStep(0.1f, 0.3f, height) * SmoothStep(0.75f, 0.5f, height);
        return new(x, y + 0.08f * Noise.Soft(x * 1.3f + 30, z * 1.3f + 30, 2), z);
    }

    /// <summary>Distance from the middle of an eye socket, or of the nose. Below 1 is inside the hole.</summary>
    static float EyeDistance(float x, float y) =>
        new Vector2((Math.Abs(x) - 2.3f) / 1.5f, (y - 6.95f + (Math.Abs(x) - 2.3f) * 0.18f) / 1.15f).Length();
    static float NoseDistance(float x, float y) =>
        new Vector2(x / (0.25f + 0.5f * Math.Clamp(6 - y, 0, 1.3f)), (y - 5.25f) / 0.75f).Length();

    /// <summary>Brightness of the bone: black in the holes, darker along the seams.</summary>
    static float SkullBrightness(float angle, float y)
    {
        Vector3 position = OnSkull(angle, y);
        float seam = Math.Abs(position.Z + 2 + 0.5f * Sin(position.X * 4) + 0.2f * Sin(position.X * 11)) < 0.14f
            || Math.Abs(position.X + 0.3f * Sin(position.Z * 5)) < 0.1f && position.Z < -2 ? 0.6f : 1;
        float hole = Cos(angle) > 0.2f
            ? Math.Max(SmoothStep(1.05f, 0.75f, EyeDistance(position.X, y)), SmoothStep(1.1f, 0.7f, NoseDistance(position.X, y))) : 0;
        return seam * (1 - 0.94f * hole) * (0.75f + 0.35f * Noise.Clouds(position.X * 0.5f + 40, y * 0.5f + position.Z * 0.4f + 40, 3));
    }

    /// <summary>As tall as a man. The teeth form an arc.</summary>
    static void AddTooth(MeshBuilder mesh, int tooth, float rootY, int direction, float backOffset = 0)
    {
        float x = (tooth - 3.5f) * 0.74f, z = 8.35f - x * x * 0.09f, height = tooth is 0 or 7 ? 1.2f : tooth is 2 or 5 ? 1.75f : 1.45f, width = 0.35f;
        mesh.Transform = Matrix4x4.CreateRotationY(x * 0.1f) * Matrix4x4.CreateTranslation(x, rootY, z - backOffset);
        mesh.Loft(10, 0.5f, Oval(0, width * 0.8f, 0.26f), Oval(direction * height * 0.5f, width, 0.26f),
            Oval(direction * height * 0.88f, width * 0.86f, 0.2f),
            Oval(direction * height, width * 0.4f, 0.08f), Oval(direction * (height + 0.01f), 0.01f, 0.01f));
    }

    /// <summary>Closes the mouth. It is placed in the cell in front of the throat.</summary>
    public static void Jaw(ModelBuilder model)
    {
        const float ThroatDistance = 6, Height = 1.35f;
        model.Add(Surfaces.Rock, mesh =>
            {
                mesh.Transform = Matrix4x4.CreateTranslation(0, 0, -ThroatDistance);
                mesh.Sheet(26, 10, (u, v) =>
                {
                    float x = (0.5f - u) * 2 * MouthHalfWidth, bulge = 0.45f * Sin(v * PI);
                    return new(x, Height * Math.Min(1, v * 1.4f), 8.2f - x * x * 0.09f + bulge + 0.35f - Math.Max(0, v - 0.71f) * 3.4f);
                }, (u, v) => new(u * 3, v), flipped: true, brightness: (_, v) => 0.55f + 0.5f * v);
            }, Bone, gloss: 0.25f)
            .Add(Surfaces.Rock, mesh =>
            {
                for (int tooth = 0; tooth < 8; tooth++)
                    AddTooth(mesh, tooth, Height - 0.1f, 1, ThroatDistance);
            }, 0xE8DCC0, gloss: 0.55f);
    }
}
