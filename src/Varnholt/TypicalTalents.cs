using Pell2;

namespace Varnholt;

/// <summary>Order in which a typical party learns talents, for simulated fights and for the automatic player.</summary>
static class TypicalTalents
{
    static readonly string[] ofFighters =
        [nameof(SwordMasteryT1), nameof(SwordMasteryT2), nameof(ResilienceT1), nameof(ResilienceT2), nameof(SwordMasteryT3), nameof(ResilienceT3)];
    static readonly string[] ofMages =
    [
        nameof(WandMasteryT1), nameof(WillpowerT1), nameof(WillpowerT2), nameof(ResilienceT1), nameof(ResilienceT2), nameof(WandMasteryT2),
        nameof(WandMasteryT3), nameof(WillpowerT3),
    ];

    /// <summary>The hero saves points until they are enough for this talent. Null if all are learned.</summary>
    public static BaseTalent? Next(Character hero) => (hero.intelligence > hero.strength ? ofMages : ofFighters)
        .Select(name => SkillManager.Catalogue.GetTalentByClassName(name)!).FirstOrDefault(talent => !hero.IsTalentLearned(talent));
}
