namespace Pell2;

/// <summary>One slot of the skill bar. A click uses the skill; holding or hovering shows its description and range.</summary>
public class SkillUi : Component, IPressable, IHoverable
{
    const float HoldSeconds = 0.28f, HoverSeconds = 0.4f;

    /// <summary>True while the pointer is held down on a slot. It can then slide along the bar to show other skills.</summary>
    static bool isPointerDownStartedOnSkillIconUi;

    /// <summary>The key that uses this slot.</summary>
    public string keyName = "";

    [NotSerialized] public BaseSkill? skill;

    bool isSkillInfoShownBeforeClick;
    Slot slot;

    static CombatManagerUi Combat => CombatManagerUi.instance!;
    static Character ActingCharacter => Combat.fight!.GetCurrentActingCharacter();

    public void SetSkill(BaseSkill? newSkill)
    {
        slot = Get<Slot>()!;
        slot.Clear();
        slot.keyName = keyName;
        skill = newSkill?.For(ActingCharacter);
        if (skill != null)
            slot.sprite = skill is WeaponAttack && ActingCharacter.GetEquippedWeapon() is { } weapon
                ? $"Items/{weapon.image}" : $"Skills/{skill.image}";
    }

    public bool isPayable => skill != null && ActingCharacter.actionPoints >= skill.GetActionCost();

    public void UpdateUi()
    {
        if (skill == null)
            return;
        slot.cost = skill.GetActionCost();
        slot.wait = ActingCharacter.GetSkillCooldown(skill);
        slot.isDimmed = slot.wait == 0 && ActingCharacter.actionPoints < slot.cost;
    }

    public void UseSkill_Click()
    {
        if (isSkillInfoShownBeforeClick)
            isSkillInfoShownBeforeClick = false;
        else if (skill != null)
            Combat.UseSkill(skill);
    }

    // ---- Skill information ----

    /// <summary>Releasing the pointer after the information was shown doesn't use the skill.</summary>
    void ShowAfterHold()
    {
        isSkillInfoShownBeforeClick = true;
        ShowSkillInfo();
    }

    void ShowSkillInfo()
    {
        if (skill == null || !gameObject.isActive)   // the turn may have ended while the pointer was hovering
            return;
        Gui.ShowSkillInfoPopup(skill, ActingCharacter);
        Combat.area.ShowLineEffects(skill);
        if (skill is WeaponAttack && ActingCharacter.GetEquippedWeapon() != null)
            Gui.ShowSkillEfficiencyPopup(StrengthAt(CharacterPosition.Front),
                StrengthAt(CharacterPosition.Middle), StrengthAt(CharacterPosition.Back));

        static float StrengthAt(CharacterPosition row) => WeaponRange.GetPositionPenalityForRow(row, ActingCharacter);
    }

    void HideSkillInfo()
    {
        CancelCalls(nameof(ShowSkillInfo));
        CancelCalls(nameof(ShowAfterHold));
        Gui.HideSkillInfoPopup();
        Combat.area.HideLineEffects();
    }

    public void PointerDown(Vector2 point)
    {
        isSkillInfoShownBeforeClick = false;
        isPointerDownStartedOnSkillIconUi = true;
        CancelCalls(nameof(ShowSkillInfo));
        CallLater(ShowAfterHold, HoldSeconds);
    }

    public void PointerUp(Vector2 point)
    {
        isPointerDownStartedOnSkillIconUi = false;
        HideSkillInfo();
    }

    public void PointerEnter()
    {
        if (isPointerDownStartedOnSkillIconUi)
            ShowAfterHold();
        else
            CallLater(ShowSkillInfo, HoverSeconds);
    }

    public void PointerExit() => HideSkillInfo();

    /// <summary>The skill bar is hidden during the enemies' turns, so it can miss the release.</summary>
    protected override void OnDisabled() => isPointerDownStartedOnSkillIconUi = false;
}
