namespace Pell2;

/// <summary>
/// The central object of a running game. Every level carries one; the first stays until the player leaves for the main menu,
/// and owns the managers that are not part of any scene.
/// </summary>
public class GameManager : Component
{
    public static GameManager? instance;

    public PlayerManager playerManager;
    public SkillManager skillManager;
    public ItemManager itemManager;

    public int gemAmount;
    public int allTimeGemAmount;
    public int currentEliteModeLevel;
    public int maxEliteModeLevel;
    public bool isLevelChangingInProgress;

    protected override void OnCreated()
    {
        if (!SingleInstance.FirstWins(this, ref instance))
            return;
        gameObject.survivesSceneChange = true;
        CreateManagers();
    }

    /// <summary>In this order: later ones ask earlier ones while they are built.</summary>
    void CreateManagers()
    {
        playerManager = new PlayerManager();
        skillManager = SkillManager.Catalogue;
        itemManager = ItemManager.Catalogue = new ItemManager();
    }

    public int GetCurrentGemAmount() => gemAmount;
    public int GetCurrentEliteModeLevel() => currentEliteModeLevel;
    public void RemoveGems(int gems) => gemAmount -= gems;
}
