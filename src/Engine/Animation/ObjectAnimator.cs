namespace Engine;

/// <summary>
/// Plays a clip on objects, such as the lid of a chest or a camera flight. Tracks name objects below this one; "self" is the object itself.
/// </summary>
sealed class ObjectAnimator(GameObject gameObject)
{
    readonly Pose pose = new();
    readonly Dictionary<int, (Transform part, Vector3 position, Vector3 angles)> parts = [];

    public void Show(Clip clip, float moment)
    {
        pose.Clear();
        clip.AddTo(pose, moment);
        foreach (int bone in clip.Limbs)
        {
            if (!parts.TryGetValue(bone, out var rest))
            {
                string name = Pose.LimbName(bone);
                Transform part = (name == "self" ? gameObject : gameObject.FindBelow(name))?.transform
                    ?? throw new InvalidOperationException(
                        $"The clip '{clip.Name}' moves '{name}', but there is no such object below '{gameObject.name}'.");
                parts[bone] = rest = (part, part.localPosition, part.localAngles);
            }
            rest.part.localPosition = rest.position + pose.Shift(bone);
            rest.part.localAngles = rest.angles + pose.Turn(bone);
        }
    }
}
