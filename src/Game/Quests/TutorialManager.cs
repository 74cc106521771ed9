namespace Pell2;

public class TutorialManager : Component
{
    /// <summary>Here nobody in the party can miss or die.</summary>
    public static bool IsTutorialScene() => World.sceneName == "level1";
}
