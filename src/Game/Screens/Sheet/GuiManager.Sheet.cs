namespace Pell2;

// The character sheet: stats, gear and skills of a party member, next to the bag. The game is paused while it is open.
public partial class GuiManager
{
    const float SheetFadeSeconds = 0.2f;

    [NotSerialized] public Character? openedCharacterSheet;

    /// <summary>True from the end of the fade-in until the sheet closes.</summary>
    [NotSerialized] public bool isInventoryPanelOpen;

    public Fader characterSheetContGo;
    public GameObject characterSheetContStatsGo, characterSheetContInventoryGo, characterSheetContSkillsGo;
    public GameObject characterSheetContBottomStatsContGo, characterSheetContBottomTalentsContGo, characterSheetContBottomAdditionalStatsContGo;
    public RadioGroup characterSheetTabs, characterSheetBottomTabs;
    public InventoryPageManagerUi inventoryInnerContTransform;
    public GameObject characterSheetPanelInventoryContainer;
    public GameObject characterSheetContLevelUpNeededGo, previousMemberButton, nextMemberButton;

    Widget Sheet => characterSheetContGo.Get<Widget>()!;
    StopsTime SheetPause => characterSheetContGo.Get<StopsTime>()!;

    // ---- Opening and closing ----

    public void OpenCharacterSheetButtonClick(Character member)
    {
        AudioManager2.OpenCharacterSheet();
        openedCharacterSheet = member;
        characterSheetSkillFilter = -1;
        ShowOnly(characterSheetContBottomStatsContGo,
            characterSheetContBottomStatsContGo, characterSheetContBottomTalentsContGo, characterSheetContBottomAdditionalStatsContGo);
        characterSheetBottomTabs.Choose(characterSheetBottomTabs.gameObject.Children[0].Get<Button>()!);
        inventoryInnerContTransform.MoveInto(characterSheetPanelInventoryContainer, EquipFromBag);
        UpdateOpenedMember();
        if (InventoryDragElement.instance!.isDraggedToWorld)
            return;

        if (TutorialManager.IsTutorialScene())
            Lessons.CharacterSheetOpened();
        FloatingTextManager.HideText();
        LootOverlayManager.instance?.CloseAll();
        Tween.StopAll(Sheet);   // it may still be sliding out of view
        Sheet.position = Vector2.Zero;
        SheetPause.isAside = false;
        characterSheetContGo.Appear(SheetFadeSeconds).Then(() =>
        {
            isInventoryPanelOpen = true;
            CombatManagerUi.GetMainCamera().gameObject.SetActive(false);   // the sheet covers the whole screen
        });
    }

    /// <summary>Opens the gear page, next to the bag. In a fight, it shows the acting party member.</summary>
    public void OpenBag_Click()
    {
        if (CombatManagerUi.instance is { IsSelectingAlly: true })
            return;
        CharacterSheetInventoryButtonClick();
        OpenCharacterSheetButtonClick(CombatManagerUi.GetCurrentActingCharacter() is { IsInParty: true } acting ? acting : Party.player1!);
    }

    public void CloseCharacterSheetButtonClick()
    {
        AudioManager2.CloseCharacterSheet();
        CloseCharacterSheet();
    }

    public void CloseCharacterSheet()
    {
        Bag.ClearNewItems();
        ShowWorldAgain();
        HideItemInfo();
        HideSkillInfoPopup();
        isInventoryPanelOpen = false;
        characterSheetContGo.Vanish(SheetFadeSeconds);
        InventoryDragElement.instance!.ClearDraggableItem();
        ClearCharacterSheetSkillDragElement();
        openedCharacterSheet = null;
    }

    static void ShowWorldAgain() => CombatManagerUi.GetMainCamera().gameObject.SetActive(true);

    /// <summary>Slides the sheet out of view while an item is dragged from the bag into the world.</summary>
    public void CloseInventoryPanelForWorldDrag()
    {
        Tween.CompleteAll(characterSheetContGo);   // it may still be fading in
        ShowWorldAgain();
        SheetPause.isAside = true;
        Tween.StopAll(Sheet);
        Sheet.MoveYTo(Sheet.currentSize.Y + 30, 0.4f).Unscaled().Then(() => isInventoryPanelOpen = false);
    }

    /// <summary>Does nothing if the player has opened the sheet again during the drag.</summary>
    public void CloseInventoryPanelAfterWorldDragCompleted()
    {
        if (!SheetPause.isAside)
            return;
        Tween.StopAll(Sheet);
        openedCharacterSheet = null;
        isInventoryPanelOpen = false;
        characterSheetContGo.gameObject.SetActive(false);
    }

    /// <summary>Hides the sheet while a page above it needs the world as its background.</summary>
    public void ShowWorldBehindSheet(bool isWorldVisible)
    {
        float alpha = characterSheetContGo.alpha;
        Tween.CompleteAll(characterSheetContGo);   // it may still be fading in
        characterSheetContGo.alpha = alpha;   // without a flash of the complete sheet
        GameObject worldCamera = CombatManagerUi.GetMainCamera().gameObject;
        if (isWorldVisible)
            worldCamera.SetActive(true);
        characterSheetContGo.FadeTo(isWorldVisible ? 0 : 1, SheetFadeSeconds).Unscaled().Then(() => worldCamera.SetActive(isWorldVisible));
    }

