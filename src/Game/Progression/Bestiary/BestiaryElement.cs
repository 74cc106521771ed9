namespace Pell2;

/// <summary>What the party has written on a page of the bestiary. The names are those of the save files.</summary>
public class BestiaryElement
{
    public const int MostPoints = 10, Effects = 3;

    public int id;
    public bool isUnlocked;
    public int effect1Amount, effect2Amount, effect3Amount;
    public bool isRewardClaimed;

    /// <summary>By the number of the effect, 1 to 3.</summary>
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
    public bool IsFull() => GetAllPoints() >= Effects * MostPoints;
}
