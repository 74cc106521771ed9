namespace Pell2;

/// <summary>The party's progress on a page of the bestiary. Field names are the save format.</summary>
public class BestiaryElement
{
    public const int MaxPoints = 10, Effects = 3;

    public int id;
    public bool isUnlocked;
    public int effect1Amount, effect2Amount, effect3Amount;
    public bool isRewardClaimed;

    /// <param name="effect">1 to 3.</param>
    public int GetPoints(int effect) => effect switch { 1 => effect1Amount, 2 => effect2Amount, _ => effect3Amount };

    public void Add(int effect, int points)
    {
        switch (effect)
        {
            case 1: effect1Amount += points; break;
            case 2: effect2Amount += points; break;
            case 3: effect3Amount += points; break;
        }
    }

    public int GetAllPoints() => effect1Amount + effect2Amount + effect3Amount;
    public bool IsFull() => GetAllPoints() >= Effects * MaxPoints;
}
