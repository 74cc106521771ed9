namespace Engine.Desktop;

/// <summary>Input of the light baking for one vertex.</summary>
/// <param name="Albedo">Fraction of light that it reflects. After the first pass, the reflected light itself.</param>
/// <param name="Clearance">Distance within which nothing casts a shadow on it.</param>
record struct LitVertex(Vector3 Position, PackedVector Normal, Vector3 Albedo, float Clearance);

/// <summary>
/// Bakes the light on static geometry: from lamps and the sun with soft shadows, from the sky, and reflected by lit surfaces nearby. It takes
/// seconds, so the result is cached.
/// </summary>
sealed class LightBaker
{
    const int RaysToLamp = 5, RaysToSun = 4, RaysPerVertex = 36, RaysPerProbe = 64;
    const float SurfaceOffset = 0.025f;
    const float LampSize = 0.22f, SunSize = 0.045f;

    /// <summary>Reflected light is stronger than in reality, so that dark rooms stay visible.</summary>
    const float BounceStrength = 1.7f;

    static readonly Vector3[] HemisphereDirections = CosineWeightedDirections(RaysPerVertex);
    static readonly Vector3[] SphereDirections = EvenDirections(RaysPerProbe);
    // The first two are opposite each other.
    static readonly Vector3[] LampSamples = [.. EvenDirections(RaysToLamp).OrderByDescending(offset => Math.Abs(offset.Y))];

    readonly LitVertex[] vertices;
    readonly int[] indices;
    readonly List<Light> lamps;
    readonly Atmosphere atmosphere;
    readonly RayTracer rayTracer;
    int processedCount;

    /// <summary>Approximate progress from 0 to 1.</summary>
    public float Progress => processedCount / (2f * vertices.Length);

    /// <param name="vertices">All lit vertices. Their <see cref="LitVertex.Albedo"/> is overwritten.</param>
    /// <param name="indices">Three indices for each triangle. Triangles that cast shadows come first.</param>
    /// <param name="shadowIndexCount">Number of indices that belong to triangles which cast shadows.</param>
    public LightBaker(LitVertex[] vertices, int[] indices, int shadowIndexCount, List<Light> lamps, Atmosphere atmosphere)
    {
        (this.vertices, this.indices, this.lamps, this.atmosphere) = (vertices, indices, lamps, atmosphere);
        rayTracer = new(vertices, indices, shadowIndexCount / 3);
    }

    public VertexLight[] Run()
    {
        int[] duplicateOf = FindDuplicates();
        var light = new VertexLight[vertices.Length];
        DedicatedThreads.For(light.Length, i =>
        {
            processedCount = i;
            if (duplicateOf[i] == i)
                light[i] = DirectLight(vertices[i]).Light;
        });
        var reflectance = new float[vertices.Length];
        for (int i = 0; i < light.Length; i++)
        {
            reflectance[i] = BrightnessOf(vertices[i].Albedo);
            vertices[i].Albedo *= light[duplicateOf[i]].Colour * BounceStrength;
        }

        var isBuried = new bool[light.Length];
        DedicatedThreads.For(light.Length, i =>
        {
            processedCount = vertices.Length + i;
            if (duplicateOf[i] == i)
                isBuried[i] = AddIndirectLight(ref light[i], vertices[i]);
        });
        for (int i = 0; i < light.Length; i++)
            (light[i], isBuried[i]) = (light[duplicateOf[i]], isBuried[duplicateOf[i]]);
        RelightBuried(light, isBuried);
        for (int i = 0; i < light.Length; i++)
            light[i] = new(ToneMapped(light[i].Colour, reflectance[i]), (float)light[i].Fire, light[i].Direction.Direction);
        return light;
    }

    /// <summary>
    /// Tone mapping: reduces bright light, so that surfaces beside a lamp keep their colour and detail. Light surfaces such as plaster are reduced
    /// sooner.
    /// </summary>
    /// <param name="reflectance">Fraction of light that the surface reflects.</param>
    static Vector3 ToneMapped(Vector3 colour, float reflectance = 0)
    {
        const float MaxReflected = 0.35f;
        float brightness = BrightnessOf(colour);
        return colour / (1 + Math.Max(0, Math.Max(0.28f * (brightness - 1), 2.2f * (brightness * reflectance - MaxReflected))));
    }

    static float BrightnessOf(Vector3 colour) => colour.X * 0.3f + colour.Y * 0.55f + colour.Z * 0.15f;

