using Pell2;
using static Pell2.RunningGame;

namespace Varnholt;

// Level-ups, gear, food and potions: the party makes sensible choices, but not the best ones.
sealed partial class AutoPlayer
{
    int fightsWon, revivalCount, portionsEaten, elixirsDrunk, potionsDrunk, missingPortions, missingGems;

    /// <summary>Prints statistics of the run.</summary>
    void PrintStatistics(string label) => Console.WriteLine($"{label}: {fightsWon} fights won, revived {revivalCount} times. "
        + $"Used: {portionsEaten} portions, {elixirsDrunk} elixirs, {potionsDrunk} potions. Missing: {missingPortions} portions, {missingGems} gems. "
        + string.Join(", ", Party.GetCharacters().Select(member => $"{member.name} {member.level}")));

    // ---- Experience and gear ----

    /// <summary>
    /// Collects quest rewards, raises levels, equips better gear and learns skills. Heroes with few skills come first, so that they get the books.
    /// </summary>
    static void TakeRewards()
    {
        foreach (SideQuest quest in Game.sideQuestManager.sideQuests)
            if (quest.giverNpc == BaseNpc.Npc.None && quest.GetState() == SideQuestState.GoalsReached)
                Game.sideQuestManager.CollectReward(quest);
        foreach (Character member in Party.GetCharacters().OrderBy(member => member.learnedSkills.Count))
        {
            while (member.IsLevelUpNeeded())
                SpendLevelUps(member);
            EquipBestGear(member);
            ReadSkillBooks();
        }
    }

    /// <summary>Spends the points of one level. If a book in the bag can be learned with them, its school comes before the main school.</summary>
    static void SpendLevelUps(Character member)
    {
        var points = new LevelUp(member) { pointsPerClick = 10 };
        CharacterAttribute strength = member.intelligence > member.strength ? CharacterAttribute.Intelligence : CharacterAttribute.Strength;
        AbilityType school = SchoolOf(member);
        while (points.CanRaise(strength))
            points.ChangePoints(points.availableAttributePoints > 20 ? strength : CharacterAttribute.Constitution, 1);
        if (Bag.inventory.itemsDictionary.Values.Select(GetTaughtSkill)
            .FirstOrDefault(skill => skill != null && CanLearn(member, skill, points.availableAbilityPoints)) is { } bookSkill)
            for (int? missing = member.GetMissingPoints(bookSkill); missing > 0; missing -= points.pointsPerClick)
                points.ChangePoints(bookSkill.abilityType, 1);
        while (points.CanRaise(school))
            points.ChangePoints(school, 1);
        while (TypicalTalents.Next(points.character) is { } talent && points.TalentSelected(talent)) { }
        points.Save();
    }

    /// <summary>The school of the strongest skill.</summary>
    static AbilityType SchoolOf(Character member) => member.learnedSkills.Keys
        .Select(name => SkillManager.Catalogue.GetSkillByClassName(name)!.For(member))
        .Where(skill => skill is not WeaponAttack)
        .MaxBy(skill => skill.GetDamage().Sum(damage => damage.damageMax))!.abilityType;

    /// <summary>Equips the best gear in the bag.</summary>
    static void EquipBestGear(Character member)
    {
        foreach (var (slot, item) in Bag.inventory.itemsDictionary.ToList())
            for (int slotNumber = 1; slotNumber <= EquipmentRules.CountSlots(item.itemType); slotNumber++)
                if (Bag.GetItemAtSlot(slot) == item && IsBetterFor(member, item, slotNumber)
                    && EquipmentRules.HasRoomToEquip(Bag, member, item, slotNumber))
                    EquipmentRules.Equip(Bag, member, item, slot, slotNumber);
    }

    internal static bool IsBetterFor(Character member, Item item, int slotNumber = 1)
    {
        if (!item.IsSalvagable() || item.level > member.level)
            return false;
        if (IsWeapon(item))
            return DamagePerPoint(member, item) > DamagePerPoint(member, member.GetEquippedWeapon());
        if (item.itemType == Item.ItemType.SHIELD && EquipmentRules.TakesBothHands(member.GetEquippedWeapon()))
            return false;
        return item.GetGearScore() > (member.GetItemAtSlot(EquipmentRules.GetSlot(item.itemType, slotNumber))?.GetGearScore() ?? 0);
    }

    static bool IsWeapon(Item item) => item.IsSalvagable() && EquipmentRules.GetSlot(item.itemType) == SlotId.WEAPON;

