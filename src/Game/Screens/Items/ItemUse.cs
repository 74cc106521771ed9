using static Pell2.Item.SpecialAbility;

namespace Pell2;

/// <summary>Uses an item from the bag for the party member whose sheet is open. If that isn't possible, the item is kept.</summary>
public static class ItemUse
{
    static Character User => Gui.openedCharacterSheet!;

    public static void Use(Item item, int slotId)
    {
        bool isUsedUp = false;
        switch (item.specialAbility)
        {
            case var _ when ArcaneBox.isFound && item.itemType is Item.ItemType.FORGE_INGREDIENT or Item.ItemType.EQUIPMENT_SOCKET_GEM:
                Gui.CloseCharacterSheet();
                MagicForgeManager.instance!.OpenForgePanelFor(item);
                break;
            case READABLE_BOOK or READABLE_RECIPE_BOOK or DigTreasureMap:
                Gui.ReadBook(item);
                break;
            case SkillBook:
                isUsedUp = Learn(item);
                break;
            case SkillScroll when !CombatManagerUi.IsInCombat():
                FloatingTextManager.Say("UI/ONLY_AVAILABLE_IN_COMBAT");
                break;
            case SkillScroll:
                Cast(item);
                break;
            case DAILY_CHEST:
                if (Bag.OpenDailyRewardChest(item, Party.player1.level))
                    AudioManager2.UiItemPositionChange();
                break;
            case RebirthElixir or TeleportStone when CombatManagerUi.IsInCombat():
                FloatingTextManager.Say("UI/CANNOT_DO_THIS_IN_COMBAT");
                break;
            case RebirthElixir:
                LevelUpManager.instance!.StartRebirth(User);
                break;
            case var _ when ItemButtons.IsForTheCamp(item) && CombatManagerUi.IsInCombat():
                FloatingTextManager.Say("UI/CANT_REST_NOW");
                break;
            case var _ when Feature.Rest.isKnown && ItemButtons.IsForTheCamp(item):
                Character? member = Gui.openedCharacterSheet;
                CloseBag();
                RestPanelManagerUi.instance!.OpenRestPanel();
                RestPanelManagerUi.instance.Serve(item, member);
                break;
            case var _ when item.itemType == Item.ItemType.CONSUMABLE:
                isUsedUp = Consume(item);
                break;
            case TeleportStone:
                CloseBag();
                Game.UseTeleportStone();
                break;
            case var _ when item.itemType == Item.ItemType.ENEMY_SOUL:
                CloseBag();
                BestiaryManagerUi.instance!.OpenPanel(item);
                break;
            case FORGE_RECIPE:
                Game.RecipeItemUsed(item);
                break;
            default:
                FloatingTextManager.Say("UI/Nothing happened.");
                break;
        }
        if (isUsedUp)
            Bag.RemoveItemAtSlot(slotId, 1);
        Gui.UpdateBagAndSheet();
    }

    /// <summary>Closes the character sheet, or the storage chest if the item was used there.</summary>
    static void CloseBag()
    {
        Gui.CloseCharacterSheet();
        StorageChestManager.instance!.CloseStorageChestPanel();
    }

    /// <summary>The scroll is removed when its skill starts, so the player can still cancel without losing it.</summary>
    static void Cast(Item scroll)
    {
        Character caster = User;
        // No skill can start before the first turn, or while another one is running.
        string? reason = CombatManagerUi.GetItemRefusal(scroll)
            ?? (CombatManagerUi.instance!.CanPlayerAct ? null : Texts.Get("UI/X_UNABLE_TO_DO_THAT", caster.ColoredName));
        if (reason != null)
        {
            FloatingTextManager.SayText(reason);
            return;
        }
        Gui.CloseCharacterSheet();
        CombatManagerUi.instance!.UseSkill(Game.skillManager.GetSkillByClassName(scroll.specialAbilityStringValue)!, consumeScroll: () =>
        {
            Bag.RemoveItemById(scroll.id, 1);
            caster.ItemUsed(scroll);
        });
    }

    static bool Learn(Item book)
    {
        if (Game.skillManager.GetSkillByClassName(book.specialAbilityStringValue) is not { } skill)
            return false;
        int maxSkills = User.GetAbilityTierLevels(skill.abilityType)[skill.tier];
        if (User.IsSkillLearned(skill))
            Refuse(Texts.Get("UI/SKILL_ALREADY_LEARNED"));
        else if (maxSkills == 0)
            Refuse(Texts.Get("UI/REQUIRED_ABILITY_LEVEL", skill.GetAbilityTypeString()));
        else if (!User.IsSkillLearnable(skill))
        {
            AudioManager2.NegativeSound();
            Gui.ShowOverlayInfoWithBg(Texts.Get("UI/ABILITY_LEVEL_NOT_ENOUGH",
                $"{maxSkills} {skill.GetTierString()}", skill.GetAbilityTypeString()));
        }
        else
        {
            User.LearnSkill(skill);
            if (!CombatManagerUi.IsInCombat())   // the skill bar is fixed during a fight
                User.PutOnBar(skill);
            Gui.ShowNewSkillLearnedPopup(Texts.Get("UI/SKILL_LEARNED", GuiManager.HighlightName(skill.GetSkillName())));
            return true;
        }
        return false;
    }

    static void Refuse(string reason)
    {
        AudioManager2.NegativeSound();
        FloatingTextManager.SayText(reason, 2);
    }

    /// <summary>True if the item is used up. In a fight, only the acting character can use it, and it costs action points.</summary>
    static bool Consume(Item item)
    {
        if (CombatManagerUi.GetItemRefusal(item) is { } reason)
        {
            FloatingTextManager.SayText(reason);
            return false;
        }
        if (item.specialAbility != HEAL)
            return true;
        if (User.IsDead() || !User.IsHealingNeeded())
        {
            Refuse(Texts.Get(User.IsDead() ? "UI/X_IS_DEAD" : "UI/HEALTH_IS_FULL", Text.Escape(User.name)));
            return false;
        }
        User.HealByConsumable(item.specialAbilityValue);
        if (CombatManagerUi.IsInCombat())
        {
            User.ItemUsed(item);
            CombatManagerUi.instance!.UpdateActionPoints();
        }
        AudioManager2.EatConsumable(item);
        return true;
    }
}
