using System.Globalization;
using Pell2;

namespace MinigameClicker;

/// <summary>Panel with all learned spells, and two bonuses for watching a clip.</summary>
public class SpellsPanel : Component
{
    public GameObject spellsContainer, noSpellsText;
    public Template spellRow;
    public Text activatedSpellsCountText;
    public SpellBonusUI durationBonus, effectBonus;

    static SpellManager Spells => Clicker.spellManager;

    protected override void OnCreated()
    {
        durationBonus.bonus = Spells.durationBonus;
        effectBonus.bonus = Spells.effectBonus;
        Spells.Changed += UpdateActivatedSpellsCountText;
        Spells.CooldownEnded += () => MenuUi.instance!.ShowBadge(ClickerMenu.Spells);
    }

    /// <summary>Ready spells first, then active ones, then those on cooldown. The order doesn't change while the panel is open.</summary>
    public void FillSpells()
    {
        UpdateActivatedSpellsCountText();
        spellsContainer.RemoveChildren();
        // An active spell is on cooldown, too.
        foreach (Spell spell in Spells.spells.Where(Clicker.IsSpellUnlocked).OrderBy(spell => (spell.isOnCooldown, !spell.isActive)))
            spellRow.Copy<SpellUI>(spellsContainer).Init(spell);
        noSpellsText.SetActive(spellsContainer.Children.Count == 0);
    }

    void UpdateActivatedSpellsCountText() =>
        activatedSpellsCountText.text =
            $"{Texts.Get("Minigame/Active spells")}: {Spells.ActivatedSpellsCount}/{SpellManager.MaxActivatedSpellsCount}";
}

/// <summary>A spell in the list: ready, active or on cooldown.</summary>
public class SpellUI : Component
{
    public Picture image;
    public Text spellNameText, spellDescriptionText, spellTimeText;
    public Bar spellTimeBar;
    public Button castButton;

    Spell spell;

    public void Init(Spell newSpell)
    {
        spell = newSpell;
        gameObject.name = $"Spell_{spell.id}";
        image.sprite = "Skills/" + spell.image;
        spellNameText.text = spell.name;
        spellDescriptionText.term = $"Minigame/SPELL_{spell.id}";
        OnFrame();
    }

    protected override void OnFrame()
    {
        var (fraction, time) = spell.isActive ? Clicker.spellManager.GetRemainingActiveTime(spell) : Clicker.spellManager.GetRemainingCooldown(spell);
        time = TimeSpan.FromSeconds(Math.Ceiling(time.TotalSeconds));
        bool isReady = !spell.isActive && !spell.isOnCooldown;
        castButton.gameObject.SetActive(isReady);
        spellTimeText.gameObject.SetActive(!isReady);
        spellTimeBar.gameObject.SetActive(!isReady);
        spellTimeText.text = time.TotalHours >= 1 ? GlobalGameManager.Countdown(time) : time.ToString(@"m\:ss", CultureInfo.InvariantCulture);
        (spellTimeText.tint, spellTimeBar.skin) = spell.isActive ? (Colour.Parse("FFCF70"), "progress") : (Colour.Parse("8A8078"), "rest");
        spellTimeBar.SetImmediately(fraction);
        image.tint = isReady || spell.isActive ? Colour.White : Colour.Parse("606060");
    }

    public void CastButtonClicked()
    {
        AudioManager.Click();
        if (Clicker.spellManager.ActivatedSpellsCount >= SpellManager.MaxActivatedSpellsCount)
            Clicker.popups.OpenCommonAlertPopup(Texts.Get("Minigame/ONLY_X_SPELLS", SpellManager.MaxActivatedSpellsCount));
        else
            Clicker.CastSpell(spell);
    }
}

/// <summary>Button that makes all spells longer or stronger for watching a clip.</summary>
public class SpellBonusUI : Component
{
    public Button addButton;
    public Text bonusText;
    public PrimaryAdsManagerForMingame adsManager;

    /// <summary>Diary event to log when the clip was watched to the end.</summary>
    public string diaryEvent = "";

    [NotSerialized] public SpellBonus bonus;

    protected override void OnFrame()
    {
        bool isFull = bonus.level == SpellBonus.MaxLevel;
        addButton.isPressable = !isFull;
        bonusText.text = bonus.level > 0 ? $"+{Texts.Percent(bonus.Percent)}  {GlobalGameManager.Countdown(bonus.TimeLeft)}"
            : Texts.Get("Minigame/WATCH_TO_ADD", bonus.percentPerLevel);
    }

    public void AddBonus_Click()
    {
        AudioManager.Click();
        adsManager.ShowAd(bonus.AddLevel, diaryEvent);
    }
}
