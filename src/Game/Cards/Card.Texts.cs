using static CardGame.Card.SpecialAbilityType;

namespace CardGame;

// The rule text on a card. It is generated from the card's abilities, so text and effect always match.
public partial class Card
{
    public const string TriggerColour = "1A7B7E";

    /// <summary>For example "Arrives: 3 damage to a random enemy creature.", with the trigger in its own colour.</summary>
    public string GetDescription() => string.Concat(specialAbilities.Select(Describe));

    string Describe(SpecialAbility ability)
    {
        string effect = Texts.Get(TermOf(ability), Math.Abs(ability.amount), Math.Abs(ability.amount2));
        return ShowsTrigger(ability) ? $"{GetSpecialAbilityTimeDecription(ability.time)}: {effect}" : effect;
    }

    /// <summary>Abilities that change power and health have different texts for a gain, a loss, and a change of only one of the two.</summary>
    static string TermOf(SpecialAbility ability) => $"CardGame/{ability.type}"
        + (ability.type is ReceiveStats or GiveStatToSelectedFriendlyMinion or GiveStatToSelectedEnemyMinion
            ? (ability.amount, ability.amount2) switch
            {
                (0, _) => "Health",
                (_, 0) => "Power",
                ( < 0, < 0) => "Loss",
                ( < 0, _) => "Trade",
                _ => "",
            } : "");

    /// <summary>True if the text starts with its trigger. Some texts contain the trigger already, and plain spell effects have only one.</summary>
    bool ShowsTrigger(SpecialAbility ability) => ability.type switch
    {
        LifeLeachToSelf or LifeLeachToHero or CanAttackInstantly or DoubleAttack or DoubleDamageToHero
            or DestroyAllDamagedMinions or DestroyRandomDamagedEnemyMinion => false,
        DealDamageToEnemyHero or HealAllFriendlyCharacters or HealsHero => !IsSpell,
        _ => true,
    };

    public string GetSpecialAbilityTimeDecription(SpecialAbilityTime time) => $"<color=#{TriggerColour}>{Texts.Get(TermOf(time))}</color>";

    string TermOf(SpecialAbilityTime time) => time == SpecialAbilityTime.Placed && IsSpell ? "CardGame/Casted" : $"CardGame/{time}";

    /// <summary>
    /// Text keys to explain on the card's page: the triggers of its rule, then a rule of its card type. The key of the explanation has "Desc"
    /// appended.
    /// </summary>
    public IEnumerable<(string term, bool isInRule)> Explanations() =>
    [
        .. specialAbilities.Where(ShowsTrigger).Select(ability => (TermOf(ability.time), true)),
        (IsSpell ? "CardGame/Spell" : "CardGame/Sleeps", false),
    ];

    public string GroundTerm => $"CardGame/Place{Ground}";

    public IEnumerable<string> Terms() =>
        specialAbilities.Select(TermOf)
            .Concat(Explanations().Select(explanation => explanation.term).Append(GroundTerm).SelectMany(term => (string[])[term, term + "Desc"]));

    /// <summary>The landscape in a creature's picture. It shows the kind of ability, so that players recognise it without reading.</summary>
    public string Ground => specialAbilities.FirstOrDefault().type switch
    {
        None => "Hills",
        CanAttackInstantly or DoubleAttack or DoubleDamageToHero => "Wind",
        HealSelectedFriendlyMinion or HealAllFriendlyCharacters or HealsHero or LifeLeachToHero or LifeLeachToSelf => "Spring",
        GiveStatToRandomFriendlyMinion or GiveStatToSelectedFriendlyMinion or ReceiveStats => "Dawn",
        DrawCard => "Night",
        GivesMana => "Crystal",
        Assassinate or DestroyAllDamagedMinions or DestroyRandomDamagedEnemyMinion or GiveStatToSelectedEnemyMinion => "Grave",
        _ => "Fire",
    };
}
