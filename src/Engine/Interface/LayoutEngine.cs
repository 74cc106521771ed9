namespace Engine;

/// <summary>Gives every widget its size and its place on the screen.</summary>
static class LayoutEngine
{
    /// <summary>Stands for a size without a limit, where the content decides.</summary>
    const float Free = 0;

    public static void Arrange(Widget root, Canvas canvas)
    {
        if (canvas.Place is { } transform)
        {
            root.pixelsAUnit = transform.M11;
            Put(root, SizeIn(root, Vector2.Zero), transform);
            return;
        }
        root.pixelsAUnit = canvas.scaleFactor;
        Matrix3x2 toScreen = Matrix3x2.CreateScale(root.pixelsAUnit);
        toScreen.Translation = Screen.size * root.pivot;
        Put(root, Screen.size / root.pixelsAUnit, toScreen);
    }

    static void Put(Widget widget, Vector2 size, Matrix3x2 toScreen)
    {
        widget.laidOutSize = size;
        widget.toScreen = toScreen;
        Matrix3x2.Invert(toScreen, out widget.fromScreen);

        Vector2 corner = -widget.pivot * size;   // lower left corner, relative to the pivot
        if (widget.parts.group is { } group)
            ArrangeGroup(group, widget, corner);
        foreach (Widget child in widget.parts.children)
            if (widget.parts.group == null || child.ignoresLayout)
            {
                Vector2 anchor = child.anchorMin + (child.anchorMax - child.anchorMin) * child.pivot;
                ErrorGuard.RunOrLogOnce(child, (size, place: corner + anchor * size, widget), static (child, parent) =>
                    Put(child, SizeIn(child, parent.size), parent.place, parent.widget));
            }
    }

    static void Put(Widget widget, Vector2 size, Vector2 position, Widget parent)
    {
        widget.pixelsAUnit = parent.pixelsAUnit;
        Matrix3x2 toParent = widget.turn == 0 ? Matrix3x2.Identity : Matrix3x2.CreateRotation(widget.turn * MathF.PI / 180);
        if (widget.scale != Vector2.One)
            toParent = Matrix3x2.CreateScale(widget.scale) * toParent;
        toParent.Translation = position + widget.position;
        Put(widget, size, toParent * parent.toScreen);
    }

    // ---- Sizes ----

    /// <summary>Size of a widget in a parent or layout group that offers this much space.</summary>
    static Vector2 SizeIn(Widget widget, Vector2 room)
    {
        Vector2 size = widget.size + (widget.anchorMax - widget.anchorMin) * room;
        return widget.fit == Fit.None ? size : Fitted(widget, size);
    }

    static Vector2 Fitted(Widget widget, Vector2 size)
    {
        bool fitsWidth = widget.fit is Fit.Width or Fit.Both, fitsHeight = widget.fit is Fit.Height or Fit.Both;
        Vector2 content = size;
        if (widget.parts.group is { } group)
            content = Measure(group, new(fitsWidth ? Free : size.X, fitsHeight ? Free : size.Y));
        else if (widget.parts.text is { } text)
            content = text.LayoutFor(size.X).Size;   // a width in the scene file is the maximum for a text
        return new(fitsWidth ? content.X : size.X, fitsHeight ? content.Y : size.Y);
    }

    /// <summary>Size that the group needs, including padding.</summary>
    static Vector2 Measure(LayoutGroup group, Vector2 size)
    {
        MeasureMembers(group, size);
        return Sum(group) + Frame(group);
    }

    static Vector2 Frame(LayoutGroup group) => new(group.padding.X + group.padding.Z, group.padding.Y + group.padding.W);

    static void MeasureMembers(LayoutGroup group, Vector2 size)
    {
        Vector2 room = Vector2.Max(size - Frame(group), Vector2.Zero);
        group.members.Clear();
        group.sizes.Clear();
        foreach (Widget child in group.Get<Widget>()!.parts.children)
            if (!child.ignoresLayout)
            {
                group.members.Add(child);
                group.sizes.Add(SizeOfMember(group, child, room));
            }
        if (group.way == LayoutGroup.Way.Row && room.X > Free)
            Grow(group, room.X - Sum(group).X, Vector2.UnitX);
        else if (group.way == LayoutGroup.Way.Column && room.Y > Free)
            Grow(group, room.Y - Sum(group).Y, Vector2.UnitY);
    }

    static Vector2 SizeOfMember(LayoutGroup group, Widget member, Vector2 room)
    {
        Vector2 size = SizeIn(member, room);
        if (!group.stretches)
            return size;
        if (group.way == LayoutGroup.Way.Row && room.Y > Free)
            return size with { Y = room.Y };
        if (group.way != LayoutGroup.Way.Column || room.X <= Free)
            return size;
        size.X = room.X;
        return member.fit is Fit.Height or Fit.Both ? Fitted(member, size) with { X = room.X } : size;
    }

    /// <summary>Divides free or missing space among the members that grow.</summary>
    static void Grow(LayoutGroup group, float rest, Vector2 direction)
    {
        int growing = 0;
        foreach (Widget member in group.members)
            growing += member.grows ? 1 : 0;
        for (int i = 0; i < group.members.Count; i++)
            if (group.members[i].grows)
                group.sizes[i] = Vector2.Max(group.sizes[i] + direction * rest / growing, Vector2.Zero);
    }

    static Vector2 Sum(LayoutGroup group)
    {
        int count = group.sizes.Count;
        if (count == 0)
            return Vector2.Zero;
        if (group.way == LayoutGroup.Way.Grid)
        {
            int columns = Math.Min(group.columns, count), rows = (count + group.columns - 1) / group.columns;
            return group.sizes[0] * new Vector2(columns, rows) + group.spacing * new Vector2(columns - 1, rows - 1);
        }

        Vector2 sum = Vector2.Zero, most = Vector2.Zero;
        foreach (Vector2 size in group.sizes)
            (sum, most) = (sum + size, Vector2.Max(most, size));
        sum += group.spacing * (count - 1);
        return group.way == LayoutGroup.Way.Row ? new(sum.X, most.Y) : new(most.X, sum.Y);
    }

    // ---- Positions ----

    static void ArrangeGroup(LayoutGroup group, Widget parent, Vector2 corner)
    {
        MeasureMembers(group, parent.laidOutSize);
        if (group.members.Count == 0)
            return;
        Vector2 room = parent.laidOutSize - Frame(group), all = Sum(group);
        Vector2 share = new((int)group.align % 3 / 2f, (int)group.align / 3 / 2f);

        // Measured from the upper left corner, with y down.
        Vector2 start = new Vector2(group.padding.X, group.padding.Y) + (room - all) * share, at = start;
        for (int i = 0; i < group.members.Count; i++)
        {
            Vector2 size = group.sizes[i], position = at;
            switch (group.way)
            {
                case LayoutGroup.Way.Row:
                    position.Y += (all.Y - size.Y) * share.Y;
                    at.X += size.X + group.spacing.X;
                    break;
                case LayoutGroup.Way.Column:
                    position.X += (all.X - size.X) * share.X;
                    at.Y += size.Y + group.spacing.Y;
                    break;
                default:
                    position += new Vector2(i % group.columns, i / group.columns) * (group.sizes[0] + group.spacing);
                    break;
            }
            Vector2 pivot = group.members[i].pivot;
            Vector2 pivotPlace = corner + new Vector2(position.X + size.X * pivot.X, parent.laidOutSize.Y - position.Y - size.Y * (1 - pivot.Y));
            Put(group.members[i], size, pivotPlace, parent);
        }
    }
}
