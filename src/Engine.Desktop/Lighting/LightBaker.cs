namespace Engine.Desktop;

/// <summary>Input of the light baking for one vertex.</summary>
/// <param name="Albedo">Share of light that it reflects. After the first pass, the reflected light itself.</param>
/// <param name="Clearance">Distance within which nothing casts a shadow on it.</param>
record struct LitVertex(Vector3 Position, PackedVector Normal, Vector3 Albedo, float Clearance);

/// <summary>
/// Bakes the light on static geometry: from lamps and the sun with soft shadows, from the sky, and reflected by lit surfaces nearby. It takes
/// seconds, so the result is cached.
/// </summary>
sealed class LightBaker
{
    const int RaysToLamp = 5, RaysToSun = 4, RaysAround = 36, RaysFromPoint = 64;
    const float AboveSurface = 0.025f;
    const float LampSize = 0.22f, SunSize = 0.045f;

    /// <summary>Reflected light is stronger than in reality, so that dark rooms stay visible.</summary>
    const float BounceStrength = 1.7f;

    static readonly Vector3[] AroundNormal = CosineSpread(RaysAround);
    static readonly Vector3[] AllAround = EvenlySpread(RaysFromPoint);
    // The first two are opposite each other.
    static readonly Vector3[] InLamp = [.. EvenlySpread(RaysToLamp).OrderByDescending(part => Math.Abs(part.Y))];

    readonly LitVertex[] points;
    readonly int[] indices;
    readonly List<Light> lamps;
    readonly Atmosphere air;
    readonly RayTracer rayTracer;
    int reached;

    /// <summary>Approximate progress from 0 to 1.</summary>
    public float Progress => reached / (2f * points.Length);

    /// <param name="points">All lit vertices. Their <see cref="LitVertex.Albedo"/> is overwritten.</param>
    /// <param name="indices">Three indices for each triangle. Triangles that cast shadows come first.</param>
    /// <param name="casting">Number of indices that belong to triangles which cast shadows.</param>
    public LightBaker(LitVertex[] points, int[] indices, int casting, List<Light> lamps, Atmosphere air)
    {
        (this.points, this.indices, this.lamps, this.air) = (points, indices, lamps, air);
        rayTracer = new(points, indices, casting / 3);
    }

    public VertexLight[] Run()
    {
        int[] twins = FindTwins();
        var light = new VertexLight[points.Length];
        DedicatedThreads.For(light.Length, i =>
        {
            reached = i;
            if (twins[i] == i)
                light[i] = Direct(points[i]).Light;
        });
        var lightness = new float[points.Length];
        for (int i = 0; i < light.Length; i++)
        {
            lightness[i] = BrightnessOf(points[i].Albedo);
            points[i].Albedo *= light[twins[i]].Colour * BounceStrength;
        }

        var buried = new bool[light.Length];
        DedicatedThreads.For(light.Length, i =>
        {
            reached = points.Length + i;
            if (twins[i] == i)
                buried[i] = AddAround(ref light[i], points[i]);
        });
        for (int i = 0; i < light.Length; i++)
            (light[i], buried[i]) = (light[twins[i]], buried[twins[i]]);
        Unbury(light, buried);
        for (int i = 0; i < light.Length; i++)
            light[i] = new(Softened(light[i].Colour, lightness[i]), (float)light[i].Fire, light[i].Direction.Direction);
        return light;
    }

    /// <summary>
    /// Tone mapping: reduces bright light, so that surfaces beside a lamp keep their colour and detail. Light surfaces such as plaster are reduced
    /// sooner.
    /// </summary>
    /// <param name="lightness">Share of light that the surface reflects.</param>
    static Vector3 Softened(Vector3 colour, float lightness = 0)
    {
        const float NearlyWhite = 0.35f;
        float brightness = BrightnessOf(colour);
        return colour / (1 + Math.Max(0, Math.Max(0.28f * (brightness - 1), 2.2f * (brightness * lightness - NearlyWhite))));
    }

    static float BrightnessOf(Vector3 colour) => colour.X * 0.3f + colour.Y * 0.55f + colour.Z * 0.15f;

