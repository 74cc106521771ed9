using static Pell2.BaseSkill.DamageType;

namespace Pell2;

// Texts and numbers on the sheet of the open party member.
public partial class GuiManager
{
    public Picture characterSheetSilhouetteImage, characterSheetContAvatarImage;
    public Text characterSheetContCharacterName, characterSheetContCharacterLevelText;
    public Bar characterSheetContHpBarImage;
    public Text characterSheetContGearScoreText;

    /// <summary>Names and values next to the gear.</summary>
    public Text gearValuesText, gearValues2Text;

    /// <summary>All values, in two pairs of columns.</summary>
    public Text characterSheetContCharacterStatsText, characterSheetContCharacterStats2Text;
    public Text characterSheetContCharacterStatsMoreText, characterSheetContCharacterStatsMore2Text;

    public GameObject characterSheetContStatusEffectsTransform;
    public Template CharacterSheetStatusEffect;
    public GameObject characterSheetContBottomTalentsContTransform;
    public Template SheetTalent;
    public Text characterSheetContAdditionalCharacterStatsText;

    /// <summary>A name and a value. Without either, an empty line.</summary>
    readonly record struct Row(string Name = "", string Value = "");

    public void UpdateCharacterSheetTextData()
    {
        if (openedCharacterSheet is not { } member)
            return;
        characterSheetSilhouetteImage.sprite = member.GetFigurePicture();
        characterSheetContAvatarImage.sprite = "Portraits/" + member.avatarImage;
        characterSheetContCharacterName.text = Text.Escape(member.name);
        characterSheetContCharacterLevelText.text = Texts.Get("UI/Requires level x", member.level);
        characterSheetContGearScoreText.text = $"{Texts.Get("UI/Gear Score")}: {member.GetGearScore()}";
        UpdateHpBar(needAnimation: false);
        UpdateStatsStatusEffects();

        Fill(ShortValues(member), gearValuesText, gearValues2Text);
        Fill(GeneralValues(member), characterSheetContCharacterStatsText, characterSheetContCharacterStats2Text);
        Fill(Defences(member), characterSheetContCharacterStatsMoreText, characterSheetContCharacterStatsMore2Text);
    }

    static void Fill(IReadOnlyCollection<Row> rows, Text names, Text values)
    {
        names.text = string.Join('\n', rows.Select(row => row.Name));
        values.text = string.Join('\n', rows.Select(row => row.Value));
    }

    public void UpdateHpBar(bool needAnimation)
    {
        if (openedCharacterSheet is not { } member)
            return;
        float fraction = member.GetHp() / member.GetMaxHp();
        if (needAnimation)
            characterSheetContHpBarImage.value = fraction;
        else
            characterSheetContHpBarImage.SetImmediately(fraction);
        characterSheetContHpBarImage.text = $"{member.GetHp():0}/{member.GetMaxHp():0}";
    }

    // ---- Rows ----

    static Row CreateRow(string term, object value) => new(Texts.Get(term), $"{value}");
    static Row Heading(string term) => new($"<color=#F2C27A>{Texts.Get(term)}</color>");
    static Row CreateRow(Character member, CharacterAttribute attribute) => CreateRow($"UI/{attribute}", member.GetCalculatedAttribute(attribute));
    static Row Resistance(Character member, string term, BaseSkill.DamageType type) =>
        CreateRow(term, Texts.Number(member.GetCalculatedResistance(type), "0.0"));

    static Row School(Character member, AbilityType school) =>
        new($"{Texts.Get($"UI/{school}")} {member.GetAbilityTierLevelsAsString(school)}", $"{member.GetCalculatedAbility(school)}");

    static Row[] Attributes(Character member) =>
    [
        CreateRow(member, CharacterAttribute.Strength),
        CreateRow(member, CharacterAttribute.Dexterity),
        CreateRow(member, CharacterAttribute.Intelligence),
        CreateRow(member, CharacterAttribute.Constitution),
        CreateRow(member, CharacterAttribute.Luck),
    ];

    static Row[] Resistances(Character member) =>
    [
        Resistance(member, "UI/Fire Resistance", FIRE),
        Resistance(member, "UI/Water Resistance", WATER),
        Resistance(member, "UI/Earth Resistance", EARTH),
        Resistance(member, "UI/Air Resistance", AIR),
        Resistance(member, "UI/Poison Resistance", POISON),
    ];