    /// <summary>Damage of a weapon per action point. 0 for bows, which need more distance to the enemy.</summary>
    static float DamagePerPoint(Character member, Item? weapon) => weapon == null || weapon.itemType == Item.ItemType.WeaponBow ? 0
        : member.GetScaledItemDamages(weapon).Sum(damage => damage.damageMin + damage.damageMax)
            / (weapon.itemType == Item.ItemType.WeaponTwoHanded ? 4f : 3f);

    // ---- Skill books ----

    /// <summary>Each book is read by the hero who knows the fewest skills.</summary>
    static void ReadSkillBooks()
    {
        foreach (var (slot, book) in Bag.inventory.itemsDictionary.ToList())
            if (GetTaughtSkill(book) is { } skill
                && Party.GetCharacters().Where(member => CanLearn(member, skill)).MinBy(member => member.learnedSkills.Count) is { } reader)
            {
                reader.LearnSkill(skill);
                reader.PutOnBar(skill);
                Bag.RemoveItemAtSlot(slot, 1);
            }
    }

    /// <summary>True for a skill that somebody can learn after the next level-up.</summary>
    static bool IsWanted(BaseSkill skill)
    {
        const int PointsPerLevel = 40;
        return Party.GetCharacters().Any(member => CanLearn(member, skill, PointsPerLevel));
    }

    /// <summary>The skill that a book teaches. Null for other items, and for the book that a quest needs.</summary>
    static BaseSkill? GetTaughtSkill(Item item)
    {
        const int QuestBookId = 801;
        return item.specialAbility != Item.SpecialAbility.SkillBook || item.id == QuestBookId ? null
            : SkillManager.Catalogue.GetSkillByClassName(item.specialAbilityStringValue);
    }

    static bool CanLearn(Character member, BaseSkill skill, int morePoints = 0) =>
        !member.IsSkillLearned(skill) && member.GetMissingPoints(skill) <= morePoints;

    // ---- Food and drink ----

    static readonly int[] elixirs = [130, 131, 132], potions = [7004, 7003, 7002, 7000];

    void Rest()
    {
        const int Meals = 2;   // a hero who has just been revived eats at the second one
        for (int meal = 0; meal < Meals && !CombatManagerUi.IsInCombat(); meal++)
        {
            var rest = new Rest(Party, Bag);
            foreach (MealPlan mealPlan in rest.mealPlans)
            {
                bool isDead = mealPlan.character.IsDead();
                if (!isDead && mealPlan.character.activeStatusEffects.Exists(effect => effect is Pell2.StatusEffect.RestConsumable))
                    continue;
                mealPlan.additionalItemIds[0] = Bag.inventory.itemsDictionary.Values.FirstOrDefault(item =>
                    item.itemType == Item.ItemType.REST_CONSUMABLE
                    && elixirs.Contains(item.id) == isDead && rest.GetSpecialFoodAmount(item.id) > 0)?.id ?? 0;
                if (isDead && !mealPlan.isEmpty)
                    elixirsDrunk++;
            }
            rest.HandOutFood();
            portionsEaten += rest.mealPlans.Sum(mealPlan => mealPlan.food1Amount);
            rest.Begin();
        }
    }

    /// <summary>Number of food portions that the party would have needed before this fight.</summary>
    static int GetMissingPortions()
    {
        var rest = new Rest(Party, Bag);
        float missing = rest.mealPlans.Select(Pell2.Rest.ShareAfter)
            .Sum(healthFraction => MathF.Ceiling(Math.Max(0, Pell2.Rest.AutoFeedLimit - healthFraction) / Pell2.Rest.HealPercentageWithoutFood));
        return Math.Max(0, (int)missing - rest.GetAvailableFood1Amount());
    }

    /// <summary>Uses a potion if the acting hero is badly hurt. Returns false if that isn't needed or possible.</summary>
    bool DrinkPotion(CombatManagerUi combat)
    {
        const float LowHealth = 0.4f;
        Character hero = combat.fight!.GetCurrentActingCharacter();
        int slot = potions.Select(Bag.inventory.GetItemSlotId).FirstOrDefault(slot => slot >= 0, -1);
        if (hero.health > hero.GetMaxHp() * LowHealth || !hero.IsAbleToAttack()
            || Bag.GetItemAtSlot(slot) is not { } potion || potion.actionCost > hero.actionPoints)
            return false;
        Gui.OpenCharacterSheetButtonClick(hero);
        ItemUse.Use(potion, slot);
        Gui.CloseCharacterSheet();
        player.Frames(1);
        potionsDrunk++;
        return true;
    }
}
