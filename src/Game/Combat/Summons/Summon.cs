namespace Pell2;

/// <summary>The figure of a creature that was summoned for the party. Controlled by the player, and never attacked.</summary>
public class Summon : Component
{
    [NotSerialized] public Character character;

    Animator animator;

    static CombatManagerUi Combat => CombatManagerUi.instance!;

    public void Spawn(Character newCharacter)
    {
        character = newCharacter;
        animator = Get<Animator>()!;
        animator.Set("Idle", true);
        animator.Set("IdleSpeed", GameRandom.Cosmetic.Range(0.85f, 1.15f));
        character.onHurt += OnHurt;
        character.onAttacking += OnAttacking;
    }

    protected override void OnRemoved()
    {
        if (character == null)
            return;
        character.onHurt -= OnHurt;
        character.onAttacking -= OnAttacking;
    }

    void OnHurt(float damage, BaseSkill.DamageType damageType, float criticalMultiplier)
    {
        Combat.ShowEnemyDamageTextOnUi(transform, damage, damageType, criticalMultiplier: 0);
        animator.Trigger(character.IsDead() ? "Die01" : "Hit");
    }

    void OnAttacking(BaseSkill skill)
    {
        animator.Expect("AttackAnimationReachTarget", Combat.EnemyAnimationReachedTarget);
        animator.Trigger(skill.enemyAnimationUsed);
    }
}
