namespace Engine.Desktop;

/// <summary>Something that fills the window and lives on from frame to frame.</summary>
abstract class Screen
{
    public const int Width = 1280;
    public const int Height = 720;
    public const float FrameSeconds = 1 / 30f;

    protected float Time { get; private set; }

    public virtual void Step(float seconds) => Time += seconds;

    public abstract void Draw();

    /// <summary>Lets time pass without drawing, until fires burn and smoke has risen.</summary>
    public void Settle(float seconds)
    {
        for (int frame = 0; frame < seconds / FrameSeconds; frame++)
            Step(FrameSeconds);
    }

    public void Present()
    {
        BeginDrawing();
        ClearBackground(Color.Black);
        Draw();
        EndDrawing();
    }
}
