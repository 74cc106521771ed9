namespace Pell2;

// Victory, defeat, retreat and restart.
public partial class CombatManagerUi
{
    public const int ResurrectAfterCombatGemsCost = 30;
    const int RestartCombatGemsCost = 40;
    const float PanelDelay = 1, LootDelay = 3;

    /// <summary>The "Resurrection Elixir", an extra reward for a low-level party that has lost a member in the fight.</summary>
    const int ConsolationItem = 130, MaxConsolationLevel = 7;

    public Fader combatEndWinPrePanelGo, combatEndWinPanelGo, combatEndLostPanelGo, combatRetreatPanelGo;
    public Text combatLostPanelGemsAvailableText, combatRetreatPanelGemsAvailableText;
    public GameObject combatLostText, combatLostPanelGemsGo;
    public Button combatLostPanelRespawnAtTownButtonGo, combatLostPanelRespawnForGemsButtonGo, combatLostPanelCloseButtonForDailyBossGo;
    public Template DropAtWorld;

    /// <summary>Called at the end of a trial, with true if it was won.</summary>
    public event Action<bool>? onTrialEnded;

    // ---- Victory ----

    /// <summary>Null after it was handed out.</summary>
    FightLoot? loot;
    readonly List<LootItemWithAmount> generatedLootElementsNotEnoughSpace = [];

    public void ShowCombatWinPrePanel()
    {
        AudioManager2.StopCombatMusic();
        AudioManager2.CombatWin();
        HideFightingUi();
        combatEndWinPrePanelGo.Appear(PanelDelay);
        CallLater(ShowLootAutomatically, LootDelay);
    }

    double lootShownAt = double.NegativeInfinity;

    void ShowLootAutomatically()
    {
        ShowCombatWinPanel();
        lootShownAt = GameTime.unscaledNow;
    }

    public void ShowCombatWinPanel_Click()
    {
        AudioManager2.UiCommonClick();
        ShowCombatWinPanel();
        if (Input.IsHeld("Space"))
            lootShownAt = GameTime.unscaledNow;   // Space also ends turns; pressing it once too often must not close the loot panel unread
    }

    void ShowCombatWinPanel()
    {
        const float FadeSeconds = 0.3f;
        CancelCalls(nameof(ShowLootAutomatically));
        combatEndWinPrePanelGo.Vanish(FadeSeconds);   // both panels darken the scene, which would flash between them
        area.ClearEnemiesFromWorld();
        Party.ResetCooldowns();
        HandOutLoot();
        combatEndWinPanelGo.Appear(FadeSeconds);
    }

    void HandOutLoot()
    {
        (FightLoot fightLoot, loot) = (loot!, null);   // without loot, GetCombatDataForSave omits the fight
        walkingEnemy?.Killed();   // not earlier: if the game is closed before this line, loading must still give the higher loot of a first victory
        List<LootItemWithAmount> items = [.. fightLoot.generatedLootElements];
        if (currentCombatType == CombatType.NormalDungeon && Party.player1.level <= MaxConsolationLevel
            && Party.GetNumberOfDeadPlayers() > numberOfDeadPlayersAtCombatStart)
            items.Add(new() { item = ItemManager.Catalogue.GetItemById(ConsolationItem)! });

        generatedLootElementsNotEnoughSpace.Clear();
        Item? keyInMailbox = null;
        foreach (LootItemWithAmount entry in items)
        {
            if (Bag.AddItem(entry.item, chatMessage: false, entry.amount, isWarningMessageNeeded: false))
                continue;
            if (entry.item.itemType == Item.ItemType.KEY)
            {
                keyInMailbox = entry.item;   // a key on the floor would be lost with the level, and the party couldn't continue
                Game.mailboxData.items.Add(entry);
            }
            else
                generatedLootElementsNotEnoughSpace.Add(entry);
        }
        TheContestManager.instance?.ItemPickedUp(items.Except(generatedLootElementsNotEnoughSpace).Select(entry => entry.item));
        combatEndWinPanelGo.Get<CombatWinPanelUi>()!.Init(fightLoot.generatedGoldAmount, items, generatedLootElementsNotEnoughSpace, keyInMailbox);
        Bag.AddGold(fightLoot.generatedGoldAmount, overlayMessage: false, GoldSource.Loot);
    }

    public void HideCombatWinPanel_Click()
    {
        const double MinVisibleSeconds = 0.8;
        if (combatEndWinPanelGo.alpha < 1 || GameTime.unscaledNow < lootShownAt + MinVisibleSeconds)
            return;   // the click was meant for the victory message that was here before
        AudioManager2.UiCommonClick();
        Gui.HideItemInfo();
        combatEndWinPanelGo.Vanish();
        if (currentCombatType == CombatType.NormalDungeon)
            GenerateDropAtWorld();
        LeaveFight(isWon: true);
        Bestiary.CombatWin(combatDataSo.enemyData);
        GameEvents.Raise(new FightWon());
        AudioManager2.PlayAmbientSound();
        AudioManager2.PlayAmbientTorch();
        if (currentCombatType == CombatType.Trials)
            return;
        SaveManager.SavePell2();
        GridMovement.instance!.FightEnded(isWon: true);
    }

