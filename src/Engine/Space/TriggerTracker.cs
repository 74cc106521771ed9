namespace Engine;

/// <summary>Finds colliders that overlap and sends trigger events. Checks only those that have moved since the last update.</summary>
sealed class TriggerTracker(PhysicsWorld space)
{
    readonly HashSet<(Collider, Collider)> current = [];
    readonly HashSet<Collider> changed = [];
    readonly List<Collider> batch = [];

    public void MayHaveChanged(Collider collider) => changed.Add(collider);

    /// <summary>Hidden and removed colliders cause no exit event.</summary>
    public void Forget(Collider collider)
    {
        changed.Remove(collider);
        if (current.Count > 0)
            current.RemoveWhere(pair => pair.Item1 == collider || pair.Item2 == collider);
    }

    public void Update()
    {
        space.UpdateGrid();
        if (changed.Count == 0)
            return;
        batch.Clear();
        batch.AddRange(changed.OrderBy(collider => collider.serial));
        changed.Clear();
        foreach (Collider collider in batch)
            if (collider.isEnabled)
                CheckOverlaps(collider);
    }

    void CheckOverlaps(Collider collider)
    {
        foreach (var pair in current.Where(pair => (pair.Item1 == collider || pair.Item2 == collider)
            && !AreTouching(pair.Item1, pair.Item2)).ToArray())
        {
            current.Remove(pair);
            Notify(pair, (component, other) => component.OnTriggerExit(other));
        }

        foreach (Collider other in space.Near(collider).ToArray())
        {
            var pair = collider.serial < other.serial ? (collider, other) : (other, collider);
            if (other != collider && other.gameObject != collider.gameObject
                && CanTrigger(collider, other) && AreTouching(collider, other) && current.Add(pair))
                Notify(pair, (component, entered) => component.OnTriggerEnter(entered));
        }
    }

    /// <summary>Two solids or two triggers only count if one of them has a <see cref="RigidBody"/>, because walls touch all the time.</summary>
    static bool CanTrigger(Collider a, Collider b) =>
        a.isTrigger != b.isTrigger || HasBody(a, b);

    static bool HasBody(Collider a, Collider b) => a.Get<RigidBody>() != null || b.Get<RigidBody>() != null;

    static bool AreTouching(Collider a, Collider b)
    {
        if (!a.isEnabled || !b.isEnabled || a.min.X > b.max.X || b.min.X > a.max.X || a.min.Y > b.max.Y || b.min.Y > a.max.Y
            || a.min.Z > b.max.Z || b.min.Z > a.max.Z)
            return false;

        // Step back and forth between the nearest points of both: exact for spheres, close enough for rotated boxes.
        Vector3 pointOnB = b.NearestPoint(a.WorldCentre), pointOnA = a.NearestPoint(pointOnB);
        for (int i = 0; i < 4 && Vector3.DistanceSquared(pointOnA, pointOnB) > 1e-6f; i++)
        {
            pointOnB = b.NearestPoint(pointOnA);
            pointOnA = a.NearestPoint(pointOnB);
        }
        return Vector3.DistanceSquared(pointOnA, pointOnB) < 1e-4f;
    }

    static void Notify((Collider, Collider) pair, Action<Component, GameObject> notify)
    {
        foreach (var (receiver, other) in new[] { (pair.Item1, pair.Item2), (pair.Item2, pair.Item1) })
            foreach (Component component in receiver.gameObject.Components.ToArray())
                if (component.isEnabled)
                    ErrorGuard.Run(component, () => notify(component, other.gameObject));
    }
}
