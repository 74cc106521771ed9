namespace Pell2;

/// <summary>A dead body, or anything else that can be searched once.</summary>
public class CorpseLoot : Component, ITapRange
{
    const string DefaultText = "Dead soldier.";

    public float TapRange => 7;

    public CorpseLootData corpseLootData = new();
    public bool isEmpty;

    /// <summary>Text "DecorationClick/NAME" for an empty object. If it isn't the default, it is also shown after looting.</summary>
    public string emptyText = DefaultText;
    [ListElement("Loot")] public List<LootElement> lootElements = [];
    public int goldAmount;
    public GameObject? beforeLootParticleGo;

    protected override void OnFirstFrame()
    {
        if (isEmpty)
            beforeLootParticleGo?.SetActive(false);
    }

    protected override void OnWorldTap()
    {
        if (!WorldTap.IsInRangeOrNotify(this))
            return;
        if (corpseLootData.isLooted)
        {
            FloatingTextManager.Say("UI/ALREADY_LOOTED");
            if (emptyText != DefaultText)
                FloatingTextManager.SayBelow("DecorationClick/" + emptyText, 3);
        }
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
