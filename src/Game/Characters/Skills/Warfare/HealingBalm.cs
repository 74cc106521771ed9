namespace Pell2;

public class HealingBalm : BaseSkill
{
    public HealingBalm()
    {
        skillTarget = SkillTarget.SingleFriendly;
        cooldown = 15;
        actionCost = 5;
        image = "42";
        sound = "skills/healing balm";
        enemyAnimationUsed = "Attack03";
        effect = "Renewal";
        Levels((30, 40), (50, 70), (80, 120));   // minimum and maximum healing
    }

    public override List<SkillDamage> GetDamage() =>
        ApplyScaleValues([new(DamageType.HEAL, (int)Level.value1, (int)Level.value2)]);

    protected override string? GetRefusalFor(Character friend) =>
        base.GetRefusalFor(friend) ?? (friend.IsHealingNeeded() ? null : Texts.Get("UI/HEALTH_IS_FULL", Text.Escape(friend.name)));

    protected override void Act() => targetCharacter.HealBySKill(this);
}
