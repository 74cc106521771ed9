using Engine.Desktop;

namespace Play.Tests;

/// <summary>Places and things are made by several threads, and not everything can be made.</summary>
public class BackgroundTests
{
    static List<LogLine> ErrorsIn(Action work)
    {
        var errors = new List<LogLine>();
        Log.Written += errors.Add;
        work();
        Log.Written -= errors.Add;
        return errors;
    }

    /// <summary>Nobody throws away what others still write into.</summary>
    [Test]
    public void WhoeverSharesWorkWaitsForTheOthersToo()
    {
        int atWork = 0, caller = Environment.CurrentManagedThreadId;
        Assert.That(() => OwnThreads.For(64, _ =>
        {
            if (Environment.CurrentManagedThreadId == caller)
            {
                SpinWait.SpinUntil(() => Volatile.Read(ref atWork) > 0);
                throw new InvalidOperationException("oops");
            }
            Interlocked.Increment(ref atWork);
            Thread.Sleep(20);
            Interlocked.Decrement(ref atWork);
        }), Throws.Exception);
        Assert.That(atWork, Is.Zero);
    }
}
