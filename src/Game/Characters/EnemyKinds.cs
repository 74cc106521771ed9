namespace Pell2;

// Saves hold the numbers of these values: never reorder them.

public enum EnemyRace
{
    Ogre, Ork, Cultist, Reaper, UndeadMage, DemonGuard, NOT_EXISTS_YET, Elemental, Lizard, Skeleton, Mimic, Golem, Ghoul,
}

/// <summary>Also the name of the portrait, and of the text in the category "Enemy".</summary>
public enum EnemyClass
{
    OrkWarrior, OrkMage, CultistFire, CultistWater, ReaperWarrior, UndeadMageFire, UndeadMageWater, DemonGuardWarrior,
    ElementalFire, ElementalEarth, LizardRock, LizardThorny, SkeletonArcherWater, SkeletonArcherFire, SkeletonWarrior,
    SkeletonMage, Mimic, GolemStone, GhoulWarrior, GhoulMage, GhoulArcher,
}

public enum EnemyRank { Normal, Champion, Boss }
