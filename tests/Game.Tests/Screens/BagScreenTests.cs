namespace Game.Tests;

/// <summary>The bag panel, with real input.</summary>
public class BagScreenTests
{
    const int Sword = 50, Key = 9000, OtherKey = 9001, Apple = 110, SmallPotion = 7000, RedFlower = 20002;

    static Character Hero => Party.player1;

    static TestGame WithBag(string levelObjects, params int[] items)
    {
        TestGame game = TestGame.InCorridor(levelObjects);
        game.Frames(2);
        foreach (int item in items)
            Bag.AddItemById(item);
        game.Key("I");
        game.Settle();
        return game;
    }

    [Test]
    public void BagKeyOpensTheBagEvenAfterTheSkillsPage()
    {
        TestGame game = WithBag("", Sword);
        game.Tap("Skills");
        game.Key("Escape");
        game.Settle();
        game.Key("I");
        game.Settle();
        game.Tap("BagSlot0");
        game.Expect("One-handed weapon");
    }

    [Test]
    public void SecondTapEquipsGearAndDraggingTakesItOff()
    {
        TestGame game = WithBag("", Sword);

        game.Tap("BagSlot0");
        game.Expect("One-handed weapon");
        game.Tap("BagSlot0");
        Assert.That((Hero.GetEquippedWeapon()?.id, Bag.inventory.GetUsedSpace()), Is.EqualTo((Sword, 0)));

        game.Drag("Worn_WEAPON", "BagSlot7");
        Assert.That((Hero.GetEquippedWeapon(), Bag.GetItemAtSlot(7)?.id), Is.EqualTo(((Item?)null, Sword)));
    }

    [Test]
    public void TooltipShowsTheNameOfAnItemUntilItsCardOpens()
    {
        TestGame game = WithBag("", Sword);
        game.Hover("BagSlot0");
        game.Wait(0.6f);
        game.Expect("One-handed Sword");
        game.Press("BagSlot0");
        game.Settle();
        game.ExpectNot("One-handed Sword");
    }

    /// <summary>At five frames per second.</summary>
    [TestCase(2, true)]
    [TestCase(3, false)]
    public void LowFrameRateDoesNotSplitADoubleTap(int framesBetween, bool isDouble)
    {
        const float FrameSeconds = 0.2f;
        TestGame game = WithBag("", Sword);
        game.Hover("BagSlot0");
        Tap();
        for (int i = 1; i < framesBetween; i++)
            Runtime.Current.Advance(FrameSeconds);
        Tap();
        Assert.That(Hero.GetEquippedWeapon()?.id, isDouble ? Is.EqualTo(Sword) : Is.Null);

        static void Tap()
        {
            Input.Send(InputEvent.Press(Pointer.position));
            Input.Send(InputEvent.Release(Pointer.position));
            Runtime.Current.Advance(FrameSeconds);
        }
    }

    [TestCase(true)]
    [TestCase(false)]
    public void FullBagOffersToSalvageOldGear(bool isShopUnlocked)
    {
        TestGame game = TestGame.InCorridor("");
        GameManager.instance!.isShopUnlocked = isShopUnlocked;
        SpecialVariableManager.instance!.specialVariableData.isArcaneBoxFound = true;
        while (Bag.AddItemById(Sword)) { }
        game.Settle();

        game.Tap("Salvage");
        game.Settle();
        game.Expect("Mark gear that you don't need to turn it into materials.");
    }

    [Test]
    public void CardClosesWhenTheItemCannotBeEquipped()
    {
        TestGame game = WithBag("");
        Bag.AddItem(ItemManager.Catalogue.GenerateItemForLevel(9, Item.Rarity.COMMON, Item.ItemType.HAT), chatMessage: false);
        game.Tap("BagSlot0");
        game.Tap("EquipLeft");
        game.Expect("Your level is not high enough to equip this item.");
        Assert.That(Gui.itemInfoPopupInventory.gameObject.activeSelf, Is.False);
    }

