namespace Pell2.StatusEffect;

/// <summary>
/// A timed condition of one character. The class says what it is, and its name stands in the saves. It only counts down and
/// carries numbers; what it does is asked where it matters, such as in the resistances of <see cref="Character"/>.
/// </summary>
public abstract class BaseStatusEffect
{
    public enum Type { POSITIVE, NEGATIVE }

    /// <summary>What it counts: its owner's turns, or whole fights.</summary>
    public enum LengthType { Turn, Combat }

    [NonSerialized] public string icon;
    public int remainingTurn;
    public int remainingCombat;

    /// <summary>The item that it comes from, or 0.</summary>
    public int itemId;

    public int value1;
    public int value2;
    [NonSerialized] public bool isEnded;
    public int startRound;
    public SkillDamage? damagePerTurn;
    public SkillDamage? healPerTurn;
    [NonSerialized] public Type type;
    [NonSerialized] public LengthType lengthType;

    /// <summary>It has ticked or ended. Whoever shows it lets go of this when the view is removed.</summary>
    public event Action? onChanged;

    protected BaseStatusEffect(Type type, string icon, int turns = 3, LengthType lengthType = LengthType.Turn, int value1 = 0)
    {
        this.type = type;
        this.icon = icon;
        this.lengthType = lengthType;
        this.value1 = value1;
        remainingTurn = turns;
    }

    /// <summary>Saves write it, and read it to know which effect to build.</summary>
    public string className { get => GetType().Name; set { } }

    /// <summary>These hold their owner, or lead it, through its whole turn, so they tick when the turn ends.</summary>
    public bool IsTurnEndTypeStatusEffect() => this is Knockdown or Frozen or Stunned or Ambush or Cursed;

    public bool KeepsFromActing() => this is Knockdown or Frozen or Stunned;

    public void End()
    {
        isEnded = true;
        onChanged?.Invoke();
    }

    /// <summary>One tick in a turn of its owner.</summary>
    public void TurnStarts(Character character)
    {
        if (isEnded || lengthType == LengthType.Combat)
            return;
        remainingTurn--;
        if (damagePerTurn != null)
            character.HurtByStatus(this);
        if (healPerTurn != null)
            character.HealByStatus(this);
        if (remainingTurn < 1)
            End();
        onChanged?.Invoke();
    }

    public void CombatEnds(Character character)
    {
        if (lengthType == LengthType.Turn)
            remainingTurn = 0;
        else if (--remainingCombat > 0)
        {
            onChanged?.Invoke();
            return;
        }
        End();
    }

    // ---- What the player reads ----

    public Item? GetItem() => itemId == 0 ? null : ItemManager.Catalogue.GetItemById(itemId);

    public string GetIconSprite() => GetItem() is { } item ? $"Items/{item.image}" : $"Skills/{icon}";

    public string GetStatusEffectName() => GetItem()?.GetColoredName() ?? NameOf(className);

    public string GetDescription() =>
        GetItem()?.GetAdditionalAbilitiesText() ?? Texts.Get($"StatusEffect/{className}Desc", value1, value2);

    public static string NameOf(string className) => Texts.Get($"StatusEffect/{className}");
}
