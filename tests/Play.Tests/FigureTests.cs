using Engine.Desktop;

namespace Play.Tests;

/// <summary>The text files for figures and effects match each other. Check how figures look with ./play --figure-sheet.</summary>
public class FigureTests
{
    [Test]
    public void FiguresHaveAllBonesThatTheirMotionsMove()
    {
        foreach (FigureDefinition figure in FigureDefinition.All)
        {
            Skeleton skeleton = new Sculpture(figure, "").Skeleton;
            Assert.That(skeleton.Bones, Has.Count.LessThanOrEqualTo(FigurePainter.MaxBones), figure.Name);
            foreach (Clip clip in AnimationSet.Get(figure.Motions).Clips)
                foreach (int bone in clip.Bones)
                    Assert.That(skeleton.Find(Pose.BoneName(bone)), Is.Not.Negative,
                        $"{figure.Name} has no bone '{Pose.BoneName(bone)}', which the clip '{clip.Name}' moves.");
        }
    }

    [Test]
    public void HandsAreConnectedToTheBody()
    {
        foreach (FigureDefinition figure in FigureDefinition.All)
        {
            var sculpture = new Sculpture(figure, "");
            bool IsSolid(string bone, Vector3 point) => sculpture.Skeleton.Find(bone) is >= 0 and var number
                && sculpture.Pieces.Any(piece => piece.Distance(Vector3.Transform(point, sculpture.Skeleton.BindPose[number])) < 1);
            if (IsSolid("chest", new(0, 8, 0)))
                Assert.That(IsSolid("foreL", new(0, -6, 0)), $"{figure.Name} has no left forearm. Do the clothes lack sleeves?");
        }
    }

    [TestCase("man")]
    [TestCase("woman")]
    public void SkinHasNoHoles(string name)
    {
        Piece skin = new Sculpture(FigureDefinition.Find(name)!, "").Pieces[0];
        List<int> corners = new SurfaceNet(skin, skin.DetailSize).Indices;
        var edges = corners.Select((corner, i) => (from: corner, to: corners[i % 3 == 2 ? i - 2 : i + 1])).ToHashSet();
        Assert.That(edges.Where(edge => !edges.Contains((edge.to, edge.from))), Is.Empty, "These edges have a triangle on one side only.");
    }

    [Test]
    public void EffectsUseExistingSprites()
    {
        foreach (EffectStage stage in EffectDefinition.All.SelectMany(effect => effect.Stages))
            Assert.That(Sprites.Names, Does.Contain(stage.Sprite));
    }
}
