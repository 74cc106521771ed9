using Pell2;

namespace MinigameClicker;

/// <summary>
/// Cheats for testing. Available with the option "developer" after entering the code from <see cref="OnlineSettings"/> in the settings.
/// </summary>
public class ClickerCheatPanel : Component
{
    public InputField developerCodeField;
    public GameObject menuDevButtonGO;
    public Fader devPanelGO;

    static GameManager Road => GameManager.instance!;

    protected override void OnFirstFrame()
    {
        string code = OnlineSettings.Current.roadDeveloperCode;
        developerCodeField.gameObject.SetActive(Pell2.GameManager.isDeveloping && code != "");
        developerCodeField.Changed += text => menuDevButtonGO.SetActive(menuDevButtonGO.isActive || text == code);
    }

    public void MenuSwitchToDevPanel()
    {
        AudioManager.Click();
        devPanelGO.Appear();
    }

    public void DevAddCurrencies()
    {
        Road.EarnGold(1.12e308);
        Road.EarnRune(100_000);
        Road.EarnGem(1000);
        Road.EarnKeys(7);
    }

    public void DevUnlockAllMenu() => Road.featuresUnlockManager.UnlockAll();

    /// <summary>Marks the level as cleared, and goes to the next one.</summary>
    public void DevGoToTextLevel()
    {
        if (!Road.IsCurrentLevelCleared)
            Road.LevelClearedAtTheFirstTime();
        Road.GoToNextLevel();
    }

    public void DevSetGodMode()
    {
        foreach (Companion companion in Road.companions)
        {
            companion.level = 1000;
            companion.activatedSkills.AddRange(companion.skills.Except(companion.activatedSkills));
        }
        Road.EarnGold(1.12e70);
        Road.EarnRune(100_000);
        Road.EarnGem(100);
        Road.maximumLevelReached = Math.Max(30, Road.maximumLevelReached);
        for (int i = 0; i < 30; i++)
            Road.itemManager.AddItemToOwned(Road.itemManager.GetRandomItem());
        CompanionsPanel.instance!.InitCompanions();
        DevUnlockAllMenu();
    }

    /// <summary>Places all enemies side by side in front of the player, to compare them.</summary>
    public void DevSpawnAllEnemy()
    {
        Transform place = Road.GetCurrentEnemySpawnLocation().transform;
        for (int i = 0; i < Road.enemyPool1.Count; i++)
            Road.enemyPool1[i].Copy(position: place.position + place.right * 2 * (i - Road.enemyPool1.Count / 2)).transform.yaw = place.yaw;
    }

    /// <summary>A rebirth without life stones that also resets the totals of gold and runes.</summary>
    public void DevSetNewGameMode()
    {
        Road.rebirthManager.ResetProgress();
        (Road.allTimeGoldAmount, Road.allTimeRuneAmount) = (0, 0);
        Road.SaveGame();
        ResetGame();
    }

    public void ResetGame() => World.LoadScene(World.sceneName);

    public void DeleteSave()
    {
        SaveManager.Delete();
        ResetGame();
    }
}
