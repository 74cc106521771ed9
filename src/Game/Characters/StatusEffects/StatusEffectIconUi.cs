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

    // ---- Held, it tells what it does ----

    bool isHeld;

    public void PointerDown(Vector2 point)
    {
        isHeld = true;
        GuiManager.instance?.ShowStatusEffectInfoPopup(statusEffect!);
    }

    public void PointerUp(Vector2 point) => LetGo();

    /// <summary>An effect can end under the finger, or its page close.</summary>
    protected override void OnDisabled() => LetGo();

    void LetGo()
    {
        if (isHeld)
            GuiManager.instance?.HideStatusEffectInfoPopup();
        isHeld = false;
    }
}
