namespace MinigameClicker;

/// <summary>Active spells and blessings, shown next to the fight.</summary>
public class ActiveSpellsPanel : Component
{
    public GameObject activeSpellsPanelGO;
    public Template activeSpell;

    static SpellManager Spells => Clicker.spellManager;

    protected override void OnFirstFrame()
    {
        Spells.Changed += ShowSpells;
        ShowSpells();
    }

    void ShowSpells()
    {
        const int MaxPerColumn = 3;
        activeSpellsPanelGO.RemoveChildren();
        List<Spell> active = Spells.spells.FindAll(spell => spell.isActive);
        foreach (Spell spell in active)
            activeSpell.Copy<ActiveSpellUI>(activeSpellsPanelGO).Init(spell);
        activeSpellsPanelGO.Get<LayoutGroup>()!.columns = active.Count > MaxPerColumn ? 2 : 1;
    }
}

/// <summary>An active spell with its remaining seconds.</summary>
public class ActiveSpellUI : Component
{
    public Slot spellImage;
    public Text activeTimeText;

    Spell spell;

    public void Init(Spell newSpell)
    {
        spell = newSpell;
        spellImage.sprite = "Skills/" + spell.image;
        OnFrame();
    }

    protected override void OnFrame() =>
        activeTimeText.text = Texts.Number(Clicker.spellManager.GetRemainingActiveTime(spell).time.TotalSeconds, "F1") + "s";
}