    /// <summary>Finds vertices with the same position and normal, as at the seams of a mesh. Each gets the index of the first of them.</summary>
    int[] FindDuplicates()
    {
        var slots = new int[BitOperations.RoundUpToPowerOf2((uint)vertices.Length * 3 / 2 + 1)];   // hash table with open addressing; 0 is free
        var duplicateOf = new int[vertices.Length];
        for (int i = 0; i < duplicateOf.Length; i++)
        {
            var key = KeyOf(i);
            int index = key.GetHashCode() & slots.Length - 1;
            while (slots[index] != 0 && KeyOf(slots[index] - 1) != key)
                index = index + 1 & slots.Length - 1;
            if (slots[index] == 0)
                slots[index] = i + 1;
            duplicateOf[i] = slots[index] - 1;
        }
        return duplicateOf;

        (int, int, int, int) KeyOf(int index)
        {
            Vector3 position = vertices[index].Position * 33;
            PackedVector normal = vertices[index].Normal;
            return ((int)position.X, (int)position.Y, (int)position.Z,
                (normal.X / 12) << 16 ^ (normal.Y / 12) << 8 ^ normal.Z / 12 ^ (int)(vertices[index].Clearance * 100) << 24);
        }
    }

    /// <summary>
    /// Vertices inside other objects are dark, and would darken the visible part of their triangles. They get the average light of their
    /// neighbours.
    /// </summary>
    void RelightBuried(VertexLight[] light, bool[] isBuried)
    {
        for (int round = 0; round < 3; round++)
        {
            var neighbourLight = new Dictionary<int, (Sum sum, int count)>();
            for (int corner = 0; corner < indices.Length; corner++)
            {
                int index = indices[corner], first = corner - corner % 3;
                if (!isBuried[index])
                    continue;
                for (int other = first; other < first + 3; other++)
                    if (!isBuried[indices[other]])
                    {
                        var (sum, count) = neighbourLight.GetValueOrDefault(index);
                        neighbourLight[index] = (sum.Plus(new(light[indices[other]])), count + 1);
                    }
            }
            foreach (var (index, (sum, count)) in neighbourLight)
                (light[index], isBuried[index]) = (sum.DividedBy(count).Light, false);
        }
    }

    /// <summary>Sum of light from several directions, with the mean direction.</summary>
    struct Sum
    {
        public Vector3 Colour, From;
        public float Fire, Brightness;

        public Sum(VertexLight light)
        {
            (Colour, Brightness) = (light.Colour, BrightnessOf(light.Colour));
            (From, Fire) = (light.Direction.Direction * Brightness, (float)light.Fire * Brightness);
        }

        public void Add(Vector3 colour, Vector3 from, bool isFire)
        {
            float brightness = BrightnessOf(colour);
            Colour += colour;
            From += from * brightness;
            Brightness += brightness;
            Fire += isFire ? brightness : 0;
        }

        public readonly Sum Plus(Sum other) =>
            new() { Colour = Colour + other.Colour, From = From + other.From, Fire = Fire + other.Fire, Brightness = Brightness + other.Brightness };

        public readonly Sum DividedBy(float count) =>
            new() { Colour = Colour / count, From = From / count, Fire = Fire / count, Brightness = Brightness / count };

        public readonly VertexLight Light => new(Colour, Fire / Math.Max(Brightness, 1e-6f), From / Math.Max(Brightness, 1e-6f));
    }

    Sum DirectLight(in LitVertex vertex)
    {
        var sum = new Sum();
        Vector3 normal = vertex.Normal.Direction, start = vertex.Position + normal * SurfaceOffset;
        foreach (Light lamp in lamps)
        {
            Vector3 toLamp = lamp.Position - start;
            float distance = toLamp.Length();
            if (distance >= lamp.Range)
                continue;
            Vector3 direction = toLamp / distance;
            float facing = Vector3.Dot(direction, normal);
            if (facing < -0.1f)
                continue;
            float visibleFraction = VisibleFraction(lamp, start, normal, vertex.Clearance);
            if (visibleFraction > 0)
                sum.Add(lamp.Colour * (lamp.StrengthAt(distance) * visibleFraction * Math.Max(0, facing * 0.93f + 0.07f)), direction, lamp.IsFire);
        }

        float sunFacing = Vector3.Dot(atmosphere.SunDirection, normal);
        if (sunFacing > 0 && atmosphere.SunColour != Vector3.Zero)
        {
            int unblocked = 0;
            for (int ray = 0; ray < RaysToSun; ray++)
                unblocked += rayTracer.IsBlocked(start + atmosphere.SunDirection * vertex.Clearance,
                    Vector3.Normalize(atmosphere.SunDirection + LampSamples[ray] * SunSize), 200) ? 0 : 1;
            sum.Add(atmosphere.SunColour * (sunFacing * unblocked / RaysToSun), atmosphere.SunDirection, isFire: false);
        }
        return sum;
    }

    /// <summary>
    /// Visible part of a lamp, from 0 to 1. Lamps have a size, so their shadows are soft. If the first two rays agree, the others are skipped.
    /// </summary>
    float VisibleFraction(Light lamp, Vector3 start, Vector3 normal, float clearance)
    {
        int unblocked = 0;
        for (int i = 0; i < RaysToLamp; i++)
        {
            Vector3 direction = lamp.Position + LampSamples[i] * LampSize - start;
            float length = direction.Length();
            direction /= length;
            if (Vector3.Dot(direction, normal) > 0 && !rayTracer.IsBlocked(start + direction * clearance, direction, length - clearance - LampSize))
                unblocked++;
            if (i == 1 && unblocked != 1)
                return unblocked / 2f;
        }
        return unblocked / (float)RaysToLamp;
    }