    /// <summary>Finds vertices with the same position and normal, as at the seams of a mesh. Each gets the index of the first of them.</summary>
    int[] FindTwins()
    {
        var firsts = new int[BitOperations.RoundUpToPowerOf2((uint)points.Length * 3 / 2 + 1)];   // hash table with open addressing; 0 is free
        var twins = new int[points.Length];
        for (int i = 0; i < twins.Length; i++)
        {
            var key = KeyOf(i);
            int at = key.GetHashCode() & firsts.Length - 1;
            while (firsts[at] != 0 && KeyOf(firsts[at] - 1) != key)
                at = at + 1 & firsts.Length - 1;
            if (firsts[at] == 0)
                firsts[at] = i + 1;
            twins[i] = firsts[at] - 1;
        }
        return twins;

        (int, int, int, int) KeyOf(int point)
        {
            Vector3 position = points[point].Position * 33;
            PackedVector way = points[point].Normal;
            return ((int)position.X, (int)position.Y, (int)position.Z,
                (way.X / 12) << 16 ^ (way.Y / 12) << 8 ^ way.Z / 12 ^ (int)(points[point].Clearance * 100) << 24);
        }
    }

    /// <summary>
    /// Vertices inside other objects are dark, and would darken the visible part of their triangles. They get the average light of their
    /// neighbours.
    /// </summary>
    void Unbury(VertexLight[] light, bool[] buried)
    {
        for (int round = 0; round < 3; round++)
        {
            var found = new Dictionary<int, (Sum sum, int count)>();
            for (int corner = 0; corner < indices.Length; corner++)
            {
                int mine = indices[corner], first = corner - corner % 3;
                if (!buried[mine])
                    continue;
                for (int other = first; other < first + 3; other++)
                    if (!buried[indices[other]])
                        found[mine] = found.GetValueOrDefault(mine) is var (sum, count) ? (sum.With(new(light[indices[other]])), count + 1) : default;
            }
            foreach (var (index, (sum, count)) in found)
                (light[index], buried[index]) = (sum.Over(count).Light, false);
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

        public readonly Sum With(Sum other) =>
            new() { Colour = Colour + other.Colour, From = From + other.From, Fire = Fire + other.Fire, Brightness = Brightness + other.Brightness };

        public readonly Sum Over(float count) =>
            new() { Colour = Colour / count, From = From / count, Fire = Fire / count, Brightness = Brightness / count };

        public readonly VertexLight Light => new(Colour, Fire / Math.Max(Brightness, 1e-6f), From / Math.Max(Brightness, 1e-6f));
    }

    Sum Direct(in LitVertex point)
    {
        var sum = new Sum();
        Vector3 normal = point.Normal.Direction, start = point.Position + normal * AboveSurface;
        foreach (Light lamp in lamps)
        {
            Vector3 toLamp = lamp.Position - start;
            float distance = toLamp.Length();
            if (distance >= lamp.Reach)
                continue;
            Vector3 direction = toLamp / distance;
            float facing = Vector3.Dot(direction, normal);
            if (facing < -0.1f)
                continue;
            float share = SeenOf(lamp, start, normal, point.Clearance);
            if (share > 0)
                sum.Add(lamp.Colour * (lamp.StrengthAt(distance) * share * Math.Max(0, facing * 0.93f + 0.07f)), direction, lamp.IsFire);
        }

        float toSun = Vector3.Dot(air.SunDirection, normal);
        if (toSun > 0 && air.SunColour != Vector3.Zero)
        {
            int free = 0;
            for (int ray = 0; ray < RaysToSun; ray++)
                free += rayTracer.IsBlocked(start + air.SunDirection * point.Clearance,
                    Vector3.Normalize(air.SunDirection + InLamp[ray] * SunSize), 200) ? 0 : 1;
            sum.Add(air.SunColour * (toSun * free / RaysToSun), air.SunDirection, isFire: false);
        }
        return sum;
    }

    /// <summary>
    /// Visible part of a lamp, from 0 to 1. Lamps have a size, so their shadows are soft. If the first two rays agree, the others are skipped.
    /// </summary>
    float SeenOf(Light lamp, Vector3 start, Vector3 normal, float clearance)
    {
        int free = 0;
        for (int i = 0; i < RaysToLamp; i++)
        {
            Vector3 direction = lamp.Position + InLamp[i] * LampSize - start;
            float length = direction.Length();
            direction /= length;
            if (Vector3.Dot(direction, normal) > 0 && !rayTracer.IsBlocked(start + direction * clearance, direction, length - clearance - LampSize))
                free++;
            if (i == 1 && free != 1)
                return free / 2f;
        }
        return free / (float)RaysToLamp;
    }

    /// <summary>Adds the light from the surroundings. Returns true if the point is inside another object.</summary>
    bool AddAround(ref VertexLight light, in LitVertex point)
    {
        var sum = new Sum(light);
        int fromBehind = 0;
        Vector3 normal = point.Normal.Direction, start = point.Position + normal * AboveSurface;
        Vector3 aside = Vector3.Normalize(Vector3.Cross(normal, Math.Abs(normal.Y) < 0.9f ? Vector3.UnitY : Vector3.UnitX)), ahead = Vector3.Cross(normal, aside);
        bool isLeaf = point.Clearance > 0.25f;
        int step = isLeaf ? 6 : 1;   // fewer rays for leaves, which are many and small
        for (int i = 0; i < RaysAround; i += step)
        {
            Vector3 ray = AroundNormal[i], direction = aside * ray.X + ahead * ray.Y + normal * ray.Z;
            var (colour, isFire, isBehind) = ComingFrom(start + direction * point.Clearance, direction);
            sum.Add(colour * step / RaysAround, direction, isFire);
            fromBehind += isBehind ? step : 0;
        }
        light = sum.Light;
        return fromBehind > RaysAround * 0.7f && !isLeaf;
    }

    /// <summary>
    /// Light that arrives along a ray: from lit surfaces, from the sky, and in closed rooms some ambient light. If the ray hits the back of a
    /// triangle, it starts inside an object.
    /// </summary>
    (Vector3 colour, bool isFire, bool isBehind) ComingFrom(Vector3 start, Vector3 direction)
    {
        const float Roomy = 4;
        Vector3 everywhere = Vector3.Lerp(air.Ground, air.Sky, direction.Y * 0.5f + 0.5f);
        float length = 30;
        int triangle = rayTracer.Find(start, direction, ref length, out float right, out float up);
        if (triangle < 0)
            return (everywhere, false, false);
        ref LitVertex a = ref points[indices[triangle * 3]], b = ref points[indices[triangle * 3 + 1]], c = ref points[indices[triangle * 3 + 2]];
        Vector3 outside = Vector3.Cross(b.Position - a.Position, c.Position - a.Position);
        Vector3 bounced = a.Albedo * (1 - right - up) + b.Albedo * right + c.Albedo * up;
        return (bounced + everywhere * Math.Min(1, length / Roomy), bounced.X > bounced.Z * 1.5f, Vector3.Dot(outside, direction) > 0);
    }

    /// <summary>Calculates a light probe: the light on the six sides of a small cube, in the order right, left, up, down, south, north.</summary>
    public void Cube(Vector3 point, Span<Vector3> sides)
    {
        sides.Clear();
        foreach (Light lamp in lamps)
        {
            Vector3 toLamp = lamp.Position - point;
            float distance = toLamp.Length();
            if (distance < lamp.Reach && !rayTracer.IsBlocked(point, toLamp / distance, distance - LampSize))
                Add(sides, lamp.Colour * lamp.StrengthAt(distance), toLamp / distance);
        }
        if (air.SunColour != Vector3.Zero && !rayTracer.IsBlocked(point, air.SunDirection, 200))
            Add(sides, air.SunColour, air.SunDirection);
        foreach (Vector3 direction in AllAround)
            Add(sides, ComingFrom(point, direction).colour * (4f / RaysFromPoint), direction);
        foreach (ref Vector3 side in sides)
            side = Softened(side);

        static void Add(Span<Vector3> sides, Vector3 colour, Vector3 direction)
        {
            for (int axis = 0; axis < 3; axis++)
                sides[axis * 2 + (direction[axis] > 0 ? 0 : 1)] += colour * Math.Abs(direction[axis]);
        }
    }

    static Vector3[] EvenlySpread(int count) => [.. Enumerable.Range(0, count).Select(i => OnBall(1 - 2 * (i + 0.5f) / count, i))];

    /// <summary>Cosine-weighted directions around the z axis: most are close to it, because light from there counts most.</summary>
    static Vector3[] CosineSpread(int count) => [.. Enumerable.Range(0, count).Select(i =>
        OnBall(Sqrt(1 - (i + 0.5f) / count), i) is var direction ? new Vector3(direction.X, direction.Z, direction.Y) : default)];

    static Vector3 OnBall(float y, int i)
    {
        const float GoldenAngle = 2.399963f;
        float radius = Sqrt(1 - y * y);
        return new(radius * Cos(i * GoldenAngle), y, radius * Sin(i * GoldenAngle));
    }
}
