namespace Engine;

public sealed class Tweens(FrameClock time)
{
    readonly List<Tween> running = [];

    /// <summary>While a <see cref="Tween.Then"/> callback runs: seconds since its tween ended. New tweens begin with this elapsed time.</summary>
    internal double headStart;

    internal Tween Add(Tween tween)
    {
        tween.elapsed = headStart;
        tween.startedInFrame = time.frame;
        running.Add(tween);
        return tween;
    }

    internal void Step()
    {
        for (int i = 0; i < running.Count; i++)
        {
            Tween tween = running[i];
            if (tween.isDone || tween.startedInFrame == time.frame)
                continue;
            if (tween.target is Removable { isRemoved: true } or Transform { gameObject.isRemoved: true })
            {
                tween.Stop();
                continue;
            }
            try
            {
                tween.Step(time.Delta(tween.isUnscaled));
            }
            catch (Exception error)
            {
                tween.Stop();
                Log.Error($"{tween.target}", error);
            }
        }
        running.RemoveAll(tween => tween.isDone);
    }

    internal void StopAll(Predicate<Tween> condition)
    {
        foreach (Tween tween in running)
            if (condition(tween))
                tween.Stop();
    }

    internal void CompleteAll(Predicate<Tween> condition)
    {
        foreach (Tween tween in running.FindAll(condition))
            tween.Complete();
    }

    internal bool IsMoving(object target) => running.Exists(tween => !tween.isDone && tween.target == target);

    /// <summary>True while a tween runs that will end.</summary>
    public bool isBusy => running.Exists(tween => !tween.isDone && !tween.isEndless && (tween.isUnscaled || !time.isStopped));
}
