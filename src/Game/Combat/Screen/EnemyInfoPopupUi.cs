using Pell2.StatusEffect;

namespace Pell2;

/// <summary>Shows the health, immunities, status effects and resistances of a character, and the strongest attack of an enemy.</summary>
public class EnemyInfoPopupUi : Component
{
    public Picture enemyInfoPopupGoEnemyImage;
    public Text enemyInfoPopupGoEnemyNameText, enemyInfoPopupGoEnemyLevelText, enemyInfoPopupGoDescriptionText, enemyInfoPopupGoResistancesText;
    public Text strongestAttackText;

    public void Init(Character character)
    {
        enemyInfoPopupGoEnemyImage.sprite = "Portraits/" + character.avatarImage;
        enemyInfoPopupGoEnemyNameText.text = Text.Escape(character.name);
        enemyInfoPopupGoEnemyLevelText.text = $"{Texts.Get("UI/Requires level x", character.level)}   {character.GetHp():0}/{character.GetMaxHp():0}";
        enemyInfoPopupGoDescriptionText.ShowIfAny(
            string.Join('\n', Immunities(character).Concat(character.activeStatusEffects.Select(DescribeEffect))));
        strongestAttackText.ShowIfAny(character.IsEnemy ? DescribeStrongestAttack(character) : "");
        enemyInfoPopupGoResistancesText.text = string.Join('\n', Enum.GetValues<BaseSkill.DamageType>()
            .Where(type => type != BaseSkill.DamageType.HEAL && (type != BaseSkill.DamageType.PHYSICAL || character.IsEnemy))
            .Select(type => $"{GlobalGameManager.GetDamageTypeString(type)}: {Texts.Percent(character.GetCalculatedResistance(type), "0")}"));
        gameObject.SetActive(true);
    }

    /// <summary>Shown only while the pointer is held. An enemy that dies, or a portrait that is replaced, doesn't notice the release.</summary>
    protected override void OnFrame()
    {
        if (!Pointer.isPressed)
            gameObject.SetActive(false);
    }

    static IEnumerable<string> Immunities(Character character) =>
        from ability in character.enemyCharacterData?.additionalAbilities ?? []
        select Texts.Get("UI/IMMUNE_TO_X", BaseStatusEffect.NameOf($"{ability.additionalAbilityType}".Replace("ImmuneTo", "")));

    /// <summary>Skill and kinds of damage, such as "Strongest attack: Fire Bolt (Fire)". Empty if the enemy has no attack.</summary>
    static string DescribeStrongestAttack(Character enemy)
    {
        BaseSkill? strongest = enemy.learnedSkills.Keys.Select(SkillManager.Catalogue.GetSkillByClassName).OfType<BaseSkill>()
            .Select(skill => skill.For(enemy)).MaxBy(skill => GetHits(skill).Sum(hit => hit.damageMin + hit.damageMax));
        return strongest == null || GetHits(strongest).Count == 0 ? "" : Texts.Get("UI/STRONGEST_ATTACK", strongest.GetSkillName(),
            string.Join(", ", GetHits(strongest).Select(hit => GlobalGameManager.GetDamageTypeString(hit.damageType))));
    }

    static List<SkillDamage> GetHits(BaseSkill skill) => skill.GetDamage().FindAll(damage => damage.damageType != BaseSkill.DamageType.HEAL);

    static string DescribeEffect(BaseStatusEffect effect) => effect.lengthType == BaseStatusEffect.LengthType.Combat
        ? $"{effect.GetStatusEffectName()}: {Texts.Get("UI/Combats(s)", effect.remainingCombat)}"
        : $"{effect.GetStatusEffectName()}: {Texts.Get("UI/Turn(s)", effect.remainingTurn)}";
}
