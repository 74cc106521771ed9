namespace Legacy;

/// <summary>Shows under the pointer which skill is carried.</summary>
public class SkillDragElement : Component
{
    /// <summary>0 when nothing is carried.</summary>
    [FilledByCode] public int skillId;
}

/// <summary>
/// A skill's icon that can be picked up. Nothing takes it: the sheet of a hero has a drag of its own. A canvas that wants this one needs a
/// picture called "SkillDragElement".
/// </summary>
public class SkillDraggable : Component, IDraggable
{
    public int skillId = 1;
    public bool draggable;

    static SkillDragElement Carried => World.Find("SkillDragElement")!.Get<SkillDragElement>()!;

    protected override void OnCreated() => Carried.Get<Picture>()!.isHidden = true;

    public void SetDraggable(bool isDraggable) => draggable = isDraggable;
    public void SetSkillId(int id) => skillId = id;
    public int GetSkillId() => skillId;

    public bool DragBegin(Vector2 point)
    {
        if (!draggable)
            return false;
        (Carried.skillId, Carried.Get<Picture>()!.isHidden, Carried.Get<Picture>()!.sprite) = (skillId, false, Get<Picture>()!.sprite);
        DragMove(point, default);
        return true;
    }

    public void DragMove(Vector2 point, Vector2 step) => Carried.Get<Widget>()!.screenPosition = point;
    public void DragEnd(Vector2 point) => (Carried.skillId, Carried.Get<Picture>()!.isHidden) = (0, true);
}

/// <summary>A skill in a numbered slot.</summary>
public sealed record SkillSlot(int Id, int SkillId, int SkillLevel);
