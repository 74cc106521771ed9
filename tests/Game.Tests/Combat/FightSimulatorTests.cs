namespace Game.Tests;

public class FightSimulatorTests
{
    /// <summary>Random skills in random rows: one side must always win in the end.</summary>
    [Test]
    public void EveryFightEnds()
    {
        BaseSkill[] enemySkills =
            [.. SkillManager.Catalogue.GetAllSkill().Where(skill => skill is not (WeaponAttack or Resurrect or EnemySummon))];
        Item.ItemType[] weapons = [Item.ItemType.Weapon, Item.ItemType.WeaponBow, Item.ItemType.WeaponWand];
        _ = new Runtime();   // without a level: in the first one, party members can't die
        int won = 0;
        for (int seed = 0; seed < 300; seed++)
        {
            GameRandom.Seed(seed);
            var party = new PlayerManager { player1 = Companions.Dravos() };
            party.AddPlayer2();
            party.AddPlayer4();
            foreach (Character member in party.GetCharacters())
                member.With(SlotId.WEAPON, Heroes.Weapon(GameRandom.Pick(weapons), 6, 12));

            var fight = new Fight(party, Enumerable.Range(0, GameRandom.Range(1, 6)).Select(_ => RandomEnemy()));
            fight.Begin(ambushedBy: GameRandom.Pick<CharacterType?>([null, CharacterType.Player, CharacterType.Enemy]));

            bool? hasWon = FightSimulator.Play(fight);
            Assert.That(hasWon, Is.Not.Null, $"The fight with seed {seed} doesn't end.");
            won += hasWon == true ? 1 : 0;
            fight.End();
        }
        Assert.That(won, Is.InRange(30, 290));

        EnemyCharacterData RandomEnemy()
        {
            EnemyCharacterData enemy = Fights.Enemy((CharacterPosition)GameRandom.Range(1, 4));
            enemy.constitution = 50;
            foreach (string skill in Enumerable.Range(0, 4).Select(_ => GameRandom.Pick(enemySkills).className).Distinct())
                if (skill != "EnemyWeaponAttack")
                    enemy.enemyCharacterLearnedSkills.Add(new() { skillClassName = skill, skillLevel = 1 });
            return enemy;
        }
    }
}
