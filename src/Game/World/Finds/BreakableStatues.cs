namespace Pell2;

/// <summary>A statue that one tool can shatter. What that changes is remembered elsewhere, and says whether it still stands.</summary>
public abstract class Statue : Component, IItemTarget
{
    /// <summary>The tool that breaks it.</summary>
    [ItemId] public int requiredItemId = 20004;
    public GameObject intactGo, brokenGo;
    public Effect? breakingGo;
    [SoundName] public string breakSound = "world/wall breaks";

    public abstract bool IsBreaked();

    /// <summary>What its end sets off.</summary>
    protected abstract void Shattered();

    protected override void OnFirstFrame() => UpdateLook();

    public void UpdateLook()
    {
        intactGo.SetActive(!IsBreaked());
        brokenGo.SetActive(IsBreaked());
    }

    protected override void OnWorldTap()
    {
        if (!WorldTap.ReachesOrSaysSo(this))
            return;
        if (IsBreaked())
            FloatingTextManager.Say("UI/BROKEN_STATUE");
        else
            FloatingTextManager.Say("UI/BREAKABLE_STATUE", 4);
    }

    public ItemTargetKind itemTargetKind => ItemTargetKind.Trigger;

    /// <summary>The blow costs the tool.</summary>
    public bool UseItem(Item dropped)
    {
        if (dropped.id != requiredItemId || IsBreaked())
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

/// <summary>One of several whose breaking counts, wherever they stand.</summary>
public class BreakableStatue : Statue
{
    static SpecialVariableManager Facts => SpecialVariableManager.instance!;

    public override bool IsBreaked() => Facts.specialVariableData.breakableStatuesBroken.Contains(name);

    protected override void Shattered()
    {
        Facts.BreakableStatueBreaked(name);
        FloatingTextManager.Say(Facts.IsAllBreakableStatueBreaked() ? "UI/STATUE_FREES_ICE" : "UI/STATUE_FELT_BY_ICE", 4);
    }
}

/// <summary>Ice that feels each of these statues break. One crack more shows every time, and it is louder.</summary>
public class CrackingIce : Component
{
    /// <summary>Hidden as long as everybody stands.</summary>
    public List<GameObject> cracks = [];
    [SoundName] public string crackSound = "devices/ice cracks";

    public void Crack(int broken)
    {
        Show(broken);
        new AudioSource { place = transform }.PlayOnce(crackSound, Math.Min(1, (float)broken / cracks.Count));
    }

    public void Show(int broken)
    {
        for (int i = 0; i < cracks.Count; i++)
            cracks[i].SetActive(i < broken);
    }
}

/// <summary>Opens one door, and counts as broken whenever that door is open.</summary>
public class BreakableStatueAlone : Statue
{
    public Door? door;
    public SecretDoor? secretDoor;

    public override bool IsBreaked() => Passage.IsOpen(door, secretDoor);
    protected override void Shattered() => Passage.Open(door, secretDoor);
}
