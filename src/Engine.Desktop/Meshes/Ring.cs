namespace Engine.Desktop;

/// <summary>An elliptical cross-section for <see cref="MeshBuilder.Loft"/>.</summary>
readonly record struct Ring(Vector3 Centre, float RadiusX, float RadiusZ)
{
    public static Ring Oval(float y, float radiusX, float radiusZ, float z = 0, float x = 0) =>
        new(new Vector3(x, y, z), radiusX, radiusZ);

    public static Ring Circle(float y, float radius, float z = 0, float x = 0) => Oval(y, radius, radius, z, x);
}
