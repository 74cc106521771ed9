using System.Text;
using static Pell2.Item.AdditionalAbilityType;

namespace Pell2;

/// <summary>Texts about an item. They contain markup for colours and bold text.</summary>
public partial class Item
{
    public static readonly Dictionary<Rarity, string> rarityColors = new()
    {
        [Rarity.POOR]      = "9d9d9d",
        [Rarity.COMMON]    = "ffffff",
        [Rarity.UNCOMMON]  = "1eff00",
        [Rarity.RARE]      = "0070dd",
        [Rarity.EPIC]      = "a335ee",
        [Rarity.LEGENDARY] = "ff8000",
        [Rarity.RELIC]     = "FF0000",
        [Rarity.DIVINE]    = "00FFFF",
        [Rarity.UNIQUE]    = "FFFF00",
    };

    string RarityColor => rarityColors.GetValueOrDefault(rarity, "ffffff");

    public Colour GetColor() => Colour.Parse(RarityColor);
    public string GetColoredRarity() => InRarityColor(Texts.Get($"UI/{rarity}"));
    string InRarityColor(string text) => $"<color=#{RarityColor}ff>{text}</color>";

    /// <summary>At most seven digits, as in 12.6 or 2000.</summary>
    static string Number(float value) => Texts.Number(value, "G7");

    // ---- Name ----

    public string GetColoredName()
    {
        string suffix = tier > 0 ? $" +{tier}" : "";
        if (isGenerated)
            return InRarityColor(PlayerSettings.AreGearNamesShown ? GeneratedName() : GetItemTypeText()) + suffix;
        return CatalogueName() + suffix;
    }

    /// <summary>The gear of new heroes has translated names. Random gear uses its generated name.</summary>
    string GeneratedName() => Texts.Exists($"Item/{name}") ? Texts.Get($"Item/{name}") : name;

    /// <summary>Uses the text for the id if there is one, because some items share a name.</summary>
    string CatalogueName()
    {
        string text = Texts.Get(Texts.Exists($"Item/Name_{id}") ? $"Item/Name_{id}" : $"Item/{name}");
        int specialValue = (int)specialAbilityValue;
        return this switch
        {
            { itemType: ItemType.ENEMY_SOUL } => $"{text} - {GlobalGameManager.GetEnemyRaceTextByRace((EnemyRace)specialValue)}",
            { specialAbility: SpecialAbility.SkillBook or SpecialAbility.SkillScroll } => Texts.Get($"Skill/{specialAbilityStringValue}"),
            { specialAbility: SpecialAbility.DigTreasureMap } => $"{text} {specialValue}",
            { specialAbility: SpecialAbility.ADDITIONAL_STAT_PERCENTAGE, itemType: ItemType.CONSUMABLE } => $"{text}{MasteryText()}",
            { specialAbility: SpecialAbility.ADDITIONAL_STAT_PERCENTAGE, itemType: ItemType.EQUIPMENT_SOCKET_GEM } when IsCursed
                => $"{text} (<color=#FF0000>{Texts.Get("Dynamic/Cursed")}</color>)",
            { itemType: ItemType.PAID_ARTIFACT } => $"{text} {Texts.Get($"Artifact/Grand{specialValue}Desc")}",
            { itemType: ItemType.ARTIFACT } => $"{text} {Texts.Get($"Artifact/{specialValue}Desc")}",
            { itemType: ItemType.FORGE_RECIPE } => RecipeName(),
            _ => text,
        };
    }

    string RecipeName()
    {
        bool isLearned = GameManager.instance?.learnedRecipes.Contains(specialAbilityStringValue) == true;
        return $"{Texts.Get("Item/Crafing Recipe")} - <color=#E735BEff>{Texts.Get($"Recipes/{specialAbilityStringValue}")}</color> "
            + (isLearned ? $" ({Texts.Get("UI/Already Learned")})" : "");
    }

    string MasteryText()
    {
        string bonus = specialAbilityStringValue is "AddPower" or "AddDexterity" or "AddDefense" or "AddSpirit" or "AddVitality" or "AddLuck"
            ? $" - {Texts.Get($"Skill/MasteryAdditional{specialAbilityStringValue[3..]}", Number(specialAbilityValue2))}" : "";
        return $"{bonus} ({Texts.Get("Dynamic/x minutes", Number(specialAbilityValue / 60))})";
    }

    bool IsCursed => specialAbilityValue2 == 1;

    /// <summary>Only has names for equipment and keys.</summary>
    public string GetItemTypeText() => itemType switch
    {
        ItemType.Weapon          => Texts.Get("UI/ITEM_TYPE_WEAPON"),
        ItemType.WeaponBow       => Texts.Get("UI/ITEM_TYPE_WEAPON_BOW"),
        ItemType.WeaponWand      => Texts.Get("UI/ITEM_TYPE_WEAPON_WAND"),
        ItemType.WeaponTwoHanded => Texts.Get("UI/ITEM_TYPE_WEAPON_TWO_HANDED"),
        ItemType.HAT or ItemType.ARMOR or ItemType.BOOTS or ItemType.RING or ItemType.NECKLACE or ItemType.SHIELD or ItemType.KEY
            or ItemType.CLOAK or ItemType.BELT or ItemType.GLOVES or ItemType.BRACERS => Texts.Get($"UI/ITEM_TYPE_{itemType}"),
        _ => "n/a",
    };

