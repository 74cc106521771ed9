namespace Pell2;

/// <summary>
/// Details of a level on the world map: what the party has found, the reward for finding everything, and the button to travel there.
/// </summary>
public class MapsTabButtonUi : Component
{
    static readonly Colour Incomplete = Colour.Parse("B9B3AB"), Complete = Colour.Parse("6AC679");

    public Text mapSlipNameText, mapSlipDescriptionText, secretDoorsText, doorsText, chestsText, otherItemsText, mapRewardText;
    public GameObject mapStatsRow, mapRewardRow, mapRespawnRow;
    public Slot mapRewardSlot;
    public Button claimButton, travelButton;
    public Toggle respawnToggle;

    Level level;
    bool isTeleportRuneLocation;

    LevelData Record => level.levelData;

    protected override void OnCreated() => respawnToggle.Changed += isOn => Record.isEnemyRespawnTurnedOn = isOn;

    public void Init(string levelName, bool isTeleportRuneLocation)
    {
        this.isTeleportRuneLocation = isTeleportRuneLocation;
        level = Game.levelManager.GetLevelById(levelName) ?? new(levelName, "", hasTeleport: false, completionReward: 0);
        mapSlipNameText.text = Texts.Get("Level/" + levelName);
        mapSlipDescriptionText.text = Texts.Get(isTeleportRuneLocation ? "ItemDesc/Item_80500" : "LevelDesc/" + levelName);
        UpdateStats();
    }

    public void UpdateStats()
    {
        if (level.id == World.sceneName)
            LevelState.Count(Record);
        ShowCount(secretDoorsText, Record.openedSecretDoorAmount, Record.secretDoorAmount);
        ShowCount(doorsText, Record.openedDoorAmount, Record.doorAmount);
        ShowCount(chestsText, Record.openedChestAmount, Record.chestAmount);
        ShowCount(otherItemsText, Record.foundOtherItemAmount, Record.otherItemAmount);
        respawnToggle.isOn = Record.isEnemyRespawnTurnedOn;

        mapStatsRow.SetActive(!isTeleportRuneLocation);   // shown at the location itself
        mapRespawnRow.SetActive(!isTeleportRuneLocation);
        mapRewardRow.SetActive(!isTeleportRuneLocation && level.completionReward != 0);
        mapRewardSlot.Show(ItemManager.Catalogue.GetItemById(level.completionReward));
        mapRewardSlot.isDimmed = !CanClaim;
        claimButton.gameObject.SetActive(CanClaim);
        mapRewardText.gameObject.SetActive(!CanClaim);
        mapRewardText.text = Texts.Get(Record.isLevelRewardClaimed ? "UI/MAP_REWARD_TAKEN" : "UI/MAP_REWARD");

        bool isCurrentLevel = level.id == World.sceneName;
        travelButton.gameObject.SetActive(WorldMapManagerUi.instance!.isForTravelling
            && (level.isTeleportUnlocked || isTeleportRuneLocation || GameManager.IsGodModeActive));
        travelButton.isPressable = !isCurrentLevel || isTeleportRuneLocation || Game.isTeleportingWithRune || GameManager.IsGodModeActive;
    }

    static void ShowCount(Text text, int found, int total)
    {
        text.text = total < 0 ? "?/?" : $"{found}/{total}";
        text.tint = found < total || total < 0 ? Incomplete : Complete;
    }

    public bool IsAllCompleted() => Record.secretDoorAmount >= 0 && Record.openedSecretDoorAmount >= Record.secretDoorAmount
        && Record.openedDoorAmount >= Record.doorAmount && Record.openedChestAmount >= Record.chestAmount
        && Record.foundOtherItemAmount >= Record.otherItemAmount;

    bool CanClaim => level.completionReward != 0 && !Record.isLevelRewardClaimed && IsAllCompleted();

    public void ClaimButton_Click()
    {
        if (!CanClaim || !Bag.HasRoomFor(1) || !Bag.AddItemById(level.completionReward))
            return;
        Record.isLevelRewardClaimed = true;
        AudioManager2.DropPickup();
        UpdateStats();
        WorldMapManagerUi.instance!.mapLocationsCont.GetAllBelow<MapLocationUi>().ToList().ForEach(location => location.UpdateState());
    }

    public void Travel_Click()
    {
        if (CombatManagerUi.IsInCombat())
        {
            FloatingTextManager.Say("UI/CANNOT_DO_THIS_IN_COMBAT");
            return;
        }
        Game.isTeleportingBackToRuneLocation = isTeleportRuneLocation;
        Game.TeleportToLevel(level.id);
    }
}
