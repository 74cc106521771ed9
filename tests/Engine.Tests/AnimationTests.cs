namespace Engine.Tests;

/// <summary>Animation triggers and flags, and the events for which the game rules wait.</summary>
public class AnimationTests
{
    const float Frame = 0.05f;
    const string AttackEvent = "AttackAnimationReachTarget";
    Runtime game;
    Animator animator;
    List<LogLine> log;

    [SetUp]
    public void AddASkeleton()
    {
        game = new Runtime();
        log = [];
        Log.Written += log.Add;
        GameObject skeleton = new("skeleton");
        skeleton.Add(new Figure { body = "SkeletonWarrior" });
        animator = skeleton.Add(new Animator());
        game.Tree.Add(skeleton);
        Wait(0.3f);
    }

    [TearDown]
    public void StopListening() => Log.Written -= log.Add;

    void Wait(float seconds)
    {
        for (float waited = 0; waited < seconds - 0.001f; waited += Frame)
        {
            game.Step(Frame);
            game.EndFrame();
        }
    }

    [TestCase("SkeletonWarrior", "slash")]
    [TestCase("SkeletonArcherFire", "shoot")]   // figures use different clips
    public void AttackEventIsCalledExactlyOnce(string body, string clip)
    {
        int attackEvents = 0;
        animator.Get<Figure>()!.body = body;
        animator.Trigger("Attack01");
        animator.Expect(AttackEvent, () => attackEvents++);
        Wait(0.3f);
        Assert.That((animator.playing, attackEvents), Is.EqualTo((clip, 0)));
        Wait(10);
        Assert.That(attackEvents, Is.EqualTo(1));
        Assert.That(animator.playing, Is.EqualTo("idle"));
        Assert.That(log, Is.Empty);
    }

    [Test]
    public void HitAnimationWaitsForTheAttackEvent()
    {
        int attackEvents = 0;
        animator.Trigger("Attack01");
        animator.Expect(AttackEvent, () => attackEvents++);
        Wait(0.2f);
        animator.Trigger("Hit");
        Wait(0.5f);
        Assert.That((animator.playing, attackEvents), Is.EqualTo(("hit", 1)));
    }

    [Test]
    public void MissingAttackEventIsLoggedAndCalledAnyway()
    {
        int attackEvents = 0;
        animator.Trigger("Attack01");
        animator.rate = 0;
        animator.Expect(AttackEvent, () => attackEvents++, timeoutSeconds: 2);
        Wait(1.9f);
        Assert.That(attackEvents, Is.EqualTo(0));
        Wait(0.2f);
        Assert.That(attackEvents, Is.EqualTo(1));
        Assert.That(log.Single().Kind, Is.EqualTo(LogKind.Error));

        animator.rate = 1;   // the attack plays now, but its late event must have no effect
        Wait(2);
        Assert.That(attackEvents, Is.EqualTo(1));
    }

    [Test]
    public void RemovedFigureRaisesNoEvents()
    {
        animator.Trigger("Attack01");
        animator.Expect(AttackEvent, Assert.Fail);
        animator.gameObject.Remove();
        Wait(6);
        Assert.That(log, Is.Empty);
    }

    [Test]
    public void FlagsChooseTheLoopingAnimation()
    {
        int steps = 0;
        animator.EventReached += eventName => steps += eventName == "step" ? 1 : 0;
        animator.Set("Walk", true);
        Wait(3);
        Assert.That(animator.playing, Is.EqualTo("walk"));
        Assert.That(steps, Is.EqualTo(6).Within(1));
        animator.Set("Walk", false);
        Wait(0.1f);
        Assert.That(animator.playing, Is.EqualTo("idle"));
    }

    [Test]
    public void FeetStayOnTheGroundWhileOneClipFadesIntoAnother()
    {
        var pose = new Pose();
        animator.Trigger("Hit");
        for (int frame = 0; frame < 20; frame++)
        {
            Wait(Frame);
            animator.WriteTo(pose);
            Assert.That(pose.Standing, Is.EqualTo(1).Within(0.001));
        }
    }

    [Test]
    public void KnockedDownFigureLiesUntilIdleIsSet()
    {
        animator.Set("Idle", true);
        animator.Set("Idle", false);
        animator.Trigger("Knockdown");
        Wait(5);
        Assert.That((animator.playing, animator.progress), Is.EqualTo(("fall", 1f)));
        animator.Set("Idle", true);
        Wait(0.2f);
        Assert.That(animator.playing, Is.EqualTo("rise"));
        Wait(2);
        Assert.That(animator.playing, Is.EqualTo("idle"));
    }

    [Test]
    public void DeadFigureLiesAtOnceAndStaysDown()
    {
        animator.Play("Die01", 1);
        animator.Set("Walk", true);
        animator.Trigger("Hit");
        Wait(1);
        Assert.That((animator.playing, animator.progress), Is.EqualTo(("collapse", 1f)), "The clip must stop at its end.");
        var pose = new Pose();
        animator.WriteTo(pose);
        Assert.That(pose.Offset(Pose.BoneNumber("root")).Y, Is.LessThan(-0.3f), "The figure must lie on the ground.");
    }

    [Test]
    public void SecondHitContinuesFromTheCurrentPose()
    {
        Pose before = new(), after = new();
        animator.Trigger("Hit");
        Wait(0.2f);
        animator.Trigger("Hit");
        Wait(Frame);
        animator.WriteTo(before);
        animator.hitDirection = 60;
        animator.Trigger("Hit");
        game.Step(0.001f);
        animator.WriteTo(after);
        int chest = Pose.BoneNumber("chest");
        Assert.That(Vector3.Distance(after.Rotation(chest), before.Rotation(chest)), Is.LessThan(1), "The chest must not jump.");
        Assert.That(after.TiltDirection, Is.Zero.Within(1), "The figure must not suddenly lean to another side.");
    }

    [Test]
    public void FigureDoesNotTurnBackAfterRolling()
    {
        var pose = new Pose();
        animator.Trigger("Roll");
        Wait(Frame);
        while (animator.playing == "roll")
            Wait(Frame);
        animator.WriteTo(pose);
        Assert.That(pose.Rotation(Pose.BoneNumber("root")).X, Is.Zero.Within(1));
    }

    [Test]
    public void OpenedChestIsOpenAtOnceAndStaysOpen()
    {
        GameObject chest = new("chest"), lid = new("lid");
        lid.SetParent(chest);
        Animator chestAnimator = chest.Add(new Animator { motionsName = "chest" });
        game.Tree.Add(chest);
        chestAnimator.Play("open", 1);
        Assert.That(lid.transform.localAngles.X, Is.EqualTo(248));
        chestAnimator.Set("Open", true);
        Wait(Frame);
        Assert.That(lid.transform.localAngles.X, Is.EqualTo(248));
    }

    [Test]
    public void EveryMotionAndEffectCanBeRead()
    {
        foreach (string file in Directory.GetFiles(Content.Find("art/motions")))
            Assert.That(AnimationSet.Get(Path.GetFileNameWithoutExtension(file)).Clips, Is.Not.Empty);
        foreach (FigureDefinition figure in FigureDefinition.All)
            foreach (var (trigger, clip) in figure.Clips)
                Assert.That(AnimationSet.Get(figure.Motions).Find(clip), Is.Not.Null,
                    $"The motions of {figure.Name} have no clip '{clip}' for the trigger '{trigger}'.");
        Assert.That(EffectDefinition.All, Is.Not.Empty);
    }
}
