// Two components that share a name, as those of two games in one program may.
namespace Engine.Tests.Upstairs
{
    public class Lamp : Component;
}

namespace Engine.Tests.Downstairs
{
    public class Lamp : Component;
}
