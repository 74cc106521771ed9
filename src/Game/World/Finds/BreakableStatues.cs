namespace Pell2;

/// <summary>A statue that breaks when the right tool is used on it. Subclasses derive its state from what the breaking has changed.</summary>
public abstract class Statue : Component, IItemTarget
{
    /// <summary>The tool that breaks it.</summary>
    [ItemId] public int requiredItemId = 20004;
    public GameObject intactGo, brokenGo;
    public Effect? breakingGo;
    [SoundName] public string breakSound = "world/wall breaks";

    public abstract bool IsBreaked();

    /// <summary>Called when the statue breaks.</summary>
    protected abstract void Shattered();

    protected override void OnFirstFrame() => UpdateLook();

    public void UpdateLook()
    {
        intactGo.SetActive(!IsBreaked());
        brokenGo.SetActive(IsBreaked());
    }

    protected override void OnWorldTap()
    {
        if (!WorldTap.IsInRangeOrNotify(this))
            return;
        if (IsBreaked())
            FloatingTextManager.Say("UI/BROKEN_STATUE");
        else
            FloatingTextManager.Say("UI/BREAKABLE_STATUE", 4);
    }

    public ItemTargetKind itemTargetKind => ItemTargetKind.Trigger;

    /// <summary>The tool is used up.</summary>
    public bool UseItem(Item item)
    {
        if (item.id != requiredItemId || IsBreaked())
            return false;
        Break();
        return true;
    }

    public void Break()
    {
        AudioManager2.PlayAt(this, breakSound);
        breakingGo?.Play();
        Shattered();
        UpdateLook();
    }
}

/// <summary>One of several statues in different levels that are counted together.</summary>
public class BreakableStatue : Statue
{
    static SpecialVariableManager Variables => SpecialVariableManager.instance!;

    public override bool IsBreaked() => Variables.specialVariableData.breakableStatuesBroken.Contains(name);

    protected override void Shattered()
    {
        Variables.BreakableStatueBreaked(name);
        FloatingTextManager.Say(Variables.IsAllBreakableStatueBreaked() ? "UI/STATUE_FREES_ICE" : "UI/STATUE_FELT_BY_ICE", 4);
    }
}

/// <summary>Ice that gets another crack with each broken statue. The sound gets louder each time.</summary>
public class CrackingIce : Component
{
    /// <summary>Hidden until the first statue breaks.</summary>
    public List<GameObject> cracks = [];
    [SoundName] public string crackSound = "devices/ice cracks";

    public void Crack(int brokenStatues)
    {
        Show(brokenStatues);
        new AudioSource { emitter = transform }.PlayOnce(crackSound, Math.Min(1, (float)brokenStatues / cracks.Count));
    }

    public void Show(int brokenStatues)
    {
        for (int i = 0; i < cracks.Count; i++)
            cracks[i].SetActive(i < brokenStatues);
    }
}

/// <summary>Opens a door, and counts as broken if that door is open.</summary>
public class BreakableStatueAlone : Statue
{
    public Door? door;
    public SecretDoor? secretDoor;

    public override bool IsBreaked() => Passage.IsOpen(door, secretDoor);
    protected override void Shattered() => Passage.Open(door, secretDoor);
}
