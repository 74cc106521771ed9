namespace Legacy;

/// <summary>The picture of the dragged skill at the pointer.</summary>
public class SkillDragElement : Component
{
    /// <summary>0 if no skill is dragged.</summary>
    [NotSerialized] public int skillId;
}

/// <summary>
/// A skill icon that can be dragged. No drop target accepts it, because the character sheet has its own dragging. A canvas with such icons needs a
/// picture named "SkillDragElement".
/// </summary>
public class SkillDraggable : Component, IDraggable
{
    public int skillId = 1;
    public bool draggable;

    static SkillDragElement DragElement => World.Find("SkillDragElement")!.Get<SkillDragElement>()!;

    protected override void OnCreated() => DragElement.Get<Picture>()!.isHidden = true;

    public void SetDraggable(bool isDraggable) => draggable = isDraggable;
    public void SetSkillId(int id) => skillId = id;
    public int GetSkillId() => skillId;

    public bool DragBegin(Vector2 point)
    {
        if (!draggable)
            return false;
        (DragElement.skillId, DragElement.Get<Picture>()!.isHidden, DragElement.Get<Picture>()!.sprite) = (skillId, false, Get<Picture>()!.sprite);
        DragMove(point, default);
        return true;
    }

    public void DragMove(Vector2 point, Vector2 step) => DragElement.Get<Widget>()!.screenPosition = point;
    public void DragEnd(Vector2 point) => (DragElement.skillId, DragElement.Get<Picture>()!.isHidden) = (0, true);
}

/// <summary>A skill in a numbered slot.</summary>
public sealed record SkillSlot(int Id, int SkillId, int SkillLevel);
