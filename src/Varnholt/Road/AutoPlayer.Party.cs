using Pell2;
using static Pell2.RunningGame;

namespace Varnholt;

// Level-ups, gear, food and potions: the party makes sensible choices, but not the best ones.
sealed partial class AutoPlayer
{
    int fightsWon, secondChances, portionsEaten, elixirsDrunk, potionsDrunk, portionsOwed, gemsOwed;

    /// <summary>Prints statistics of the run.</summary>
    void Tell(string when) => Console.WriteLine($"{when}: {fightsWon} fights won, revived {secondChances} times. "
        + $"Used: {portionsEaten} portions, {elixirsDrunk} elixirs, {potionsDrunk} potions. Missing: {portionsOwed} portions, {gemsOwed} gems. "
        + string.Join(", ", Party.GetCharacters().Select(member => $"{member.name} {member.level}")));

    // ---- Experience and gear ----

    /// <summary>Collects quest rewards, raises levels, equips better gear and learns skills.</summary>
    static void TakeRewards()
    {
        foreach (SideQuest quest in Game.sideQuestManager.sideQuests)
            if (quest.giverNpc == BaseNpc.Npc.None && quest.GetState() == SideQuestState.GoalsReached)
                Game.sideQuestManager.CollectReward(quest);
        foreach (Character member in Party.GetCharacters())
        {
            while (member.IsLevelUpNeeded())
                Raise(member);
            Dress(member);
            Study(member);
        }
    }

    static void Raise(Character member)
    {
        var points = new LevelUp(member) { pointsPerClick = 10 };
        CharacterAttribute strength = member.intelligence > member.strength ? CharacterAttribute.Intelligence : CharacterAttribute.Strength;
        AbilityType school = SchoolOf(member);
        while (points.CanRaise(strength))
            points.Press(points.availableAttributePoints > 20 ? strength : CharacterAttribute.Constitution, 1);
        while (points.CanRaise(school))
            points.Press(school, 1);
        points.Save();
    }

    /// <summary>The school of the strongest skill.</summary>
    static AbilityType SchoolOf(Character member) => member.learnedSkills.Keys
        .Select(name => SkillManager.Catalogue.GetSkillByClassName(name)!.For(member))
        .Where(skill => skill is not WeaponAttack)
        .MaxBy(skill => skill.GetDamage().Sum(damage => damage.damageMax))!.abilityType;

    /// <summary>Equips the best gear in the bag.</summary>
    static void Dress(Character member)
    {
        foreach (var (place, item) in Bag.inventory.itemsDictionary.ToList())
            for (int number = 1; number <= (item.itemType is Item.ItemType.RING or Item.ItemType.NECKLACE ? 2 : 1); number++)
                if (Bag.GetItemAtSlot(place) == item && IsBetterFor(member, item, number) && EquipmentRules.HasRoomToEquip(Bag, member, item, number))
                    EquipmentRules.Equip(Bag, member, item, place, number);
    }

    static bool IsBetterFor(Character member, Item item, int number = 1)
    {
        if (!item.IsSalvagable() || item.level > member.level)
            return false;
        if (IsWeapon(item))
            return Blow(member, item) > Blow(member, member.GetEquippedWeapon());
        if (item.itemType == Item.ItemType.SHIELD && EquipmentRules.TakesBothHands(member.GetEquippedWeapon()))
            return false;
        return item.GetGearScore() > (member.GetItemAtSlot(EquipmentRules.GetSlot(item.itemType, number))?.GetGearScore() ?? 0);
    }

    static bool IsWeapon(Item item) => item.IsSalvagable() && EquipmentRules.GetSlot(item.itemType) == SlotId.WEAPON;

    /// <summary>Damage of a weapon per action point. 0 for bows, which need more distance to the enemy.</summary>
    static float Blow(Character member, Item? weapon) => weapon == null || weapon.itemType == Item.ItemType.WeaponBow ? 0
        : member.GetScaledItemDamages(weapon).Sum(damage => damage.damageMin + damage.damageMax)
            / (weapon.itemType == Item.ItemType.WeaponTwoHanded ? 4f : 3f);

    static void Study(Character member)
    {
        foreach (var (place, book) in Bag.inventory.itemsDictionary.ToList())
            if (IsOwnSkillBook(book) && SkillManager.Catalogue.GetSkillByClassName(book.specialAbilityStringValue) is { } skill
                && !member.IsSkillLearned(skill) && member.IsSkillLearnable(skill))
            {
                member.LearnSkill(skill);
                member.PutOnBar(skill);
                Bag.RemoveItemAtSlot(place, 1);
            }
    }

    static bool IsOwnSkillBook(Item item)
    {
        const int SoughtByDrubb = 801;
        return item.specialAbility == Item.SpecialAbility.SkillBook && item.id != SoughtByDrubb;
    }

    // ---- Food and drink ----

    static readonly int[] elixirs = [130, 131, 132], potions = [7004, 7003, 7002, 7000];

    void Rest()
    {
        const int Courses = 2;   // a hero who has just been revived eats at the second one
        for (int course = 0; course < Courses && !CombatManagerUi.IsInCombat(); course++)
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
            .Sum(share => MathF.Ceiling(Math.Max(0, Pell2.Rest.AutoFeedLimit - share) / Pell2.Rest.HealPercentageWithoutFood));
        return Math.Max(0, (int)missing - rest.GetAvailableFood1Amount());
    }

    /// <summary>Uses a potion if the acting hero is badly hurt. Returns false if that isn't needed or possible.</summary>
    bool Drink(CombatManagerUi combat)
    {
        const float BadlyHurt = 0.4f;
        Character acting = combat.fight!.GetCurrentActingCharacter();
        int place = potions.Select(Bag.inventory.GetItemSlotId).FirstOrDefault(slot => slot >= 0, -1);
        if (acting.health > acting.GetMaxHp() * BadlyHurt || !acting.IsAbleToAttack()
            || Bag.GetItemAtSlot(place) is not { } potion || potion.actionCost > acting.actionPoints)
            return false;
        GuiManager.instance!.OpenCharacterSheetButtonClick(acting);
        ItemUse.Use(potion, place);
        GuiManager.instance.CloseCharacterSheet();
        player.Frames(1);
        potionsDrunk++;
        return true;
    }
}
