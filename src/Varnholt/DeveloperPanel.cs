using System.Reflection;
using Engine.Desktop;
using Pell2;
using Pell2.StatusEffect;
using static Pell2.RunningGame;

namespace Varnholt;

/// <summary>Debug panel: a button for each cheat, and a switch for each part of the rendering.</summary>
public sealed class DeveloperPanel : Component
{
    static readonly (string name, Action act)[] actions =
    [
        ("Unlock all features", UnlockAllFeatures),
        ("God mode on", () => Party.player1.name = GameManager.GodModeName),
        ("God mode off", () => Party.player1.name = "Orvane"),
        ("Fill the bag", () => Game.FillDevelopersBag()),
        ("Gear of each rarity", AddGear),
        ("1,000 experience", () => Party.GiveXpToAllPlayers(1000)),
        ("Hurt the party", HurtParty),
        ("Effects on the first hero", AddEffects),
        ("Kill all in this fight", KillEnemies),
        ("Win this fight", () => InFight(fight => fight.AllEnemiesDead())),
        ("Lose this fight", () => InFight(fight => fight.AllPlayersDead())),
        ("Remove all enemies", RemoveEnemies),
        ("Reset all NPCs", () => Game.npcManager.npcDataV2 = new()),
        ("Lesson: walking", ShowFirstLesson),
        ("Lesson: the bag", () => TutorialManager.QueueLesson("Inventory")),
    ];

    public Fader developerPanelGo;
    public GameObject developerActions, developerSwitches;
    public Template DeveloperButton, DeveloperSwitch;

    protected override void OnFirstFrame()
    {
        foreach (var (name, act) in actions)
            DeveloperButton.Copy<DeveloperAction>(developerActions).Init(name, act);
        foreach (FieldInfo toggle in typeof(RenderToggles).GetFields())
            DeveloperSwitch.Copy<DeveloperToggle>(developerSwitches)
                .Init(toggle.Name, (bool)toggle.GetValue(null)!, isOn => toggle.SetValue(null, isOn));
    }

    public void OpenDeveloperPanel_Click()
    {
        if (GameManager.instance != null)
            developerPanelGo.Appear();
    }

    public void CloseDeveloperPanel_Click() => developerPanelGo.Vanish();

    // ---- Actions ----

    static void UnlockAllFeatures()
    {
        Game.tutorialData.CompleteFirstLevel();
        foreach (FieldInfo flag in typeof(TutorialManager.TutorialData).GetFields().Where(flag => flag.FieldType == typeof(bool)))
            flag.SetValue(Game.tutorialData, true);
        Game.isShopUnlocked = Game.isArenaUnlocked = Game.isSeasonUnlocked = Game.isMinigameClickerUnlocked = true;
        SpecialVariableManager.instance!.specialVariableData.isArcaneBoxFound = true;
        Game.EliteModeUnlockedPlaceReached();
        // These goals unlock two tabs of the forge. Their quests may not have started yet.
        Game.sideQuestManager.GetById(SideQuestManager.ArcaneBox)!.GetGoalById(2)!.SetToReached();
        Game.sideQuestManager.GetById(SideQuestManager.ArcaneBoxPart2)!.GetGoalById(1)!.SetToReached();
    }

    static void AddGear()
    {
        foreach (Item.Rarity rarity in new[] { Item.Rarity.COMMON, Item.Rarity.UNCOMMON, Item.Rarity.RARE, Item.Rarity.EPIC, Item.Rarity.LEGENDARY })
            Bag.AddItem(ItemManager.Catalogue.GenerateItemForLevel(5, rarity), chatMessage: true);
    }

    static void HurtParty()
    {
        foreach (Character member in Party.GetCharacters())
            member.DecreaseHealTo(50);
    }

    static void AddEffects()
    {
        Character hero = Party.player1;
        hero.AddStatusEffect(new Burning { remainingTurn = 22, startRound = 1, damagePerTurn = new(BaseSkill.DamageType.FIRE, 1, 2) });
        foreach (BaseStatusEffect effect in new BaseStatusEffect[] { new Ambush(), new Pell2.StatusEffect.Insulate(), new Stunned() })
        {
            (effect.remainingTurn, effect.startRound) = (4, 3);
            hero.AddStatusEffect(effect);
        }
    }

    static void InFight(Action<CombatManagerUi> act)
    {
        if (CombatManagerUi.instance is { fight: not null } fight)
            act(fight);
    }

    /// <summary>Kills each enemy like a normal hit does, so that the fight ends by itself.</summary>
    public static void KillEnemies() => InFight(combat =>
    {
        foreach (Character enemy in combat.fight!.GetLiving(CharacterType.Enemy))
        {
            enemy.DecreaseHealTo(0);
            enemy.CheckDeadAfterDamage();
        }
    });

    public static void RemoveEnemies() => World.FindAll<WalkingEnemy>().ForEach(enemy => enemy.gameObject.SetActive(false));

    /// <summary>Shows the lesson even if it has been completed.</summary>
    static void ShowFirstLesson()
    {
        Game.tutorialData.isMoveCompleted = false;
        TutorialManager.QueueLesson("Move");
    }
}

public sealed class DeveloperAction : Component
{
    Action act = () => { };

    public void Init(string name, Action whenPressed) => (Get<Button>()!.text, act) = (name, whenPressed);
    public void Act_Click() => act();
}

public sealed class DeveloperToggle : Component
{
    public Text switchName;
    public Toggle switchToggle;

    public void Init(string name, bool isOn, Action<bool> change)
    {
        (switchName.text, switchToggle.isOn) = (name, isOn);
        switchToggle.Changed += change;
    }
}
