namespace MinigameClicker;

/// <summary>A clip of half a minute: Timmy draws lines, and geese step over them.</summary>
public class ClipStage : Component
{
    const float WalkSpeed = 1.1f;

    public GameObject actorsGO;
    public Figure Timmy;
    public List<Figure> geese;

    public void Begin()
    {
        actorsGO.SetActive(true);
        StartCoroutine(PlayClip());
    }

    public void End()
    {
        StopCoroutines();
        actorsGO.SetActive(false);
    }

    IEnumerator<Wait?> PlayClip()
    {
        Place(Timmy, 0.6f, 0.4f);
        for (int i = 0; i < geese.Count; i++)
            Place(geese[i], -2.4f - 0.5f * i, -0.5f + 0.7f * i);
        for (int line = 0; line < 3; line++)
        {
            // Timmy draws a line.
            Timmy.Get<Animator>()!.Set("isWorking", true);
            yield return Wait.Seconds(3);
            Timmy.Get<Animator>()!.Set("isWorking", false);
            yield return Wait.Seconds(1.2f);

            // The geese follow one by one.
            foreach (Figure goose in geese)
            {
                WalkBy(goose, 1.3f);
                yield return Wait.Seconds(0.7f);
            }
            yield return Wait.Seconds(1.2f);
            if (line < 2)
                WalkBy(Timmy, 1.2f);
            yield return Wait.Seconds(1.4f);
        }
        Timmy.Get<Animator>()!.Set("isSitting", true);
        foreach (Figure goose in geese)
            goose.Get<Animator>()!.Set("Eat", true);
    }

    /// <summary>Also resets the animations, because the previous clip may have been left early.</summary>
    static void Place(Figure figure, float x, float z)
    {
        Tween.StopAll(figure.transform);
        figure.transform.localPosition = new(x, 0, z);
        foreach (string flag in (string[])["Walk", "Eat", "isWorking", "isSitting"])
            figure.Get<Animator>()!.Set(flag, false);
    }

    void WalkBy(Figure figure, float distance)
    {
        Animator animator = figure.Get<Animator>()!;
        animator.Set("Walk", true);
        figure.transform.MoveBy(new(distance, 0, 0), distance / WalkSpeed).With(Ease.Linear).Then(() => animator.Set("Walk", false));
    }
}
