namespace Pell2;

/// <summary>
/// Shows skills where they strike, and lets them strike when what flies has arrived. A fight uses it as its
/// <see cref="Fight.showSkill"/>.
/// </summary>
public class SkillEffectManager : Component
{
    public static SkillEffectManager? instance;

    /// <summary>The eye that watches the fight. The party stands behind it, and is hit there.</summary>
    [FilledByCode] public Transform partyView;

    /// <summary>Where effects on the party are seen, just before that eye.</summary>
    [FilledByCode] public Transform partyPlace;

    /// <summary>The figure of an enemy or a summoned creature.</summary>
    [FilledByCode] public Func<Character, GameObject?> getSceneObject = _ => null;

    readonly Dictionary<string, Effect> effects = [];

    protected override void OnCreated() => SingleInstance.FirstWins(this, ref instance);

    public void Show(BaseSkill skill)
    {
        if (skill.GetIsProjectile())
        {
            var holder = new GameObject("Projectile");
            holder.Add(new Projectile { skill = skill, effects = this });
            Runtime.Current.Tree.Add(holder, gameObject);
            holder.transform.position = CentreOf(skill.usingCharacter);
            return;
        }
        ShowEffect(skill.GetEffect(), PlaceOf(skill.targetCharacter ?? skill.usingCharacter));
        if (skill.strikesAfterSeconds > 0)
            StartRoutine(CallDelayedDamageOnSkill(skill));
        else
            skill.DoDamage();
    }

    static IEnumerator<Wait?> CallDelayedDamageOnSkill(BaseSkill skill)
    {
        yield return Wait.Seconds(skill.strikesAfterSeconds);
        skill.DoDamage();
    }

    /// <summary>Each look has one object, which moves to wherever it is seen next.</summary>
    public void ShowEffect(string look, Vector3 place)
    {
        if (look == "")
            return;
        if (!effects.TryGetValue(look, out Effect? effect))
        {
            var holder = new GameObject(look);
            effects[look] = effect = holder.Add(new Effect { look = look, playsWhenShown = false });
            Runtime.Current.Tree.Add(holder, gameObject);
        }
        effect.transform.position = place;
        effect.Play();
    }

    /// <summary>On the ground: at the feet of a figure, or just before the party.</summary>
    Vector3 PlaceOf(Character character) => (getSceneObject(character)?.transform ?? partyPlace).position;

    /// <summary>Where a shot leaves and where it hits.</summary>
    public Vector3 CentreOf(Character character) => getSceneObject(character) is not { } figure ? partyView.position
        : figure.Get<Volume>()?.WorldCentre ?? figure.transform.position + Vector3.UnitY;

    public bool IsGone(Character target) => target.IsDead() || !target.IsInParty && !getSceneObject(target).Exists();
}