    [Test]
    public void ItemCardShowsWhatEquippingWouldRemove()
    {
        const int Bow = 52;
        TestGame game = WithBag("", Bow);
        Item shield = ItemManager.Catalogue.GenerateItemForLevel(1, Item.Rarity.COMMON, Item.ItemType.SHIELD);
        Hero.AddItemAtSlot(SlotId.SHIELD, shield);
        game.Tap("BagSlot0");
        game.Expect($"Armour -{shield.GetArmor()}");
        Assert.That(Hero.GetItemAtSlot(SlotId.SHIELD), Is.SameAs(shield));
    }

    /// <summary>The player finds it there in the next fight.</summary>
    [Test]
    public void SkillFromABookIsPlacedOnTheBar()
    {
        const int StonePush = 604;
        TestGame game = WithBag("", StonePush);
        Hero.abilities[AbilityType.Earth] = 60;
        Hero.skillBar.Remove(2);

        game.Tap("BagSlot0");
        game.Tap("Use");

        Assert.That((Hero.GetSkillAtBarPosition(2)?.className, Bag.inventory.GetUsedSpace()), Is.EqualTo(("StonePush", 0)));
    }

    [TestCase(Key, "door", true, 1)]            // only the dragged key is used up
    [TestCase(Key, "inventoryWorld", true, 1)]   // applies to the object in front of the party
    [TestCase(OtherKey, "door", false, 2)]
    public void AKeyCanBeDraggedOntoItsDoor(int key, string to, bool opens, int itemsLeft)
    {
        TestGame game = WithBag($"""<WoodenDoor name="door" at="2 1" openType="KEY" requiredItemId="{Key}"/>""", key, Apple);

        game.Drag("BagSlot0", to == "door" ? ["inventoryWorld", "door"] : [to]);
        game.Wait(1);

        Assert.That(game.Find<Door>("door").doorData.isOpened, Is.EqualTo(opens));
        Assert.That(Bag.inventory.GetUsedSpace(), Is.EqualTo(itemsLeft));
        Assert.That(GameTime.scale, Is.EqualTo(1), "The game must not stay paused.");
    }

    /// <summary>The sheet is still sliding out of view when the item is dropped on a slot, or when the player opens the bag again.</summary>
    [TestCase(false)]
    [TestCase(true)]
    public void BagPausesTheGameAfterAnItemWasOnlyBrieflyOutside(bool isReopenedDuringTheDrag)
    {
        TestGame game = WithBag("", Apple);
        game.Press("BagSlot0");
        game.Hover("inventoryWorld");
        game.Hover("BagSlot7");
        if (isReopenedDuringTheDrag)
            game.Key("I");
        game.Release();
        game.Settle();
        if (!isReopenedDuringTheDrag)
            game.Key("I");
        game.Settle();
        game.Tap("BagSlot0");
        Assert.That(GameTime.stoppedBy, Is.Not.Empty);
    }

    /// <summary>Enter can still reach its button for a level-up. The sheet closes when the item is dropped.</summary>
    [Test]
    public void LevelUpCannotStartWhileTheSheetIsOutOfView()
    {
        TestGame game = WithBag("", Apple);
        Party.GiveXpToAllPlayers(1000);
        Gui.CheckLevelUpImageOnCharacterSheet();
        game.Press("BagSlot0");
        game.Hover("inventoryWorld");
        game.Settle();
        game.Key("Enter");
        game.Settle();
        game.Release();
        game.Settle();
        game.ExpectNot("OK");
    }

    [Test]
    public void BinDestroysNothingWhileTheSheetSlidesOutOfView()
    {
        TestGame game = WithBag("", Apple);
        game.Press("BagSlot0");
        game.Hover("inventoryWorld");
        Input.Send(InputEvent.Release(World.Find("bin")!.Get<Widget>()!.screenCentre));
        game.Frames(1);
        Assert.That(Bag.inventory.GetItemCount(Apple), Is.EqualTo(1));
    }

