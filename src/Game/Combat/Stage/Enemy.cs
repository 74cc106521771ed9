using Pell2.StatusEffect;

namespace Pell2;

/// <summary>An opponent on the stage: the figure that does what happens to its character, and what the player touches.</summary>
public class Enemy : Component
{
    const float HoldSeconds = 0.28f;

    /// <summary>A head taller than others of its kind, here and on its rounds.</summary>
    public const float ChampionSize = 1.18f;

    static readonly Colour chosen = Colour.Parse("00A000"), acting = Colour.Parse("C30000");

    public EnemyInfoBar enemyInfoBar;
    public BoxVolume volume;

    [FilledByCode] public Character character;

    /// <summary>Effects that can be seen on a body.</summary>
    readonly Dictionary<Type, GameObject?> looks = new()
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
        transform.localScale = new(character.enemyRank == EnemyRank.Champion ? ChampionSize : 1);
        volume.size = volume.size with { Y = figure.Body.Height };
        volume.centre = new(0, figure.Body.Height / 2, 0);
        volume.Refresh();
        enemyInfoBar.SetEnemy(this, figure.Body.Height);

        character.onHurt += OnHurt;
        character.onHealed += OnHealed;
        character.onAttacking += OnAttacking;
        character.onStatusEffectAdded += OnStatusEffectAdded;
        character.onPositionChanged += OnPositionChanged;

        animator.Set("IdleSpeed", GameRandom.ForShow.Range(0.85f, 1.15f));
        animator.Set("Idle", true);   // a mimic shows itself
        if (character.IsDead())
            LieDead();
        else
            foreach (BaseStatusEffect effect in character.activeStatusEffects)
                OnStatusEffectAdded(effect);
        CombatSpeedChanged();
    }

    /// <summary>Only on the stage. From the corridor it would be a speck on a wall.</summary>
    public void ShowBar(bool isOnStage) => enemyInfoBar.gameObject.SetActive(isOnStage && !character.IsDead());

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

    // ---- What happens to it ----

    void OnHurt(float damage, BaseSkill.DamageType damageType, float criticalMultiplier)
    {
        Combat.ShowEnemyDamageTextOnUi(transform, damage, damageType, criticalMultiplier);
        if (damage > 0)
            AudioManager2.EnemyBodyStruck(this);
        if (!IsLying)
            animator.struckFrom = SideOfStriker();
        if (character.IsDead())
            Die();
        else if (damage > 0 && !Carries(typeof(Knockdown)) && !Carries(typeof(Frozen)) && !Carries(typeof(Stunned)))
            animator.Trigger("Hit");
        enemyInfoBar.UpdateHealthBar();
    }

    bool IsLying => animator.playing == "fall";

    /// <summary>The party strikes side by side, its first member from the left, and each with the right hand.</summary>
    static float SideOfStriker()
    {
        const float DegreesApart = 30, RightHand = 20;
        Character[] members = [.. Party.GetCharacters()];
        int striker = Array.IndexOf(members, Combat.fight?.runningSkill?.usingCharacter);
        return striker < 0 ? 0 : ((members.Length - 1) / 2f - striker) * DegreesApart - RightHand;
    }

    void OnHealed(float amount) => enemyInfoBar.UpdateHealthBar();
    void OnPositionChanged() => Combat.EnemyMoved(this);

    void Die()
    {
        AudioManager2.EnemyDeadMusic();
        UpdateLooks();
        HideOutline();
        if (IsLying)
            animator.Play("die", from: 0.7f);   // without getting up for it
        else
            animator.Trigger("Die01");
        figure.Dissolve().After(2.5f);
        TakeNoMoreTaps();
    }

    void LieDead()
    {
        animator.Play("die", from: 1);
        figure.dissolve = 1;
        TakeNoMoreTaps();
    }

    void TakeNoMoreTaps()
    {
        enemyInfoBar.gameObject.SetActive(false);
        volume.gameObject.SetActive(false);
    }

    // ---- Effects ----

    void OnStatusEffectAdded(BaseStatusEffect effect)
    {
        enemyInfoBar.OnStatusEffectAdded(effect);
        if (!looks.ContainsKey(effect.GetType()))
            return;
        if (effect is Knockdown)
            animator.Trigger("Knockdown");
        animator.Set("Idle", !Carries(typeof(Knockdown)));
        effect.onChanged += UpdateLooks;   // however it ends
        UpdateLooks();
    }

    bool Carries(Type kind) => !character.IsDead() && character.activeStatusEffects.Exists(effect => effect.GetType() == kind && !effect.isEnded);

    void UpdateLooks()
    {
        if (!this.Exists())
            return;
        foreach (Type kind in looks.Keys.ToArray())
        {
            bool isSeen = Carries(kind);
            if (isSeen && looks[kind] == null)
                looks[kind] = AddEffect(kind.Name);
            looks[kind]?.SetActive(isSeen);
        }
        animator.Set("Idle", !Carries(typeof(Knockdown)));
        CombatSpeedChanged();
    }

    GameObject AddEffect(string look)
    {
        var item = new GameObject(look);
        item.Add(new Effect { look = look });
        Runtime.Current.Tree.Add(item, gameObject);
        return item;
    }

    /// <summary>Whoever is frozen or stunned does not even breathe.</summary>
    public void CombatSpeedChanged() =>
        animator.rate = Carries(typeof(Frozen)) || Carries(typeof(Stunned)) ? 0 : 1 + PlayerSettings.CombatSpeed;

    // ---- Attacking ----

    void OnAttacking(BaseSkill skill)
    {
        animator.Expect("AttackAnimationReachTarget", Combat.EnemyAnimationReachedTarget);
        animator.Trigger(skill.enemyAnimationUsed);
    }

    // ---- Marks ----

    public void ShowSelectedParticle()
    {
        figure.ShowOutline(chosen, 5);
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

    public void ShowActiveInTurnParticle() => figure.ShowOutline(acting, 10);
    public void HideActiveInTurnParticle() => figure.HideOutline();

    void HideOutline() => HideSelectedParticle();

    // ---- What the player does with it ----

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

    void ShowInfo() => Combat.ShowEnemyInfoPopup(character);
}
