namespace Pell2;

/// <summary>Saves and restores a running fight.</summary>
public partial class Fight
{
    /// <summary>The state of the rules. The caller adds the combat state, the enemy in the level and the loot seed.</summary>
    public CombatDataForSave GetCombatDataForSave()
    {
        IReadOnlyList<Character> turnOrder = GetParticipantsInOrder();
        for (int i = 0; i < turnOrder.Count; i++)
            turnOrder[i].orderAtFirstRoundAfterContinueFromSave = i + 1;
        return new()
        {
            currentRound = currentRound,
            participantsInOrderRoundIndex = currentRound,
            currentParticipantInActionIndex = currentParticipantInActionIndex,
            participantsCharacterData = participants.ConvertAll(character => character.GetCharacterData()),
            haveEffectsEnded = haveEffectsEnded,
        };
    }

    /// <summary>
    /// Replaces <see cref="Begin"/> for a saved fight, on a new fight of the same encounter. Also restores summoned characters. Enemies that a newer
    /// version has added to the encounter stay away, because the fight may already be won.
    /// </summary>
    public void Resume(CombatDataForSave saved)
    {
        int count = Math.Max(saved.participantsCharacterData.Count, party.GetCharacters().Count());
        if (participants.Count > count)
            participants.RemoveRange(count, participants.Count - count);
        foreach (CharacterData summoned in saved.participantsCharacterData.Skip(participants.Count).ToList())
            RestoreSummoned(summoned);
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
            RestorePosition(character, data.spawnPositionIndex);
        }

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
    void RestoreSummoned(CharacterData summoned)
    {
        if (participants.Select(summoner => summoner.enemyCharacterData?.summonCharacterDatas.FirstOrDefault()).FirstOrDefault(template =>
                template?.portrait == summoned.avatarImage) is { } template)
            AddEnemyParticipant(template);
        else if (summoned.avatarImage == SpiderImage)
        {
            Character spider = CreateSpider();
            spider.LoadData(summoned);
            Join(spider);
        }
    }

    void RestorePosition(Character enemy, int position)
    {
        if (position is < 1 or > 15)
        {
            TakePosition(enemy);
            return;
        }
        enemy.spawnPositionIndex = position;
        enemy.characterPosition = WeaponRange.GetCharacterPositionByIndex(position);
        if (!enemy.IsDead())
            spawnPositionsUsed.Add(position);
    }
}
