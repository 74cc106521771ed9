namespace Game.Tests;

static class Fights
{
    public static EnemyCharacterData Enemy(CharacterPosition row = CharacterPosition.Front) => new()
    {
        enemyClass = EnemyClass.SkeletonWarrior,
        enemyRace = EnemyRace.Skeleton,
        characterPosition = row,
        strength = 50, dexterity = 10, intelligence = 50, constitution = 1000,
        enemyCharacterLearnedSkills = [new() { skillClassName = "EnemyWeaponAttack", skillLevel = 1 }],
        weaponDamages = [new() { damageMin = 10, damageMax = 20 }],
    };

    /// <summary>One hero against a number of enemies in the front row.</summary>
    public static Fight Against(int enemies) => Against(Enumerable.Range(0, enemies).Select(_ => Enemy()).ToArray());

    public static Fight Against(params EnemyCharacterData[] enemies)
    {
        var fight = new Fight(new PlayerManager { player1 = Heroes.AverageHero() }, enemies);
        fight.Begin();
        return fight;
    }
}
