using Pell2;

namespace CardGame;

/// <summary>Main component of the card game: holds the player's cards and decks, shows the menus, starts and ends matches.</summary>
public sealed partial class CardManagerUi : Component
{
    public static CardManagerUi? instance;

    public readonly CardManager cardManager = new();
    public readonly LevelManager levelManager = new();

    public MatchUi matchUi;
    public GameObject mainMenuPanelGo, matchPanelGo;
    public Fader mainMenuPanelDefaultContGo, mainMenuPanelSelectLevelContGo, mainMenuPanelManageDeckContGo, howToPlayPopupGo;
    public Text mainMenuCharacterLevelText, mainMenuFoundCardsText, mainMenuCoinsText, buyNewCardButtonAmountText, howToGetCoinsText;
    public GameObject mainMenuLevelContainerTransform, nextSeats;
    public DeckChoice deckChoice;
    public Template mainMenuLevelSelectTemplate, nextOpponent;
    public ManageDeckUi manageDeckUi;

    public Fader commonMessagePopupGo;
    public Text commonMessagePopupText;

    Level selectedLevel;

    CardManager.PlayerCardsData playerCardsData => cardManager.playerCardsData;

    Func<bool> previousMayClose;

    protected override void OnCreated()
    {
        if (!Singleton.KeepFirst(this, ref instance))
            return;
        cardManager.LoadCardsDataFromSave(SaveManager.GetCurrentSaveFile()?.playerCardsData);
        (previousMayClose, Runtime.Current.mayClose) = (Runtime.Current.mayClose, SaveBeforeClosing);
        matchUi.ended = MatchEnded;
        godModeButtonsGo.SetActive(GameManager.IsGodModeActive);
    }

    protected override void OnFirstFrame()
    {
        CardPictures.Prepare(playerCardsData);
        ShowMainMenuPanel();
        CardGameAudioManager.StartMenuMusic();
        const float SecondsBetweenSaves = 50;
        CallRepeatedly(AutoSave, SecondsBetweenSaves, SecondsBetweenSaves);
    }

    protected override void OnRemoved()
    {
        if (instance != this)
            return;
        Runtime.Current.mayClose = previousMayClose;
        CardGameAudioManager.StopAll();
    }

    // ---- Saving and leaving ----

    bool hasSavingFailed;

    bool Save()
    {
        hasSavingFailed = !SaveManager.SaveFromCardGame(playerCardsData);
        if (hasSavingFailed)
            ShowCommonMessagePopup(Texts.Get("UI/SAVE_FAILED"), 4);
        return !hasSavingFailed;
    }

    /// <summary>Autosave, mainly for long deck building. Failures are reported only after a match or on leaving.</summary>
    void AutoSave() => SaveManager.SaveFromCardGame(playerCardsData);

    /// <summary>If saving fails, the player is told, and only the second attempt closes the game.</summary>
    bool SaveBeforeClosing()
    {
        bool isSecondTry = hasSavingFailed;
        return Save() || isSecondTry;
    }

    public void ExitButtonClick() => ConfirmDialog.Ask("CardGame/LEAVE_TABLE_ASK", "CardGame/LEAVE_TABLE_YES", ExitFromCard)
        .OrElse("CardGame/LEAVE_TABLE_NO");

    /// <summary>Returns to the party in the world. If saving fails and the old save file is damaged as well, the player is warned first.</summary>
    void ExitFromCard()
    {
        string errorMessage = "";
        if (GameManager.instance is not { } game)
            SceneLoadManager.Load("mainMenu");
        else if (Save() || SaveManager.IsValidSave(out errorMessage))
            game.ReturnToWorld();
        else
            ConfirmDialog.Ask("CardGame/SAVE_DAMAGED", "CardGame/TO_MAIN_MENU", () => game.ExitToMainMenu(), errorMessage);
    }

    // ---- Pages ----

    public void ShowMainMenuPanel()
    {
        UpdateFoundCardsText();
        if (matchPanelGo.isActive)
            matchUi.LeaveTable();
        mainMenuPanelGo.SetActive(true);
        ShowPage(mainMenuPanelDefaultContGo);
    }

    /// <summary>Fades out all other pages and disables their input.</summary>
    void ShowPage(Fader page)
    {
        foreach (Fader other in (Fader[])[mainMenuPanelDefaultContGo, mainMenuPanelSelectLevelContGo, mainMenuPanelManageDeckContGo])
        {
            other.blocksPointer = other == page;
            if (other == page)
                other.Appear();
            else if (other.gameObject.activeSelf)
                other.Vanish();
        }
    }

