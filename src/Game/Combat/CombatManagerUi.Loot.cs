namespace Pell2;

// What a victory pays, and where it goes.
public partial class CombatManagerUi
{
    /// <summary>The "Resurrection Elixir", for a young party that has lost somebody.</summary>
    const int ConsolationItem = 130, LastConsolationLevel = 7;

    public Text combatEndWinPanelGoldText, combatWinLootNameText, combatWinLootValuesText, combatWinKeyInParcelText;
    public GameObject combatWinLootElementsContTransform, combatWinLootNotEnoughSpaceGo, combatWinNoLootGo;
    public Template CombatWinLoot, DropAtWorld;

    /// <summary>None any more once it has been handed out.</summary>
    FightLoot? loot;
    readonly List<LootItemWithAmount> generatedLootElementsNotEnoughSpace = [];

    void HandOutLoot()
    {
        (FightLoot paid, loot) = (loot!, null);   // from now on, there is no fight left to save
        walkingEnemy?.Killed();   // not before: a first victory pays more, also when the game ends in between
        List<LootItemWithAmount> items = [.. paid.items];
        if (currentCombatType == CombatType.NormalDungeon && Party.player1.level <= LastConsolationLevel
            && Party.GetNumberOfDeadPlayers() > numberOfDeadPlayersAtCombatStart)
            items.Add(new() { item = ItemManager.Catalogue.GetItemById(ConsolationItem)! });

        generatedLootElementsNotEnoughSpace.Clear();
        combatWinLootElementsContTransform.RemoveChildren();
        combatWinKeyInParcelText.gameObject.SetActive(false);
        foreach (LootItemWithAmount entry in items)
        {
            bool fits = Bag.AddItem(entry.item, chatMessage: false, entry.amount, isWarningMessageNeeded: false);
            if (!fits && entry.item.itemType == Item.ItemType.KEY)
            {
                // On the floor it would be lost with the level, and with it the way on.
                Game.mailboxData.items.Add(entry);
                combatWinKeyInParcelText.gameObject.SetActive(true);
                combatWinKeyInParcelText.text = $"{entry.item.GetColoredName()}: {Texts.Get("UI/MAILBOX_KEEPS_IT")}";
                fits = true;
            }
            if (!fits)
                generatedLootElementsNotEnoughSpace.Add(entry);
            CombatWinLoot.Copy<CombatWinLootElement>(combatWinLootElementsContTransform).Init(entry, fits);
        }
        TheContestManager.instance?.ItemPickedUp(items.Except(generatedLootElementsNotEnoughSpace).Select(entry => entry.item));
        combatWinLootNotEnoughSpaceGo.SetActive(generatedLootElementsNotEnoughSpace.Count > 0);
        combatWinNoLootGo.SetActive(items.Count == 0);
        DescribeLoot(items.FirstOrDefault()?.item);
        combatEndWinPanelGoldText.text = Texts.Get("UI/x gold", paid.gold);
        Bag.AddGold(paid.gold, overlayMessage: false, GoldSource.Loot);
    }

    /// <summary>In two lines.</summary>
    public void DescribeLoot(Item? item)
    {
        combatWinLootNameText.gameObject.SetActive(item != null);
        combatWinLootValuesText.gameObject.SetActive(item is { isGenerated: true });
        foreach (CombatWinLootElement element in combatWinLootElementsContTransform.GetAllBelow<CombatWinLootElement>())
            element.ShowWhetherMeant(item);
        if (item == null)
            return;
        string use = item.GetArmor() > 0 ? $"{item.GetArmor()} {Texts.Get("UI/Armor")}"
            : string.Join(", ", item.GetItemDamages().Select(damage =>
                $"{damage.damageMin} - {damage.damageMax} {GlobalGameManager.GetDamageTypeString(damage.damageType)}"));
        string level = Texts.Get("UI/Requires level x", item.level);
        combatWinLootNameText.text = item.GetColoredName();
        combatWinLootValuesText.text = string.Join("   ", item.GetAdditionalAbilitiesText().Split('\n').Prepend(use).Append(level).Where(part => part != ""));
    }

    /// <summary>What did not fit into the bag lies before the party's feet, but beside a chest or a fallen enemy, who would hide it.</summary>
    public void GenerateDropAtWorld()
    {
        const float Ahead = 2.2f, Aside = 1.7f;
        if (generatedLootElementsNotEnoughSpace.Count == 0)
            return;
        Transform party = Game.playerObject.transform;
        Vector3 ahead = OnGround(party.position + party.forward * Ahead);
        Vector3 place = new[] { ahead, OnGround(ahead + party.right * Aside), OnGround(ahead - party.right * Aside) }
            .Where(IsFree).DefaultIfEmpty(ahead).MaxBy(ToTheFallen);
        Drop drop = DropAtWorld.Copy<Drop>(position: place);
        drop.gameObject.name = "GenerateDropAtWorld";
        drop.itemsToAdd = [.. generatedLootElementsNotEnoughSpace];
        generatedLootElementsNotEnoughSpace.Clear();

        static Vector3 OnGround(Vector3 point)
        {
            Runtime.Current.Space.GroundHeight(point, out float ground);
            return point with { Y = ground };
        }

        static bool IsFree(Vector3 point)
        {
            const float Height = 0.6f, Radius = 0.4f;
            return Runtime.Current.Space.Sphere(point with { Y = point.Y + Height }, Radius).All(volume => volume.isTrigger);
        }

        static float ToTheFallen(Vector3 point)
        {
            const float Enough = 2.4f;   // from his feet
            return World.FindAll<WalkingEnemy>().Where(enemy => enemy.isDead)
                .Select(enemy => Vector3.Distance(enemy.transform.position with { Y = point.Y }, point)).Append(Enough).Min();
        }
    }
}
