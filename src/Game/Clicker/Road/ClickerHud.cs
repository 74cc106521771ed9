namespace MinigameClicker;

/// <summary>The upper part of the screen: level, enemy and time limit.</summary>
public class ClickerHud : Component
{
    public Text levelText, enemyNameText, enemyHealthText, countdownText;
    public Button previousLevelButton, nextLevelButton;
    public GameObject nextLevelLockGO, nextLevelArrowGO, enemyNameAndHealthGO, countdownPanelGO, bossIconGO, eliteIconGO;
    public Bar enemyHealthBar;

    /// <summary>One marker for each enemy of a level.</summary>
    public List<Plate> killStones;

    // ---- The level ----

    public void ShowLevel(int level, bool isCleared, int kills, int killsNeeded)
    {
        levelText.text = Texts.Get("Minigame/LEVEL_X", level);
        previousLevelButton.gameObject.SetActive(level > 1);
        previousLevelButton.text = $"{level - 1}";
        nextLevelButton.isPressable = isCleared;
        nextLevelButton.text = isCleared ? $"{level + 1}" : "";
        nextLevelLockGO.SetActive(!isCleared);
        for (int i = 0; i < killStones.Count; i++)
        {
            killStones[i].gameObject.SetActive(killsNeeded > 1);   // bosses have a timer instead
            killStones[i].skin = isCleared || i < kills ? "action point" : "no point";
        }
    }

    /// <summary>Shows or hides the arrow to a level that was just unlocked.</summary>
    public void ShowNextLevelArrow(bool isVisible) => nextLevelArrowGO.SetActive(isVisible);

    // ---- The enemy ----

    public void ShowEnemy(Enemy enemy, EnemySpawnLocation.EnemyType type)
    {
        enemyNameText.text = Texts.Get($"Enemy/{enemy.name}");
        bossIconGO.SetActive(type == EnemySpawnLocation.EnemyType.BOSS);
        eliteIconGO.SetActive(type == EnemySpawnLocation.EnemyType.ELITE);
        enemyNameText.tint = type switch
        {
            EnemySpawnLocation.EnemyType.BOSS => Colour.Parse("FF7060"),
            EnemySpawnLocation.EnemyType.ELITE => Colour.Parse("F090F0"),
            _ => Colour.White,
        };
        countdownPanelGO.SetActive(Clicker.HasTimeLimit);
        ShowHealth(enemy);
        enemyNameAndHealthGO.SetActive(true);
    }

    public void HideEnemy()
    {
        enemyNameAndHealthGO.SetActive(false);
        countdownPanelGO.SetActive(false);
    }

    public void ShowHealth(Enemy enemy)
    {
        enemyHealthText.text = enemy.health == 0 ? Texts.Get("Minigame/DEAD")
            : GameManager.ToScientificString(Math.Ceiling(enemy.health), noDecimalPlaces: true);
        enemyHealthBar.SetImmediately((float)(enemy.health / enemy.maxHealth));
    }

    public void ShowTime(float seconds) =>
        countdownText.text = seconds > 0 ? Texts.Number(seconds, "F1") : "--";
}
