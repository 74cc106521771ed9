namespace CardGame;

/// <summary>Positions of the cards in a hand, arranged as a fan, for each number of cards. Relative to the middle of the screen's edge.</summary>
static class HandLayout
{
    public readonly record struct Slot(float x, float y, float turn);

    static readonly Slot[][] playerSlots =
    [
        [new(0, 106, 0)],
        [new(-80, 106, 2), new(80, 106, -2)],
        [new(-160, 102, 3), new(0, 106, 0), new(160, 102, -3)],
        [new(-210, 98, 4), new(-70, 106, 2), new(70, 106, -2), new(210, 98, -4)],
        [new(-275, 98, 5), new(-135, 102, 2), new(0, 106, 0), new(135, 102, -2), new(275, 98, -5)],
        [new(-275, 98, 5), new(-165, 102, 3), new(-55, 104, 1), new(55, 104, -1), new(165, 102, -3), new(275, 98, -5)],
        [new(-270, 98, 5), new(-180, 102, 3), new(-90, 104, 1), new(0, 106, 0), new(90, 104, -1), new(180, 102, -3), new(270, 98, -5)],
        [new(-275, 98, 5), new(-195, 102, 3), new(-115, 104, 2), new(-35, 105, 1),
            new(45, 105, -1), new(125, 104, -2), new(205, 101, -3), new(285, 98, -5)],
    ];

    // From six cards on, they tilt in the same direction as the player's.
    static readonly Slot[][] enemySlots =
    [
        [new(0, -95, 0)],
        [new(-50, -95, -2), new(50, -95, 2)],
        [new(-70, -91, -3), new(0, -95, 0), new(70, -91, 3)],
        [new(-120, -87, -4), new(-40, -95, -2), new(40, -95, 2), new(120, -87, 4)],
        [new(-140, -87, -5), new(-70, -91, -2), new(0, -95, 0), new(70, -91, 2), new(140, -87, 5)],
        [new(-275, -87, 5), new(-165, -91, 3), new(-55, -93, 1), new(55, -93, -1), new(165, -91, -3), new(275, -87, -5)],
        [new(-270, -87, 5), new(-180, -91, 3), new(-90, -93, 1), new(0, -95, 0), new(90, -93, -1), new(180, -91, -3), new(270, -87, -5)],
        [new(-275, -87, 5), new(-195, -91, 3), new(-115, -93, 2), new(-35, -94, 1),
            new(45, -94, -1), new(125, -93, -2), new(205, -90, -3), new(285, -87, -5)],
    ];

    /// <summary>From left to right.</summary>
    public static Slot[] GetCardsPositionInHandForPlayer(int cards) => playerSlots[Math.Clamp(cards, 1, playerSlots.Length) - 1];
    public static Slot[] GetCardsPositionInHandForEnemy(int cards) => enemySlots[Math.Clamp(cards, 1, enemySlots.Length) - 1];
}
