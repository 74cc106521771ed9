using Pell2;

namespace MinigameClicker;

/// <summary>Improves all spells for two hours. Each clip watched adds a level, up to three, and restarts the two hours.</summary>
public class SpellBonus(int percentPerLevel)
{
    public const int MaxLevel = 3;

    static readonly TimeSpan duration = TimeSpan.FromHours(2);

    public readonly int percentPerLevel = percentPerLevel;

    public int level;
    public DateTime lastAdded;

    public int Percent => percentPerLevel * level;
    public TimeSpan TimeLeft => level > 0 ? Cooldown.Remaining(ref lastAdded, Clock.LocalNow, duration) : TimeSpan.Zero;

    public void AddLevel() => (level, lastAdded) = (Math.Min(level + 1, MaxLevel), Clock.LocalNow);

    public void Update()
    {
        if (TimeLeft == TimeSpan.Zero)
            level = 0;
    }
}
