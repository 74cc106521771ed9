using Engine.Desktop;

namespace Play.Tests;

/// <summary>The text files for figures and effects match each other. Check how figures look with ./play --figure-sheet.</summary>
public class FigureTests
{
    [Test]
    public void FiguresHaveAllLimbsThatTheirMotionsMove()
    {
        foreach (FigureDefinition body in FigureDefinition.All)
        {
            Skeleton skeleton = new Sculpture(body, "").Skeleton;
            Assert.That(skeleton.Bones, Has.Count.LessThanOrEqualTo(FigurePainter.MostLimbs), body.Name);
            foreach (Clip clip in AnimationSet.Get(body.Motions).Clips)
                foreach (int bone in clip.Limbs)
                    Assert.That(skeleton.Find(Pose.LimbName(bone)), Is.Not.Negative,
                        $"{body.Name} has no limb '{Pose.LimbName(bone)}', which the clip '{clip.Name}' moves.");
        }
    }

    [Test]
    public void EffectsUseExistingSprites()
    {
        foreach (EffectStage stage in EffectDefinition.All.SelectMany(look => look.Stages))
            Assert.That(Sprites.Names, Does.Contain(stage.Sprite));
    }
}
