namespace Engine.Desktop;

/// <summary>Draws the figures of the running scene in the pose of their animators.</summary>
sealed class FigureView
{
    /// <summary>
    /// In multiples of the figure's height. Closer figures, as in dialogues and fights, have a finer mesh, because eyelids and fingers are visible.
    /// </summary>
    const float CloseUpHeights = 3.2f;

    /// <summary>In metres. Figures this close to the camera aren't drawn: one at the wall behind the party would fill the view.</summary>
    const float MinDistance = 1.1f;

    static readonly int rootBone = Pose.BoneNumber("root");

    readonly FigurePainter painter = new();
    readonly Pose pose = new();

    /// <param name="transmittanceTo">Fraction of light that passes through the fog to a point. Fog also hides shadows.</param>
    public void DrawShadows(List<Figure> figures, Func<Vector3, float> transmittanceTo)
    {
        foreach (Figure figure in figures)
            RenderGuard.Draw(figure, (self: this, transmittanceTo), static (figure, args) => args.self.DrawShadow(figure, args.transmittanceTo));
    }

    void DrawShadow(Figure figure, Func<Vector3, float> transmittanceTo)
    {
        float height = figure.Definition.Height;
        SetPose(figure);
        float lyingFactor = Sin(float.DegreesToRadians(pose.Rotation(rootBone).X));   // the shadow of a lying figure is beside its feet, not around them
        Vector3 direction = Vector3.Transform(figure.transform.forward, Matrix4x4.CreateRotationY(float.DegreesToRadians(pose.TiltDirection)));
        Vector3 centre = WorldView.ToDrawingSpace(
            figure.transform.position + direction * ((lyingFactor * 0.45f + pose.Offset(rootBone).Z) * height));
        GroundShadow.Draw(centre, height * 0.38f, 0.62f * (1 - figure.dissolve) * transmittanceTo(centre));
    }

    public void Draw(List<Figure> figures, Vector3 eye, Atmosphere atmosphere, ViewFrustum frustum,
        OutdoorOcclusion outdoorOcclusion, (Vector4[] positions, Vector3[] colours) halos,
        Func<Cell, (Vector4[] positions, Vector3[] colours)> lampsAt)
    {
        painter.Begin(eye, atmosphere, atmosphere.FigureAmbient);
        painter.SetHalos(halos.positions, halos.colours);
        foreach (bool isOutlined in (ReadOnlySpan<bool>)[false, true])   // outlined figures last, so that their outlines cover the others
            foreach (Figure figure in figures)
                if (figure.outlineWidth > 0 == isOutlined && !outdoorOcclusion.Hides(Cell.At(figure.transform.position)))
                    RenderGuard.Draw(figure, (self: this, eye, frustum, lampsAt),
                        static (figure, args) => args.self.Draw(figure, args.eye, args.frustum, args.lampsAt));
        painter.End();
    }

    void Draw(Figure figure, Vector3 eye, ViewFrustum frustum, Func<Cell, (Vector4[] positions, Vector3[] colours)> lampsAt)
    {
        Matrix4x4 transform = figure.transform.World * Matrix4x4.CreateScale(1, 1, -1);
        float height = figure.Definition.Height;
        bool isTooNear = new Vector2(transform.M41 - eye.X, transform.M43 - eye.Z).Length() < MinDistance;
        if (isTooNear || figure.dissolve >= 1 || !Layers.Has(frustum.Layers, figure.gameObject.layer)
            || !frustum.Shows(transform.Translation + new Vector3(0, height / 2, 0), height))
            return;

        float distance = Vector3.Distance(transform.Translation, eye);
        FigureMesh? mesh = distance < height * CloseUpHeights ? FigureCache.FindFinest(figure.Definition, figure.weapon)
            : FigureCache.Find(figure.Definition, figure.weapon, FigureDetail.World);
        // A placeholder, so that no enemy is invisible.
        if ((mesh ?? FigureCache.Find(FigureDefinition.Fallback, "", FigureDetail.World)) is not { } visibleMesh)
            return;
        bool isFar = distance > height * visibleMesh.CoarseMeshDistance;
        SetPose(figure);
        painter.SetBones(visibleMesh, pose, transform);
        if (figure.outlineWidth > 0)
            painter.DrawOutline(visibleMesh, figure.outlineColour, figure.outlineWidth / 2, Screen.size, isFar);
        var (positions, colours) = lampsAt(Cell.AtDrawingPosition(transform.Translation));
        painter.SetLamps(positions, colours);
        painter.Draw(visibleMesh, figure.tint, figure.dissolve, isFar);
    }

    void SetPose(Figure figure)
    {
        if (figure.Get<Animator>() is { } animator)
            animator.WriteTo(pose);
        else
            pose.Clear();
    }
}
