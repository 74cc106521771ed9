using Pell2;

namespace CardGame;

// The end of a match, its rewards, and buying cards.
public partial class CardManagerUi
{
    const float SecondsUntilResult = 1;

    public Fader playerWinPopupGo, playerLostPopupGo, receivedCardsPopupGo;
    public Text playerWinPopupExperienceText, playerWinPopupCoinsText;
    public GameObject playerWinPopupCoinsContainerGo, noCardRewardGo, godModeButtonsGo;
    public RewardCards wonCards, boughtCards;

    /// <summary>Rewards are added and saved before they are shown.</summary>
    void MatchEnded(bool hasWon)
    {
        HideCommonMessagePopup();
        ConfirmDialog.Close();
        CardManager.Winnings? winnings = hasWon ? cardManager.LevelWon(selectedLevel) : null;
        if (!hasWon)
            AnalyticsManager.CustomEvent("CardGameLose", ("level", selectedLevel.id));
        CardPictures.Prepare(playerCardsData);
        Save();
        StartCoroutine(ShowGameOverScreen(winnings));
    }

    IEnumerator<Wait?> ShowGameOverScreen(CardManager.Winnings? winnings)
    {
        yield return Wait.Seconds(SecondsUntilResult);
        CardGameAudioManager.StopBattleMusic();
        if (winnings == null)
        {
            CardGameAudioManager.Lose();
            playerLostPopupGo.Appear();
        }
        else
            ShowPlayerWinPopup(winnings);
    }

    void ShowPlayerWinPopup(CardManager.Winnings winnings)
    {
        CardGameAudioManager.Win();
        playerWinPopupExperienceText.text = $"+{Texts.Amount(winnings.Experience)} {Texts.Get("CardGame/experience")}";
        playerWinPopupCoinsText.text = $"+{Texts.Amount(winnings.Coins)}";
        playerWinPopupCoinsContainerGo.SetActive(winnings.Coins > 0);
        noCardRewardGo.SetActive(winnings.Cards.Count == 0);
        wonCards.Show(winnings.Cards.Select(CardManager.GetCardById));
        playerWinPopupGo.Appear();
    }

    public void ContinueButtonAfterGameOver()
    {
        AudioManager2.UiCommonClick();
        if (playerWinPopupGo.gameObject.isActive && !wonCards.TryContinue())
            return;
        playerWinPopupGo.Vanish();
        playerLostPopupGo.Vanish();
        CardGameAudioManager.StartMenuMusic();
        ShowMainMenuPanel();
    }

    // ---- Giving up ----

    public void GiveUpButtonClick()
    {
        if (matchUi.IsRunning)
            ConfirmDialog.Ask("CardGame/GIVE_UP_ASK", "CardGame/GIVE_UP", GiveUp).OrElse("CardGame/GIVE_UP_NO");
    }

    void GiveUp()
    {
        if (!matchUi.IsRunning)
            return;
        matchUi.GiveUp();
        CardGameAudioManager.StartMenuMusic();
        ShowMainMenuPanel();
    }

    // ---- Buying cards ----

    public void BuyNewCardsButtonClick()
    {
        if (cardManager.BuyNewCards() is not { } pack)
        {
            AudioManager2.NegativeSound();
            ShowCommonMessagePopup(Texts.Get("CardGame/NotEnoughRune"), 1);
            return;
        }
        CardGameAudioManager.Coins();
        AnalyticsManager.CustomEvent("CardGameBuyNewCards");
        CardPictures.Prepare(playerCardsData);
        Save();
        UpdateFoundCardsText();
        boughtCards.Show(pack);
        receivedCardsPopupGo.Appear();
    }

    public void ReceivedCardsPopupContinueButtonClick()
    {
        AudioManager2.UiCommonClick();
        if (boughtCards.TryContinue())
            receivedCardsPopupGo.Vanish();
    }

    // ---- For developers ----

    public void TempWinButtonClick() => matchUi.EndAtOnce();

    /// <summary>Resets all progress, with the first ten levels beaten.</summary>
    public void TempResetAllDataClick()
    {
        cardManager.InitCardManager();
        playerCardsData.maxLevelCompleted = 10;
        UpdateFoundCardsText();
    }
}
