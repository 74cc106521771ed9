global using static Pell2.RunningGame;

namespace Pell2;

/// <summary>Shortcuts to the running game: <c>Game</c>, <c>Bag</c> and <c>Party</c>.</summary>
public static class RunningGame
{
    public static GameManager Game => GameManager.instance!;
    public static InventoryManager Bag => Game.inventoryManager;
    public static PlayerManager Party => Game.playerManager;
}
