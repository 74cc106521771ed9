namespace Pell2;

/// <summary>The party: the hero and up to three companions. Members never leave the party; dead members keep their place.</summary>
public class PlayerManager
{
    public Character player1;
    public Character? player2;
    public Character? player3;
    public Character? player4;

    /// <summary>Called when a member has joined, or the party was loaded from a save.</summary>
    public event Action? onMembersChanged;
    public event Action<Character>? onJoined;

    /// <summary>Called when a character can reach a new level, with this level.</summary>
    public event Action<Character, int>? onLevelReached;

    public IEnumerable<Character> GetCharacters() => new[] { player1, player2, player3, player4 }.OfType<Character>();
    public List<Character> GetAliveCharacters() => GetCharacters().Where(character => !character.IsDead()).ToList();
    public int GetNumberOfDeadPlayers() => GetCharacters().Count(character => character.IsDead());
    public bool IsAnyPlayerDead() => GetNumberOfDeadPlayers() > 0;
    public int GetMaxPlayerLevel() => GetCharacters().Max(character => character.level);

    /// <summary>Health of the whole party in percent, rounded up.</summary>
    public int GetHpPercentageForStat() => (int)MathF.Ceiling(
        GetCharacters().Sum(character => character.health) / GetCharacters().Sum(character => character.GetMaxHp()) * 100);

    // ---- All members ----

    public void ResetCooldowns()
    {
        foreach (Character character in GetCharacters())
            character.ResetCooldowns();
    }

    public void ResurrectAllAfterDeath(int toHealthPercentage)
    {
        foreach (Character character in GetCharacters())
            character.Resurrect(toHealthPercentage);
    }

    /// <summary>
    /// For a game that was saved during a trial, which isn't continued: ends cooldowns and status effects, except those of meals. If all members are
    /// dead, it revives them, because they couldn't walk.
    /// </summary>
    public void EndUnfinishedFight()
    {
        foreach (Character character in GetCharacters())
            character.CombatEnds(isFirstEnd: false);
        ResetCooldowns();
        if (GetAliveCharacters().Count == 0)
            ResurrectAllAfterDeath(5);
    }

    /// <summary>Reduces the health of each member to at most 5 %.</summary>
    public void SetHealthAfterRetreat()
    {
        foreach (Character character in GetCharacters())
            character.DecreaseHealTo(5);
    }

    public void RemoveXpFromAllPlayersAfterDeath()
    {
        foreach (Character character in GetCharacters())
            character.RemoveXpAfterDeath();
    }

    /// <summary>Each member receives the full amount. Shows only one message if several members reach a new level.</summary>
    public void GiveXpToAllPlayers(int amount)
    {
        Character? characterWithNewLevel = null;
        foreach (Character character in GetCharacters())
        {
            bool wasLevelUpNeeded = character.IsLevelUpNeeded();
            character.ReceiveXp(amount);
            if (!wasLevelUpNeeded && character.IsLevelUpNeeded())
                characterWithNewLevel = character;
        }
        if (characterWithNewLevel != null)
            onLevelReached?.Invoke(characterWithNewLevel, characterWithNewLevel.level + 1);
    }

    // ---- Targets of enemies ----

    /// <summary>Sometimes, all enemies focus on one member for several attacks.</summary>
    Character? enemyAttackFocusingOnOnePlayer;
    int enemyAttackFocusingOnOnePlayerAmountOfAttacks;

    public Character GetRandomAlivePlayerForEnemyAttack()
    {
        CheckForFocusedPlayer();
        return enemyAttackFocusingOnOnePlayer ?? GameRandom.Pick(GetAliveCharacters());
    }

    void CheckForFocusedPlayer()
    {
        enemyAttackFocusingOnOnePlayerAmountOfAttacks--;
        if (enemyAttackFocusingOnOnePlayer?.IsDead() == false && enemyAttackFocusingOnOnePlayerAmountOfAttacks > 0)
            return;
        List<Character> alive = GetAliveCharacters();
        if (GameRandom.Range(0, 100) < 3)
            Focus(alive.MinBy(character => character.GetHp()), GameRandom.Range(4, 7));
        else if (GameRandom.Range(0, 100) <= 5)
            Focus(GameRandom.Pick(alive), GameRandom.Range(4, 8));
        else
            Focus(null, 0);
    }

    void Focus(Character? character, int attacks) =>
        (enemyAttackFocusingOnOnePlayer, enemyAttackFocusingOnOnePlayerAmountOfAttacks) = (character, attacks);

    // ---- New members ----

    public void AddPlayer2() => Join(ref player2, Companions.Aldern);
    public void AddPlayer3() => Join(ref player3, Companions.Dravos);
    public void AddPlayer4() => Join(ref player4, Companions.Lyra);

    /// <summary>Has no effect in elite worlds, where companions can't join.</summary>
    void Join(ref Character? slot, Func<Character> create)
    {
        if (GameManager.instance?.currentEliteModeLevel >= 1)
            return;
        slot = create();
        SetCharacterNpcType();
        onMembersChanged?.Invoke();
        onJoined?.Invoke(slot);
    }

    /// <summary>Identifies the members by their place in the party.</summary>
    public void SetCharacterNpcType()
    {
        player1.characterNpcType = CharacterNpcType.Player;
        if (player2 != null)
            player2.characterNpcType = CharacterNpcType.FirstFriend;
        if (player3 != null)
            player3.characterNpcType = CharacterNpcType.SecondFriend;
        if (player4 != null)
            player4.characterNpcType = CharacterNpcType.ThirdFriend;
    }

    // ---- Saves ----

    /// <summary>Data of the member at place 1 to 4, or null.</summary>
    public CharacterData? GetCharacterData(int slotIndex) => (slotIndex switch
    {
        1 => player1,
        2 => player2,
        3 => player3,
        4 => player4,
        _ => null,
    })?.GetCharacterData();

    /// <summary>Members without data don't change.</summary>
    public void LoadDataFromSave(
        CharacterData player1Data, CharacterData? player2Data, CharacterData? player3Data, CharacterData? player4Data)
    {
        player1 = Load(player1Data)!;
        player2 = Load(player2Data) ?? player2;
        player3 = Load(player3Data) ?? player3;
        player4 = Load(player4Data) ?? player4;
        SetCharacterNpcType();
        onMembersChanged?.Invoke();
    }

    static Character? Load(CharacterData? data)
    {
        if (data == null)
            return null;
        var character = new Character();
        character.LoadData(data);
        return character;
    }
}
