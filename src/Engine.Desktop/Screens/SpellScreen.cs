namespace Engine.Desktop;

/// <summary>Fire, water and healing side by side, again and again.</summary>
sealed class SpellScreen() : SceneScreen(FigureRow.Targets())
{
    const float Pause = 2.5f;

    static readonly SpellLook[] Spells = [SpellLooks.Fire, SpellLooks.Water, SpellLooks.Healing];

    SpellEffect[] effects = [];
    float untilNext;

    public override void Step(float seconds)
    {
        untilNext -= seconds;
        if (untilNext <= 0)
        {
            effects = scene.Actors.Zip(Spells, (actor, spell) => new SpellEffect(scene, spell, actor.Position)).ToArray();
            untilNext = Pause;
        }
        foreach (SpellEffect effect in effects)
            effect.Step(seconds);
        base.Step(seconds);
    }
}
