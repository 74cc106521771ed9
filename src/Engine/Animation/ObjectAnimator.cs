namespace Engine;

/// <summary>
/// Plays a clip on objects, such as the lid of a chest or a camera flight. Tracks name objects below this one; "self" is the object itself.
/// </summary>
sealed class ObjectAnimator(GameObject gameObject)
{
    readonly Pose pose = new();
    readonly Dictionary<int, (Transform part, Vector3 position, Vector3 angles)> parts = [];

    public void Show(Clip clip, float time)
    {
        pose.Clear();
        clip.AddTo(pose, time);
        foreach (int bone in clip.Bones)
        {
            if (!parts.TryGetValue(bone, out var restPose))
            {
                string name = Pose.BoneName(bone);
                Transform part = (name == "self" ? gameObject : gameObject.FindBelow(name))?.transform
                    ?? throw new InvalidOperationException(
                        $"The clip '{clip.Name}' moves '{name}', but there is no such object below '{gameObject.name}'.");
                parts[bone] = restPose = (part, part.localPosition, part.localAngles);
            }
            restPose.part.localPosition = restPose.position + pose.Offset(bone);
            restPose.part.localAngles = restPose.angles + pose.Rotation(bone);
        }
    }
}