    /// <summary>
    /// Items that can't be bought again are destroyed at the fifth attempt, except for the elixir that is needed to leave the chapel.
    /// </summary>
    [TestCase(SecondCharacter.ReviveElixir, true)]
    [TestCase(RedFlower, false)]
    public void BinDestroysIrreplaceableItemsAtTheFifthAttempt(int item, bool isRefused)
    {
        TestGame game = WithBag("", item);
        for (int time = 1; time < 5; time++)
        {
            game.Drag("BagSlot0", "bin");
            game.Expect("This item can't be destroyed.");
            game.Key("Escape");
            game.Settle();
        }
        game.Drag("BagSlot0", "bin");
        game.Settle();
        Assert.That(game.Sees("This item can't be destroyed."), Is.EqualTo(isRefused));
    }

    [TestCase(1, "", 0)]
    [TestCase(80, "already has full health.", 1)]
    [TestCase(0, "is dead", 1)]
    public void PotionIsUsedByTheCharacterItIsDroppedOn(float health, string answer, int potionsLeft)
    {
        TestGame game = WithBag("", SmallPotion);
        Hero.health = health;

        game.Drag("BagSlot0", "inventoryWorld", "playerUi1");

        game.Expect(answer);
        Assert.That((Bag.inventory.GetItemCount(SmallPotion), Hero.health > health), Is.EqualTo((potionsLeft, potionsLeft == 0)));
    }

    [Test]
    public void GearIsEquippedByTheCharacterItIsDroppedOn()
    {
        TestGame game = WithBag("", Sword);
        game.Drag("BagSlot0", "inventoryWorld", "playerUi1");
        Assert.That((Hero.GetEquippedWeapon()?.id, Bag.inventory.GetUsedSpace()), Is.EqualTo((Sword, 0)));
    }

    /// <summary>The item's card has no button for it yet, either.</summary>
    [TestCase(RedFlower)]
    [TestCase(Apple)]
    public void DroppingAnItemOnAHeroDoesNotOpenALockedPage(int item)
    {
        TestGame game = WithBag("", item);
        GameManager.instance!.tutorialData.isRestCompleted = false;
        game.Drag("BagSlot0", "inventoryWorld", "playerUi1");
        game.Expect("Nothing happened.");
    }

    /// <summary>The page changes during the drag, and the new page doesn't contain the slot from which the item comes.</summary>
    [TestCase("BagSlot25", 25)]
    [TestCase("bin", -1)]
    public void ItemCanBeDraggedToAnotherPage(string to, int slot)
    {
        TestGame game = WithBag("", Apple, Sword);
        Bag.inventory.numberOfSlots = 30;
        Bag.AddItem(ItemManager.Catalogue.GetItemById(Key)!, chatMessage: false, slotId: 26);
        Bag.SwitchItemsAtSlots(0, 9);
        Bag.UpdateInventory();
        game.Drag("BagSlot9", "2", to);
        Assert.That((Bag.inventory.GetItemSlotId(Apple), Bag.GetItemAtSlot(1)?.id, Bag.GetItemAtSlot(26)?.id), Is.EqualTo((slot, Sword, Key)));
    }

    [Test]
    public void SlotOfADraggedItemStaysEmptyAfterTurningPages()
    {
        TestGame game = WithBag("", Apple, Sword);
        Bag.inventory.numberOfSlots = 30;
        Bag.UpdateInventory();
        game.Press("BagSlot0");
        foreach (int page in (int[])[1, 0])
        {
            Input.Send(InputEvent.Move(InventoryPageManagerUi.instance.inventoryPageButtons[page].Get<Widget>()!.screenCentre));
            game.Settle();
        }
        string Sprite() => World.Find("BagSlot0")!.Get<Slot>()!.sprite;
        Assert.That((World.Find("BagSlot1")!.Get<Slot>()!.sprite != "", Sprite()), Is.EqualTo((true, "")));
        game.Release();
        Assert.That(Sprite(), Is.Not.Empty);
    }

