namespace Pell2;

/// <summary>A jar, crate or coffin that breaks when tapped and gives its content.</summary>
public class Breakable : Component
{
    [NotSerialized] public BreakableData breakableData = new();
    public int goldAmount;
    [ListElement("Loot")] public List<LootElement> lootElements = [];
    public GameObject intactGo;
    public GameObject brokenGo;
    public Effect? breakingGo, breakingGoldParticleGo;
    [SoundName] public string breakSound = "world/jar breaks";

    protected override void OnCreated() => brokenGo.SetActive(breakableData.isOpened);

    protected override void OnWorldTap()
    {
        if (breakableData.isOpened || !WorldTap.IsInRangeOrNotify(this))
            return;
        List<LootItemWithAmount> loot = Loot.Roll(lootElements);
        if (loot.Count == 0 && goldAmount == 0)
            FloatingTextManager.Say("UI/Empty...");
        else if (!Loot.Give(loot, goldAmount))
            return;

        AudioManager2.PlayAt(this, breakSound, GameRandom.Cosmetic.Range(0.8f, 0.9f));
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
        foreach (Collider collider in gameObject.GetAllBelow<Collider>())
            collider.gameObject.layer = Layers.IgnoredByPointer;   // the remains don't block taps
    }
}