    // ---- Bonuses ----

    public string GetSpecialAbilityText() => specialAbility == SpecialAbility.HEAL ? Texts.Get("UI/HEAL_X", Number(specialAbilityValue)) : "";

    /// <summary>A line for each bonus and resistance.</summary>
    /// <param name="fights">Duration of a meal that has been eaten. By default, the full duration.</param>
    public string GetAdditionalAbilitiesText(float? fights = null) =>
        string.Concat(GetAdditionalAbilities().Select(ability => TextOf(ability, Number(fights ?? specialAbilityValue))))
        + string.Concat(
            resistances.Keys.Select(type => Gain(Texts.Percent(GetResistance(type), "0.0"), GlobalGameManager.GetResistanceString(type)) + "\n"));

    /// <summary>For example "+ 5 Strength", in the player's language.</summary>
    static string Gain(string amount, string name) => Texts.Get("UI/GAIN_OF_X", amount, name);

    /// <summary>For example "18 Armour".</summary>
    public string GetArmorText() => Texts.Get("UI/AMOUNT_OF_X", $"{GetArmor()}", Texts.Get("UI/Armor"));

    string TextOf(AdditionalAbility ability, string fights)
    {
        string value = Number(ability.value1);
        // Bonuses of food and drinks are temporary.
        string suffix = itemType == ItemType.REST_CONSUMABLE ? $" {Texts.Get("UI/FOR_X_COMBATS", fights)}\n" : "\n";
        return ability.additionalAbilityType switch
        {
            ChanceForStatusEffect      => Texts.Get("UI/X_CHANCE_TO_SET_STATUS", value, Effect(), ability.value2) + "\n",
            ChanceForAvoidStatusEffect => Texts.Get("UI/X_CHANCE_TO_AVOID_STATUS", value, Effect()) + "\n",
            ImmuneToStunned            => Texts.Get("UI/IMMUNE_TO_X", Texts.Get("StatusEffect/Stunned")) + "\n",
            ImmuneToKnockdown          => Texts.Get("UI/IMMUNE_TO_X", Texts.Get("StatusEffect/Knockdown")) + suffix,
            AdditionalHealth           => Gain(value, Texts.Get("UI/Health")) + suffix,
            CriticalHitChance          => $"+{Texts.Get("UI/x critical hit chance", value)}\n",
            CriticalHitDamage          => $"+{Texts.Get("UI/x critical hit damage", value)}\n",
            AddAttribute               => Named<CharacterAttribute>($"{ability.value1:0}") + suffix,
            AddAttributePercentage     => Named<CharacterAttribute>(Texts.Percent(ability.value1, "0.0")) + suffix,
            AddAllAttributePercentage  => $"+ {Texts.Percent(ability.value1, "0.0")} {Texts.Get("UI/to all attributes")}{suffix}",
            AddAbility                 => Named<AbilityType>(value, "<color=#B35EF1>", "</color>") + suffix,
            AddAbilityPercentage       => Named<AbilityType>(Texts.Percent(ability.value1, "0.0")) + suffix,
            AddAllAbilityPercentage    => $"+ {Texts.Percent(ability.value1, "0.0")} {Texts.Get("UI/to all abilities")}{suffix}",
            AddExperiencePercentage    => Texts.Get("UI/SET_STATUS_FOR_COMBAT", Texts.Get("UI/x additional experience", value), fights),
            InstantResurrect           => Texts.Get("UI/RESURRECT_TO_HP", value),
            _                          => "",
        };

        string Effect() => Texts.Get($"StatusEffect/{ability.valueString1}");

        string Named<T>(string amount, string before = "", string after = "") where T : struct, Enum =>
            ability.valueString1 is { } name && Enum.IsDefined(typeof(T), name) ? $"{before}{Gain(amount, Texts.Get($"UI/{name}"))}{after}" : "";
    }

    /// <summary>Bonuses of a runestone.</summary>
    public string GetGemstoneDescription() => specialAbility switch
    {
        SpecialAbility.CRITICAL_HIT_CHANCE => $"<color=#D463EEff>+{Texts.Get("Dynamic/x critical hit chance", Number(specialAbilityValue))}</color>",
        SpecialAbility.CRITICAL_HIT_DAMAGE => $"<color=#48FF40FF>+{Texts.Get("Dynamic/x critical hit damage", Number(specialAbilityValue))}</color>",
        SpecialAbility.ADDITIONAL_EXPERIENCE =>
            $"<color=#FAFF00FF>+{Texts.Get("Dynamic/x additional experience", Number(specialAbilityValue))}</color>",
        SpecialAbility.ABILITY_RUNE => RaisedSkill(),
        SpecialAbility.ADDITIONAL_STAT_PERCENTAGE => (IsCursed ? $"(<color=#FF0000>{Texts.Get("Dynamic/Cursed")}</color>) - " : "+ ")
            + (specialAbilityStringValue is "AddPower" or "AddVitality"
                ? $"{Texts.Percent(specialAbilityValue, "G7")} {Texts.Get($"Dynamic/{specialAbilityStringValue[3..]}")}\n" : ""),
        _ => additionalAbilities.Count > 0 ? GetAdditionalAbilitiesText().TrimEnd('\n') : "n/a",
    };

