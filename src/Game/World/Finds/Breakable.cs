namespace Pell2;

/// <summary>A jar, crate or coffin that breaks when tapped and gives its content.</summary>
public class Breakable : Component
{
    [FilledByCode] public BreakableData breakableData = new();
    public int goldAmount;
    [Rows("Loot")] public List<LootElement> lootElements = [];
    public GameObject intactGo;
    public GameObject brokenGo;
    public Effect? breakingGo, breakingGoldParticleGo;
    [SoundName] public string breakSound = "world/jar breaks";

    protected override void OnCreated() => brokenGo.SetActive(breakableData.isOpened);

    protected override void OnWorldTap()
    {
        if (breakableData.isOpened || !WorldTap.ReachesOrSaysSo(this))
            return;
        List<LootItemWithAmount> found = Loot.Roll(lootElements);
        if (found.Count == 0 && goldAmount == 0)
            FloatingTextManager.Say("UI/Empty...");
        else if (!Loot.Give(found, goldAmount))
            return;

        AudioManager2.PlayAt(this, breakSound, GameRandom.ForShow.Range(0.8f, 0.9f));
        breakingGo?.Play();
        if (goldAmount > 0)
        {
            AudioManager2.ReciveGold();
            breakingGoldParticleGo?.Play();
        }
        SetToBreaked();
    }

    public void SetToBreaked()
    {
        breakableData.isOpened = true;
        intactGo.SetActive(false);
        brokenGo.SetActive(true);
        foreach (Volume volume in gameObject.GetAllBelow<Volume>())
            volume.gameObject.layer = Layers.CellTriggers;   // the remains don't block taps
    }
}