    /// <summary>Adds the light from the surroundings. Returns true if the point is inside another object.</summary>
    bool AddIndirectLight(ref VertexLight light, in LitVertex vertex)
    {
        var sum = new Sum(light);
        int backFaceHits = 0;
        Vector3 normal = vertex.Normal.Direction, start = vertex.Position + normal * SurfaceOffset;
        Vector3 tangent = Vector3.Normalize(Vector3.Cross(normal, Math.Abs(normal.Y) < 0.9f ? Vector3.UnitY : Vector3.UnitX));
        Vector3 bitangent = Vector3.Cross(normal, tangent);
        bool isThin = vertex.Clearance > 0.25f;
        int step = isThin ? 6 : 1;   // fewer rays for leaves, grass and cloth, which have many small triangles
        for (int i = 0; i < RaysPerVertex; i += step)
        {
            Vector3 ray = HemisphereDirections[i], direction = tangent * ray.X + bitangent * ray.Y + normal * ray.Z;
            var (colour, isFire, isBackFace) = IncomingLight(start + direction * vertex.Clearance, direction);
            sum.Add(colour * step / RaysPerVertex, direction, isFire);
            backFaceHits += isBackFace ? step : 0;
        }
        light = sum.Light;
        return backFaceHits > RaysPerVertex * 0.7f && !isThin;
    }

    /// <summary>
    /// Light that arrives along a ray: from lit surfaces, from the sky, and in closed rooms some ambient light. If the ray hits the back of a
    /// triangle, it starts inside an object.
    /// </summary>
    (Vector3 colour, bool isFire, bool isBackFace) IncomingLight(Vector3 start, Vector3 direction)
    {
        const float RoomSize = 4;
        Vector3 ambient = Vector3.Lerp(atmosphere.Ground, atmosphere.Sky, direction.Y * 0.5f + 0.5f);
        float length = 30;
        int triangle = rayTracer.Find(start, direction, ref length, out float u, out float v);
        if (triangle < 0)
            return (ambient, false, false);
        ref LitVertex a = ref vertices[indices[triangle * 3]], b = ref vertices[indices[triangle * 3 + 1]],
            c = ref vertices[indices[triangle * 3 + 2]];
        Vector3 faceNormal = Vector3.Cross(b.Position - a.Position, c.Position - a.Position);
        Vector3 reflected = a.Albedo * (1 - u - v) + b.Albedo * u + c.Albedo * v;
        // The source of reflected light isn't known. Reddish light counts as firelight, which flickers.
        return (reflected + ambient * Math.Min(1, length / RoomSize), reflected.X > reflected.Z * 1.5f, Vector3.Dot(faceNormal, direction) > 0);
    }

    /// <summary>Calculates a light probe: the light on the six sides of a small cube, in the order right, left, up, down, south, north.</summary>
    public void ComputeProbe(Vector3 position, Span<Vector3> sides)
    {
        sides.Clear();
        foreach (Light lamp in lamps)
        {
            Vector3 toLamp = lamp.Position - position;
            float distance = toLamp.Length();
            if (distance < lamp.Range && !rayTracer.IsBlocked(position, toLamp / distance, distance - LampSize))
                Add(sides, lamp.Colour * lamp.StrengthAt(distance), toLamp / distance);
        }
        if (atmosphere.SunColour != Vector3.Zero && !rayTracer.IsBlocked(position, atmosphere.SunDirection, 200))
            Add(sides, atmosphere.SunColour, atmosphere.SunDirection);
        foreach (Vector3 direction in SphereDirections)
            Add(sides, IncomingLight(position, direction).colour * (4f / RaysPerProbe), direction);
        foreach (ref Vector3 side in sides)
            side = ToneMapped(side);

        static void Add(Span<Vector3> sides, Vector3 colour, Vector3 direction)
        {
            for (int axis = 0; axis < 3; axis++)
                sides[axis * 2 + (direction[axis] > 0 ? 0 : 1)] += colour * Math.Abs(direction[axis]);
        }
    }

    static Vector3[] EvenDirections(int count) => [.. Enumerable.Range(0, count).Select(i => OnSphere(1 - 2 * (i + 0.5f) / count, i))];

    /// <summary>Cosine-weighted directions around the z axis: most are close to it, because light from there counts most.</summary>
    static Vector3[] CosineWeightedDirections(int count) =>
        [.. Enumerable.Range(0, count).Select(i => OnSphere(Sqrt(1 - (i + 0.5f) / count), i))
            .Select(direction => new Vector3(direction.X, direction.Z, direction.Y))];

    static Vector3 OnSphere(float y, int i)
    {
        const float GoldenAngle = 2.399963f;
        float radius = Sqrt(1 - y * y);
        return new(radius * Cos(i * GoldenAngle), y, radius * Sin(i * GoldenAngle));
    }
}
