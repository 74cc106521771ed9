namespace Pell2;

/// <summary>
/// The forge page, used for the arcane box and for all forges in levels. Items stay in their slots until the last hammer blow, so nothing is lost
/// if forging is interrupted.
/// </summary>
public partial class MagicForgeManager : Component
{
    public static MagicForgeManager? instance;

    public Fader forgePanelGo;
    public TitleBar forgePage;
    public GameObject forgePanelInventoryContainer;
    public GameObject forgeContGo, tierContGo, salvageContGo, socketContGo;
    public GameObject forgeTabs;
    public Button forgeTabButton, tierTabButton, salvageTabButton, socketTabButton;
    public Anvil anvil;
    public Fader forgeNewsText;
    public Text forgeBagHint;

    /// <summary>The piece of gear on the upgrade tab and the socket tab.</summary>
    OwnedGear? selectedGear;

    static SideQuestManager Quests => Game.sideQuestManager;

    public bool isPanelOpen => forgePanelGo.gameObject.isActive;

    protected override void OnCreated() => Singleton.KeepFirst(this, ref instance);

    protected override void OnFirstFrame() => Bag.Changed += UpdateSelectedItems;

    // ---- Opening and closing ----

    /// <summary>Opens the tab that the party needs next.</summary>
    public void OpenForgePanel()
    {
        if (CombatManagerUi.IsInCombat())
            FloatingTextManager.Say("UI/CANNOT_DO_THIS_IN_COMBAT");
        else
            OpenPanel(GetNextTab());
    }

    public void OpenToMakeRoom() => OpenPanel(salvageContGo);

    /// <summary>Opens only the salvage tab, as a service of an NPC. Closing the page during the animation cancels it.</summary>
    public void OpenSalvageTabAtNpc(string name)
    {
        OpenPanel(salvageContGo);
        forgePage.title = name;
        forgeTabs.SetActive(false);
    }

    /// <summary>Opens the tab in which this item can be used.</summary>
    public void OpenForgePanelFor(Item ingredient)
    {
        OpenForgePanel();
        if (ingredient.id is TierUpgrade.TierUpgradeRune or TierUpgrade.RawMaterial or TierUpgrade.EnhancedTierUpgradeRune
            && tierTabButton.isPressable)
            Show(tierContGo);
        else if ((ingredient.id == Sockets.SocketUnlockItemId || ingredient.itemType == Item.ItemType.EQUIPMENT_SOCKET_GEM)
            && socketTabButton.isPressable)
            Show(socketContGo);
    }

    void OpenPanel(GameObject tab)
    {
        AudioManager2.OpenRestPanel();
        MenuManagerUi.instance!.CloseMenu();
        UpdateTabButtonStates();
        forgePage.title = Texts.Get("UI/MENU_ARCANE_BOX");
        forgeTabs.SetActive(true);
        Show(tab);
        InventoryPageManagerUi.instance.MoveInto(forgePanelInventoryContainer, AddItem);
        forgePanelGo.Appear();
    }

    public void ArcaneBoxClose_Click()
    {
        AudioManager2.CloseRestPanel();
        Gui.HideItemInfo();
        if (!forgeTabs.activeSelf)
            anvil.Stop();
        TurnOffSalvageMarking();
        InventoryDragElement.instance!.ClearDraggableItem();
        forgePanelGo.Vanish().Then(InventoryPageManagerUi.instance.ReturnToPanelBelow);
    }

    // ---- Tabs ----

    public void OpenForgeTab_Click() => SwitchTab(forgeContGo);
    public void OpenTierTab_Click() => SwitchTab(tierContGo);
    public void OpenSalvageTab_Click() => SwitchTab(salvageContGo);
    public void OpenSocketTab_Click() => SwitchTab(socketContGo);

    void SwitchTab(GameObject tab)
    {
        AudioManager2.UiCommonClick2();
        Show(tab);
    }