    /// <summary>Otherwise its picture would stay on the screen, and no other item could be dragged.</summary>
    [TestCase("""<StorageChest name="chest" at="1 1" wall="E"/>""", "chest")]
    [TestCase("""<Forge name="forge" at="2 1"/>""", "useForge")]
    public void ClosingThePanelEndsTheDragOfAnItem(string levelObjects, string panel)
    {
        TestGame game = TestGame.InCorridor(levelObjects);
        game.Frames(2);
        Bag.AddItemById(SmallPotion);
        game.Tap(panel);
        game.Settle();
        game.Press("BagSlot0");
        Input.Send(InputEvent.Move(Screen.size / 2));
        game.Frames(2);

        game.Key("Escape");
        game.Settle();
        game.Release();

        Assert.That(InventoryDragElement.instance!.item, Is.Null);
    }

    /// <summary>Five attempts in a row: destroying another item resets the count.</summary>
    [Test]
    public void BinDestroysOrdinaryItemsAtOnceAndOthersAtTheFifthAttempt()
    {
        TestGame game = WithBag("", Apple, Key);
        for (int i = 1; i <= 9; i++)
        {
            if (i == 5)
                game.Drag("BagSlot0", "bin");
            Assert.That((Bag.GetItemAtSlot(0) == null, Bag.GetItemAtSlot(1) == null), Is.EqualTo((i >= 5, false)), $"drop {i}");
            game.Drag("BagSlot1", "bin");
            game.Settle();
            if (i < 9)
                game.Key("Enter");
            game.Settle();
        }
        Assert.That(Bag.GetItemAtSlot(1), Is.Null);
    }

    [Test]
    public void LastWeaponCannotBeDestroyed()
    {
        TestGame game = WithBag("", Sword, Sword);
        for (int i = 0; i < 2; i++)
        {
            game.Drag($"BagSlot{i}", "bin");
            game.Settle();
        }
        Assert.That(Bag.inventory.GetUsedSpace(), Is.EqualTo(1));
    }

    /// <summary>Without them, the party couldn't continue the main story.</summary>
    [TestCase(TierUpgrade.TierUpgradeRune, 4, 3)]
    [TestCase(TierUpgrade.BlueDust, 4, 3)]
    [TestCase(Sockets.SocketUnlockItemId, 5, 2)]
    [TestCase(60000, 5, 2)]    // runestone for that socket
    [TestCase(203, 5, 1)]    // a scroll and a letter that start quests when they have been read
    [TestCase(208, 22, 5)]
    [TestCase(200, 1000, 9)]   // books that open doors of the laboratory
    [TestCase(209, 1000, 9)]
    public void NeededItemsCanBeDestroyedOnlyAfterTheyWereUsed(int item, int questId, int goalId)
    {
        TestGame game = WithBag("", item);
        GameManager.instance!.levelManager.GetLevelById("levelChapelDungeon")!.levelData.isLevelDiscorvered = true;
        Drop();
        Assert.That(Bag.GetItemAtSlot(0), Is.Not.Null);
        GameManager.instance!.sideQuestManager.GetById(questId)!.GetGoalById(goalId)!.isGoalReached = true;
        Drop();
        Assert.That(Bag.GetItemAtSlot(0), Is.Null);

        void Drop()
        {
            game.Drag("BagSlot0", "bin");
            game.Settle();
            game.Key("Enter");   // closes the message or agrees
            game.Settle();
        }
    }

    [Test]
    public void SkillReplacesTheOneInItsNewPlaceOnTheBar()
    {
        TestGame game = WithBag("", Sword);
        game.Tap("BagSlot0");
        game.Tap("BagSlot0");
        string second = Hero.skillBar[2];
        game.Tap("Skills");
        game.Settle();

        game.Drag(second, "bar1");

        Assert.That((Hero.skillBar[1], Hero.skillBar.ContainsKey(2)), Is.EqualTo((second, false)));
    }