    void UpdateFoundCardsText()
    {
        int level = cardManager.GetCurrentCharacterLevel();
        mainMenuCharacterLevelText.text =
            $"{level} ({Texts.Amount(playerCardsData.experienceEarned)}/{Texts.Amount((long)CardManager.GetXpNeededForLevel(level + 1))})";
        mainMenuFoundCardsText.text = $"{cardManager.GetNumberOfOwnedCards()}/{CardManager.GetNumberOfCards()}";
        mainMenuCoinsText.text = Texts.Amount(playerCardsData.coins);
        buyNewCardButtonAmountText.text = Texts.Amount(CardManager.CoinPriceForNewCards);
        howToGetCoinsText.text = Texts.Get("CardGame/HOW_TO_GET_COINS", CardManager.CoinsForLevelUp);
    }

    public void MainMenuManageDeckButtonClick()
    {
        AudioManager2.SwitchPage();
        manageDeckUi.OpenPanel();
        ShowPage(mainMenuPanelManageDeckContGo);
    }

    public void MainMenuManageDeckBackButtonClick()
    {
        AudioManager2.SwitchPage2();
        ShowPage(mainMenuPanelDefaultContGo);
    }

    // ---- Choosing an opponent ----

    public void MainMenuPlayButtonClick()
    {
        AudioManager2.SwitchPage();
        AnalyticsManager.CustomEvent("CardGamePlay");
        ShowOpponents();
        if (playerCardsData.maxLevelCompleted >= levelManager.levels.Count)
            ShowCommonMessagePopup(Texts.Get("CardGame/More levels coming soon."), 2);
        deckChoice.Show();
        ShowPage(mainMenuPanelSelectLevelContGo);
    }

    /// <summary>The next opponents are shown large. All others are below them in order.</summary>
    void ShowOpponents()
    {
        const int LargeOpponentCount = 5;
        nextSeats.RemoveChildren();
        mainMenuLevelContainerTransform.RemoveChildren();

        int completedLevels = playerCardsData.maxLevelCompleted;
        foreach (Level level in levelManager.levels)
            if (level.id > completedLevels && level.id <= completedLevels + LargeOpponentCount)
                nextOpponent.Copy<LevelSelectUi>(nextSeats).Init(level, cardManager);
            else
                mainMenuLevelSelectTemplate.Copy<LevelSelectUi>(mainMenuLevelContainerTransform).Init(level, cardManager);
        nextSeats.SetActive(completedLevels < levelManager.levels.Count);
    }

    public void MainMenuSelectLevelBackButtonClick()
    {
        AudioManager2.SwitchPage2();
        ShowPage(mainMenuPanelDefaultContGo);
    }

    public void LevelSelected(Level level)
    {
        AudioManager2.UiCommonClick();
        if (cardManager.SelectedDeck.cards.Values.Sum() != CardManager.MaximumCardsInDeck)
        {
            ShowCommonMessagePopup(Texts.Get("CardGame/Not enough cards in the selected deck."), 2);
            return;
        }
        selectedLevel = level;
        AnalyticsManager.CustomEvent("CardGameNewGame", ("level", level.id));
        CardGameAudioManager.StartBattleMusic();
        mainMenuPanelSelectLevelContGo.Vanish(MatchUi.FadeInSeconds);   // darkens the table until the board is visible
        matchPanelGo.SetActive(true);
        matchUi.StartNewGame(level, cardManager.SelectedDeck.cards, CardPictures.PlayersPortrait);
    }

    // ---- Messages ----

    public void OpenHowToPlayPopup()
    {
        AudioManager2.UiCommonClick();
        howToPlayPopupGo.Appear();
    }

    public void CloseHowToPlayPopup()
    {
        AudioManager2.UiCommonClick();
        howToPlayPopupGo.Vanish();
    }

    /// <summary>Replaces the current message. It is shown between the rows of the table or of the album, where there are no texts.</summary>
    public void ShowCommonMessagePopup(string message, float seconds)
    {
        const float GapOnTable = 162, GapInAlbum = 3;
        commonMessagePopupGo.Get<Widget>()!.position = new(0, mainMenuPanelManageDeckContGo.gameObject.isActive ? GapInAlbum : GapOnTable);
        commonMessagePopupText.text = message;
        commonMessagePopupGo.Appear(0.2f).Then(() => commonMessagePopupGo.Vanish(after: seconds));
    }

    public void HideCommonMessagePopup()
    {
        Tween.StopAll(commonMessagePopupGo);
        commonMessagePopupGo.gameObject.SetActive(false);
    }
}
