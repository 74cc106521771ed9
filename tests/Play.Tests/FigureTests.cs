using Engine.Desktop;

namespace Play.Tests;

/// <summary>The text files for figures and effects match each other. Check how figures look with ./play --figure-sheet.</summary>
public class FigureTests
{
    [Test]
    public void FiguresHaveAllLimbsThatTheirMotionsMove()
    {
        foreach (FigureDefinition definition in FigureDefinition.All)
        {
            Skeleton skeleton = new Sculpture(definition, "").Skeleton;
            Assert.That(skeleton.Bones, Has.Count.LessThanOrEqualTo(FigurePainter.MaxBones), definition.Name);
            foreach (Clip clip in AnimationSet.Get(definition.Motions).Clips)
                foreach (int bone in clip.Bones)
                    Assert.That(skeleton.Find(Pose.BoneName(bone)), Is.Not.Negative,
                        $"{definition.Name} has no bone '{Pose.BoneName(bone)}', which the clip '{clip.Name}' moves.");
        }
    }

    [Test]
    public void EffectsUseExistingSprites()
    {
        foreach (EffectStage stage in EffectDefinition.All.SelectMany(look => look.Stages))
            Assert.That(Sprites.Names, Does.Contain(stage.Sprite));
    }
}