    static Row[] ShortValues(Character member) =>
    [
        Heading("UI/Attributes"),
        .. Attributes(member),
        new(),
        Heading("UI/In a fight"),
        CreateRow("UI/Health", $"{member.GetMaxHp():0}"),
        CreateRow("UI/Armor", member.GetArmor()),
        CreateRow("UI/Weapon Damage", member.GetWeaponDamageSumText()),
        CreateRow("UI/Critical chance", Texts.Percent(member.GetCriticalChance(), "0.0")),
        CreateRow("UI/Turn AP", member.GetTurnActionPoints()),
        new(),
        Heading("UI/Resistances"),
        .. Resistances(member),
    ];

    static Row[] GeneralValues(Character member) =>
    [
        CreateRow("UI/Level", member.level),
        CreateRow("UI/Experience", Texts.Amount(member.xp)),
        CreateRow("UI/Next Level", member.GetNextLevelXpText()),
        CreateRow("UI/Initiative", member.GetInitative()),
        new(),
        .. Attributes(member),
        new(),
        CreateRow("UI/Armor", member.GetArmor()),
        CreateRow("UI/Health", $"{member.GetMaxHp():0}"),
        CreateRow("UI/Weapon Damage", member.GetWeaponDamageSumText()),
        CreateRow("UI/Critical chance", Texts.Percent(member.GetCriticalChance(), "0.0")),
        CreateRow("UI/Critical damage", Texts.Percent(member.GetCriticalDamage())),
        CreateRow("UI/Start AP", member.GetStartActionPoints()),
        CreateRow("UI/Turn AP", member.GetTurnActionPoints()),
        CreateRow("UI/Max AP", member.GetMaxActionPoints()),
    ];

    static Row[] Defences(Character member) =>
    [
        CreateRow("UI/Attack value", member.GetOffenceRating()),
        CreateRow("UI/Dodge value", member.GetDefenseRating()),
        new(),
        .. Resistances(member),
        new(),
        School(member, AbilityType.Fire),
        School(member, AbilityType.Water),
        School(member, AbilityType.Air),
        School(member, AbilityType.Earth),
        School(member, AbilityType.Occultism),
        School(member, AbilityType.Warfare),
    ];

    // ---- Effects, talents and records ----

    public void UpdateStatsStatusEffects()
    {
        characterSheetContStatusEffectsTransform.RemoveChildren();
        foreach (StatusEffect.BaseStatusEffect effect in openedCharacterSheet!.activeStatusEffects)
            CharacterSheetStatusEffect.Copy<StatusEffectIconUi>(characterSheetContStatusEffectsTransform).Init(effect);
    }

    public void UpdateCharacterSheetTalensCont()
    {
        characterSheetContBottomTalentsContTransform.RemoveChildren();
        foreach (string talentClass in openedCharacterSheet!.learnedTalents)
            if (Game.skillManager.GetTalentByClassName(talentClass) is { } talent)
                SheetTalent.Copy<SheetTalentElementUi>(characterSheetContBottomTalentsContTransform).Init(talent);
    }

    public void UpdateCharacterSheetAdditionalStatsCont()
    {
        CharacterStatistics records = openedCharacterSheet!.additionalStatistics;
        string GetClassName(int enemyClass) => enemyClass == -1 ? "" : GlobalGameManager.GetEnemyClassTextByClass((EnemyClass)enemyClass);
        TimeSpan played = TimeSpan.FromSeconds(Game.playtime);

        characterSheetContAdditionalCharacterStatsText.text = $"""
            {Texts.Get("UI/Highest damage dealt")}: {Texts.Number(records.highestDamageDealt)}
            {Texts.Get("UI/Highest damage dealt to")}: {GetClassName(records.highestDamageDealtEnemyClass)}

            {Texts.Get("UI/Highest damage received")}: {Texts.Number(records.highestDamageRecived)}
            {Texts.Get("UI/Highest damage received from")}: {GetClassName(records.highestDamageReceivedEnemyClass)}

            {Texts.Get("UI/Killed enemies")}: {records.killsV2.Values.Sum()}
            {string.Concat(records.killsV2.Select(kills => $"{GetClassName(kills.Key)}: {kills.Value}\n"))}
            {Texts.Get("UI/Number of deaths")}: {records.deaths}

            {Texts.Get("UI/Playtime")}: {(int)played.TotalHours:00}:{played.Minutes:00}:{played.Seconds:00}
            """;
    }
}

/// <summary>A talent in the list of the sheet.</summary>
public class SheetTalentElementUi : Component
{
    public Text nameText, descText;

    public void Init(BaseTalent talent) => (nameText.text, descText.text) = (talent.name, talent.description);
}
