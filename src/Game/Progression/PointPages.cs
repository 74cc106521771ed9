using static Pell2.BaseSkill.DamageType;

namespace Pell2;

/// <summary>The page for raising attributes, with the resulting stats next to them. Used for new heroes and for level-ups.</summary>
public class AttributesPage : Component
{
    /// <summary>Heading of the resulting stats.</summary>
    [TextTerm] public string heading = "UI/In a fight";

    public List<PointRow> attributeRows = [];
    public Text statsTitleText, statsText, statsText2;

    PointAllocation hero;

    public void Open(PointAllocation newHero, Action whenPressed)
    {
        hero = newHero;
        statsTitleText.term = heading;
        foreach (var (row, attribute) in attributeRows.Zip(PointAllocation.Attributes))
            row.press = change =>
            {
                hero.ChangePoints(attribute, change);
                whenPressed();
            };
    }

    public void UpdateUi()
    {
        foreach (var (row, attribute) in attributeRows.Zip(PointAllocation.Attributes))
            row.Show(hero.character.GetBaseAttribute(attribute),
                hero.minimum.GetBaseAttribute(attribute), hero.CanLower(attribute), hero.CanRaise(attribute));
        UpdateStatsPanel(hero.character);
    }

    void UpdateStatsPanel(Character character)
    {
        static string FormatPoints(int whole, float exact) => $"{whole} ({Texts.Number(exact, "0.00")})";
        (string term, string value)[] rows =
        [
            ("UI/Initiative", $"{character.GetInitative()}"),
            ("UI/Armor", $"{character.GetArmor()}"),
            ("UI/Health", $"{character.GetMaxHp():0}"),
            ("UI/Critical chance", Texts.Percent(character.GetCriticalChance(), "0.0")),
            ("UI/Critical damage", Texts.Percent(character.GetCriticalDamage())),
            ("UI/Start AP", FormatPoints(character.GetStartActionPoints(), character.GetStartActionPointsFloat())),
            ("UI/Turn AP", FormatPoints(character.GetTurnActionPoints(), character.GetTurnActionPointsFloat())),
            ("UI/Max AP", FormatPoints(character.GetMaxActionPoints(), character.GetMaxActionPointsFloat())),
            ("UI/Attack value", $"{character.GetOffenceRating()}"),
            ("UI/Dodge value", $"{character.GetDefenseRating()}"),
            ("UI/Fire Resistance", Texts.Number(character.GetCalculatedResistance(FIRE), "0.0")),
            ("UI/Water Resistance", Texts.Number(character.GetCalculatedResistance(WATER), "0.0")),
            ("UI/Earth Resistance", Texts.Number(character.GetCalculatedResistance(EARTH), "0.0")),
            ("UI/Air Resistance", Texts.Number(character.GetCalculatedResistance(AIR), "0.0")),
            ("UI/Poison Resistance", Texts.Number(character.GetCalculatedResistance(POISON), "0.0")),
        ];
        statsText.text = string.Join('\n', rows.Select(row => Texts.Get(row.term)));
        statsText2.text = string.Join('\n', rows.Select(row => row.value));
    }
}

/// <summary>The page for raising schools, with details about the selected one.</summary>
public class AbilitiesPage : Component
{
    public List<PointRow> abilityRows = [];
    public Text tiersTitleText, tiersText, tiersText2;
    public List<Slot> firstSkills = [];
    public GameObject warfareBonusText;

    PointAllocation hero;

    public void Open(PointAllocation newHero, Action whenPressed)
    {
        hero = newHero;
        UpdateTiersPanel(PointAllocation.Schools.MaxBy(hero.character.GetBaseAbility));
        foreach (var (row, school) in abilityRows.Zip(PointAllocation.Schools))
        {
            row.press = change =>
            {
                hero.ChangePoints(school, change);
                UpdateTiersPanel(school);
                whenPressed();
            };
            row.hover = () => UpdateTiersPanel(school);
        }
    }

