using System.Collections;

namespace Pell2;

/// <summary>
/// Part of the content check: opens a level as a player would, door by door, and finds locks whose key, lever or switch lies behind them.
/// </summary>
static class LockCheck
{
    /// <param name="things">Everything in the level.</param>
    /// <param name="walk">All cells that can be reached while these doors and secret walls are shut.</param>
    public static IEnumerable<string> Mistakes(List<Component> things, Func<HashSet<GameObject>, HashSet<Cell>> walk)
    {
        var openers = new Dictionary<GameObject, List<Component>>();
        foreach (Component thing in things)
            if (OpenersOf(thing, things) is { Count: > 0 } found)   // what nothing here opens is opened from elsewhere
                openers[thing.gameObject] = found;

        HashSet<GameObject> shut = [.. openers.Keys];
        HashSet<Cell> reached;
        do
            reached = walk(shut);
        while (shut.RemoveWhere(door => openers[door].Any(opener => reached.Contains(Cell.At(opener.transform.position)))) > 0);

        return shut.Select(door => $"{door.source}: nobody can open '{door.name}'. '{openers[door][0].name}' lies behind it, or behind other doors that need it.");
    }

    /// <summary>A door that doesn't count for the map may open from its other side only.</summary>
    static List<Component> OpenersOf(Component thing, List<Component> things) => thing switch
    {
        Door { isExcludedFromStats: true } or Door { openType: Door.OpenType.CLICK } => [],
        Door { openType: Door.OpenType.KEY } door => things.FindAll(holder => Holds(holder, door.requiredItemId)),
        Door or SecretDoor => things.FindAll(other => RefersTo(other, thing)),
        _ => [],
    };

    static bool Holds(Component thing, int item) =>
        (thing is WalkingEnemy enemy ? enemy.combatDataSo.lootElements
            : thing.GetType().GetField("lootElements")?.GetValue(thing) as List<LootElement>)
            ?.Exists(row => row.itemId == item) == true;

    static bool RefersTo(Component thing, Component target) =>
        thing.GetType().GetFields().Select(field => field.GetValue(thing)).Any(value =>
            value == target || value is IList list && list.Contains(target));
}