    string RaisedSkill() => (int)specialAbilityValue switch
    {
        1  => Texts.Get("Skill/BasicMeleeAttack") + " +1",
        3  => Texts.Get("Skill/BrutalStrike") + " +1",
        4  => Texts.Get("Skill/ChainLightning") + " +1",
        9  => Texts.Get("Skill/MagicArrow") + " +1",
        12 => Texts.Get("Skill/Whirlwind") + " +1",
        _  => "n/a",
    };

    // ---- Description ----

    public string GetDescription()
    {
        if (specialAbility is SpecialAbility.SkillBook or SpecialAbility.SkillScroll && descId == 0)
            return SkillDescription();
        if (descId == 0 || specialAbility == SpecialAbility.READABLE_BOOK)
            return "";
        string text = Texts.Get($"ItemDesc/Item_{descId}");
        if (specialAbility == SpecialAbility.DigTreasureMap && GameManager.instance?.digTreasuresManager.IsOpened((int)specialAbilityValue) == true)
            return $"{text}\n\n({Texts.Get("UI/ALREADY_DUG_UP")})";
        if (specialAbility == SpecialAbility.KEY && specialAbilityStringValue != "")
            return $"{text}\n\n<color=#67E6FF>{Texts.Get($"Level/{specialAbilityStringValue}")}</color>";
        return text;
    }

    string SkillDescription()
    {
        if (SkillManager.Catalogue.GetSkillByClassName(specialAbilityStringValue) is not { } skill)
            return "";
        bool isScroll = specialAbility == SpecialAbility.SkillScroll;
        return $"""
            {skill.GetDescription()}

            {(isScroll ? $"{Texts.Get("UI/Action points")}: {actionCost}" : skill.GetCostsDescription())}
            <color=#0090FF>{Texts.Get("UI/X_TIER_ABILITY", skill.GetTierString(), skill.GetAbilityTypeString())}</color>
            {Texts.Get(isScroll ? "UI/SKILL_SCROLL_USE" : "UI/SKILL_BOOK_USE")}
            """;
    }

    /// <summary>
    /// Summary for trading. <paramref name="showAt"/> is "inventory" for items in the bag, and "npcInventory" for items of a trader.
    /// </summary>
    public string GetMainDescription(string showAt)
    {
        bool isInBag = showAt == "inventory", isWorn = itemType is ItemType.HAT or ItemType.ARMOR or ItemType.BOOTS or ItemType.SHIELD
            or ItemType.CLOAK or ItemType.BELT or ItemType.GLOVES or ItemType.BRACERS;
        var text = new StringBuilder();
        if (itemType == ItemType.EQUIPMENT_SOCKET_GEM)
            text.Append(GetGemstoneDescription()).Append('\n');
        if (isWorn)
            text.Append($"{Texts.Get("Dynamic/Base defense")}: {defense + GetArmor()}\n");
        text.Append($"\n<b>{GetColoredRarity()}</b>");
        text.Append(isInBag ? ValueInBag() : ValueElsewhere());
        if (showAt != "npcInventory" && (isWorn || itemType is ItemType.Weapon or ItemType.RING or ItemType.NECKLACE))
            text.Append($"\n\n<color=#67E6FF>{Texts.Get("Dynamic/Gear Score:")} {GetGearScore()}</color>");
        if (isInBag)
            foreach (string hint in Hints())
                text.Append($"\n<color=#A1A1A1>{Texts.Get(hint)}</color>");
        return text.ToString();
    }

    string ValueInBag() => !IsSellable() ? "\n" + Texts.Get("UI/Value: not sellable")
        : tradeType == TradeType.GOLD ? $"\n{Texts.Get("UI/Value")}: {Texts.Get("UI/x gold", GetSellValue())}" : "";

    string ValueElsewhere() => $"\n{Texts.Get("UI/Value")}: " + (!isSellable && !isBuyable ? Texts.Get("UI/Not sellable")
        : Texts.Get(tradeType == TradeType.GOLD ? "Dynamic/x gold" : "Dynamic/x achievement token", GetSellValue()));

    IEnumerable<string> Hints()
    {
        if (itemType == ItemType.MAP)
            yield return "Item/MapDesc";
        if (itemType == ItemType.FORGE_RECIPE)
            yield return "Item/Magic Forge Recipe Desc";
        if (id == 7107)
            yield return "Item/Build token Desc";
        if (id == 50031)
            yield return "Item/Map Marker Desc";
    }
}
