namespace Engine.Tests;

public class RandomSequenceTests
{
    [Test]
    public void TheSequenceNeverChanges()   // save files contain seeds
    {
        var random = new RandomSequence(12345);
        var numbers = Enumerable.Range(0, 5).Select(_ => random.Range(0, 1000)).ToList();
        Assert.That(string.Join(" ", numbers), Is.EqualTo("498 458 538 984 490"));
    }

    [Test]
    public void RangesRespectTheirBounds()
    {
        var random = new RandomSequence(1);
        Assert.Multiple(() =>
        {
            Assert.That(Enumerable.Range(0, 1000).Select(_ => random.Range(2, 4)).Distinct(), Is.EquivalentTo(new[] { 2, 3 }));
            Assert.That(random.Range(7, 7), Is.EqualTo(7));
            Assert.That(random.Range(5, 3), Is.InRange(3, 4));
            Assert.That(random.Range(int.MinValue, int.MaxValue), Is.LessThan(int.MaxValue));
            Assert.That(random.Range(2f, 1f), Is.InRange(1f, 2f));
        });
    }

    [Test]
    public void SeededBlockDoesNotAffectOtherRandomNumbers()
    {
        GameRandom.Seed(5);
        int expected = GameRandom.Range(0, 1000000);
        GameRandom.Seed(5);
        using (GameRandom.Seeded(77))
            GameRandom.Range(0, 10);
        Assert.That(GameRandom.Range(0, 1000000), Is.EqualTo(expected));
    }
}
