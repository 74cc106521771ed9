namespace Pell2;

/// <summary>
/// Shows the effects of skills, and applies their damage when a projectile or effect has arrived. A fight uses it as its
/// <see cref="Fight.showSkill"/>.
/// </summary>
public class SkillEffectManager : Component
{
    public static SkillEffectManager? instance;

    /// <summary>The combat camera. It's at the position of the party, so projectiles at the party fly there.</summary>
    [NotSerialized] public Transform combatCamera;

    /// <summary>Position of effects on the party, just in front of the camera.</summary>
    [NotSerialized] public Transform partyEffectPosition;

    /// <summary>Returns the figure of an enemy or summoned creature; null for party members.</summary>
    [NotSerialized] public Func<Character, GameObject?> getSceneObject = _ => null;

    readonly Dictionary<string, Effect> effects = [];

    protected override void OnCreated() => Singleton.KeepFirst(this, ref instance);

    public void Show(BaseSkill skill)
    {
        if (skill.GetIsProjectile())
        {
            var projectileObject = new GameObject("Projectile");
            projectileObject.Add(new Projectile { skill = skill, effects = this });
            Runtime.Current.Tree.Add(projectileObject, gameObject);
            projectileObject.transform.position = CentreOf(skill.usingCharacter);
            return;
        }
        ShowEffect(skill.GetEffect(), GroundPositionOf(skill.targetCharacter ?? skill.usingCharacter));
        if (skill.strikesAfterSeconds > 0)
            StartCoroutine(CallDelayedDamageOnSkill(skill));
        else
            skill.DoDamage();
    }

    static IEnumerator<Wait?> CallDelayedDamageOnSkill(BaseSkill skill)
    {
        yield return Wait.Seconds(skill.strikesAfterSeconds);
        skill.DoDamage();
    }

    /// <summary>Each effect has one object, which is moved to its next position.</summary>
    public void ShowEffect(string look, Vector3 position)
    {
        if (look == "")
            return;
        if (!effects.TryGetValue(look, out Effect? effect))
        {
            var effectObject = new GameObject(look);
            effects[look] = effect = effectObject.Add(new Effect { look = look, playsWhenShown = false });
            Runtime.Current.Tree.Add(effectObject, gameObject);
        }
        effect.transform.position = position;
        effect.Play();
    }

    /// <summary>Position on the ground: below a figure, or in front of the party.</summary>
    public Vector3 GroundPositionOf(Character character) => (getSceneObject(character)?.transform ?? partyEffectPosition).position;

    /// <summary>Start or target point of a projectile: the middle of the body. Knocked-down enemies have a second collider where they lie.</summary>
    public Vector3 CentreOf(Character character) => getSceneObject(character) is not { } figure ? combatCamera.position
        : figure.GetAllBelow<Collider>().LastOrDefault(part => part.gameObject.isActive)?.WorldCentre
            ?? figure.transform.position + Vector3.UnitY;

    public bool IsGone(Character target) => target.IsDead() || !target.IsInParty && !getSceneObject(target).Exists();
}
