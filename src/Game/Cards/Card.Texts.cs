using static CardGame.Card.SpecialAbilityType;

namespace CardGame;

// What the rule on a card says. It is put together from what the card does, so no rule can say anything else.
public partial class Card
{
    public const string TriggerColour = "1A7B7E";

    /// <summary>"Arrives: 3 damage to a random enemy creature.", with the trigger in its colour.</summary>
    public string GetDescription() => string.Concat(specialAbilities.Select(Describe));

    string Describe(SpecialAbility ability)
    {
        string deed = Texts.Get(TermOf(ability), Math.Abs(ability.amount), Math.Abs(ability.amount2));
        return TellsWhen(ability) ? $"{GetSpecialAbilityTimeDecription(ability.time)}: {deed}" : deed;
    }

    /// <summary>Power and health can rise, fall, or stay as they are: each reads differently.</summary>
    static string TermOf(SpecialAbility ability) => $"CardGame/{ability.type}" + (ability.type is ReceiveStats or GiveStatToSelectedFriendlyMinion or GiveStatToSelectedEnemyMinion
        ? (ability.amount, ability.amount2) switch
        {
            (0, _) => "Health",
            (_, 0) => "Power",
            ( < 0, < 0) => "Loss",
            ( < 0, _) => "Trade",
            _ => "",
        } : "");

    /// <summary>Whether the rule begins with its moment. Some texts name it themselves, and for a spell's plain effects there is only one.</summary>
    bool TellsWhen(SpecialAbility ability) => ability.type switch
    {
        LifeLeachToSelf or LifeLeachToHero or CanAttackInstantly or DoubleAttack or DoubleDamageToHero
            or DestroyAllDamagedMinions or DestroyRandomDamagedEnemyMinion => false,
        DealDamageToEnemyHero or HealAllFriendlyCharacters or HealsHero => !IsSpell,
        _ => true,
    };

    public string GetSpecialAbilityTimeDecription(SpecialAbilityTime time) => $"<color=#{TriggerColour}>{Texts.Get(TermOf(time))}</color>";

    string TermOf(SpecialAbilityTime time) => time == SpecialAbilityTime.Placed && IsSpell ? "CardGame/Casted" : $"CardGame/{time}";

    /// <summary>
    /// What a player may want to know about this card: words of its rule, and what holds for all of its kind. Each is a text, and one with
    /// "Desc" after its name.
    /// </summary>
    public IEnumerable<(string term, bool isInRule)> Explanations() =>
    [
        .. specialAbilities.Where(TellsWhen).Select(ability => (TermOf(ability.time), true)),
        (IsSpell ? "CardGame/Spell" : "CardGame/Sleeps", false),
    ];

    public string GroundTerm => $"CardGame/Place{Ground}";

    public IEnumerable<string> Terms() =>
        specialAbilities.Select(TermOf).Concat(Explanations().Select(word => word.term).Append(GroundTerm).SelectMany(term => (string[])[term, term + "Desc"]));

    /// <summary>The ground on which a creature stands tells what it does, so that a hand can be read without a word.</summary>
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
