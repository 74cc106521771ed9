namespace Engine;

/// <summary>
/// Plays a clip on objects, such as the lid of a chest or a camera flight. Tracks name objects below this one; "self" is the object itself.
/// </summary>
sealed class ObjectAnimator(GameObject gameObject)
{
    readonly Pose pose = new();
    readonly Dictionary<int, (Transform part, Vector3 place, Vector3 angles)> parts = [];

    public void Show(Clip clip, float moment)
    {
        pose.Clear();
        clip.AddTo(pose, moment);
        foreach (int limb in clip.Limbs)
        {
            if (!parts.TryGetValue(limb, out var rest))
            {
                string name = Pose.LimbName(limb);
                Transform part = (name == "self" ? gameObject : gameObject.FindBelow(name))?.transform
                    ?? throw new InvalidOperationException(
                        $"The clip '{clip.Name}' moves '{name}', but there is no such object below '{gameObject.name}'.");
                parts[limb] = rest = (part, part.localPosition, part.localAngles);
            }
            rest.part.localPosition = rest.place + pose.Shift(limb);
            rest.part.localAngles = rest.angles + pose.Turn(limb);
        }
    }
}
