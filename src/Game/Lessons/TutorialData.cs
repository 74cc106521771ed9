using System.Reflection;

namespace Pell2;

public partial class TutorialManager
{
    /// <summary>Lessons and features that the party has completed. Field names are part of the save format.</summary>
    public class TutorialData
    {
        // CompleteFirstLevel sets all flags of this group.
        public bool isMoveCompleted, isChestOpened, isChestCompleted, isWeaponDragCompleted, isSecretCompleted, isAmbushCompleted, isUseItemCompleted;
        public bool isRestCompleted, isRest2Completed;
        public bool isBattleCommonCompleted, isBattleDeathCompleted, isBattleEndTurnCompleted, isBattleEnemyInfoCompleted,
            isBattleNotEnoughApCompleted, isBattleSkillInfoCompleted, isBattleOthersInfoCompleted;
        public bool isCraftCompleted, isCraftSalvageCompleted, isCraftRunestoneCompleted, isCraftTierCompleted;
        public bool isSkillsCompleted, isMapCompleted, isNiceWorkCompleted, isMainMenuCloseCompleted;

        // Features that the party finds later. isShopCompleted must stay the first, because it ends the group above.
        public bool isShopCompleted, isShopFirstOpenCompleted, isNpcServicesCompleted, isMapCompletionCompleted, isTrialCompleted,
            isBestiaryCompleted, isSeasonCompleted, isStorageChestCompleted, isEliteModeCompleted, isArenaCompleted, isMinigameClickerCompleted;

        static readonly FieldInfo[] fields = typeof(TutorialData).GetFields();

        /// <summary>Access by field name. The empty name is always false.</summary>
        public bool this[string flag]
        {
            get => flag != "" && (bool)Field(flag).GetValue(this)!;
            set { if (flag != "") Field(flag).SetValue(this, value); }
        }

        static FieldInfo Field(string flag) => Array.Find(fields, field => field.Name == flag)
            ?? throw new ArgumentException($"TutorialData has no bool field '{flag}'.");

        /// <summary>For elite worlds, which have no lessons. Features that may not have been found in any world can still be announced.</summary>
        public void SetAllCompleted()
        {
            foreach (FieldInfo flag in fields)
                if (flag.Name is not (nameof(isArenaCompleted) or nameof(isMinigameClickerCompleted)))
                    flag.SetValue(this, true);
        }

        /// <summary>Unlocks resting, the map and healers for a party that starts after the first level. Later features stay locked.</summary>
        public void CompleteFirstLevel()
        {
            foreach (FieldInfo flag in fields.TakeWhile(flag => flag.Name != nameof(isShopCompleted)))
                flag.SetValue(this, true);
            isMapCompletionCompleted = isNpcServicesCompleted = isStorageChestCompleted = true;
        }
    }
}
