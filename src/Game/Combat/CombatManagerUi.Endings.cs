namespace Pell2;

// Victory, defeat, retreat and a second try.
public partial class CombatManagerUi
{
    public const int ResurrectAfterCombatGemsCost = 30;
    const int RestartCombatGemsCost = 40;
    const float UntilPanel = 1, UntilLoot = 3;

    /// <summary>The "Resurrection Elixir", for a young party that has lost somebody.</summary>
    const int ConsolationItem = 130, LastConsolationLevel = 7;

    public Fader combatEndWinPrePanelGo, combatEndWinPanelGo, combatEndLostPanelGo, combatRetreatPanelGo;
    public Text combatLostPanelGemsAvailableText, combatRetreatPanelGemsAvailableText;
    public GameObject combatLostPanelGemsGo;
    public Button combatLostPanelRespawnAtTownButtonGo, combatLostPanelRespawnForGemsButtonGo, combatLostPanelCloseButtonForDailyBossGo;
    public Template DropAtWorld;

    /// <summary>A trial is over; whoever holds it takes the party back. True when it was won.</summary>
    public event Action<bool>? onTrialEnded;

    // ---- Victory ----

    /// <summary>None any more once it has been handed out.</summary>
    FightLoot? loot;
    readonly List<LootItemWithAmount> generatedLootElementsNotEnoughSpace = [];

    public void ShowCombatWinPrePanel()
    {
        AudioManager2.StopCombatMusic();
        AudioManager2.CombatWin();
        HideFightingUi();
        combatEndWinPrePanelGo.Appear(UntilPanel);
        CallLater(ShowLootUnasked, UntilLoot);
    }

    double lootCameAt = double.NegativeInfinity;

    void ShowLootUnasked()
    {
        ShowCombatWinPanel();
        lootCameAt = GameTime.unscaledNow;
    }

    public void ShowCombatWinPanel_Click()
    {
        AudioManager2.UiCommonClick();
        ShowCombatWinPanel();
        if (Input.IsHeld("Space"))
            lootCameAt = GameTime.unscaledNow;   // the same key ends turns: one press too many must not close the loot unread
    }

    void ShowCombatWinPanel()
    {
        CancelCalls(nameof(ShowLootUnasked));
        combatEndWinPrePanelGo.gameObject.SetActive(false);
        area.ClearEnemiesFromWorld();
        Party.ResetCooldowns();
        HandOutLoot();
        combatEndWinPanelGo.Appear();
    }

    void HandOutLoot()
    {
        (FightLoot paid, loot) = (loot!, null);   // from now on, there is no fight left to save
        walkingEnemy?.Killed();   // not before: a first victory pays more, also when the game ends in between
        List<LootItemWithAmount> items = [.. paid.generatedLootElements];
        if (currentCombatType == CombatType.NormalDungeon && Party.player1.level <= LastConsolationLevel
            && Party.GetNumberOfDeadPlayers() > numberOfDeadPlayersAtCombatStart)
            items.Add(new() { item = ItemManager.Catalogue.GetItemById(ConsolationItem)! });

        generatedLootElementsNotEnoughSpace.Clear();
        Item? keyInParcel = null;
        foreach (LootItemWithAmount entry in items)
        {
            if (Bag.AddItem(entry.item, chatMessage: false, entry.amount, isWarningMessageNeeded: false))
                continue;
            if (entry.item.itemType == Item.ItemType.KEY)
            {
                keyInParcel = entry.item;   // on the floor it would be lost with the level, and with it the way on
                Game.mailboxData.items.Add(entry);
            }
            else
                generatedLootElementsNotEnoughSpace.Add(entry);
        }
        TheContestManager.instance?.ItemPickedUp(items.Except(generatedLootElementsNotEnoughSpace).Select(entry => entry.item));
        combatEndWinPanelGo.Get<CombatWinPanelUi>()!.Init(paid.generatedGoldAmount, items, generatedLootElementsNotEnoughSpace, keyInParcel);
        Bag.AddGold(paid.generatedGoldAmount, overlayMessage: false, GoldSource.Loot);
    }

    public void HideCombatWinPanel_Click()
    {
        const double Noticed = 0.8;
        if (combatEndWinPanelGo.alpha < 1 || GameTime.unscaledNow < lootCameAt + Noticed)
            return;   // the press was meant for the word that stood there before
        AudioManager2.UiCommonClick();
        Screen.HideItemInfo(false);
        combatEndWinPanelGo.Vanish();
        if (currentCombatType == CombatType.NormalDungeon)
            GenerateDropAtWorld();
        LeaveFight(isWon: true);
        Bestiary.CombatWin(combatDataSo.enemyData);
        Deeds.Tell(new FightWon());
        AudioManager2.PlayAmbientSound();
        AudioManager2.PlayAmbientTorch();
        if (currentCombatType == CombatType.Trials)
            return;
        SaveManager.SavePell2();
        GridMovement.instance!.FightEnded(isWon: true);
    }

    /// <summary>What did not fit into the bag.</summary>
    public void GenerateDropAtWorld()
    {
        if (generatedLootElementsNotEnoughSpace.Count == 0)
            return;
        Drop drop = DropAtWorld.Copy<Drop>(position: Drop.PlaceBeforeParty());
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
        combatLostPanelRespawnAtTownButtonGo.gameObject.SetActive(!isTrial);
        combatLostPanelRespawnForGemsButtonGo.gameObject.SetActive(!isTrial);
        combatLostPanelGemsGo.SetActive(!isTrial);
        combatLostPanelCloseButtonForDailyBossGo.gameObject.SetActive(isTrial);
        UpdateResurrectGemAmountText();
        combatEndLostPanelGo.Appear();
    }

    /// <summary>The round starts over from its first place. Whoever of the party stood there has missed the turn by getting up.</summary>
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
        fight!.StartRoundOver();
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

    // ---- Running away ----

    /// <summary>Nobody runs from the first lessons, or from a fight that has been decided.</summary>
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

    /// <summary>Whatever state the fight is in, the party leaves it alive and without a reward.</summary>
    public void BreakOff()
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

    /// <summary>Out of a trial.</summary>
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
            Screen.OpenNotEnoughGemsPopup(gems);
            return false;
        }
        Game.RemoveGems(gems);
        return true;
    }

    void UpdateResurrectGemAmountText() =>
        combatLostPanelGemsAvailableText.text = combatRetreatPanelGemsAvailableText.text = Texts.Amount(Game.gemAmount);
}