    public void UpdateUi()
    {
        foreach (var (row, school) in abilityRows.Zip(PointAllocation.Schools))
            row.Show(hero.character.GetBaseAbility(school), hero.minimum.GetBaseAbility(school), hero.CanLower(school), hero.CanRaise(school));
    }

    /// <summary>Shows what the points of a school give: the number of skills of each tier, the damage bonus, and the first skills.</summary>
    void UpdateTiersPanel(AbilityType school)
    {
        double bonus = (BaseSkill.FactorOfSchool(hero.character.GetCalculatedAbility(school)) - 1) * 100;
        Dictionary<int, int> tiers = hero.character.GetAbilityTierLevels(school);
        int? next = hero.character.GetPointsForNextSkill(school);
        tiersTitleText.term = $"UI/ABILITY_TYPE_{(int)school}";
        tiersText.text = string.Join('\n',
        [
            .. tiers.Keys.Select(tier => Texts.Get("UI/SKILLS_OF_TIER_X", Texts.Get($"UI/SKILL_TIER_{tier}"))),
            next == null ? "" : Texts.Get("UI/NEXT_SKILL_AT"), "", Texts.Get("UI/Damage bonus"),
        ]);
        tiersText2.text = string.Join('\n', [.. tiers.Values.Select(count => $"{count}"), $"{next}", "", $"+{Texts.Percent(bonus, "0.00")}"]);
        BaseSkill[] skills = [.. NewHero.SkillsOf(school)];
        for (int i = 0; i < firstSkills.Count; i++)
        {
            firstSkills[i].gameObject.SetActive(i < skills.Length);
            if (i >= skills.Length)
                continue;
            firstSkills[i].ShowSkill(skills[i]);
            firstSkills[i].gameObject.name = skills[i].GetSkillName();   // for play scripts
        }
        warfareBonusText.SetActive(school == AbilityType.Warfare);
    }
}

/// <summary>A value with buttons to lower and raise it.</summary>
public class PointRow : Component
{
    public Text valueText;
    public Button minus, plus;

    /// <summary>Called with 1 to raise the value and with -1 to lower it.</summary>
    [NotSerialized] public Action<int> press = _ => { };

    /// <summary>Called when the pointer stays on the row. It can cross other rows on its way to the details.</summary>
    [NotSerialized] public Action hover = () => { };
    float hoveredSeconds;

    /// <summary>Names the buttons for play scripts, such as "tap Luck plus".</summary>
    protected override void OnCreated() => (minus.gameObject.name, plus.gameObject.name) = (name + " minus", name + " plus");

    public void Show(int value, int min, bool canLower, bool canRaise)
    {
        valueText.text = $"{value}";
        valueText.tint = value > min ? GlobalGameManager.green : GlobalGameManager.brown;
        (minus.isPressable, plus.isPressable) = (canLower, canRaise);
    }

    public void Minus_Click() => Press(-1);
    public void Plus_Click() => Press(1);

    /// <summary>Not <see cref="IHoverable"/>, because the buttons in the row would hide the pointer from it.</summary>
    protected override void OnFrame()
    {
        const float HoverSeconds = 0.15f;
        bool wasHovered = hoveredSeconds >= HoverSeconds;
        hoveredSeconds = Get<Widget>()!.Contains(Pointer.position) ? hoveredSeconds + GameTime.unscaledDelta : 0;
        if (!wasHovered && hoveredSeconds >= HoverSeconds)
            hover();
    }

    void Press(int change)
    {
        AudioManager2.UiCommonClick();
        press(change);
    }
}

/// <summary>A mark for each step of a page: done, current or ahead.</summary>
public class StepMarks : Component
{
    /// <param name="step">Starts at 1.</param>
    public void Show(int step)
    {
        for (int i = 0; i < gameObject.Children.Count; i++)
            gameObject.Children[i].Get<Plate>()!.skin = i == step - 1 ? "step now" : i < step - 1 ? "step done" : "step";
    }
}
