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
        Clicker.EarnGold(1.12e308);
        Clicker.EarnRune(100_000);
        Clicker.EarnGem(1000);
        Clicker.EarnKeys(7);
    }

    public void DevUnlockAllMenu() => Clicker.featuresUnlockManager.UnlockAll();

    /// <summary>Marks the level as cleared, and goes to the next one.</summary>
    public void DevGoToTextLevel()
    {
        if (!Clicker.IsCurrentLevelCleared)
            Clicker.LevelClearedAtTheFirstTime();
        Clicker.GoToNextLevel();
    }

    public void DevSetGodMode()
    {
        foreach (Companion companion in Clicker.companions)
        {
            companion.level = 1000;
            companion.activatedSkills.AddRange(companion.skills.Except(companion.activatedSkills));
        }
        Clicker.EarnGold(1.12e70);
        Clicker.EarnRune(100_000);
        Clicker.EarnGem(100);
        Clicker.maximumLevelReached = Math.Max(30, Clicker.maximumLevelReached);
        for (int i = 0; i < 30; i++)
            Clicker.itemManager.AddItemToOwned(Clicker.itemManager.GetRandomItem());
        CompanionsPanel.instance!.InitCompanions();
        DevUnlockAllMenu();
    }

    /// <summary>Places all enemies side by side in front of the player, to compare them.</summary>
    public void DevSpawnAllEnemy()
    {
        Transform location = Clicker.GetCurrentEnemySpawnLocation().transform;
        for (int i = 0; i < Clicker.enemyPool1.Count; i++)
            Clicker.enemyPool1[i].Copy(position: location.position + location.right * 2 * (i - Clicker.enemyPool1.Count / 2))
                .transform.yaw = location.yaw;
    }

    /// <summary>A rebirth without life stones that also resets the totals of gold and runes.</summary>
    public void DevSetNewGameMode()
    {
        Clicker.rebirthManager.ResetProgress();
        (Clicker.allTimeGoldAmount, Clicker.allTimeRuneAmount) = (0, 0);
        Clicker.SaveGame();
        ResetGame();
    }

    public void ResetGame() => World.LoadScene(World.sceneName);

    public void DeleteSave()
    {
        SaveManager.Delete();
        ResetGame();
    }
}