    [TestCase("BagSlot0")]      // a stack
    [TestCase("BagSlot1")]      // a rare item
    [TestCase("BagSlot2")]      // a common item with a runestone
    [TestCase("Worn_WEAPON")]   // a worn item
    public void BinAsksBeforeItDestroysValuableItems(string slot)
    {
        TestGame game = WithBag("", SmallPotion, SmallPotion);
        Bag.AddItem(ItemManager.Catalogue.GenerateItemForLevel(1, Item.Rarity.RARE, Item.ItemType.Weapon), chatMessage: false);
        Bag.AddItem(ItemManager.Catalogue.GenerateItemForLevel(1, Item.Rarity.COMMON, Item.ItemType.Weapon).Improved(runestoneIds: [60000]), chatMessage: false);
        Hero.itemsOnCharacter[SlotId.WEAPON] = ItemManager.Catalogue.GenerateItemForLevel(1, Item.Rarity.COMMON, Item.ItemType.Weapon);
        Gui.UpdateBagAndSheet();
        int CountItems() => Bag.inventory.GetUsedSpace() + Hero.itemsOnCharacter.Count;

        game.Drag(slot, "bin");
        game.Settle();
        game.Tap("questionNoButton");
        game.Settle();
        Assert.That(CountItems(), Is.EqualTo(4));

        game.Drag(slot, "bin");
        game.Settle();
        game.Tap("Destroy");
        Assert.That(CountItems(), Is.EqualTo(3));
    }

    [Test]
    public void AChestKeepsEverythingWhenTheBagCantTakeAll()
    {
        TestGame game = TestGame.InCorridor("""<TreasureChest name="chest" at="1 1" wall="E"><Loot item="50"/><Loot item="51"/></TreasureChest>""");
        game.Frames(2);
        while (Bag.GetEmptySpaceCount() > 1)
            Bag.AddItemById(Sword);

        game.Tap("chest");
        game.Expect("you need 2 free slots");
        Assert.That((game.Find<Chest>("chest").isOpened, Bag.GetEmptySpaceCount()), Is.EqualTo((false, 1)));

        game.Key("Enter");
        game.Settle();
        Bag.RemoveItemAtSlot(0, 1);
        game.Tap("chest");
        Assert.That((game.Find<Chest>("chest").isOpened, Bag.GetEmptySpaceCount()), Is.EqualTo((true, 0)));
    }

    [TestCase("""<Loot item="50"/>""", false, true)]
    [TestCase("""<Loot item="50"/>""", true,  true)]
    [TestCase("""<Loot item="50"/><Loot item="51"/>""", false, false)]
    public void KeyOfAChestMakesRoomForItsContents(string loot, bool isKeyDropped, bool opens)
    {
        TestGame game = TestGame.InCorridor($"""<TreasureChest name="chest" at="1 1" wall="E" openingKeyId="{Key}">{loot}</TreasureChest>""");
        game.Frames(2);
        Bag.AddItemById(Key);
        while (Bag.GetEmptySpaceCount() > 0)
            Bag.AddItemById(Sword);

        if (isKeyDropped)
        {
            game.Key("I");
            game.Settle();
            game.Drag("BagSlot0", "inventoryWorld");
        }
        else
            game.Tap("chest");
        Assert.That((game.Find<Chest>("chest").isOpened, Bag.GetItemAtSlot(0)!.id, Bag.GetEmptySpaceCount()),
            Is.EqualTo((opens, opens ? Sword : Key, 0)));
    }

