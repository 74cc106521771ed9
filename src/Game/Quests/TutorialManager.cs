namespace Pell2;

public class TutorialManager : Component
{
    /// <summary>Steps and features that this party has behind it. The names are those of the save files.</summary>
    public class TutorialData
    {
        public bool isMoveCompleted, isChestOpened, isChestCompleted, isWeaponDragCompleted, isSecretCompleted, isAmbushCompleted, isUseItemCompleted;
        public bool isRestCompleted, isRest2Completed;
        public bool isBattleCommonCompleted, isBattleDeathCompleted, isBattleEndTurnCompleted, isBattleEnemyInfoCompleted,
            isBattleNotEnoughApCompleted, isBattleSkillInfoCompleted, isBattleOthersInfoCompleted;
        public bool isCraftCompleted, isCraftSalvageCompleted, isCraftRunestoneCompleted, isCraftTierCompleted;
        public bool isSkillsCompleted, isMapCompleted, isNiceWorkCompleted, isMainMenuCloseCompleted;
        public bool isShopCompleted, isShopFirstOpenCompleted, isNpcServicesCompleted, isMapCompletionCompleted, isTrialCompleted,
            isBestiaryCompleted, isSeasonCompleted, isStorageChestCompleted, isEliteModeCompleted, isArenaCompleted, isMinigameClickerCompleted;
    }

    /// <summary>Here nobody in the party can miss or die.</summary>
    public static bool IsTutorialScene() => World.sceneName == "level1";
}
