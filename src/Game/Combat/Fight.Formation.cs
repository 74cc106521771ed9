namespace Pell2;

/// <summary>Where enemies stand: points 1 to 5 in front, 6 to 10 in the middle, 11 to 15 at the back.</summary>
public partial class Fight
{
    readonly List<int> spawnPositionsUsed = [];

    /// <summary>Everybody of the same side in the same row, the target and the dead included.</summary>
    public List<Character> GetCharactersInSameLine(Character target) => participants.FindAll(other =>
        other.characterPosition == target.characterPosition && other.characterType == target.characterType);

    /// <summary>Small groups stand so that nobody hides behind another.</summary>
    int FindFreePoint(CharacterPosition row)
    {
        int inFront = CountEnemies(CharacterPosition.Front);
        int[] points = row switch
        {
            CharacterPosition.Front => inFront == 2 && CountEnemies(CharacterPosition.Back) != 2 ? [2, 4, 3, 1, 5] : [3, 5, 1, 4, 2],
            CharacterPosition.Middle => inFront == 2 && CountEnemies(CharacterPosition.Middle) == 1 ? [8, 7, 9, 10, 6] : [7, 9, 10, 8, 6],
            CharacterPosition.Back => [13, 12, 14, 11, 15],
            _ => [],
        };
        return points.Where(point => !spawnPositionsUsed.Contains(point)).OrderBy(IsShoulderToShoulder).FirstOrDefault();
    }

    /// <summary>These points are for different groups: two figures who stood on both would stand in each other.</summary>
    bool IsShoulderToShoulder(int point) => spawnPositionsUsed.Contains(point switch { 2 => 3, 3 => 2, 6 => 7, 7 => 6, _ => 0 });

    int CountEnemies(CharacterPosition row) => participants.Count(other => other.IsEnemy && other.characterPosition == row);

    /// <summary>In a full row the last one has to squeeze in.</summary>
    void TakePoint(Character enemy)
    {
        int point = FindFreePoint(enemy.characterPosition);
        enemy.spawnPositionIndex = point == 0 ? 5 : point;
        if (point != 0)
            spawnPositionsUsed.Add(point);
    }

    public bool MoveForward(Character character) => Move(character, character.MoveForwardOneRow, character.characterPosition - 1);
    public bool MoveBack(Character character) => Move(character, character.MoveBackOneRow, character.characterPosition + 1);

    /// <summary>An enemy needs a free point in the next row; at the end of the formation it steps aside.</summary>
    bool Move(Character character, Action changeRow, CharacterPosition nextRow)
    {
        if (character.IsEnemy)
        {
            int point = FindFreePoint((CharacterPosition)Math.Clamp((int)nextRow, (int)CharacterPosition.Front, (int)CharacterPosition.Back));
            if (point == 0)
                return false;
            spawnPositionsUsed.Remove(character.spawnPositionIndex);
            spawnPositionsUsed.Add(point);
            character.spawnPositionIndex = point;
        }
        changeRow();
        return true;
    }
}
