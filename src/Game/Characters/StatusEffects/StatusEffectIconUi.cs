using Pell2.StatusEffect;

namespace Pell2;

/// <summary>
/// Icon of a status effect next to a party member or above an enemy, with the remaining turns or fights. Removes itself when the effect ends.
/// </summary>
public class StatusEffectIconUi : Component, IPressable
{
    public Picture icon;
    public Text turnText;
    public Text? nameText;

    [NotSerialized] public BaseStatusEffect? statusEffect;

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
        Get<Widget>()!.tooltipText = $"{statusEffect.GetStatusEffectName()}\n{statusEffect.GetDescription()}";
    }

    // ---- Description while the pointer is held down ----

    bool isHeld;

    public void PointerDown(Vector2 point)
    {
        isHeld = true;
        GuiManager.instance?.ShowStatusEffectInfoPopup(statusEffect!);
    }

    public void PointerUp(Vector2 point) => HideInfo();

    /// <summary>The effect can end, or the page can close, while the pointer is held down.</summary>
    protected override void OnDisabled() => HideInfo();

    void HideInfo()
    {
        if (isHeld)
            GuiManager.instance?.HideStatusEffectInfoPopup();
        isHeld = false;
    }
}
