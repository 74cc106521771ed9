namespace Pell2;

/// <summary>Positions of enemies: 1 to 5 in the front row, 6 to 10 in the middle, 11 to 15 at the back.</summary>
public partial class Fight
{
    readonly List<int> spawnPositionsUsed = [];

    /// <summary>All characters of the same side and row as the target, including the target and the dead.</summary>
    public List<Character> GetCharactersInSameLine(Character target) => participants.FindAll(other =>
        other.characterPosition == target.characterPosition && other.characterType == target.characterType);

    /// <summary>Chooses positions at which the enemies of small groups don't hide each other.</summary>
    int FindFreePosition(CharacterPosition row)
    {
        int frontCount = CountEnemies(CharacterPosition.Front);
        int[] positions = row switch
        {
            CharacterPosition.Front => frontCount == 2 && CountEnemies(CharacterPosition.Back) != 2 ? [2, 4, 3, 1, 5] : [3, 5, 1, 4, 2],
            CharacterPosition.Middle => frontCount == 2 && CountEnemies(CharacterPosition.Middle) == 1 ? [8, 7, 9, 10, 6] : [7, 9, 10, 8, 6],
            CharacterPosition.Back => [13, 12, 14, 11, 15],
            _ => [],
        };
        return positions.Where(position => !spawnPositionsUsed.Contains(position)).OrderBy(WouldOverlap).FirstOrDefault();
    }

    /// <summary>Positions 2 and 3, and 6 and 7, are so close to each other that two figures would overlap.</summary>
    bool WouldOverlap(int position) => spawnPositionsUsed.Contains(position switch { 2 => 3, 3 => 2, 6 => 7, 7 => 6, _ => 0 });

    int CountEnemies(CharacterPosition row) => participants.Count(other => other.IsEnemy && other.characterPosition == row);

    /// <summary>In a full row, the enemy shares position 5.</summary>
    void TakePosition(Character enemy)
    {
        int position = FindFreePosition(enemy.characterPosition);
        enemy.spawnPositionIndex = position == 0 ? 5 : position;
        if (position != 0)
            spawnPositionsUsed.Add(position);
    }

    public bool MoveForward(Character character) => Move(character, character.MoveForwardOneRow, character.characterPosition - 1);
    public bool MoveBack(Character character) => Move(character, character.MoveBackOneRow, character.characterPosition + 1);

    /// <summary>An enemy needs a free position in the next row. In the first or last row, it moves sideways.</summary>
    bool Move(Character character, Action changeRow, CharacterPosition nextRow)
    {
        if (character.IsEnemy)
        {
            int position = FindFreePosition((CharacterPosition)Math.Clamp((int)nextRow, (int)CharacterPosition.Front, (int)CharacterPosition.Back));
            if (position == 0)
                return false;
            spawnPositionsUsed.Remove(character.spawnPositionIndex);
            spawnPositionsUsed.Add(position);
            character.spawnPositionIndex = position;
        }
        changeRow();
        return true;
    }
}
