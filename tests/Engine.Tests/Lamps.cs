// Two components with the same name in different namespaces.
namespace Engine.Tests.Upstairs
{
    public class Lamp : Component;
}

namespace Engine.Tests.Downstairs
{
    public class Lamp : Component;
}
