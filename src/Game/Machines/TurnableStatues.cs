namespace Pell2;

/// <summary>Opens a door or a chest when every statue faces its correct direction.</summary>
public class TurnableStatueManager : Component
{
    public List<TurnableStatue> statues = [];
    public Door? doorToOpen;
    public Chest? chestToOpen;

    bool isSolved;

    public bool IsSolved() => isSolved || doorToOpen is { doorData.isOpened: true } || chestToOpen is { openType: Chest.OpenType.CLICK };

    public void CheckValidity()
    {
        if (IsSolved() || !statues.TrueForAll(statue => statue.IsCorrect()))
            return;
        isSolved = true;
        if (chestToOpen is { isOpened: false })
        {
            chestToOpen.SetToOpenable();
            FloatingTextManager.Say("UI/SOMETHING_CLICKED");
        }
        if (doorToOpen is { doorData.isOpened: false })
        {
            doorToOpen.Open();
            FloatingTextManager.Say("UI/You hear the sound of an opening door.");
        }
    }
}

public class TurnableStatue : Component
{
    /// <summary>Yaw in degrees.</summary>
    public float correctRotation = 90;
    public TurnableStatueManager turnableStatueManager;
    public Effect? dustParticleSystem;
    [SoundName] public string turnSound = "doors/stone open";

    bool isTurning;

    int Facing => (int)MathF.Round(transform.yaw) % 360;

    public bool IsCorrect() => Facing == (int)correctRotation;

    protected override void OnWorldTap()
    {
        if (isTurning || turnableStatueManager.IsSolved() || !WorldTap.IsInRangeOrNotify(this))
            return;
        isTurning = true;
        AudioManager2.PlayAt(this, turnSound);
        dustParticleSystem?.Play();
        int nextYaw = Facing is 0 or 90 or 180 ? Facing + 90 : 0;
        transform.TurnTo(nextYaw, 1).Then(() =>
        {
            isTurning = false;
            turnableStatueManager.CheckValidity();
        });
    }
}
