namespace Engine.Desktop;

/// <summary>A body that can move. Make one and draw it as often as it appears.</summary>
sealed class Figure(Body body)
{
    readonly Limb root = body.Kind switch
    {
        BodyKind.Wolf => new WolfBuilder(body).Build(),
        BodyKind.Spider => new SpiderBuilder(body).Build(),
        BodyKind.Elemental => new ElementalBuilder(body).Build(),
        _ => new PersonBuilder(body).Build(),
    };

    public Body Body => body;

    public void Draw(SceneRenderer renderer, Vector3 position, float yaw, string clipName, float seconds)
    {
        Clip clip = Clips.For(body.Kind, clipName);
        float moment = clip.MomentAt(seconds);
        Draw(root, Matrix4x4.CreateRotationY(yaw) * Matrix4x4.CreateTranslation(position));

        void Draw(Limb limb, Matrix4x4 parent)
        {
            Vector3 turn = clip.Turn(limb.Name, moment) + Stoop(limb.Name);
            Vector3 shift = new(0, clip.Lift(limb.Name, moment) * body.Height, 0);
            Matrix4x4 place =
                Matrix4x4.CreateFromYawPitchRoll(DegreesToRadians(turn.Y), DegreesToRadians(turn.X), DegreesToRadians(turn.Z))
                * Matrix4x4.CreateTranslation(limb.Joint + shift)
                * parent;

            foreach (var (mesh, surface, glow) in limb.Shapes)
                renderer.Draw(mesh, surface, place, glow);
            foreach (Limb child in limb.Children)
                Draw(child, place);
        }
    }

    /// <summary>A bent back, with the head held up against it.</summary>
    Vector3 Stoop(string limb) => limb switch
    {
        "spine" => new(body.StoopDegrees, 0, 0),
        "head" => new(body.StoopDegrees * -0.8f, 0, 0),
        _ => Vector3.Zero,
    };
}