    /// <summary>
    /// The gems are added at once, so without a message the chest would seem to be empty. In an elite world all tutorials count as completed, even if
    /// the player has never seen the shop.
    /// </summary>
    [TestCase(false, false, "You found 20 gems!", "20 × Gem")]
    [TestCase(false, true,  "You found 20 gems!", "20 × Gem")]
    [TestCase(true,  true,  "20 × Gem",       "You found 20 gems!")]
    public void GemChestShowsItsContentsOnce(bool isShopOpen, bool isShopKnown, string message, string otherMessage)
    {
        TestGame game = TestGame.InCorridor("""<TreasureChest name="chest" at="1 1" wall="E" gemAmount="20"/>""");
        GameManager.instance!.isShopUnlocked = isShopOpen;
        GameManager.instance.tutorialData.isShopCompleted = isShopKnown;
        game.Frames(2);
        game.Tap("chest");
        game.Expect(message);
        Assert.That(game.Sees(otherMessage), Is.False);
    }

    // Item type, where the card is opened, whether gear is worn in the first and in the second slot for it, and the buttons on the card.
    [TestCase(Item.ItemType.RING,   "Inventory",      false, true,  "CompareSecond EquipLeft EquipLeft2")]
    [TestCase(Item.ItemType.HAT,    "Inventory",      true,  false, "Compare EquipLeft")]
    [TestCase(Item.ItemType.HAT,    "CharacterSheet", true,  false, "Remove")]
    [TestCase(Item.ItemType.HAT,    "CombatWinLoot",  false, false, "")]
    public void ItemCardOffersOnlySuitableActions(Item.ItemType type, string from, bool isWornFirst, bool isWornSecond, string buttons)
    {
        HashSet<ItemButton> offered = ItemButtons.For(new() { itemType = type }, Enum.Parse<ItemInfoPopupUi.ClickSource>(from),
            new() { isWornFirst = isWornFirst, isWornSecond = isWornSecond });
        Assert.That(string.Join(' ', offered.Select(button => $"{button}").Order()), Is.EqualTo(buttons));
    }

    [Test]
    public void OpenStorageChestOffersToStoreItemsInsteadOfEquippingThem()
    {
        HashSet<ItemButton> offered = ItemButtons.For(new() { itemType = Item.ItemType.RING },
            ItemInfoPopupUi.ClickSource.Inventory, new() { isStorageChestOpen = true });
        Assert.That(offered, Is.EqualTo(new[] { ItemButton.PutIntoStorage }));
    }

    [Test]
    public void ChangedValuesAreShownOnlyOnTheGearPage()
    {
        const int Shirt = 53;
        TestGame game = WithBag("", Shirt);
        game.Tap("BagSlot0");
        game.Tap("BagSlot0");
        Assert.That(Gui.characterSheetContChangedStatsGo.gameObject.activeSelf);
        game.Tap("Values");
        Assert.That(Gui.characterSheetContChangedStatsGo.gameObject.activeSelf, Is.False);

        game.Tap("Gear");
        game.Drag("Worn_ARMOR", "bin");
        game.Settle();
        game.Tap("questionYesButton");
        Assert.That(Gui.characterSheetContChangedStatsGo.gameObject.activeSelf,
            "The changes must also be shown after an item was destroyed.");
    }

    /// <summary>The item card shows it. A plain sword doesn't change any other values, so nothing is shown after equipping it.</summary>
    [Test]
    public void WeaponDamageIsShownBeforeEquipping()
    {
        TestGame game = WithBag("", Sword);
        game.Tap("BagSlot0");
        game.Expect("Weapon damage");
        game.Tap("BagSlot0");
        Assert.That((Hero.GetEquippedWeapon()?.id, Gui.characterSheetContChangedStatsGo.gameObject.activeSelf),
            Is.EqualTo((Sword, false)));
    }

    [Test]
    public void ClosingThePageEndsTheDragOfASkill()
    {
        TestGame game = WithBag("");
        game.Tap("Skills");
        game.Settle();
        game.Press(nameof(WeaponAttack));
        Input.Send(InputEvent.Move(Screen.size / 2));
        game.Frames(2);
        Picture dragPicture = Gui.characterSheetSkillDragElement;
        Assert.That(dragPicture.isHidden, Is.False);

        game.Key("Escape");
        game.Settle();

        Assert.That(dragPicture.isHidden, Is.True);
    }
}
