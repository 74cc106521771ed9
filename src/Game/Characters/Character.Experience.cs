namespace Pell2;

/// <summary>Experience and levels.</summary>
public partial class Character
{
    /// <summary>Experience needed for each level: entry k belongs to level k + 1.</summary>
    public static readonly IReadOnlyList<int> xpForLevel = [0, 500, 1900, .. Enumerable.Range(3, 57).Select(k => 400 * k * k)];

    public static int GetMaxLevelXp() => xpForLevel[^1];

    /// <summary>Index of the first entry above the current experience, or the number of entries (60) if there is none.</summary>
    int NextLevelIndex()
    {
        int index = 0;
        while (index < xpForLevel.Count && xpForLevel[index] <= xp)
            index++;
        return index;
    }

    public int GetNextLevelXp() => xpForLevel[Math.Min(NextLevelIndex(), xpForLevel.Count - 1)];
    public int GetCurrentLevelXp() => xpForLevel[Math.Max(NextLevelIndex() - 1, 0)];
    public bool IsLevelUpNeeded() => NextLevelIndex() > level;

    public string GetNextLevelXpText() =>
        xp == GetMaxLevelXp() ? Texts.Get("UI/Level Cap") : Texts.Amount(GetNextLevelXp());

    public int GetXpAmountForKill() => IsEnemy ? xp : 0;

    /// <summary>Dead characters receive nothing.</summary>
    public void ReceiveXp(int receivedXp)
    {
        if (IsDead())
            return;
        float bonus = 0;
        foreach (Item meal in Meals())
            foreach (AdditionalAbility ability in meal.additionalAbilities)
                if (ability.additionalAbilityType == Item.AdditionalAbilityType.AddExperiencePercentage)
                    bonus += ability.value1;
        receivedXp += (int)MathF.Ceiling(bonus / 100 * receivedXp);
        receivedXp = Math.Min(receivedXp, GetMaxLevelXp() - xp);

        if (receivedXp > 0)
            CombatLog.Say("UI/XP_ON_KILL_PLAYER", Text.Escape(name), receivedXp);
        xp += receivedXp;
        onXpReceived?.Invoke();
    }

    /// <summary>Removes a part of the experience gained since the last level. The level can't be lost.</summary>
    public void RemoveXpAfterDeath() => xp -= (xp - GetCurrentLevelXp()) * XpLostOnDeath / 100;

    const int XpLostOnDeath = 20;   // percent
}