    // ---- Content ----

    /// <summary>Updates the whole sheet for the open party member.</summary>
    void UpdateOpenedMember()
    {
        HideChangedStatsPopup_Click();
        bool hasSeveralMembers = Party.GetCharacters().Count() > 1;
        previousMemberButton.SetActive(hasSeveralMembers);
        nextMemberButton.SetActive(hasSeveralMembers);
        CheckLevelUpImageOnCharacterSheet();
        UpdateCharacterSheetSlots();
        UpdateCharacterSheetTextData();
        UpdateCharacterSheetTalensCont();
        UpdateCharacterSheetAdditionalStatsCont();
        CharacterSheetUpdateSkillsTab();
        UpdateBag();
    }

    /// <summary>Called after a level-up or a rebirth.</summary>
    public void UpdateAfterLevelUp()
    {
        UpdateOpenedMember();
        foreach (PlayerUi frame in (PlayerUi[])[playerUi1, playerUi2, playerUi3, playerUi4])
            frame.UpdateFullUi(needAnim: false);
    }

    public void CheckLevelUpImageOnCharacterSheet() => characterSheetContLevelUpNeededGo.SetActive(openedCharacterSheet?.IsLevelUpNeeded() == true);

    /// <summary>Called after items have moved between bag and gear.</summary>
    public void UpdateBagAndSheet()
    {
        Bag.UpdateInventory();
        if (openedCharacterSheet == null)
            return;
        UpdateCharacterSheetSlots();
        UpdateCharacterSheetTextData();
    }

    // ---- Pages ----

    public void CharacterSheetStatsButtonClick() => ShowPage(characterSheetContStatsGo);
    public void CharacterSheetInventoryButtonClick() => ShowPage(characterSheetContInventoryGo);

    public void CharacterSheetSkillsButtonClick()
    {
        characterSheetSkillFilter = -1;
        CharacterSheetUpdateSkillsTab();
        ShowPage(characterSheetContSkillsGo);
    }

    void ShowPage(GameObject page)
    {
        GameObject[] pages = [characterSheetContStatsGo, characterSheetContInventoryGo, characterSheetContSkillsGo];
        characterSheetTabs.Choose(characterSheetTabs.gameObject.Children[Array.IndexOf(pages, page)].Get<Button>()!);
        SwitchPage(page, pages);
    }

    public void CharacterSheetBottomStatsButton_Click() => ShowBottomPage(characterSheetContBottomStatsContGo);
    public void CharacterSheetBottomTalentsButton_Click() => ShowBottomPage(characterSheetContBottomTalentsContGo);
    public void CharacterSheetBottomAdditionalStatsButton_Click() => ShowBottomPage(characterSheetContBottomAdditionalStatsContGo);

    void ShowBottomPage(GameObject page) =>
        SwitchPage(page, characterSheetContBottomStatsContGo, characterSheetContBottomTalentsContGo, characterSheetContBottomAdditionalStatsContGo);

    void SwitchPage(GameObject page, params GameObject[] pages)
    {
        AudioManager2.UiCommonClick2();
        HideItemInfo();
        HideSkillInfoPopup();
        HideChangedStatsPopup_Click();
        ShowOnly(page, pages);
        InventoryDragElement.instance!.ClearDraggableItem();
    }

    static void ShowOnly(GameObject page, params GameObject[] pages)
    {
        foreach (GameObject other in pages)
            other.SetActive(other == page);
    }

    // ---- Switching members ----

    public void CharacterSheetChangeCharRight() => ChangeMember(GetOpenedCharacterIndex() switch
    {
        1 => Party.player2,
        2 => Party.player3 ?? Party.player1,
        3 => Party.player4 ?? Party.player1,
        4 => Party.player1,
        _ => null,
    });

    public void CharacterSheetChangeCharLeft() => ChangeMember(GetOpenedCharacterIndex() switch
    {
        1 => Party.player4 ?? Party.player3 ?? Party.player2,
        2 => Party.player1,
        3 => Party.player2,
        4 => Party.player3,
        _ => null,
    });

    /// <summary>Position in the party, from 1 to 4, or 0 if no sheet is open.</summary>
    public int GetOpenedCharacterIndex() =>
        Array.IndexOf([Party.player1, Party.player2, Party.player3, Party.player4], openedCharacterSheet) + 1;

    void ChangeMember(Character? member)
    {
        AudioManager2.UiCommonClick();
        openedCharacterSheet = member ?? openedCharacterSheet;
        HideItemInfo();
        HideSkillInfoPopup();
        InventoryDragElement.instance!.ClearDraggableItem();
        if (openedCharacterSheet!.characterPosition == CharacterPosition.None)
            openedCharacterSheet.characterPosition = CharacterPosition.Front;
        UpdateOpenedMember();
    }
}
