using System.Reflection;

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

        /// <summary>Whoever begins an elite world needs no lessons. What was never found in any world stays news.</summary>
        public void SetAllCompleted()
        {
            foreach (FieldInfo step in GetType().GetFields())
                if (step.Name is not (nameof(isArenaCompleted) or nameof(isMinigameClickerCompleted)))
                    step.SetValue(this, true);
        }
    }

    // ---- New features ----

    /// <summary>For the first gems that somebody finds, or has found before there was a shop. A dot shows the way through the menu.</summary>
    public static void ShowShopUnlocked(int gemsFound = 0)
    {
        Game.isShopUnlocked = true;
        if (Game.tutorialData.isShopCompleted)
            return;
        Announce("UI/MENU_STORE2", "UI/ShopUnlockedDesc", ref Game.tutorialData.isShopCompleted,
            gemsFound > 0 ? Texts.Get("UI/You found x gems!", gemsFound) + "\n\n" : "");
        IapPanelManagerUi.instance!.shopEntry.ShowNews(true);
    }

    /// <summary>At the ranger's board. Whoever missed it in one world finds it in the next, where all lessons count as learnt.</summary>
    public static void ShowSeasonsUnlocked()
    {
        if (Game.isSeasonUnlocked && Game.tutorialData.isSeasonCompleted)
            return;
        Game.isSeasonUnlocked = true;
        SeasonsManagerUi.instance!.CheckForNewSeason(isPopupNeeded: false);
        Announce("UI/FEATURE_SEASONS", "TutorialSign/SeasonsUnlockedDesc", ref Game.tutorialData.isSeasonCompleted);
    }

    /// <summary>Whoever takes the book about one's enemies.</summary>
    public static void ShowBestiaryUnlocked() =>
        Announce("UI/MENU_BESTIARY", "TutorialSign/BestiaryUnlockedDesc", ref Game.tutorialData.isBestiaryCompleted);

    /// <summary>At the stone that leads to the arena.</summary>
    public static void ShowTrialUnlocked()
    {
        if (Game.tutorialData.isTrialCompleted)
            TrialsManager.instance!.OpenPanel();
        else
            Announce("UI/MENU_TRIAL", "TutorialSign/TrialUnlockedDesc", ref Game.tutorialData.isTrialCompleted);
    }

    /// <summary>At the statue on the saddle.</summary>
    public static void ShowEliteModeUnlocked()
    {
        Game.EliteModeUnlockedPlaceReached();
        if (Game.tutorialData.isEliteModeCompleted)
            EliteModeManagerUi.instance!.Open_Click();
        else
            Announce("UI/FEATURE_ELITE_MODE", "TutorialSign/EliteModeUnlockedDesc", ref Game.tutorialData.isEliteModeCompleted);
    }

    static void Announce(string feature, string description, ref bool isKnown, string before = "")
    {
        isKnown = true;
        AudioManager2.CombatWin();
        GuiManager.instance!.ShowOverlayInfoWithBg($"{before}<b>{Texts.Get("UI/NEW_FEATURE_UNLOCKED")}: {Texts.Get(feature)}</b>\n\n{Texts.Get(description)}");
    }

    /// <summary>Here nobody in the party can miss or die.</summary>
    public static bool IsTutorialScene() => World.sceneName == "level1";
}
