using Newtonsoft.Json;

namespace Pell2;

/// <summary>A character that the player can talk to: a row of <see cref="People"/> with its saved data.</summary>
public partial class BaseNpc
{
    /// <summary>Save files store the numbers, so new entries go to the end. Most texts use the names.</summary>
    public enum Npc
    {
        None,
        Npc1AtTown, UndeadMageAtForest, UndeadMageAtRuinedVillage, OrcAtLevel9, ArenaTrader,
        NpcV2CirraneGuard1, NpcV2CirraneGuard2, NpcV2CirraneGuard3, NpcV2CirraneGuard4, NpcV2CirraneGuard5,
        NpcV2CirraneChild1, NpcV2CirraneChild2,
        NpcV2CirraneMale1, NpcV2CirraneMale2, NpcV2CirraneMale3, NpcV2CirraneMale4, NpcV2CirraneMale5,
        NpcV2CirraneFemale1, NpcV2CirraneFemale2, NpcV2CirraneFemale3, NpcV2CirraneFemale4,
        NpcV2CirraneTraderUndeadMage, NpcV2CirraneTraderHiddenGear, NpcV2CirraneTraderFood, NpcV2CirraneTraderDrink,
        NpcV2CirraneTraderGear, NpcV2CirraneTraderGearForged,
        NpcV2CirraneOldMiner, NpcV2CirraneTraderTavern,
        NpcV2StoneheartPathOutpost1Guard1, NpcV2StoneheartPathOutpost1Guard2,
        NpcV2StoneheartPathOutpost2Guard1, NpcV2StoneheartPathOutpost2Guard2MayorsSon,
    }

    [Flags]
    public enum Offers { Nothing, Trade = 1, Heal = 2, Resurrection = 4, Salvage = 8 }

    /// <summary>Saved data of a character. Field names are part of the save format.</summary>
    public class NpcData
    {
        /// <summary>Next row to say, from 1.</summary>
        public int currentTalkRow = 1;
        public int talkCount;
        public int lastSeed;
        public int numberOfNewWaresRequests;
        [JsonProperty(NullValueHandling = NullValueHandling.Ignore)] public List<BoughtItem> boughtItems = [];
    }

    /// <summary>Item that the party bought from the current stock.</summary>
    public class BoughtItem
    {
        public int currentNpcInventoryCategory, slotId, itemAmount;
    }

    /// <summary>Name in the text files.</summary>
    public readonly string key;
    public readonly Npc npc;
    public readonly Offers offers;

    /// <summary>Actions by row number. The last row is repeated at every visit.</summary>
    public readonly Dictionary<int, TalkAction> talkActions;

    public BaseNpc(Npc npc, string key, Offers offers, params (int row, TalkAction action)[] talkActions)
    {
        (this.npc, this.key, this.offers) = (npc, key, offers);
        this.talkActions = talkActions.ToDictionary(entry => entry.row, entry => entry.action);
    }

    public string fancyName => Texts.Get($"NpcTalk/{key}");
    public bool canTrade => offers.HasFlag(Offers.Trade);
    public bool canHeal => offers.HasFlag(Offers.Heal);
    public bool canSalvage => offers.HasFlag(Offers.Salvage);
    public bool canResurrect => offers.HasFlag(Offers.Resurrection);

    public NpcData npcData => Game.npcManager.GetNpcData(this);

    // ---- Quests and sold items ----

    /// <summary>In the order of the table, except that Fennick asks for revenge first.</summary>
    public List<SideQuest> sideQuests => [.. Game.sideQuestManager.sideQuests
        .Where(quest => quest.giverNpc == npc && npc != Npc.None).OrderByDescending(quest => quest.id == SideQuestManager.Revenge)];

    public void ItemBought(Item item, int amount, int category, int slotId)
    {
        SpecialVariableManager.instance!.ItemBought(item);
        if (npcData.boughtItems.Find(entry => entry.currentNpcInventoryCategory == category && entry.slotId == slotId) is { } boughtItem)
            boughtItem.itemAmount += amount;
        else
            npcData.boughtItems.Add(new() { currentNpcInventoryCategory = category, slotId = slotId, itemAmount = amount });
    }
}
