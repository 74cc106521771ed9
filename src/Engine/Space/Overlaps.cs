namespace Engine;

/// <summary>Finds volumes that overlap and sends trigger events. Checks only those that have moved since the last update.</summary>
sealed class Overlaps(WorldSpace space)
{
    readonly HashSet<(Volume, Volume)> current = [];
    readonly HashSet<Volume> changed = [];
    readonly List<Volume> batch = [];

    public void MayHaveChanged(Volume volume) => changed.Add(volume);

    /// <summary>Hidden and removed volumes cause no exit event.</summary>
    public void Forget(Volume volume)
    {
        changed.Remove(volume);
        if (current.Count > 0)
            current.RemoveWhere(pair => pair.Item1 == volume || pair.Item2 == volume);
    }

    public void Update()
    {
        space.UpdateGrid();
        if (changed.Count == 0)
            return;
        batch.Clear();
        batch.AddRange(changed.OrderBy(volume => volume.serial));
        changed.Clear();
        foreach (Volume volume in batch)
            if (volume.isEnabled)
                Look(volume);
    }

    void Look(Volume volume)
    {
        foreach (var pair in current.Where(pair => (pair.Item1 == volume || pair.Item2 == volume) && !AreTouching(pair.Item1, pair.Item2)).ToArray())
        {
            current.Remove(pair);
            Tell(pair, (component, other) => component.OnTriggerExit(other));
        }

        foreach (Volume other in space.Near(volume).ToArray())
        {
            var pair = volume.serial < other.serial ? (volume, other) : (other, volume);
            if (other != volume && other.gameObject != volume.gameObject && CanMeet(volume, other) && AreTouching(volume, other) && current.Add(pair))
                Tell(pair, (component, thing) => component.OnTriggerEnter(thing));
        }
    }

    /// <summary>Two solids or two triggers only count if one of them has a <see cref="Body"/>, because walls touch all the time.</summary>
    static bool CanMeet(Volume a, Volume b) =>
        a.isTrigger != b.isTrigger || a.isTrigger && b.isTrigger && HasBody(a, b) || !a.isTrigger && HasBody(a, b);

    static bool HasBody(Volume a, Volume b) => a.Get<Body>() != null || b.Get<Body>() != null;

    static bool AreTouching(Volume a, Volume b)
    {
        if (!a.isEnabled || !b.isEnabled || a.low.X > b.high.X || b.low.X > a.high.X || a.low.Y > b.high.Y || b.low.Y > a.high.Y
            || a.low.Z > b.high.Z || b.low.Z > a.high.Z)
            return false;

        // Step back and forth between the nearest points of both: exact for spheres, close enough for rotated boxes.
        Vector3 onB = b.NearestPoint(a.WorldCentre), onA = a.NearestPoint(onB);
        for (int i = 0; i < 4 && Vector3.DistanceSquared(onA, onB) > 1e-6f; i++)
            (onB, onA) = (b.NearestPoint(onA), a.NearestPoint(b.NearestPoint(onA)));
        return Vector3.DistanceSquared(onA, onB) < 1e-4f;
    }

    static void Tell((Volume, Volume) pair, Action<Component, GameObject> step)
    {
        foreach (var (to, about) in new[] { (pair.Item1, pair.Item2), (pair.Item2, pair.Item1) })
            foreach (Component component in to.gameObject.Components.ToArray())
                if (component.isEnabled)
                    Guard.Run(component, () => step(component, about.gameObject));
    }
}
