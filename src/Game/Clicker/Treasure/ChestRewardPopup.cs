namespace MinigameClicker;

/// <summary>A chest is opened, wherever it came from.</summary>
public class ChestRewardPopup : Component
{
    public Fader chestRewardPopupGO;
    public Picture chestRewardImage;
    public Text chestRewardText;

    /// <summary>The player owns what he sees. The button only closes the picture.</summary>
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
