using static Pell2.BaseSkill.DamageType;

namespace Pell2;

// A hero of one's own, in five steps. All points of a step are spent before the next one.
public partial class MainMenuManagerUi
{
    const int AttributeStep = 1, AbilityStep = 2, SkillStep = 3, TalentStep = 4, LastStep = 5;

    static readonly string[] titles = ["UI/Attributes", "UI/Abilities", "UI/Skills", "UI/Talents", "UI/Name and face"];

    [FilledByCode] public HeroInTheMaking characterCreating = new();
    int currentStep = AttributeStep;

    public Fader newGamePanelGo;
    public TitleRow stepTitleText;
    public Text stepDescriptionText, availablePointsText;
    public GameObject pointsAndDescGo;
    public List<Plate> stepMarks = [];
    public List<GameObject> stepPanels = [];
    public Button footerPrevButton, footerNextButton, footerStartAdventureButton;
    public HeroLooks customLooks;

    public List<PointRow> attributeRows = [], abilityRows = [];
    public Text newGamePanelStatsText, newGamePanelStatsText2;
    public Text newGameTiersTitleText, newGameTiersDescText, newGameTiersDescText2;

    void StartCharacterCreation()
    {
        mainButtonsContGo.SetActive(false);
        characterCreating = new();
        for (int i = 0; i < attributeRows.Count; i++)
            Connect(attributeRows[i], HeroInTheMaking.Attributes[i]);
        for (int i = 0; i < abilityRows.Count; i++)
            Connect(abilityRows[i], HeroInTheMaking.Schools[i]);
        UpdateTiersPanel(HeroInTheMaking.Schools[0]);
        GoToStep(AttributeStep);
        newGamePanelGo.Appear();
    }

    void Connect(PointRow row, CharacterAttribute attribute) => row.press = way =>
    {
        characterCreating.Press(attribute, way);
        UpdateCharacterUi();
    };

    void Connect(PointRow row, AbilityType school) => row.press = way =>
    {
        characterCreating.Press(school, way);
        UpdateCharacterUi();
        UpdateTiersPanel(school);
    };

    // ---- Steps ----

    int PointsLeft => currentStep switch
    {
        AttributeStep => characterCreating.attributePoints,
        AbilityStep => characterCreating.abilityPoints,
        SkillStep => characterCreating.skillPoints,
        TalentStep => characterCreating.talentPoints,
        _ => 0,
    };

    void GoToStep(int step)
    {
        currentStep = step;
        HideSkillInfoPopup();
        if (step <= SkillStep)
            characterCreating.ForgetSkills();
        if (step <= TalentStep)
            characterCreating.ForgetTalents();

        for (int i = 0; i < stepPanels.Count; i++)
        {
            stepPanels[i].SetActive(i == step - 1);
            stepMarks[i].skin = i == step - 1 ? "step now" : i < step - 1 ? "step done" : "step";
        }
        stepTitleText.term = titles[step - 1];
        stepDescriptionText.term = titles[step - 1] + "_DESC";
        pointsAndDescGo.SetActive(step != LastStep);
        footerPrevButton.isPressable = step != AttributeStep;
        footerNextButton.gameObject.SetActive(step != LastStep);
        footerStartAdventureButton.gameObject.SetActive(step == LastStep);
        if (step == SkillStep)
        {
            if (characterCreating.SkillPlaces(newGameSkillsFilterAbilityType) == 0)
                newGameSkillsFilterAbilityType = HeroInTheMaking.Schools.First(school => characterCreating.SkillPlaces(school) > 0);
            FillSkills();
        }
        if (step == TalentStep)
            FillTalents();
        UpdateCharacterUi();
    }

    public void FooterNextButtonClick()
    {
        AudioManager2.UiCommonClick();
        bool canLeavePoints = currentStep == SkillStep && GetSelectableSkillCount() == 0;
        if (PointsLeft > 0 && !canLeavePoints)
            ShowInfoPopup(Texts.Get("UI/You must spend all available points."));
        else
            GoToStep(currentStep + 1);
    }

    public void FooterPrevButtonClick()
    {
        AudioManager2.UiCommonClick();
        GoToStep(currentStep - 1);
    }

    public void FooterStartButtonClick() => Begin(characterCreating.Finish(customLooks.heroName, customLooks.sex, customLooks.avatarImage));

    public void CloseNewGamePanelButtonClick() => Question.Ask("UI/GIVE_UP_HERO", "UI/Give up", () =>
    {
        HideSkillInfoPopup();
        newGamePanelGo.Vanish();
        mainButtonsContGo.SetActive(true);
    });