    /// <summary>Opens a tab, and deselects all items.</summary>
    void Show(GameObject tab)
    {
        GameObject[] tabs = [forgeContGo, tierContGo, salvageContGo, socketContGo];
        Button[] buttons = [forgeTabButton, tierTabButton, salvageTabButton, socketTabButton];
        for (int i = 0; i < tabs.Length; i++)
        {
            tabs[i].SetActive(tabs[i] == tab);
            buttons[i].isChosen = tabs[i] == tab;
        }
        forgeBagHint.term = tab == salvageContGo ? "UI/SALVAGE_BAG_HINT" : "UI/FORGE_BAG_HINT";
        Gui.HideItemInfo();
        ResetInputs();
        TurnOffSalvageMarking();
        SelectGear(null);
    }

    public void OpenHelp_Click() => Gui.ShowOverlayInfoWithBg(Texts.Get(
        forgeContGo.isActive ? "TutorialSign/Craft2" : tierContGo.isActive ? "TutorialSign/Craft5"
            : salvageContGo.isActive ? "TutorialSign/Craft3" : "TutorialSign/Craft4"));

    void UpdateTabButtonStates()
    {
        bool isElite = Game.currentEliteModeLevel > 0;
        SetLocked(tierTabButton, !isElite && !Quests.IsGoalReached(SideQuestManager.ArcaneBox, 2), "UI/TIER_LOCKED");
        SetLocked(socketTabButton, !isElite && !Quests.IsGoalReached(SideQuestManager.ArcaneBoxPart2, 1), "UI/SOCKETS_LOCKED");
    }

    /// <summary>The tab for the next goal of a quest, otherwise the crafting tab.</summary>
    GameObject GetNextTab()
    {
        UpdateTabButtonStates();
        bool IsNext(int quest, int goal) => Quests.GetById(quest) is { isStarted: true } startedQuest && startedQuest.GetNextGoal()?.id == goal;
        return tierTabButton.isPressable && IsNext(SideQuestManager.ArcaneBox, 3) ? tierContGo
            : socketTabButton.isPressable && IsNext(SideQuestManager.ArcaneBoxPart2, 2) ? socketContGo : forgeContGo;
    }

    static void SetLocked(Button tab, bool isLocked, string tooltip)
    {
        tab.Get<Widget>()!.tooltip = isLocked ? tooltip : "";
        tab.isPressable = !isLocked;
        tab.sign = "Signs/locked";
        tab.Sign.gameObject.SetActive(isLocked);
    }

    /// <summary>Shows a message below the result.</summary>
    void ShowMessage(string text)
    {
        const float StaySeconds = 3;
        AudioManager2.NewSkillLearned();
        forgeNewsText.Get<Text>()!.text = text;
        forgeNewsText.Appear().Then(() => forgeNewsText.Vanish(after: StaySeconds));
    }

    // ---- Selected items ----

    /// <summary>Adds an item from the bag to the open tab. Called for a double click, a drag, or the button in its description.</summary>
    public void AddItem(Item item, int slotId)
    {
        Gui.HideItemInfo();
        bool isAdded = !anvil.isBusy && item.IsTrashable()
            && (forgeContGo.isActive ? PutIntoForge(new(item, Bag.inventory, slotId))
                : salvageContGo.isActive ? Mark(new(item, Bag.inventory, slotId))
                : tierContGo.isActive ? SelectForTierUpgrade(item) : AddItemSocket(item));
        if (isAdded)
            AudioManager2.UiItemPositionChange();
        else
            AudioManager2.NegativeSound();
    }

    /// <summary>Shows a message if the item is needed later.</summary>
    static bool CanUseUpOrNotify(Item item)
    {
        if (!NeededItems.Contains(item))
            return true;
        FloatingTextManager.Say("UI/NEEDED_LATER");
        return false;
    }

    void SelectGear(OwnedGear? gear)
    {
        selectedGear = gear;
        UpdateTierUpgradePopupItems();
        UpdateSocketElements();
    }

    /// <summary>Called for a click on the piece.</summary>
    public void TakePieceOut()
    {
        if (selectedGear == null)
            return;
        AudioManager2.UiCommonClick();
        SelectGear(null);
    }

    /// <summary>Called after a change of the bag. Deselects items that are gone.</summary>
    void UpdateSelectedItems()
    {
        if (!isPanelOpen)
            return;
        inputs = ForgeItem.Find(inputs);
        ShowInputs();
        UpdateMarks();
        SelectGear(selectedGear is { IsThere: true } ? selectedGear : null);
    }
}
