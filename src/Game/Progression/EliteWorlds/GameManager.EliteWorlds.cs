namespace Pell2;

// The ways between the normal world and its harder repetitions. The party, and all that it owns, comes along.
public partial class GameManager
{
    /// <summary>Whoever stands at the last gate of a world may go on to the next one.</summary>
    public void EliteModeUnlockedPlaceReached() => maxEliteModeLevel = Math.Max(maxEliteModeLevel, currentEliteModeLevel + 1);

    /// <summary>
    /// The party wakes up where it last stood in that world, or in its chapel. This one has to be saved before: it waits exactly as it is.
    /// </summary>
    public void EliteModeChanged(int tier)
    {
        SaveFile save = SaveManager.GetCurrentSaveFile()!;
        if (tier > 0 && save.Tier(tier) == null)
            save.eliteModeDatas.Add(new()
            {
                eliteModeTier = tier,
                lastTeleportedToLevel = SaveChecks.FirstLevel,
                specialVariableData = new() { isArcaneBoxFound = true, isDailyBossUnlocked = true },
            });
        isLevelChangingInProgress = true;
        ArriveIn(SaveChecks.ExistingScene(save.World(tier).currentLevelName), () => SceneLoadedAfterNewGameEliteModeChange(save),
            whenUnloaded: () => currentEliteModeLevel = save.currentEliteModeLevel = tier);   // what is built next asks for it
    }

    void SceneLoadedAfterNewGameEliteModeChange(SaveFile save)
    {
        EliteModeData world = save.World(currentEliteModeLevel);
        bool isFirstVisit = world.levelData.Count == 0;
        teleportRuneLevelName = save.teleportRuneLevelName = "";   // it lies in another world
        this.ReadFrom(world, save, sharedData);
        npcManager = new();
        npcManager.ReadFrom(world, save);
        tutorialData.SetAllCompleted();
        EnterWorld(save);
        SideQuestManagerUi.instance!.UpdateQuestTracker();
        if (isFirstVisit)
        {
            sideQuestManager.StartNewGameQuests();
            sideQuestManager.StartQuest(SideQuestManager.TheChapel);
            sideQuestManager.SetGoalToReached(SideQuestManager.TheChapel, goalId: 1);   // nobody has to be told how to hold a sword
            FloatingTextManager.Say("UI/ELITE_MODE_AWAKE", 5);
        }
        SaveManager.SavePell2();
    }
}
