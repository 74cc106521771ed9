namespace Pell2;

/// <summary>Saves and restores a running fight.</summary>
public partial class Fight
{
    /// <summary>The state of the rules. The caller adds the combat state, the enemy in the level and the loot seed.</summary>
    public CombatDataForSave GetCombatDataForSave()
    {
        IReadOnlyList<Character> turns = GetParticipantsInOrder();
        for (int i = 0; i < turns.Count; i++)
            turns[i].orderAtFirstRoundAfterContinueFromSave = i + 1;
        return new()
        {
            currentRound = currentRound,
            participantsInOrderRoundIndex = currentRound,
            currentParticipantInActionIndex = currentParticipantInActionIndex,
            participantsCharacterData = participants.ConvertAll(character => character.GetCharacterData()),
            haveEffectsEnded = haveEffectsEnded,
        };
    }

    /// <summary>Replaces <see cref="Begin"/> for a saved fight, on a new fight of the same encounter. Also restores summoned characters.</summary>
    public void Resume(CombatDataForSave saved)
    {
        foreach (CharacterData called in saved.participantsCharacterData.Skip(participants.Count).ToList())
            JoinAgain(called);
        foreach (var (character, data) in participants.Zip(saved.participantsCharacterData))
        {
            character.orderAtFirstRoundAfterContinueFromSave = data.orderAtFirstRoundAfterContinueFromSave;
            if (!character.IsEnemy)
                continue;
            character.constitution = data.constitution;   // was randomized when the fight began
            character.activeStatusEffects = [.. data.activeStatusEffects];
            character.health = Math.Min(data.health, character.GetMaxHp());   // after the effects, which can raise the maximum
            character.skillCooldowns = new(data.skillCooldowns);
            character.actionPoints = data.actionPoints;
            StandAgain(character, data.spawnPositionIndex);
        }
        foreach (Character character in participants.Where(character => character.IsEnemy && character.spawnPositionIndex == -1))
            TakePoint(character);   // enemies that a newer version has added to the encounter

        haveEffectsEnded = saved.haveEffectsEnded || saved.combatState == CombatManagerUi.CombatState.End;   // older saves only have the state
        currentRound = Math.Max(1, saved.currentRound);
        participantsInOrderForTheCurrentRound = participants.OrderBy(character => character.orderAtFirstRoundAfterContinueFromSave).ToList();
        isOver = GetLiving(CharacterType.Enemy).Count == 0 || GetLiving(CharacterType.Player).Count == 0;
        int next = participantsInOrderForTheCurrentRound.FindIndex(
            character => character.orderAtFirstRoundAfterContinueFromSave > saved.currentParticipantInActionIndex);
        currentParticipantInActionIndex = Math.Max(0, next);
        if (next < 0 && !isOver)
            BeginNextRound();
    }

    /// <summary>Saves contain neither the side nor the summoner of a character, so it's identified by its portrait.</summary>
    void JoinAgain(CharacterData called)
    {
        if (participants.Select(caller => caller.enemyCharacterData?.summonCharacterDatas.FirstOrDefault()).FirstOrDefault(helper =>
                helper?.portrait == called.avatarImage) is { } template)
            AddEnemyParticipant(template);
        else if (called.avatarImage == SpiderImage)
        {
            Character spider = CreateSpider();
            spider.LoadData(called);
            Join(spider);
        }
    }

    void StandAgain(Character enemy, int point)
    {
        if (point is < 1 or > 15)
        {
            TakePoint(enemy);
            return;
        }
        enemy.spawnPositionIndex = point;
        enemy.characterPosition = WeaponRange.GetCharacterPositionByIndex(point);
        if (!enemy.IsDead())
            spawnPositionsUsed.Add(point);
    }
}
