using Newtonsoft.Json;
using Pell2;

namespace Varnholt;

static class HeroSheets
{
    /// <summary>Computes all values with the game's own rules.</summary>
    [Command("--sheet SAVE", "prints the heroes of a saved game (savedGameV2.data)")]
    static int Run(Options options)
    {
        new ContentFiles().LoadTexts();
        foreach (Character hero in ReadParty(options, "--sheet")().GetCharacters())
            Print(hero);
        return 0;
    }

    /// <summary>Reads the saved game that an option names. The result creates its party, as often as needed.</summary>
    public static Func<PlayerManager> ReadParty(Options options, string option)
    {
        string file = options.Text(option) ?? throw new UsageException($"{option} needs a save file.");
        try
        {
            SaveFile save = SaveManager.Open(File.ReadAllText(file));
            return () =>
            {
                var party = new PlayerManager();
                party.LoadDataFromSave(save.player1Data!, save.player2Data, save.player3Data, save.player4Data);
                return party;
            };
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException
                                          or InvalidDataException or FormatException or JsonException)
        {
            throw new UsageException($"Can't read {file} as a saved game: {error.Message}");
        }
    }

    static void Print(Character hero)
    {
        Console.WriteLine($"==== {hero.name}, level {hero.level}{(hero.IsLevelUpNeeded() ? " (level-up available)" : "")} ====");
        Row("Experience", $"{hero.xp}, next level at {hero.GetNextLevelXpText()}");
        Row("Health", $"{hero.GetHp():0}/{hero.GetMaxHp():0}");
        Row("Position", hero.characterPosition);
        foreach (CharacterAttribute attribute in Enum.GetValues<CharacterAttribute>()[1..])
            Row(attribute, ValueText(hero.GetBaseAttribute(attribute), hero.GetCalculatedAttribute(attribute)));
        foreach (AbilityType school in Enum.GetValues<AbilityType>()[..^1])
            Row(school, ValueText(hero.GetBaseAbility(school), hero.GetCalculatedAbility(school))
                + $", skills by tier {hero.GetAbilityTierLevelsAsString(school)}");

        Row("Action points", $"{hero.GetStartActionPoints()} at first, {hero.GetTurnActionPoints()} each round, {hero.GetMaxActionPoints()} at most");
        Row("Initiative", hero.GetInitative());
        Row("Attack, dodge", $"{hero.GetOffenceRating()}, {hero.GetDefenseRating()}");
        Row("Critical hits", $"{hero.GetCriticalChance():0.0}% for {hero.GetCriticalDamage()}%");
        Row("Armour", hero.GetArmor());
        Row("Resistances", string.Join(", ", Enum.GetValues<BaseSkill.DamageType>()[1..^1].Select(type =>
            $"{GlobalGameManager.GetDamageTypeString(type)} {hero.GetCalculatedResistance(type):0.0}")));

        Row("Weapon damage", hero.GetWeaponDamageSumText());
        Row("Gear score", hero.GetGearScore());
        foreach (var (slot, item) in hero.itemsOnCharacter)
            Row($"  {slot}", $"{WithoutMarkup(item.GetColoredName())} {WithoutMarkup(item.GetAdditionalAbilitiesText())}");

        Console.WriteLine("Skills");
        foreach (string name in hero.learnedSkills.Keys)
        {
            BaseSkill skill = SkillManager.Catalogue.GetSkillByClassName(name)!.For(hero);
            int key = hero.skillBar.FirstOrDefault(entry => entry.Value == name).Key;
            Row($"  {skill.GetSkillName()}", $"level {skill.GetSkillLevel(hero)}, {skill.GetActionCost()} points"
                + (skill.cooldown == 0 ? "" : $", again after {skill.cooldown} rounds")
                + (key == 0 ? "" : $", key {key}") + Continuation(skill.GetDamageDescription()) + Continuation(skill.GetStatusDescription()));
        }
        Row("Talents", string.Join(", ", hero.learnedTalents.Select(name => SkillManager.Catalogue.GetTalentByClassName(name)!.name)));
        Row("Effects", string.Join(", ", hero.activeStatusEffects.Select(effect => WithoutMarkup(effect.GetStatusEffectName()))));
        Row("Statistics", $"{hero.additionalStatistics.killsV2.Values.Sum()} kills, {hero.additionalStatistics.deaths} deaths, "
            + $"highest damage dealt {hero.additionalStatistics.highestDamageDealt:0}, taken {hero.additionalStatistics.highestDamageRecived:0}");
        Console.WriteLine();
    }

    static void Row(object name, object value) => Console.WriteLine($"{name,-27} {value}".TrimEnd());
    static string ValueText(int baseValue, int currentValue) => baseValue == currentValue ? $"{baseValue}" : $"{baseValue} -> {currentValue}";
    static string Continuation(string text) => text == "" ? "" : "; " + WithoutMarkup(text);
    static string WithoutMarkup(string text) => string.Join(", ", text.Trim().Split('\n').Select(TextLayout.WithoutMarkup));
}
