namespace Engine.Desktop;

struct Particle
{
    public ParticleRecipe Recipe;
    public Vector3 Position;
    public Vector3 Velocity;
    public Vector3 Tint;
    public float Age;
    public float Life;
    public float Rotation;
    public float SwirlPhase;
}
