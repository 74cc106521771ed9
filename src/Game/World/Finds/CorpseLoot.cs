namespace Pell2;

/// <summary>Somebody who needs his things no more. Can be searched once.</summary>
public class CorpseLoot : Component, ITapRange
{
    public float TapRange => 7;

    public CorpseLootData corpseLootData = new();
    public bool isEmpty;

    /// <summary>What one sees in an empty one: a term under "DecorationClick/".</summary>
    public string emptyText = "Dead soldier.";
    [Rows("Loot")] public List<LootElement> lootElements = [];
    public int goldAmount;
    public GameObject? beforeLootParticleGo;

    protected override void OnWorldTap()
    {
        if (!WorldTap.ReachesOrSaysSo(this))
            return;
        if (corpseLootData.isLooted)
            FloatingTextManager.Say("UI/ALREADY_LOOTED");
        else if (isEmpty)
            FloatingTextManager.Say("DecorationClick/" + emptyText);
        else
        {
            AudioManager2.UiSkillPositionChange();
            if (Loot.Take(lootElements, goldAmount))
                UpdateStateAfterLoad(isLooted: true);
        }
    }

    public void UpdateStateAfterLoad(bool isLooted)
    {
        corpseLootData.isLooted = isLooted;
        if (isLooted)
            beforeLootParticleGo?.SetActive(false);
    }
}
