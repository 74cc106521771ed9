namespace Game.Tests;

public class ProjectileTests
{
    Runtime game;
    Fight fight;
    GameObject skeleton;

    [SetUp]
    public void PlaceASkeleton()
    {
        game = new Runtime();
        GameRandom.Seed(1);
        fight = Fights.Against(2);
        skeleton = new GameObject("skeleton");
        skeleton.transform.position = new(0, 0, 12);
        GameObject view = new("view"), stage = new("stage");
        SkillEffectManager effects = stage.Add(new SkillEffectManager
        {
            combatCamera = view.transform,
            getSceneObject = character => character == fight.participants[1] ? skeleton : null,
        });
        game.Tree.Add([skeleton, view, stage]);
        fight.showSkill = effects.Show;
    }

    BaseSkill Throw()
    {
        BaseSkill fireball = Heroes.Skill("Fireball").For(fight.party.player1, fight.participants[1]);
        fireball.Preparing();
        fireball.Strike();
        return fireball;
    }

    void Wait(float seconds)
    {
        for (float waited = 0; waited < seconds; waited += 0.05f)
            game.Step(0.05f);
    }

    [Test]
    public void FireballDealsDamageWhenItArrives()
    {
        BaseSkill fireball = Throw();
        Wait(0.8f);
        Assert.That((fireball.isOver, fight.participants[1].IsHealingNeeded()), Is.EqualTo((false, false)));
        Wait(0.4f);
        Assert.That((fireball.isOver, fight.participants[1].IsHealingNeeded()), Is.EqualTo((true, true)));
        Assert.That(World.Find("Projectile"), Is.Null);
    }

    [Test]
    public void FireballFliesToTheMiddleOfTheBody()
    {
        GameObject hitBox = new("hitBox");
        hitBox.Add(new BoxCollider { centre = new(0, 2, 0) });
        game.Tree.Add(hitBox, skeleton);
        Throw();
        Wait(0.9f);
        Assert.That(World.Find("Projectile")!.transform.position.Y, Is.EqualTo(2).Within(0.3f));
    }

    [Test]
    public void FireballWithoutATargetEndsWithoutDamage()
    {
        BaseSkill fireball = Throw();
        Wait(0.3f);
        skeleton.Remove();
        Wait(0.1f);
        Assert.That((fireball.isOver, fight.participants[2].IsHealingNeeded()), Is.EqualTo((true, false)));
    }
}
