namespace Pell2;

/// <summary>Animation and sound of forging: three hammer blows, then the result is highlighted.</summary>
public class Anvil : Component
{
    const int Blows = 3;
    const float SecondsBetweenBlows = 0.3f, LiftSeconds = 0.2f, FallSeconds = 0.1f, Lifted = 25, Fallen = -45;

    public Widget hammer, forgePage;
    public Sparks sparks;
    public Shade heat;
    public Bar progressBar;
    public Template MeltingItem;

    public bool isBusy => run is { isDone: false };

    Coroutine? run;

    /// <summary>Moves the items to the slot of the result. <paramref name="whenDone"/> is called after the last blow.</summary>
    public void Forge(IEnumerable<Slot> things, Slot place, Action whenDone) => run = StartCoroutine(Hammer(things, place, whenDone));

    IEnumerator<Wait?> Hammer(IEnumerable<Slot> things, Slot place, Action whenDone)
    {
        AudioManager2.ForgeStart();
        MoveTo(place);
        foreach (Slot thing in things.Where(thing => !thing.isEmpty))
            Melt(thing, place);
        progressBar.gameObject.SetActive(true);
        progressBar.Jump(0);
        Tween.Value(this, () => progressBar.value, progressBar.Jump, 1, Blows * SecondsBetweenBlows).With(Ease.Linear).Unscaled();
        heat.TintTo(heat.tint.WithAlpha(0.9f), Blows * SecondsBetweenBlows).Unscaled();
        hammer.gameObject.SetActive(true);
        for (int blow = 1; blow <= Blows; blow++)
        {
            hammer.TurnTo(Lifted, LiftSeconds).Unscaled().Then(() => hammer.TurnTo(Fallen, FallSeconds).With(Ease.QuadIn).Unscaled());
            yield return Wait.UnscaledSeconds(SecondsBetweenBlows);
            Hit(30 * blow);
        }
        Rest();
        sparks.Steam(9);
        whenDone();
        Shine(place);
    }

    void Rest()
    {
        hammer.gameObject.SetActive(false);
        progressBar.gameObject.SetActive(false);
        heat.TintTo(heat.tint.WithAlpha(0.3f), 1.2f).Unscaled();
    }

    /// <summary>Cancels forging without a result.</summary>
    public void Stop()
    {
        run?.Stop();
        Rest();
    }

    void Melt(Slot thing, Slot place)
    {
        Picture drop = MeltingItem.Copy<Picture>(gameObject);
        drop.sprite = thing.sprite;
        Widget widget = drop.Get<Widget>()!;
        widget.screenPosition = thing.Get<Widget>()!.screenCentre;
        widget.MoveOnScreenTo(place.Get<Widget>()!.screenCentre, 2 * SecondsBetweenBlows).With(Ease.QuadIn).Unscaled();
        widget.ScaleTo(0.3f, 2 * SecondsBetweenBlows).With(Ease.QuadIn).Unscaled().Then(drop.gameObject.Remove);
        drop.TintTo(new(1, 0.5f, 0.2f), 2 * SecondsBetweenBlows).Unscaled();
    }

    /// <summary>A single hammer blow, for an upgrade.</summary>
    public void Blow(Slot place)
    {
        AudioManager2.ForgeBlow();
        MoveTo(place);
        Hit(60);
        Shine(place);
    }

    /// <summary>Effect without a hammer, for a runestone.</summary>
    public void Glow(Slot place)
    {
        MoveTo(place);
        sparks.Fly(20);
        Shine(place);
    }

    void MoveTo(Slot place) => Get<Widget>()!.screenPosition = place.Get<Widget>()!.screenCentre;

    void Hit(int force)
    {
        sparks.Fly(force);
        Tween.CompleteAll(forgePage);
        forgePage.MoveBy(new(0, -6), 0.04f).Unscaled().Then(() => forgePage.MoveBy(new(0, 6), 0.08f).Unscaled());
    }

    static void Shine(Slot place)
    {
        Widget widget = place.Get<Widget>()!;
        Tween.CompleteAll(widget);
        widget.scale = new(1.35f);
        widget.ScaleTo(1, 0.5f).With(Ease.BackOut).Unscaled();
    }
}
