namespace Pell2;

/// <summary>Animation and sound of forging: three hammer blows, then the result is highlighted.</summary>
public class Anvil : Component
{
    const int Blows = 3;
    const float SecondsBetweenBlows = 0.3f, LiftSeconds = 0.2f, FallSeconds = 0.1f, LiftedAngle = 25, FallenAngle = -45;

    public Widget hammer, forgePage;
    public Sparks sparks;
    public Shade heat;
    public Bar progressBar;
    public Template MeltingItem;

    public bool isBusy => animation is { isDone: false };

    Coroutine? animation;

    /// <summary>Moves the items to the slot of the result. <paramref name="whenDone"/> is called after the last blow.</summary>
    public void Forge(IEnumerable<Slot> inputs, Slot target, Action whenDone) => animation = StartCoroutine(RunAnimation(inputs, target, whenDone));

    IEnumerator<Wait?> RunAnimation(IEnumerable<Slot> inputs, Slot target, Action whenDone)
    {
        AudioManager2.ForgeStart();
        MoveTo(target);
        foreach (Slot input in inputs.Where(input => !input.isEmpty))
            Melt(input, target);
        progressBar.gameObject.SetActive(true);
        progressBar.SetImmediately(0);
        Tween.Value(this, () => progressBar.value, progressBar.SetImmediately, 1, Blows * SecondsBetweenBlows).With(Ease.Linear).Unscaled();
        heat.TintTo(heat.tint.WithAlpha(0.9f), Blows * SecondsBetweenBlows).Unscaled();
        hammer.gameObject.SetActive(true);
        for (int blow = 1; blow <= Blows; blow++)
        {
            hammer.TurnTo(LiftedAngle, LiftSeconds).Unscaled().Then(() => hammer.TurnTo(FallenAngle, FallSeconds).With(Ease.QuadIn).Unscaled());
            yield return Wait.UnscaledSeconds(SecondsBetweenBlows);
            Hit(30 * blow);
        }
        HideHammer();
        sparks.EmitSteam(9);
        whenDone();
        Shine(target);
    }

    void HideHammer()
    {
        hammer.gameObject.SetActive(false);
        progressBar.gameObject.SetActive(false);
        heat.TintTo(heat.tint.WithAlpha(0.3f), 1.2f).Unscaled();
    }

    /// <summary>Cancels forging without a result.</summary>
    public void Stop()
    {
        animation?.Stop();
        HideHammer();
    }

    void Melt(Slot input, Slot target)
    {
        Picture meltingItem = MeltingItem.Copy<Picture>(gameObject);
        meltingItem.sprite = input.sprite;
        Widget widget = meltingItem.Get<Widget>()!;
        widget.screenPosition = input.Get<Widget>()!.screenCentre;
        widget.MoveOnScreenTo(target.Get<Widget>()!.screenCentre, 2 * SecondsBetweenBlows).With(Ease.QuadIn).Unscaled();
        widget.ScaleTo(0.3f, 2 * SecondsBetweenBlows).With(Ease.QuadIn).Unscaled().Then(meltingItem.gameObject.Remove);
        meltingItem.TintTo(new(1, 0.5f, 0.2f), 2 * SecondsBetweenBlows).Unscaled();
    }

    /// <summary>A single hammer blow, for an upgrade.</summary>
    public void Blow(Slot target)
    {
        AudioManager2.ForgeBlow();
        MoveTo(target);
        Hit(60);
        Shine(target);
    }

    /// <summary>Effect without a hammer, for a runestone.</summary>
    public void Glow(Slot target)
    {
        MoveTo(target);
        sparks.EmitSparks(20);
        Shine(target);
    }

    void MoveTo(Slot target) => Get<Widget>()!.screenPosition = target.Get<Widget>()!.screenCentre;

    void Hit(int force)
    {
        sparks.EmitSparks(force);
        Tween.CompleteAll(forgePage);
        forgePage.MoveBy(new(0, -6), 0.04f).Unscaled().Then(() => forgePage.MoveBy(new(0, 6), 0.08f).Unscaled());
    }

    static void Shine(Slot target)
    {
        Widget widget = target.Get<Widget>()!;
        Tween.CompleteAll(widget);
        widget.scale = new(1.35f);
        widget.ScaleTo(1, 0.5f).With(Ease.BackOut).Unscaled();
    }
}
