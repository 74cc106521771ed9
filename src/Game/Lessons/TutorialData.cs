using System.Reflection;

namespace Pell2;

public partial class TutorialManager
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

        static readonly FieldInfo[] all = typeof(TutorialData).GetFields();

        /// <summary>By the name of a mark; the empty name is a mark that nobody sets.</summary>
        public bool this[string mark]
        {
            get => mark != "" && (bool)Field(mark).GetValue(this)!;
            set { if (mark != "") Field(mark).SetValue(this, value); }
        }

        static FieldInfo Field(string mark) => Array.Find(all, field => field.Name == mark) ?? throw new ArgumentException($"There is no mark '{mark}'.");

        /// <summary>Whoever begins an elite world needs no lessons. What was never found in any world stays news.</summary>
        public void SetAllCompleted()
        {
            foreach (FieldInfo mark in all)
                if (mark.Name is not (nameof(isArenaCompleted) or nameof(isMinigameClickerCompleted)))
                    mark.SetValue(this, true);
        }

        /// <summary>Whoever has left the chapel can rest, use a map and find a healer. What opens further on is still to be found.</summary>
        public void LeaveChapelBehind()
        {
            foreach (FieldInfo mark in all.TakeWhile(mark => mark.Name != nameof(isShopCompleted)))
                mark.SetValue(this, true);
            isMapCompletionCompleted = isNpcServicesCompleted = isStorageChestCompleted = true;
        }
    }
}
