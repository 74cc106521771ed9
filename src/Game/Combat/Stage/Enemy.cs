using Pell2.StatusEffect;

namespace Pell2;

/// <summary>The figure of an enemy in the combat area. Shows what happens to its character, and can be selected by the player.</summary>
public class Enemy : Component
{
    const float HoldSeconds = 0.28f;

    /// <summary>Scale of champions, in fights and in the level.</summary>
    public const float ChampionSize = 1.18f;

    /// <summary>Size and colour by position, so that enemies of one kind don't look like copies of each other.</summary>
    static readonly (float size, Colour tint)[] variations =
    [
        (1, Colour.White), (0.95f, new(1.08f, 0.97f, 0.87f)), (1.04f, new(0.79f, 0.81f, 0.85f)), (0.97f, new(1.02f, 1.04f, 0.93f)),
        (1.02f, new(0.91f, 0.83f, 0.79f)),
    ];

    static readonly Colour targetOutline = Colour.Parse("00A000"), actingOutline = Colour.Parse("C30000");

    public EnemyInfoBar enemyInfoBar;
    public BoxCollider hitBox, lyingHitBox;

    [NotSerialized] public Character character;

    /// <summary>Status effects that are visible on the figure.</summary>
    readonly Dictionary<Type, GameObject?> visibleEffects = new()
    {
        [typeof(Frozen)] = null, [typeof(Stunned)] = null, [typeof(Knockdown)] = null, [typeof(Burning)] = null,
    };

    GameObject? enemySelectedParticleGo;
    Figure figure;
    Animator animator;

    static CombatManagerUi Combat => CombatManagerUi.instance!;

    public void Spawn(Character newCharacter)
    {
        character = newCharacter;
        (figure, animator) = (Get<Figure>()!, Get<Animator>()!);
        figure.body = character.enemyCharacterData!.enemyModel;
        int position = character.spawnPositionIndex;
        (float size, figure.tint) = variations[(position + position / 5 * 2) % variations.Length];
        transform.localScale = new(character.enemyRank == EnemyRank.Champion ? ChampionSize : size);
        hitBox.size = hitBox.size with { Y = figure.Definition.Height };
        hitBox.centre = new(0, figure.Definition.Height / 2, 0);
        hitBox.Refresh();
        lyingHitBox.size = lyingHitBox.size with { Z = figure.Definition.Height };
        lyingHitBox.centre = lyingHitBox.centre with { Z = -figure.Definition.Height / 2 };   // enemies fall on their backs
        enemyInfoBar.SetEnemy(this, figure.Definition.Height);

        character.onHurt += OnHurt;
        character.onHealed += OnHealed;
        character.onAttacking += OnAttacking;
        character.onStatusEffectAdded += OnStatusEffectAdded;
        character.onPositionChanged += OnPositionChanged;

        animator.Set("IdleSpeed", GameRandom.Cosmetic.Range(0.85f, 1.15f));
        animator.Set("Idle", true);   // reveals a mimic, which otherwise looks like a chest
        if (character.IsDead())
            ShowDead();
        else
            foreach (BaseStatusEffect effect in character.activeStatusEffects)
                OnStatusEffectAdded(effect);
        CombatSpeedChanged();
    }

    /// <summary>Only visible through the combat camera. From the level, it would be too small to read.</summary>
    public void ShowBar(bool isCombatCameraActive) => enemyInfoBar.gameObject.SetActive(isCombatCameraActive && !character.IsDead());

    protected override void OnRemoved()
    {
        if (character == null)
            return;
        character.onHurt -= OnHurt;
        character.onHealed -= OnHealed;
        character.onAttacking -= OnAttacking;
        character.onStatusEffectAdded -= OnStatusEffectAdded;
        character.onPositionChanged -= OnPositionChanged;
    }

    // ---- Reactions ----

    void OnHurt(float damage, BaseSkill.DamageType damageType, float criticalMultiplier)
    {
        Combat.ShowEnemyDamageTextOnUi(transform, damage, damageType, criticalMultiplier);
        if (damage > 0)
            AudioManager2.EnemyBodyStruck(this);
        if (Combat.fight?.runningSkill?.usingCharacter == character)   // reflected by a hero
            SkillEffectManager.instance!.ShowEffect("FistStrike", transform.position);
        if (!IsLying)
            animator.hitDirection = GetHitDirection();
        if (character.IsDead())
            Die();
        else if (damage > 0 && !HasEffect(typeof(Knockdown)) && !HasEffect(typeof(Frozen)) && !HasEffect(typeof(Stunned)))
            animator.Trigger("Hit");
        enemyInfoBar.UpdateHealthBar();
    }

    bool IsLying => animator.playing == "fall";

