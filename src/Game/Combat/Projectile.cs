namespace Pell2;

/// <summary>Carries a skill to its target, and passes through everything else.</summary>
public class Projectile : Component
{
    const float MaxFlightSeconds = 5;

    public float speed = 12;
    [NotSerialized] public BaseSkill skill;
    [NotSerialized] public SkillEffectManager effects;

    float flownSeconds;

    protected override void OnCreated() => gameObject.Add(new Effect { look = skill.GetEffect() + "Flight" });

    protected override void OnFrame()
    {
        if (effects.IsGone(skill.targetCharacter))
        {
            gameObject.Remove();
            skill.SkillRunFinished();
            return;
        }

        Vector3 target = effects.CentreOf(skill.targetCharacter);
        Vector3 direction = target - transform.position;
        float step = speed * GameTime.delta;
        flownSeconds += GameTime.delta;
        if (flownSeconds > MaxFlightSeconds)
            Log.Warning($"The projectile of {skill.className} didn't reach its target within {MaxFlightSeconds} seconds. It hits now.");
        else if (direction.Length() > step)
        {
            transform.position += direction / direction.Length() * step;
            transform.LookAt(target);
            return;
        }

        effects.ShowEffect(skill.GetEffect(), effects.GroundPositionOf(skill.targetCharacter));
        gameObject.Remove();
        skill.DoDamage();
    }
}
