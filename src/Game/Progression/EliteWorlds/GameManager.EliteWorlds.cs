namespace Pell2;

// Changes between the normal world and its harder versions. The party keeps everything that it owns.
public partial class GameManager
{
    /// <summary>Called at the last gate of a world: unlocks the next one.</summary>
    public void EliteModeUnlockedPlaceReached() => maxEliteModeLevel = Math.Max(maxEliteModeLevel, currentEliteModeLevel + 1);

    /// <summary>
    /// Moves the party to its last position in that world, or to the first level. The current world must be saved before, because it is restored from
    /// that save when the party returns.
    /// </summary>
    public void EliteModeChanged(int tier)
    {
        SaveFile save = SaveManager.GetCurrentSaveFile()!;
        if (tier > 0 && save.FindEliteData(tier) == null)
            save.eliteModeDatas.Add(new()
            {
                eliteModeTier = tier,
                lastTeleportedToLevel = LevelManager.FirstLevel,
                specialVariableData = new() { isArcaneBoxFound = true, isDailyBossUnlocked = true },
            });
        NeededItems.ReturnMissing(save);
        isLevelChangingInProgress = true;
        ArriveIn(SaveChecks.ExistingScene(save.GetWorldData(tier).currentLevelName), () => SceneLoadedAfterNewGameEliteModeChange(save),
            whenUnloaded: () => currentEliteModeLevel = save.currentEliteModeLevel = tier);   // the new scene reads it while it is created
    }

    void SceneLoadedAfterNewGameEliteModeChange(SaveFile save)
    {
        EliteModeData world = save.GetWorldData(currentEliteModeLevel);
        bool isFirstVisit = world.levelData.Count == 0;
        teleportRuneLevelName = save.teleportRuneLevelName = "";   // its position is in another world
        this.ReadFrom(world, save, sharedData);
        npcManager = new();
        npcManager.ReadFrom(world, save);
        tutorialData.SetAllCompleted();
        EnterWorld(save);
        AnnounceMailbox();
        SideQuestManagerUi.instance!.WorldChanged();
        if (isFirstVisit)
        {
            playerManager.ResurrectAllAfterDeath(100);   // the party wakes up in good health
            sideQuestManager.StartNewGameQuests();
            sideQuestManager.StartQuest(SideQuestManager.TheChapel);
            sideQuestManager.SetGoalToReached(SideQuestManager.TheChapel, goalId: 1);   // the first goal is part of the tutorial
            FloatingTextManager.Say("UI/ELITE_MODE_AWAKE", 5);
        }
        SaveManager.SavePell2();
    }
}
