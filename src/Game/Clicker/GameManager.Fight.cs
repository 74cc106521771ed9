namespace MinigameClicker;

// Taps and damage.
public partial class GameManager
{
    const double CriticalClickBasePercentage = 2;

    [NotSerialized] public Enemy? currentEnemy;

    IEnumerable<Companion> HiredCompanions => companions.Where(companion => companion.IsHired);
    IEnumerable<Skill> LearnedSkills => HiredCompanions.SelectMany(companion => companion.activatedSkills);

    /// <summary>Total bonus of all worn gear, in percent.</summary>
    double GetGearSum(Func<Item, double> bonus) => HiredCompanions.SelectMany(companion => companion.equippedItems).Sum(bonus);

    /// <summary>The companion who wears the item, or null.</summary>
    public Companion? IsItemEquippedAnywere(Item item) => companions.Find(companion => companion.IsItemEqupped(item));

    public double GetClickDamage() =>
        HiredCompanions.Sum(companion => companion.GetClickDamage())
            * ToMultiplier(spellManager.GetSum(spell => spell.clickDamageModifierPercentage) + gemShopManager.gemShopTapDamageModifier);

    public double GetDps() => companions.Sum(companion => companion.GetDamagePerSecond())
        * ToMultiplier(GetGearSum(item => item.globalDpsModifier)
            + spellManager.GetSum(spell => spell.dpsModifierInPercentage) + gemShopManager.gemShopGlobalDpsModifier
            + buildingManager.GetEffect(BuildingId.Warehouse));

    static double ToMultiplier(double percent) => 1 + percent / 100;

    public bool IsCriticalClick()
    {
        double bonusPercent = LearnedSkills.Sum(skill => (double)skill.criticalClickModifierPercentage)
            + GetGearSum(item => item.criticalClickChanceModifier) + spellManager.GetSum(spell => spell.criticalClickModifierPercentage);
        return CriticalClickBasePercentage * ToMultiplier(bonusPercent) * ToMultiplier(buildingManager.GetEffect(BuildingId.Church))
            > GameRandom.Range(1, 100);
    }

    /// <summary>Damage multiplier of a critical tap.</summary>
    public double GetCriticalClickFactor() => 2 * ToMultiplier(GetGearSum(item => item.criticalClickDamageModifier));

    /// <summary>Bound to the space key. Same as a tap, with the sparks at the enemy's chest.</summary>
    public void Strike_Click()
    {
        if (currentEnemy is { isDead: false } enemy)
        {
            Burst(tapParticleInScene, enemy.transform.position + enemy.transform.forward * 0.6f + new Vector3(0, 1.4f, 0));
            enemy.Clicked();
        }
    }

    /// <summary>Shows sparks at the pointer, slightly in front of the tapped object.</summary>
    public void ShowTap(Component component)
    {
        float distance = Vector3.Distance(mainCamera.transform.position, component.transform.position);
        Burst(tapParticleInScene, mainCamera.ScreenToWorld(Pointer.position, distance - 1));
    }

    /// <summary>Everything that a tap causes except the damage itself.</summary>
    public void EnemyHurtFromClick(double damage, bool isCritical)
    {
        const double GoldFractionOfCritical = 1 / 33.0;
        AudioManager.TapAttack();
        statsManager.IncreaseStat(StatsManager.TapDamageDealt, damage);
        dailyQuestManager.AddAmount(damage, DailyQuest.QuestType.DEAL_TAP_DAMAGE);
        dailyQuestManager.AddAmount(1, isCritical ? DailyQuest.QuestType.CLICK_CRITICAL_TIMES : DailyQuest.QuestType.CLICK_TIMES);
        if (isCritical)
        {
            double gold = Math.Max(1, GetGoldForEnemy(currentLevel) * GoldFractionOfCritical);
            EarnGold(gold);
            ShowGoldParticle(currentEnemy!.transform.position);
            floatingTexts.ShowGoldText(ToScientificString(gold), isCritical: true);
            AudioManager.GoldDrop();
        }
        floatingTexts.ShowDamage(ToScientificString(damage), isCritical);
    }

    public void EnemyDead(Enemy enemy)
    {
        AudioManager.GoldDrop();
        AudioManager.EnemyDead();
        statsManager.IncreaseStat(StatsManager.EnemyKilled, 1);
        if (CurrentType == EnemySpawnLocation.EnemyType.BOSS)
            statsManager.IncreaseStat(StatsManager.BossKilled, 1);
        if (CurrentType == EnemySpawnLocation.EnemyType.ELITE)
            statsManager.IncreaseStat(StatsManager.EliteKilled, 1);
        dailyQuestManager.CountKill(currentLevel, ClickerRules.IsBoss(CurrentType));

        double gold = GetGoldForEnemy(currentLevel);
        EarnGold(gold);
        ShowGoldParticle(enemy.spawnPosition.position);
        floatingTexts.ShowGoldText(ToScientificString(gold, noDecimalPlaces: true), isCritical: false);
        drops.EnemyDead();

        enemyKilledAtCurrentLevel++;
        if (enemyKilledAtCurrentLevel >= enemyAmountToKill && !IsCurrentLevelCleared)
            LevelClearedAtTheFirstTime();
        UpdateLevelsPanel();
        CallLater(SpawnNewEnemy, ClickerRules.DelayBetweenEnemySpawns);
    }
}
