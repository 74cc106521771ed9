namespace Engine.Desktop;

/// <summary>
/// Runs parallel work on dedicated threads instead of the thread pool, so that it doesn't delay small tasks and isn't delayed by them.
/// </summary>
static class DedicatedThreads
{
    public static Task<T> Run<T>(Func<T> work) => Task.Factory.StartNew(work, TaskCreationOptions.LongRunning);

    /// <summary>
    /// Returns true while the result of this thread's work isn't needed yet: half of the cores then stay free for the game. Called repeatedly,
    /// because the result may become urgent during the work.
    /// </summary>
    [ThreadStatic] public static Func<bool>? isLowPriority;

    /// <summary>True while the game waits for other work to finish. Work whose result isn't needed yet is then limited to one core.</summary>
    public static volatile bool isUrgentWorkWaiting;

    static int CoresFor(Func<bool>? isLowPriority) =>
        isLowPriority?.Invoke() != true ? Environment.ProcessorCount : isUrgentWorkWaiting ? 1 : Math.Max(1, Environment.ProcessorCount / 2);

    /// <summary>Calls the action for 0 to <paramref name="count"/> - 1 in parallel. Returns when all calls have finished or failed.</summary>
    public static void For(int count, Action<int> work)
    {
        Func<bool>? isLowPriorityHere = isLowPriority;
        int cores = Environment.ProcessorCount, batchSize = Math.Max(1, count / (cores * 16)), next = 0;
        void RunWorker(int worker)
        {
            const int SleepMilliseconds = 5;
            while (Volatile.Read(ref next) < count)
                if (worker >= CoresFor(isLowPriorityHere))
                    Thread.Sleep(SleepMilliseconds);
                else
                    for (int i = Interlocked.Add(ref next, batchSize) - batchSize, end = Math.Min(count, i + batchSize); i < end; i++)
                        work(i);
        }
        Task[] workers = [.. Enumerable.Range(1, Math.Clamp(count - 1, 0, cores - 1))
            .Select(worker => Task.Factory.StartNew(() => RunWorker(worker), TaskCreationOptions.LongRunning))];
        try
        {
            RunWorker(0);
        }
        finally
        {
            Task.WaitAll(workers);
        }
    }

    /// <summary>Applies the function to all items in parallel. The results are in the order of the items.</summary>
    public static TResult[] Make<TItem, TResult>(IReadOnlyList<TItem> items, Func<TItem, TResult> make)
    {
        var results = new TResult[items.Count];
        For(items.Count, i => results[i] = make(items[i]));
        return results;
    }
}
