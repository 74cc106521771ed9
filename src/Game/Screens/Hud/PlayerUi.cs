namespace Pell2;

/// <summary>HUD frame of a party member: portrait, health, experience and recent damage.</summary>
public class PlayerUi : Component, IDropTarget
{
    const float SecondsBetweenCoughs = 300, OneHitSeconds = 0.1f, BloodSeconds = 1.5f;

    /// <summary>Shared by all members, so that they don't cough one after the other.</summary>
    static double lastCoughTime = double.NegativeInfinity;

    [NotSerialized] public Character? character;

    public GameObject characterContGo;
    public Picture avatarImage;
    public Text nameText, damageAmountText;
    public Bar hpBarImage, xpBarImage;
    public GameObject deadGo, bloodGo, levelUpContainerGo, pulsatingArrowGo, statusEffectsContainerTransform;
    public Template StatusEffectIcon;

    double lastHurtTime;

    /// <summary>Does nothing if the frame already belongs to a member.</summary>
    public void SetCharacter(Character? member)
    {
        if (character != null)
            return;
        character = member;
        gameObject.SetActive(member != null);
        if (member == null)
            return;

        member.onHurt += OnHurt;
        member.onHealed += OnHealed;
        member.onStatusEffectAdded += OnStatusEffectAdded;
        member.onXpReceived += OnXpReceived;
        member.onItemsChanged += OnItemsChanged;
        foreach (StatusEffect.BaseStatusEffect effect in member.activeStatusEffects)
            OnStatusEffectAdded(effect);
        UpdateFullUi(needAnim: false);
        StartCoroutine(CoughWhenWeak());
    }

    protected override void OnRemoved()
    {
        if (character == null)
            return;
        character.onHurt -= OnHurt;
        character.onHealed -= OnHealed;
        character.onStatusEffectAdded -= OnStatusEffectAdded;
        character.onXpReceived -= OnXpReceived;
        character.onItemsChanged -= OnItemsChanged;
    }

    public void UpdateFullUi(bool needAnim)
    {
        if (character == null)
            return;
        avatarImage.sprite = "Portraits/" + character.avatarImage;
        nameText.text = Text.Escape(character.name);
        UpdateHealthBar(needAnim);
        OnXpReceived();
    }

    void UpdateHealthBar(bool needAnimation = true)
    {
        float hp = character!.GetHp(), max = character.GetMaxHp();
        if (needAnimation)
            hpBarImage.value = hp / max;
        else
            hpBarImage.SetImmediately(hp / max);
        hpBarImage.text = $"{hp:0}/{max:0}";
        deadGo.SetActive(hp <= 0);
    }

    // ---- Events of the member ----

    void OnHealed(float amount) => UpdateHealthBar();
    void OnItemsChanged() => UpdateHealthBar();

    void OnXpReceived()
    {
        levelUpContainerGo.SetActive(character!.IsLevelUpNeeded());
        int from = character.GetCurrentLevelXp(), to = character.GetNextLevelXp();
        xpBarImage.SetImmediately(to > from ? (character.xp - from) / (float)(to - from) : 1);   // full at the highest level
    }

    void OnHurt(float damage, BaseSkill.DamageType type, float criticalMultiplier)
    {
        bool isSameHit = GameTime.unscaledNow - lastHurtTime < OneHitSeconds;
        damageAmountText.text = isSameHit ? $"{damageAmountText.text}\n{damage:0}" : $"{damage:0}";
        lastHurtTime = GameTime.unscaledNow;
        bloodGo.SetActive(true);
        CancelCalls(nameof(HideBloodImage));
        CallLater(HideBloodImage, BloodSeconds);
        UpdateHealthBar();
    }

    public void HideBloodImage()
    {
        bloodGo.SetActive(false);
        damageAmountText.text = "";
    }

    void OnStatusEffectAdded(StatusEffect.BaseStatusEffect effect)
    {
        StatusEffectIcon.Copy<StatusEffectIconUi>(statusEffectsContainerTransform).Init(effect);
        UpdateHealthBar();   // it may raise the maximum health
    }

    IEnumerator<Wait?> CoughWhenWeak()
    {
        while (true)
        {
            yield return Wait.UnscaledSeconds(GameRandom.Cosmetic.Range(120, 240));
            bool isWeak = !character!.IsDead() && character.GetHp() < character.GetMaxHp() / 3;
            bool isBusy = CombatManagerUi.IsInCombat() || LevelUpManager.instance!.levelUpScreenGo.gameObject.activeSelf;
            if (!isWeak || isBusy || GameTime.unscaledNow - lastCoughTime <= SecondsBetweenCoughs)
                continue;
            AudioManager2.PlayerCough(character.sex);
            lastCoughTime = GameTime.unscaledNow;
        }
    }

    // ---- Input ----

    public void AvatarClick()
    {
        if (CombatManagerUi.instance is { IsSelectingAlly: true } combat)
            combat.PlayerSelectedForSkillTarget(character!);
        else
            Gui.OpenCharacterSheetButtonClick(character!);
    }

    /// <summary>The arrow that is shown when the hero can rise a level.</summary>
    public void LevelUp_Click()
    {
        AvatarClick();
        if (!CombatManagerUi.IsInCombat())
            LevelUpManager.instance!.StartLevellingUpButtonClick();
    }

    /// <summary>An item from the bag that is dropped here is equipped or used by this member.</summary>
    public void Drop(GameObject dragged, Vector2 point)
    {
        InventoryDragElement drag = InventoryDragElement.instance!;
        if (drag is not { item: { } item, draggedFrom: InventoryDropzone })
            return;
        Gui.CloseInventoryPanelAfterWorldDragCompleted();
        drag.ClearDraggableItem();
        if (item.specialAbility == Item.SpecialAbility.RebirthElixir && !CombatManagerUi.IsInCombat())
        {
            Gui.OpenCharacterSheetButtonClick(character!);   // the page for the rebirth needs the sheet behind it
            ItemUse.Use(item, drag.fromSlot);
            return;
        }
        Gui.openedCharacterSheet = character;
        if (item.IsSalvagable())
            Gui.EquipItemOnOpenedCharacter(item, drag.fromSlot, gearNumber: 1);
        else
            ItemUse.Use(item, drag.fromSlot);
        Gui.openedCharacterSheet = null;
    }

    public void ShowPulsatingArrow() => pulsatingArrowGo.SetActive(character != null);
    public void HidePulsatingArrow() => pulsatingArrowGo.SetActive(false);
}
