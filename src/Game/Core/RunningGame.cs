global using static Pell2.RunningGame;

namespace Pell2;

/// <summary>Shortcuts to the running game: <c>Game</c>, <c>Gui</c>, <c>Bag</c> and <c>Party</c>. <c>Clicker</c> is the running clicker game.</summary>
public static class RunningGame
{
    public static GameManager Game => GameManager.instance!;
    public static GuiManager Gui => GuiManager.instance!;
    public static InventoryManager Bag => Game.inventoryManager;
    public static PlayerManager Party => Game.playerManager;
    public static MinigameClicker.GameManager Clicker => MinigameClicker.GameManager.instance!;
}
