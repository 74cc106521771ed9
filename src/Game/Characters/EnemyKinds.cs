namespace Pell2;

// These values are saved as numbers: never reorder them.

public enum EnemyRace
{
    Ogre, Ork, Cultist, Reaper, UndeadMage, DemonGuard, NOT_EXISTS_YET, Elemental, Lizard, Skeleton, Mimic, Golem, Ghoul,
}

/// <summary>The names are also used for the portraits, and for the texts in the category "Enemy".</summary>
public enum EnemyClass
{
    OrkWarrior, OrkMage, CultistFire, CultistWater, ReaperWarrior, UndeadMageFire, UndeadMageWater, DemonGuardWarrior,
    ElementalFire, ElementalEarth, LizardRock, LizardThorny, SkeletonArcherWater, SkeletonArcherFire, SkeletonWarrior,
    SkeletonMage, Mimic, GolemStone, GhoulWarrior, GhoulMage, GhoulArcher, QuietElder,
}

public enum EnemyRank { Normal, Champion, Boss }
