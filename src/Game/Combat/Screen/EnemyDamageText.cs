namespace Pell2;

/// <summary>A damage number that rises above the character.</summary>
public class EnemyDamageText : Component
{
    const float RiseSeconds = 2, RiseDistance = 140, FadeAfterSeconds = 1.3f, CrowdedOffsetY = 50;

    const float OffsetUp = 1.7f, OffsetRight = 0.7f;

    public Picture typeImage;
    public Text damageText, criticalText;

    public void Spawn(float damage, Transform figure, BaseSkill.DamageType damageType, float criticalMultiplier, bool isCrowded)
    {
        typeImage.sprite = damage < 0 ? "Signs/healing" : $"Signs/{SignOf(damageType)}";
        damageText.text = Texts.Number(MathF.Abs(damage), "0.#");
        criticalText.gameObject.SetActive(criticalMultiplier != 0);

        Widget widget = Get<Widget>()!;
        Camera camera = Camera.Main!;
        Vector3 point = camera.WorldToScreen(figure.position + new Vector3(0, OffsetUp, 0) + camera.transform.right * OffsetRight);
        widget.screenPosition = new(point.X, point.Y);
        if (isCrowded)
            widget.position -= new Vector2(0, CrowdedOffsetY);
        widget.MoveBy(new(0, RiseDistance), RiseSeconds).Then(gameObject.Remove);
        Get<Fader>()!.FadeTo(0, RiseSeconds - FadeAfterSeconds).After(FadeAfterSeconds);
    }

    static string SignOf(BaseSkill.DamageType type) => type == BaseSkill.DamageType.HEAL ? "healing" : $"{type}".ToLowerInvariant();
}
