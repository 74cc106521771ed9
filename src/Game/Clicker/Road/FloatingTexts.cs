namespace MinigameClicker;

/// <summary>Floating texts for damage and gold. The layer is 1080 units wide.</summary>
public class FloatingTexts : Component
{
    const int LandingPositionCount = 89;

    static readonly Colour criticalColour = Colour.Parse("F264D4");

    public Template damageText, goldText;

    int landingIndex;

    public void ShowDamage(string damage, bool isCritical)
    {
        Widget text = Add(damageText, Texts.Get(isCritical ? "Minigame/X_DAMAGE_CRITICAL" : "Minigame/X_DAMAGE", damage), new(150, -500), 0, 1);
        if (isCritical)
            text.Get<Text>()!.tint = criticalColour;
        landingIndex = (landingIndex + 1) % LandingPositionCount;
        Vector2 from = text.position, to = new(250 + 200 * Spread(67), -400 + 150 * Spread(55));
        float height = GameRandom.Cosmetic.Range(50, 100);
        Tween.Start(text, 1, () => { }, progress =>
            text.position = Vector2.Lerp(from, to, progress) + new Vector2(0, 4 * height * progress * (1 - progress)));
    }

    /// <summary>From 0 to 1. Consecutive values are far apart, so that the numbers of quick taps don't overlap.</summary>
    float Spread(int step) => landingIndex * step % LandingPositionCount / (float)LandingPositionCount;

    public void ShowGoldText(string gold, bool isCritical)
    {
        const float Seconds = 1.6f;
        string message = "+" + Texts.Get("Minigame/X_GOLD", gold) + (isCritical ? $" ({Texts.Get("Minigame/Critical")})" : "");
        Add(goldText, message, new(0, -360), 0, Seconds).MoveTo(new(-250, -150), Seconds).With(Ease.QuadIn);
    }

    /// <summary>Stays in place for a while, so that the player can read it.</summary>
    public void ShowGoldTextAtPosition(string gold, Vector2 position) => Add(goldText, "+" + Texts.Get("Minigame/X_GOLD", gold), position, 1.5f, 1.2f);

    Widget Add(Template template, string message, Vector2 position, float staySeconds, float fadeSeconds)
    {
        Text text = template.Copy<Text>(gameObject);
        text.text = message;
        text.Get<Fader>()!.FadeTo(0, fadeSeconds).With(Ease.QuadIn).After(staySeconds).Then(text.gameObject.Remove);
        Widget widget = text.Get<Widget>()!;
        widget.position = position;
        return widget;
    }
}
