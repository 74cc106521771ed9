namespace MinigameClicker;

/// <summary>Shows the contents of a chest that was just opened.</summary>
public class ChestRewardPopup : Component
{
    public Fader chestRewardPopupGO;
    public Picture chestRewardImage;
    public Text chestRewardText;

    /// <summary>The player gets the contents at once. The button only closes the popup.</summary>
    public void OpenChest(ChestReward chest)
    {
        ChestRewardManager.HandleOpen(chest);
        (chestRewardImage.sprite, chestRewardText.text) = (chest.GetImageSprite(), chest.GetRewardDescription());
        AudioManager.WindowAppear();
        chestRewardPopupGO.Appear();
    }

    public void CloseChestRewardPopup()
    {
        AudioManager.Click();
        chestRewardPopupGO.Vanish();
    }
}
