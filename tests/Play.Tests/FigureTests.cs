using Engine.Desktop;

namespace Play.Tests;

/// <summary>The art texts fit together. What figures look like is judged by eye: ./play --figure-sheet.</summary>
public class FigureTests
{
    [Test]
    public void FiguresHaveAllThatTheirTextsName()
    {
        foreach (FigureBody body in FigureBody.All)
        {
            Rig rig = new Sculpture(body, "").Rig;
            Assert.That(rig.Limbs, Has.Count.LessThanOrEqualTo(FigurePainter.MostLimbs), body.Name);
            foreach (Clip clip in Motions.Get(body.Motions).Clips)
                foreach (int limb in clip.Limbs)
                    Assert.That(rig.Find(Pose.LimbName(limb)), Is.Not.Negative, $"{body.Name}: '{clip.Name}' moves '{Pose.LimbName(limb)}'");
        }
    }

    [Test]
    public void EffectsAreMadeOfKnownParticles()
    {
        foreach (EffectStage stage in EffectLook.All.SelectMany(look => look.Stages))
            Assert.That(Sprites.Names, Does.Contain(stage.Sprite));
    }
}