    // ---- Values ----

    void UpdateCharacterUi()
    {
        HeroInTheMaking hero = characterCreating;
        availablePointsText.text = $"{PointsLeft}";
        foreach (var (row, attribute) in attributeRows.Zip(HeroInTheMaking.Attributes))
            row.Show(hero.character.GetBaseAttribute(attribute), HeroInTheMaking.LeastAttribute, hero.attributePoints > 0);
        foreach (var (row, school) in abilityRows.Zip(HeroInTheMaking.Schools))
            row.Show(hero.character.GetBaseAbility(school), 0, hero.abilityPoints > 0);
        UpdateStatsPanel();
    }

    /// <summary>What the attributes are good for.</summary>
    void UpdateStatsPanel()
    {
        Character hero = characterCreating.character;
        static string Points(int whole, float exact) => $"{whole} ({exact:0.00})";
        (string term, string value)[] rows =
        [
            ("UI/Initiative", $"{hero.GetInitative()}"),
            ("UI/Armor", $"{hero.GetArmor()}"),
            ("UI/Health", $"{hero.GetMaxHp():0}"),
            ("UI/Critical chance", $"{hero.GetCriticalChance():0.0}%"),
            ("UI/Critical damage", $"{hero.GetCriticalDamage()}%"),
            ("UI/Start AP", Points(hero.GetStartActionPoints(), hero.GetStartActionPointsFloat())),
            ("UI/Turn AP", Points(hero.GetTurnActionPoints(), hero.GetTurnActionPointsFloat())),
            ("UI/Max AP", Points(hero.GetMaxActionPoints(), hero.GetMaxActionPointsFloat())),
            ("UI/Attack value", $"{hero.GetOffenceRating()}"),
            ("UI/Dodge value", $"{hero.GetDefenseRating()}"),
            ("UI/Fire Resistance", $"{hero.GetCalculatedResistance(FIRE):0.0}"),
            ("UI/Water Resistance", $"{hero.GetCalculatedResistance(WATER):0.0}"),
            ("UI/Earth Resistance", $"{hero.GetCalculatedResistance(EARTH):0.0}"),
            ("UI/Air Resistance", $"{hero.GetCalculatedResistance(AIR):0.0}"),
            ("UI/Poison Resistance", $"{hero.GetCalculatedResistance(POISON):0.0}"),
        ];
        newGamePanelStatsText.text = string.Join('\n', rows.Select(row => Texts.Get(row.term)));
        newGamePanelStatsText2.text = string.Join('\n', rows.Select(row => row.value));
    }

    /// <summary>How many skills of each tier the points of a school allow, and what else they bring.</summary>
    void UpdateTiersPanel(AbilityType school)
    {
        const float BonusAPoint = 0.0007f, MostBonus = 2.25f;
        Character hero = characterCreating.character;
        float bonus = Math.Clamp(hero.GetCalculatedAbility(school) * BonusAPoint, 0, MostBonus) * 100;
        Dictionary<int, int> tiers = hero.GetAbilityTierLevels(school);
        newGameTiersTitleText.term = $"UI/ABILITY_TYPE_{(int)school}";
        newGameTiersDescText.text = string.Join('\n',
            [.. tiers.Keys.Select(tier => Texts.Get("UI/SKILLS_OF_TIER_X", Texts.Get($"UI/SKILL_TIER_{tier}"))), "", Texts.Get("UI/Damage bonus")]);
        newGameTiersDescText2.text = string.Join('\n', [.. tiers.Values.Select(count => $"{count}"), "", $"+{bonus:0.00}%"]);
    }
}

/// <summary>A value that points can raise, between a button for less and one for more.</summary>
public class PointRow : Component
{
    public Text valueText;
    public Button minus, plus;

    /// <summary>1 for more, -1 for less.</summary>
    [FilledByCode] public Action<int> press = _ => { };

    /// <summary>A play script can say "tap Luck plus".</summary>
    protected override void OnCreated() => (minus.gameObject.name, plus.gameObject.name) = (name + " minus", name + " plus");

    public void Show(int value, int least, bool arePointsLeft)
    {
        valueText.text = value > least ? $"<color=#00D913>{value}</color>" : $"{value}";
        (minus.isPressable, plus.isPressable) = (value > least, arePointsLeft);
    }

    public void Minus_Click() => Press(-1);
    public void Plus_Click() => Press(1);

    void Press(int way)
    {
        AudioManager2.UiCommonClick();
        press(way);
    }
}
