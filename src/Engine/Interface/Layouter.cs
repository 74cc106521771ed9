namespace Engine;

/// <summary>Gives every widget its size and its place on the screen.</summary>
static class Layouter
{
    public static void Arrange(Canvas canvas)
    {
        float factor = canvas.scaleFactor;
        Vector2 size = Screen.size / factor;
        if (canvas.gameObject.Get<Widget>() is { } root)
        {
            (root.laidOutSize, root.toScreen) = (size, Matrix3x2.CreateScale(factor) with { M31 = Screen.size.X * root.pivot.X, M32 = Screen.size.Y * root.pivot.Y });
            Matrix3x2.Invert(root.toScreen, out root.fromScreen);
            ArrangeChildren(root);
            return;
        }
        foreach (Widget child in Widgets.ChildrenOf(canvas.gameObject))
            Place(child, SizeIn(child, size), size, Vector2.Zero, Matrix3x2.CreateScale(factor));
    }

    /// <summary>Its size in a parent of this size.</summary>
    static Vector2 SizeIn(Widget widget, Vector2 parentSize)
    {
        Vector2 size = widget.size + (widget.anchorMax - widget.anchorMin) * parentSize;
        return widget.fit == Fit.None ? size : Fitted(widget, size);
    }

    static Vector2 Fitted(Widget widget, Vector2 size)
    {
        bool fitsWidth = widget.fit is Fit.Width or Fit.Both, fitsHeight = widget.fit is Fit.Height or Fit.Both;
        Vector2 content = ContentSize(widget, fitsWidth && !(widget.Get<Text>() != null && size.X > 0 && widget.fit == Fit.Both) ? 0 : size.X);
        return new(fitsWidth ? content.X : size.X, fitsHeight ? content.Y : size.Y);
    }

    static Vector2 ContentSize(Widget widget, float width)
    {
        if (widget.Get<LayoutGroup>() is { } group)
            return SizeOfGroup(group, width);
        return widget.Get<Text>() is { } text ? text.LayoutFor(width).Size : widget.size;
    }

    static Vector2 SizeOfGroup(LayoutGroup group, float width)
    {
        List<Widget> members = group.Members();
        Vector2 frame = new(group.padding.X + group.padding.Z, group.padding.Y + group.padding.W);
        Vector2 room = new(Math.Max(0, width - frame.X), 0);
        var sizes = members.Select(member => MemberSize(group, member, room)).ToList();
        return frame + Sum(group, sizes);
    }

    static Vector2 MemberSize(LayoutGroup group, Widget member, Vector2 room)
    {
        Vector2 size = SizeIn(member, room);
        if (group.stretches && group.way == LayoutGroup.Way.Column && room.X > 0)
            size = member.fit is Fit.Height or Fit.Both ? Fitted(member, size with { X = room.X }) with { X = room.X } : size with { X = room.X };
        else if (group.stretches && group.way == LayoutGroup.Way.Row && room.Y > 0)
            size.Y = room.Y;
        return size;
    }

    static Vector2 Sum(LayoutGroup group, List<Vector2> sizes)
    {
        if (sizes.Count == 0)
            return Vector2.Zero;
        float gaps = group.spacing * (sizes.Count - 1);
        switch (group.way)
        {
            case LayoutGroup.Way.Row:
                return new(sizes.Sum(size => size.X) + gaps, sizes.Max(size => size.Y));
            case LayoutGroup.Way.Column:
                return new(sizes.Max(size => size.X), sizes.Sum(size => size.Y) + gaps);
            default:
                int columns = Math.Min(group.columns, sizes.Count), rows = (sizes.Count + group.columns - 1) / group.columns;
                return new(sizes[0].X * columns + group.spacing * (columns - 1), sizes[0].Y * rows + group.spacing * (rows - 1));
        }
    }

    static void ArrangeChildren(Widget parent)
    {
        Vector2 size = parent.laidOutSize;
        Vector2 corner = -parent.pivot * size;   // the lower left one, in the parent's own space
        if (parent.Get<LayoutGroup>() is { } group)
            ArrangeGroup(group, parent, corner);
        foreach (Widget child in Widgets.ChildrenOf(parent.gameObject))
            if (parent.Get<LayoutGroup>() == null || child.ignoresLayout)
                Place(child, SizeIn(child, size), size, corner, parent.toScreen);
    }

    static void Place(Widget widget, Vector2 size, Vector2 parentSize, Vector2 corner, Matrix3x2 parentToScreen)
    {
        Vector2 anchor = widget.anchorMin + (widget.anchorMax - widget.anchorMin) * widget.pivot;
        Put(widget, size, corner + anchor * parentSize + widget.position, parentToScreen);
    }

    static void Put(Widget widget, Vector2 size, Vector2 pivotPlace, Matrix3x2 parentToScreen)
    {
        widget.laidOutSize = size;
        widget.toScreen = Matrix3x2.CreateScale(widget.scale) * Matrix3x2.CreateRotation(widget.turn * MathF.PI / 180)
            * Matrix3x2.CreateTranslation(pivotPlace) * parentToScreen;
        Matrix3x2.Invert(widget.toScreen, out widget.fromScreen);
        ArrangeChildren(widget);
    }

    static void ArrangeGroup(LayoutGroup group, Widget parent, Vector2 corner)
    {
        List<Widget> members = group.Members();
        if (members.Count == 0)
            return;
        Vector4 padding = group.padding;
        Vector2 room = parent.laidOutSize - new Vector2(padding.X + padding.Z, padding.Y + padding.W);
        var sizes = members.Select(member => MemberSize(group, member, room)).ToList();
        Vector2 all = Sum(group, sizes), share = new((int)group.align % 3 / 2f, (int)group.align / 3 / 2f);

        // From the upper left corner, y downwards.
        Vector2 start = new Vector2(padding.X, padding.Y) + (room - all) * share, at = start;
        for (int i = 0; i < members.Count; i++)
        {
            Vector2 size = sizes[i], place = at;
            switch (group.way)
            {
                case LayoutGroup.Way.Row:
                    place.Y += (all.Y - size.Y) * share.Y;
                    at.X += size.X + group.spacing;
                    break;
                case LayoutGroup.Way.Column:
                    place.X += (all.X - size.X) * share.X;
                    at.Y += size.Y + group.spacing;
                    break;
                default:
                    place = start + new Vector2(i % group.columns, i / group.columns) * (sizes[0] + new Vector2(group.spacing));
                    break;
            }
            Vector2 pivot = members[i].pivot;
            Vector2 pivotPlace = corner + new Vector2(place.X + size.X * pivot.X, parent.laidOutSize.Y - place.Y - size.Y * (1 - pivot.Y));
            Put(members[i], size, pivotPlace, parent.toScreen);
        }
    }
}
