namespace Engine.Desktop;

/// <summary>
/// Work on all cores that doesn't line up with the small tasks of others: neither holds up the other.
/// </summary>
static class OwnThreads
{
    public static Task<T> Run<T>(Func<T> work) => Task.Factory.StartNew(work, TaskCreationOptions.LongRunning);

    /// <summary>
    /// Whether nobody misses yet what this thread does. Then half of the cores stay free for those who play. It is asked again and again:
    /// what was begun for later may be wanted before it's done.
    /// </summary>
    [ThreadStatic] public static Func<bool>? isForLater;

    /// <summary>Somebody can't go on until something else is done. What is for later holds back.</summary>
    public static volatile bool isSomebodyWaiting;

    static int CoresFor(Func<bool>? isForLater) =>
        isForLater?.Invoke() != true ? Environment.ProcessorCount : isSomebodyWaiting ? 1 : Math.Max(1, Environment.ProcessorCount / 2);

    /// <summary>Calls the work for all numbers below the count, and returns when all is done, or has failed.</summary>
    public static void For(int count, Action<int> work)
    {
        Func<bool>? isMineForLater = isForLater;
        int cores = Environment.ProcessorCount, portion = Math.Max(1, count / (cores * 16)), next = 0;
        void Help(int helper)
        {
            const int Nap = 5;
            while (Volatile.Read(ref next) < count)
                if (helper >= CoresFor(isMineForLater))
                    Thread.Sleep(Nap);
                else
                    for (int i = Interlocked.Add(ref next, portion) - portion, end = Math.Min(count, i + portion); i < end; i++)
                        work(i);
        }
        Task[] helpers = [.. Enumerable.Range(1, Math.Clamp(count - 1, 0, cores - 1)).Select(helper => Task.Factory.StartNew(() => Help(helper), TaskCreationOptions.LongRunning))];
        try
        {
            Help(0);
        }
        finally
        {
            Task.WaitAll(helpers);
        }
    }

    /// <summary>What the function makes of all the items, in their order.</summary>
    public static TResult[] Make<TItem, TResult>(IReadOnlyList<TItem> items, Func<TItem, TResult> make)
    {
        var results = new TResult[items.Count];
        For(items.Count, i => results[i] = make(items[i]));
        return results;
    }
}
