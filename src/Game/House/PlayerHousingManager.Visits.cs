namespace Pell2;

// Sharing the house as a code, and visiting a friend's house.
public partial class PlayerHousingManager
{
    public Fader shareHouseGo, viewHouseGo;
    public InputField houseCodeInput;
    public Text viewedHouseNameText;

    // ---- Sharing ----

    public void ShareYourHouseButtonClick()
    {
        AudioManager2.UiCommonClick();
        AnalyticsManager.CustomEvent("Housing_ShareHouseButtonClick");
        Open(shareHouseGo);
    }

    public string GetHouseDataForShare() => HouseCode.Encode(GetSaveData());

    public void CopyHouseCodeToClipboardButtonClick()
    {
        AudioManager2.UiCommonClick();
        AnalyticsManager.CustomEvent("Housing_CopyHouseCodeToClipboardButtonClick");
        Device.Clipboard = GetHouseDataForShare();
        ClosePanel();
        FloatingTextManager.Say("UI/You house code copied to the clipboard.");
    }

    // ---- A friend's house ----

    public void ViewHouseButtonClick()
    {
        AudioManager2.UiCommonClick();
        houseCodeInput.text = "";
        Open(viewHouseGo);
    }

    public void PasteCodeFromClipboardButtonPress()
    {
        houseCodeInput.text = Device.Clipboard;
        Visit(Device.Clipboard);
    }

    public void ViewSharedHouseButtonClick() => Visit(houseCodeInput.text);

    void Visit(string code)
    {
        AudioManager2.UiCommonClick();
        var (house, problem) = HouseCode.Decode(code);
        if (house == null)
        {
            Gui.ShowOverlayInfoWithBg(Texts.Get("UI/Invalid data") + "\n" + Texts.Get(problem));
            return;
        }
        AnalyticsManager.CustomEvent("Housing_ViewSharedHouseButtonClick");
        PlaceObjectsFromData(house, placedElementsForViewContainerTransform);
        viewedHouseNameText.text = house.name.Trim() == "" ? Texts.Get("House/NoNameOnDoor") : Text.Escape(house.name);
        ClosePanel();
        ShowHouse(isFriendsHouse: true);
    }

    public void LeaveViewedHouseButtonClick()
    {
        AudioManager2.UiCommonClick();
        ShowHouse(isFriendsHouse: false);
        placedElementsForViewContainerTransform.RemoveChildren();
    }

    void ShowHouse(bool isFriendsHouse)
    {
        isHouseViewingInProgress = isFriendsHouse;
        placedElementsContainerTransform.SetActive(!isFriendsHouse);
        placedElementsForViewContainerTransform.SetActive(isFriendsHouse);
        Transform door = World.Find("LevelStartPoint")!.transform;   // furniture may stand where the party was in the other house
        GridMovement.instance!.Place(door.position, door.yaw);
        ShowControls();
        ShowLight();
    }
}
