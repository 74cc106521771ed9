namespace Engine;

/// <summary>Sets the size and the screen position of every widget.</summary>
static class LayoutEngine
{
    /// <summary>Stands for a size without a limit, where the content decides.</summary>
    const float Unlimited = 0;

    public static void Arrange(Widget root, Canvas canvas)
    {
        if (canvas.ScreenTransform is { } transform)
        {
            root.pixelsPerUnit = transform.M11;
            Place(root, SizeIn(root, Vector2.Zero), transform);
            return;
        }
        root.pixelsPerUnit = canvas.scaleFactor;
        Matrix3x2 toScreen = Matrix3x2.CreateScale(root.pixelsPerUnit);
        toScreen.Translation = Screen.size * root.pivot;
        Place(root, Screen.size / root.pixelsPerUnit, toScreen);
    }

    static void Place(Widget widget, Vector2 size, Matrix3x2 toScreen)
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
                ErrorGuard.RunOrLogOnce(child, (size, position: corner + anchor * size, widget), static (child, parent) =>
                    Place(child, SizeIn(child, parent.size), parent.position, parent.widget));
            }
    }

    static void Place(Widget widget, Vector2 size, Vector2 position, Widget parent)
    {
        widget.pixelsPerUnit = parent.pixelsPerUnit;
        Matrix3x2 toParent = widget.turn == 0 ? Matrix3x2.Identity : Matrix3x2.CreateRotation(float.DegreesToRadians(widget.turn));
        if (widget.scale != Vector2.One)
            toParent = Matrix3x2.CreateScale(widget.scale) * toParent;
        toParent.Translation = position + widget.position;
        Place(widget, size, toParent * parent.toScreen);
    }

    // ---- Sizes ----

    /// <summary>Size of a widget in a parent or layout group that offers this much space.</summary>
    static Vector2 SizeIn(Widget widget, Vector2 availableSize)
    {
        Vector2 size = widget.size + (widget.anchorMax - widget.anchorMin) * availableSize;
        return widget.fit == Fit.None ? size : Fitted(widget, size);
    }

    static Vector2 Fitted(Widget widget, Vector2 size)
    {
        bool fitsWidth = widget.fit is Fit.Width or Fit.Both, fitsHeight = widget.fit is Fit.Height or Fit.Both;
        Vector2 content = size;
        if (widget.parts.group is { } group)
            content = Measure(group, new(fitsWidth ? Unlimited : size.X, fitsHeight ? Unlimited : size.Y));
        else if (widget.parts.text is { } text)
            content = text.LayoutFor(size.X).Size;   // a width in the scene file is the maximum for a text
        return new(fitsWidth ? content.X : size.X, fitsHeight ? content.Y : size.Y);
    }

    /// <summary>Size that the group needs, including padding.</summary>
    static Vector2 Measure(LayoutGroup group, Vector2 size)
    {
        MeasureMembers(group, size);
        return TotalSize(group) + PaddingOf(group);
    }

    static Vector2 PaddingOf(LayoutGroup group) => new(group.padding.X + group.padding.Z, group.padding.Y + group.padding.W);

    static void MeasureMembers(LayoutGroup group, Vector2 size)
    {
        Vector2 availableSize = Vector2.Max(size - PaddingOf(group), Vector2.Zero);
        group.members.Clear();
        group.sizes.Clear();
        foreach (Widget child in group.Get<Widget>()!.parts.children)
            if (!child.ignoresLayout)
            {
                group.members.Add(child);
                group.sizes.Add(SizeOfMember(group, child, availableSize));
            }
        if (group.arrangement == LayoutGroup.Arrangement.Row && availableSize.X > Unlimited)
            Grow(group, availableSize.X - TotalSize(group).X, Vector2.UnitX);
        else if (group.arrangement == LayoutGroup.Arrangement.Column && availableSize.Y > Unlimited)
            Grow(group, availableSize.Y - TotalSize(group).Y, Vector2.UnitY);
    }

    static Vector2 SizeOfMember(LayoutGroup group, Widget member, Vector2 availableSize)
    {
        Vector2 size = SizeIn(member, availableSize);
        if (!group.stretches)
            return size;
        if (group.arrangement == LayoutGroup.Arrangement.Row && availableSize.Y > Unlimited)
            return size with { Y = availableSize.Y };
        if (group.arrangement != LayoutGroup.Arrangement.Column || availableSize.X <= Unlimited)
            return size;
        size.X = availableSize.X;
        return member.fit is Fit.Height or Fit.Both ? Fitted(member, size) with { X = availableSize.X } : size;
    }

    /// <summary>Divides free or missing space among the members that grow.</summary>
    static void Grow(LayoutGroup group, float freeSpace, Vector2 axis)
    {
        int growingCount = 0;
        foreach (Widget member in group.members)
            growingCount += member.grows ? 1 : 0;
        for (int i = 0; i < group.members.Count; i++)
            if (group.members[i].grows)
                group.sizes[i] = Vector2.Max(group.sizes[i] + axis * freeSpace / growingCount, Vector2.Zero);
    }

    static Vector2 TotalSize(LayoutGroup group)
    {
        int count = group.sizes.Count;
        if (count == 0)
            return Vector2.Zero;
        if (group.arrangement == LayoutGroup.Arrangement.Grid)
        {
            int columns = Math.Min(group.columns, count), rows = (count + group.columns - 1) / group.columns;
            return group.sizes[0] * new Vector2(columns, rows) + group.spacing * new Vector2(columns - 1, rows - 1);
        }

        Vector2 sum = Vector2.Zero, largest = Vector2.Zero;
        foreach (Vector2 size in group.sizes)
            (sum, largest) = (sum + size, Vector2.Max(largest, size));
        sum += group.spacing * (count - 1);
        return group.arrangement == LayoutGroup.Arrangement.Row ? new(sum.X, largest.Y) : new(largest.X, sum.Y);
    }

    // ---- Positions ----

    static void ArrangeGroup(LayoutGroup group, Widget parent, Vector2 corner)
    {
        MeasureMembers(group, parent.laidOutSize);
        if (group.members.Count == 0)
            return;
        Vector2 availableSize = parent.laidOutSize - PaddingOf(group), contentSize = TotalSize(group);
        Vector2 alignment = new((int)group.align % 3 / 2f, (int)group.align / 3 / 2f);

        // Measured from the upper left corner, with y down.
        Vector2 start = new Vector2(group.padding.X, group.padding.Y) + (availableSize - contentSize) * alignment, next = start;
        for (int i = 0; i < group.members.Count; i++)
        {
            Vector2 size = group.sizes[i], position = next;
            switch (group.arrangement)
            {
                case LayoutGroup.Arrangement.Row:
                    position.Y += (contentSize.Y - size.Y) * alignment.Y;
                    next.X += size.X + group.spacing.X;
                    break;
                case LayoutGroup.Arrangement.Column:
                    position.X += (contentSize.X - size.X) * alignment.X;
                    next.Y += size.Y + group.spacing.Y;
                    break;
                default:
                    position += new Vector2(i % group.columns, i / group.columns) * (group.sizes[0] + group.spacing);
                    break;
            }
            Vector2 pivot = group.members[i].pivot;
            Vector2 pivotPosition = corner + new Vector2(position.X + size.X * pivot.X, parent.laidOutSize.Y - position.Y - size.Y * (1 - pivot.Y));
            Place(group.members[i], size, pivotPosition, parent);
        }
    }
}
