using Engine.Desktop;

namespace Play.Tests;

/// <summary>The text files for figures and effects match each other. Check how figures look with ./play --figure-sheet.</summary>
public class FigureTests
{
    [Test]
    public void FiguresHaveAllLimbsThatTheirMotionsMove()
    {
        foreach (FigureDefinition figure in FigureDefinition.All)
        {
            Skeleton skeleton = new Sculpture(figure, "").Skeleton;
            Assert.That(skeleton.Bones, Has.Count.LessThanOrEqualTo(FigurePainter.MostLimbs), figure.Name);
            foreach (Clip clip in AnimationSet.Get(figure.Motions).Clips)
                foreach (int bone in clip.Limbs)
                    Assert.That(skeleton.Find(Pose.LimbName(bone)), Is.Not.Negative,
                        $"{figure.Name} has no limb '{Pose.LimbName(bone)}', which the clip '{clip.Name}' moves.");
        }
    }

    [Test]
    public void EffectsUseExistingSprites()
    {
        foreach (EffectStage stage in EffectDefinition.All.SelectMany(effect => effect.Stages))
            Assert.That(Sprites.Names, Does.Contain(stage.Sprite));
    }
}
