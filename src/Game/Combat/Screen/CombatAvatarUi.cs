namespace Pell2;

/// <summary>A character in the turn order. Enlarged during its turn, flashes when it's hurt, and hidden while it's dead.</summary>
public class CombatAvatarUi : Component, IPressable
{
    const float ActingScale = 1.3f, GrowSeconds = 0.2f, BloodSeconds = 0.6f;

    static readonly Colour championColour = Colour.Parse("A335EE");

    public Slot avatarImage;
    public Bar hpBarImage;
    public GameObject bloodGo;
    public Text damageAmountText;

    [NotSerialized] public Character character;

    static CombatManagerUi Combat => CombatManagerUi.instance!;

    public void SetCharacter(Character newCharacter)
    {
        character = newCharacter;
        avatarImage.sprite = "Portraits/" + character.avatarImage;
        hpBarImage.skin = character.IsEnemy ? "health" : "friend";
        hpBarImage.SetImmediately(character.GetHp() / character.GetMaxHp());
        avatarImage.rarity = character.enemyRank == EnemyRank.Champion ? championColour : null;
        character.onHurt += OnHurt;
        character.onHealed += OnHealed;
        character.onStatusEffectAdded += OnStatusEffectAdded;
        character.onActionStart += OnActionStart;
        character.onActionComplete += OnActionComplete;
        if (character == Combat.fight!.GetCurrentActingCharacter() && Combat.combatState != CombatManagerUi.CombatState.SummoningEnemies)
            OnActionStart();
        gameObject.SetActive(!character.IsDead());
    }

    protected override void OnRemoved()
    {
        if (character == null)
            return;
        character.onHurt -= OnHurt;
        character.onHealed -= OnHealed;
        character.onStatusEffectAdded -= OnStatusEffectAdded;
        character.onActionStart -= OnActionStart;
        character.onActionComplete -= OnActionComplete;
    }

    void OnHurt(float damage, BaseSkill.DamageType type, float criticalMultiplier)
    {
        damageAmountText.text = $"{MathF.Abs(damage):0}";
        bloodGo.SetActive(true);
        CancelCalls(nameof(HideBlood));
        CallLater(HideBlood, BloodSeconds);
        UpdateHealth();
    }

    void HideBlood()
    {
        bloodGo.SetActive(false);
        damageAmountText.text = "";
        gameObject.SetActive(!character.IsDead());
    }

    void UpdateHealth()
    {
        hpBarImage.value = character.GetHp() / character.GetMaxHp();
        if (!character.IsDead())
            gameObject.SetActive(true);
    }

    void OnHealed(float amount) => UpdateHealth();
    void OnStatusEffectAdded(StatusEffect.BaseStatusEffect effect) => UpdateHealth();   // it may raise the maximum health
    void OnActionStart() => Highlight(true);
    void OnActionComplete() => Highlight(false);

    void Highlight(bool isActing)
    {
        avatarImage.isChosen = isActing;
        Get<Widget>()!.ScaleTo(isActing ? ActingScale : 1, GrowSeconds).Unscaled();
    }

    public void PointerDown(Vector2 point)
    {
        Combat.ShowEnemyInfoPopup(character);
        if (character.IsEnemy && !character.IsDead() && Combat.GetSceneObjectForEnemyCharacter(character) is { } enemy)
            Combat.SelectEnemyForAttack(enemy);
    }

    public void PointerUp(Vector2 point) => Combat.HideEnemyInfoPopup(isSoundNeeded: true);
}
