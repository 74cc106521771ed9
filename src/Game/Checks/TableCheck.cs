using System.Reflection.Metadata;
using System.Reflection.Metadata.Ecma335;
using CardGame;
using Pell2.StatusEffect;

namespace Pell2;

/// <summary>Part of the content check: verifies the names in the tables of the code, and the texts that code asks for.</summary>
/// <param name="findProblem">Returns the problem with a name of the given kind, or null.</param>
/// <param name="assetNames">Names of all pictures and sounds.</param>
public sealed class TableCheck(Func<string, string, string?> findProblem, IReadOnlyCollection<string> assetNames)
{
    readonly List<string> mistakes = [];

    public IEnumerable<string> Mistakes()
    {
        ItemManager catalogue = ItemManager.Catalogue;
        mistakes.AddRange(
            from item in catalogue.items
            where catalogue.GetItemById(item.id) != item
            select $"item {item.id}, \"{item.name}\": \"{catalogue.GetItemById(item.id)!.name}\" has the same id.");
        foreach (Item item in catalogue.items)
            CheckRow($"item {item.id}, \"{item.name}\"", ("text", "Item/" + item.name), ("picture", "Items/" + item.image));
        foreach (BaseSkill skill in SkillManager.Catalogue.GetAllSkill())
            CheckRow($"skill {skill.className}", ("text", "Skill/" + skill.className), ("text", $"Skill/{skill.className}Desc"),
                ("picture", "Skills/" + skill.image), ("effect", skill.effect), ("motion", skill.enemyAnimationUsed),
                ("sound", skill.sound), ("sound", skill.startSound));
        foreach (string effect in StatusEffects.Names)
            CheckRow($"status effect {effect}", ("text", $"StatusEffect/{effect}"), ("text", $"StatusEffect/{effect}Desc"),
                ("picture", "Skills/" + StatusEffects.Create(effect)!.icon));
        foreach (BaseTalent talent in SkillManager.Catalogue.GetAllTalents())
            CheckRow($"talent {talent.className}", ("text", "Talent/" + talent.className));
        foreach (var (enemy, skills) in EnemyTemplates.Rows)
            CheckRow($"enemy {enemy}", [("text", $"Enemy/{enemy}"), ("body", $"{enemy}"), .. skills.Select(skill => ("skill", skill))]);
        var levelManager = new LevelManager();
        levelManager.InitLevelData();
        foreach (Level level in levelManager.levels)
            CheckRow($"level {level.id}", ("text", "Level/" + level.id), ("picture", "Places/" + level.id));
        foreach (string level in WorldMap.Places.Keys)
            CheckRow($"{level} on the world map", ("text", "LevelDesc/" + level));
        foreach (Card card in CardManager.Cards)
            CheckRow($"card {card.id}, \"{card.name}\"", [("picture", "Cards/" + card.image), .. card.Terms().Select(term => ("text", term))]);
        foreach (SideQuest quest in SideQuestTable.All())
            CheckRow($"quest {quest.id}, \"{quest.name}\"", [.. TextsOf(quest), .. ItemsOf(quest).Select(id => ("item", $"{id}"))]);
        foreach (Dialog dialog in DialogsManager.dialogs)
            CheckRow($"dialog {dialog.id}", [.. dialog.rows.Select(row => ("text", "Dialogs/" + row.id))]);
        foreach (CardGame.Level level in new CardGame.LevelManager().levels)
            CheckRow($"card level {level.id}", ("picture", "Portraits/" + level.opponent));
        foreach (MinigameClicker.Skill skill in new MinigameClicker.SkillManager().skills)
            CheckRow($"clicker skill {skill.id}", ("picture", "Skills/" + skill.image));
        foreach (MinigameClicker.Spell spell in new MinigameClicker.SpellManager().spells)
            CheckRow($"clicker spell {spell.id}", ("picture", "Skills/" + spell.image), ("text", spell.isHidden ? "" : $"Minigame/SPELL_{spell.id}"));
        foreach (MinigameClicker.Building building in MinigameClicker.BuildingManager.buildings)
            CheckRow($"clicker building {building.id}", ("text", building.nameTerm), ("text", building.descriptionTerm),
                ("picture", "Items/" + building.image));
        foreach (BaseNpc person in People.All)
            CheckRow($"person {person.key}", [("text", "NpcTalk/" + person.key), .. GiftsOf(person).Select(gift => ("item", $"{gift.action.value1}"))]);
        mistakes.AddRange(
            from person in People.All
            from gift in GiftsOf(person)
            where gift.row == person.numberOfTalkRows
            select $"person {person.key}: the last row is repeated, and would give item {gift.action.value1} at each visit. Use an earlier row.");
        foreach (BaseMagicForgeRecipe recipe in MagicForgeRecipes.All)
            CheckRow($"recipe {recipe.className}", ("text", "Recipes/" + recipe.className), ("picture", "Items/" + recipe.iconImage));
        mistakes.AddRange(MissingTerms());
        mistakes.AddRange(Texts.Duplicates);
        return mistakes;
    }

    static IEnumerable<(string, string)> TextsOf(SideQuest quest) =>
        from suffix in (string[])["Name", "Desc",
            .. quest.goals.Where(goal => goal.id > 0).SelectMany(goal => new[] { $"Goal_{goal.id}", $"Goal_{goal.id}_done" })]
        select ("text", $"SideQuest/{quest.id}_{suffix}");

    static IEnumerable<int> ItemsOf(SideQuest quest) =>
        [quest.itemIdWhenAccepted, .. quest.goals.Select(goal => goal.itemIdToCollect), .. quest.rewards.Select(reward => reward.itemId)];

    static IEnumerable<(int row, TalkAction action)> GiftsOf(BaseNpc person) =>
        from entry in person.talkActions where entry.Value.type == TalkAction.Type.GIVE_ITEM select (entry.Key, entry.Value);

    void CheckRow(string row, params (string kind, string name)[] names)
    {
        foreach (var (kind, name) in names)
            if (!name.EndsWith('/') && name != "" && findProblem(kind, name) is { } problem)
                mistakes.Add($"{row}: {kind} \"{name}\": {problem}");
    }

    /// <summary>Unknown text names in the compiled code. A prefix such as "UI/SKILL_TIER_" is valid if any text starts with it.</summary>
    unsafe IEnumerable<string> MissingTerms()
    {
        string[] names = [.. Texts.Terms, .. assetNames];
        HashSet<string> categories = [.. names.Select(name => name[..(name.IndexOf('/') + 1)])];
        typeof(TableCheck).Assembly.TryGetRawMetadata(out byte* start, out int length);
        var code = new MetadataReader(start, length);
        var found = new List<string>();
        for (UserStringHandle handle = MetadataTokens.UserStringHandle(1); !handle.IsNil; handle = code.GetNextHandle(handle))
            if (code.GetUserString(handle) is var term && categories.Any(term.StartsWith)
                && !names.Any(name => name.StartsWith(term, StringComparison.Ordinal)))
                found.Add($"the code uses the name \"{term}\", but content has no such text, picture or sound.{SceneProblems.Suggest(term, names)}");
        return found;
    }
}
