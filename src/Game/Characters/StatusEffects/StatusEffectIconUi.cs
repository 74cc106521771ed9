using Pell2.StatusEffect;

namespace Pell2;

/// <summary>
/// One effect beside a party frame or over an enemy, with the turns or fights that it still lasts. It goes when the effect ends.
/// </summary>
public class StatusEffectIconUi : Component, IPressable
{
    public Picture icon;
    public Text turnText;
    public Text? nameText;

    [FilledByCode] public BaseStatusEffect? statusEffect;

    public void Init(BaseStatusEffect effect)
    {
        statusEffect = effect;
        icon.sprite = effect.GetIconSprite();
        if (nameText != null)
            nameText.text = effect.GetStatusEffectName();
        effect.onChanged += OnChanged;
        UpdateUi();
    }

    protected override void OnRemoved()
    {
        if (statusEffect != null)
            statusEffect.onChanged -= OnChanged;
    }

    void OnChanged()
    {
        if (statusEffect!.isEnded)
            gameObject.Remove();
        else
            UpdateUi();
    }

    public void UpdateUi()
    {
        bool countsFights = statusEffect!.lengthType == BaseStatusEffect.LengthType.Combat;
        turnText.text = $"{(countsFights ? statusEffect.remainingCombat : statusEffect.remainingTurn)}";
    }

    public void PointerDown(Vector2 point) => GuiManager.instance?.ShowStatusEffectInfoPopup(statusEffect!);
    public void PointerUp(Vector2 point) => GuiManager.instance?.HideStatusEffectInfoPopup();
}