    /// <summary>Direction of an attack in degrees: the party members stand side by side, the first on the left, and all are right-handed.</summary>
    static float GetHitDirection()
    {
        const float DegreesApart = 30, RightHandOffset = 20;
        Character[] members = [.. Party.GetCharacters()];
        int attackerIndex = Array.IndexOf(members, Combat.fight?.runningSkill?.usingCharacter);
        return attackerIndex < 0 ? 0 : ((members.Length - 1) / 2f - attackerIndex) * DegreesApart - RightHandOffset;
    }

    void OnHealed(float amount) => enemyInfoBar.UpdateHealthBar();
    void OnPositionChanged() => Combat.EnemyMoved(this);

    void Die()
    {
        AudioManager2.EnemyDeadMusic();
        UpdateLooks();
        HideSelectedParticle();
        if (IsLying)
            animator.Play("die", from: 0.7f, fades: true);   // stays on its back, even if it dies differently while it stands
        else
            animator.Trigger("Die01");
        figure.Dissolve().After(2.5f);
        DisableInput();
    }

    void ShowDead()
    {
        animator.Play("die", from: 1);
        figure.dissolve = 1;
        DisableInput();
    }

    void DisableInput()
    {
        enemyInfoBar.gameObject.SetActive(false);
        hitBox.gameObject.SetActive(false);
    }

    // ---- Effects ----

    void OnStatusEffectAdded(BaseStatusEffect effect)
    {
        enemyInfoBar.OnStatusEffectAdded(effect);
        if (!visibleEffects.ContainsKey(effect.GetType()))
            return;
        if (effect is Knockdown)
            animator.Trigger("Knockdown");
        animator.Set("Idle", !HasEffect(typeof(Knockdown)));
        effect.onChanged += UpdateLooks;   // hides the visible effect when it ends
        UpdateLooks();
    }

    bool HasEffect(Type effectType) =>
        !character.IsDead() && character.activeStatusEffects.Exists(effect => effect.GetType() == effectType && !effect.isEnded);

    void UpdateLooks()
    {
        if (!this.Exists())
            return;
        foreach (Type effectType in visibleEffects.Keys.ToArray())
        {
            bool isVisible = HasEffect(effectType);
            if (isVisible && visibleEffects[effectType] == null)
                visibleEffects[effectType] = AddEffect(effectType.Name);
            visibleEffects[effectType]?.SetActive(isVisible);
        }
        animator.Set("Idle", !HasEffect(typeof(Knockdown)));
        if (!HasEffect(typeof(Knockdown)))
            animator.CancelTrigger("Knockdown");   // it can't fall while it's frozen or stunned, and must not fall afterwards
        if (HasEffect(typeof(Frozen)) || HasEffect(typeof(Stunned)))
            animator.CancelTrigger("Hit");   // by the attack that has frozen or stunned it
        lyingHitBox.transform.localAngles = new(0, animator.hitDirection, 0);
        lyingHitBox.gameObject.SetActive(HasEffect(typeof(Knockdown)));
        CombatSpeedChanged();
    }

    GameObject AddEffect(string look)
    {
        var effectObject = new GameObject(look);
        effectObject.Add(new Effect { look = look });
        Runtime.Current.Tree.Add(effectObject, gameObject);
        return effectObject;
    }

    /// <summary>Stops the animation of frozen and stunned enemies.</summary>
    public void CombatSpeedChanged() =>
        animator.rate = HasEffect(typeof(Frozen)) || HasEffect(typeof(Stunned)) ? 0 : 1 + PlayerSettings.CombatSpeed;

    // ---- Attacking ----

    void OnAttacking(BaseSkill skill)
    {
        animator.Expect("AttackAnimationReachTarget", Combat.EnemyAnimationReachedTarget);
        animator.Trigger(skill.enemyAnimationUsed);
    }

    // ---- Highlights ----

    public void ShowSelectedParticle()
    {
        figure.ShowOutline(targetOutline, 5);
        enemySelectedParticleGo ??= AddEffect("Selected");
        enemySelectedParticleGo.SetActive(true);
        enemyInfoBar.ShowAsTarget(true);
    }

    public void HideSelectedParticle()
    {
        figure.HideOutline();
        enemySelectedParticleGo?.SetActive(false);
        enemyInfoBar.ShowAsTarget(false);
    }

    public void ShowActiveInTurnParticle() => figure.ShowOutline(actingOutline, 10);
    public void HideActiveInTurnParticle() => figure.HideOutline();

    // ---- Input ----

    protected override void OnWorldPress()
    {
        if (Pointer.IsOverInterface || character.IsDead())
            return;
        Combat.SelectEnemyForAttack(this);
        CallLater(ShowInfo, HoldSeconds);
    }

    protected override void OnWorldRelease()
    {
        CancelCalls(nameof(ShowInfo));
        Combat.HideEnemyInfoPopup(isSoundNeeded: false);
    }

    void ShowInfo()
    {
        if (Pointer.isPressed)   // if it has died meanwhile, it didn't notice the release
            Combat.ShowEnemyInfoPopup(character);
    }
}
