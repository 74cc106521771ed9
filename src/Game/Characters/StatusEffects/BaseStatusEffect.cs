namespace Pell2.StatusEffect;

/// <summary>
/// A temporary effect on a character. Saves contain the name of its class. It only counts down and holds values; other classes apply them, for
/// example the resistances of <see cref="Character"/>.
/// </summary>
public abstract class BaseStatusEffect
{
    public enum Type { POSITIVE, NEGATIVE }

    /// <summary>Unit of the duration: turns of the character, or fights.</summary>
    public enum LengthType { Turn, Combat }

    [NonSerialized] public string icon;
    public int remainingTurn;
    public int remainingCombat;

    /// <summary>The item that has caused it, or 0.</summary>
    public int itemId;

    public int value1;
    public int value2;
    [NonSerialized] public bool isEnded;
    public int startRound;
    public SkillDamage? damagePerTurn;
    public SkillDamage? healPerTurn;
    [NonSerialized] public Type type;
    [NonSerialized] public LengthType lengthType;

    /// <summary>Called after each turn or fight, and at the end of the effect. Views must unsubscribe when they are removed.</summary>
    public event Action? onChanged;

    protected BaseStatusEffect(Type type, string icon, int turns = 3, LengthType lengthType = LengthType.Turn, int value1 = 0)
    {
        this.type = type;
        this.icon = icon;
        this.lengthType = lengthType;
        this.value1 = value1;
        remainingTurn = turns;
    }

    /// <summary>Saves contain it, to create an object of the right class when they are loaded.</summary>
    public string className { get => GetType().Name; set { } }

    /// <summary>Effects that must last for the whole turn of the character, so they count down at the end of the turn.</summary>
    public bool IsTurnEndTypeStatusEffect() => this is Knockdown or Frozen or Stunned or Ambush or Cursed;

    public bool KeepsFromActing() => this is Knockdown or Frozen or Stunned;

    public void End()
    {
        isEnded = true;
        onChanged?.Invoke();
    }

    /// <summary>For effects that are used up, such as stones that stop damage.</summary>
    public void ReduceValue(int amount)
    {
        value1 -= amount;
        onChanged?.Invoke();
    }

    /// <summary>
    /// Counts one turn, and applies damage or healing. Called at the end of the turn for the effects of <see cref="IsTurnEndTypeStatusEffect"/>.
    /// </summary>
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

    // ---- Texts and pictures ----

    public Item? GetItem() => itemId == 0 ? null : ItemManager.Catalogue.GetItemById(itemId);

    public string GetIconSprite() => GetItem() is { } item ? $"Items/{item.image}" : $"Skills/{icon}";

    public string GetStatusEffectName() => GetItem()?.GetColoredName() ?? NameOf(className);

    public string GetDescription() =>
        GetItem()?.GetAdditionalAbilitiesText(remainingCombat) ?? Texts.Get($"StatusEffect/{className}Desc", value1, value2);

    public static string NameOf(string className) => Texts.Get($"StatusEffect/{className}");
}