    /// <summary>Places the loot that didn't fit into the bag in front of the party.</summary>
    public void GenerateDropAtWorld()
    {
        if (generatedLootElementsNotEnoughSpace.Count == 0)
            return;
        Drop drop = DropAtWorld.Copy<Drop>(position: Drop.GetPositionInFrontOfParty());
        drop.gameObject.name = "GenerateDropAtWorld";
        drop.itemsToAdd = [.. generatedLootElementsNotEnoughSpace];
        generatedLootElementsNotEnoughSpace.Clear();
    }

    // ---- Defeat ----

    public void ShowCombatLost()
    {
        AudioManager2.StopCombatMusic();
        AudioManager2.CombatLost();
        HideFightingUi();
        Party.ResetCooldowns();
        bool isTrial = currentCombatType == CombatType.Trials;
        combatLostText.SetActive(!isTrial);   // after a trial, the party returns to the board
        combatLostPanelRespawnAtTownButtonGo.gameObject.SetActive(!isTrial);
        combatLostPanelRespawnForGemsButtonGo.gameObject.SetActive(!isTrial);
        combatLostPanelGemsGo.SetActive(!isTrial);
        combatLostPanelCloseButtonForDailyBossGo.gameObject.SetActive(isTrial);
        UpdateResurrectGemAmountText();
        combatEndLostPanelGo.Appear();
    }

    /// <summary>Restarts the round. Members who come before the first enemy lose this turn, because they are revived only afterwards.</summary>
    public void ResurrectAfterDeathForGems_Click()
    {
        if (!PayGems(ResurrectAfterCombatGemsCost))
        {
            AnalyticsManager.CustomEvent("ResurrectAfterDeathForGemsButtonClickNotEnough");
            return;
        }
        combatEndLostPanelGo.Vanish();
        SetCombatUi();
        AudioManager2.JoinedParty();
        fight!.RestartRound();
        HandleNextParticipant();
        Party.ResurrectAllAfterDeath(100);
        AnalyticsManager.CustomEvent("ResurrectAfterDeathForGemsButtonClick");
        FillParticipansAvatars();
    }

    public void CombatLostPanelRespawnAtTown_Click()
    {
        AudioManager2.UiCommonClick();
        combatEndLostPanelGo.Vanish();
        AnalyticsManager.CustomEvent("ResurrectAfterDeathAtCheckpoint");
        LeaveFight(isWon: false);
        if (currentCombatType == CombatType.Trials)
            return;
        GridMovement.instance!.FightEnded(isWon: false);
        Game.RespawnAtLastCheckpointAfterLostCombat();
    }

    // ---- Retreat ----

    /// <summary>False in the tutorial and when the fight is already decided.</summary>
    public bool IsRetreatPossible => fight is { isOver: false } && !TutorialManager.IsTutorialScene();

    public void ShowCombatRetreatPanelButton_Click()
    {
        if (!IsRetreatPossible)
            return;
        if (currentCombatType == CombatType.Trials)
        {
            TrialsManager.instance!.RetreatButton_Click();
            return;
        }
        UpdateResurrectGemAmountText();
        combatRetreatPanelGo.Appear();
    }

    public void CloseCombatRetreatPanel_Click()
    {
        AudioManager2.UiCommonClick();
        combatRetreatPanelGo.Vanish();
    }

    public void CombatRetreatPanelRetreatButton_Click()
    {
        if (!IsRetreatPossible)
            return;
        CloseCombatRetreatPanel_Click();
        LeaveFight(isWon: false);
        GridMovement.instance!.FightEnded(isWon: false);
        Game.RespawnAtLastCheckpointAfterRetreat();
    }

    public void CombatRetreatPanelRestartButton_Click()
    {
        if (!IsRetreatPossible || !PayGems(RestartCombatGemsCost))
            return;
        CloseCombatRetreatPanel_Click();
        LeaveFight(isWon: false);
        Party.ResurrectAllAfterDeath(100);
        AnalyticsManager.CustomEvent("CombatRetreatRestartGemsButtonClick");
        CombatTriggerFromEnemyDistance(walkingEnemy!, combatStartType);
    }

    /// <summary>Ends a fight in any state. The party survives, without a reward.</summary>
    public void AbortFight()
    {
        if (!IsInCombat())
            return;
        combatEndWinPrePanelGo.Vanish();
        combatEndWinPanelGo.Vanish();
        combatEndLostPanelGo.Vanish();
        LeaveFight(isWon: false);
        GridMovement.instance!.FightEnded(isWon: false);
        if (Game.IsAllPlayerDead())
            Party.ResurrectAllAfterDeath(100);
    }

    /// <summary>Leaves a trial.</summary>
    public void Retreat()
    {
        AudioManager2.CombatLost();
        LeaveFight(isWon: false);
    }

    // ---- Gems ----

    static bool PayGems(int gems)
    {
        if (Game.gemAmount < gems)
        {
            Gui.OpenNotEnoughGemsPopup(gems);
            return false;
        }
        Game.RemoveGems(gems);
        return true;
    }

    void UpdateResurrectGemAmountText() =>
        combatLostPanelGemsAvailableText.text = combatRetreatPanelGemsAvailableText.text = Texts.Amount(Game.gemAmount);
}
