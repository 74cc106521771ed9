namespace MinigameClicker;

/// <summary>Panel with the chests found and their keys.</summary>
public class ChestRewardsUIManager : Component
{
    const int FragmentsForKey = 10, KeyFragmentsGift = 5;

    static readonly (ChestReward.ChestRarity rarity, int keys)[] keysPerRarity =
        [(ChestReward.ChestRarity.COMMON, 1), (ChestReward.ChestRarity.RARE, 2),
            (ChestReward.ChestRarity.EPIC, 4), (ChestReward.ChestRarity.LEGENDARY, 6)];

    public GameObject chestsParentGO;
    public Template chestPlace;
    public Text keyCountText, keyFragmentsText;
    public Button combineFragmentsButton, getKeyFragmentsButton;

    /// <summary>One marker for each fragment of the next key.</summary>
    public List<Plate> fragmentStones;

    protected override void OnFirstFrame()
    {
        foreach (var (rarity, keys) in keysPerRarity)
            chestPlace.Copy<ChestUI>(chestsParentGO).Init(rarity, keys);
        Clicker.TreasureChanged += UpdateTexts;
        UpdateTexts();
    }

    void UpdateTexts()
    {
        ChestUI[] chests = [.. chestsParentGO.Children.Select(child => child.Get<ChestUI>()!)];
        ChestUI? lastOpenable = chests.LastOrDefault(chest => chest.CanBeOpened);
        foreach (ChestUI chest in chests)
            chest.UpdateTexts(isBright: chest == lastOpenable);
        keyCountText.text = Texts.Get("Minigame/KEYS_X", Clicker.droppedKeys.Count);
        keyFragmentsText.text = Texts.Get("Minigame/FRAGMENTS_X", Clicker.keyFragments);
        for (int i = 0; i < fragmentStones.Count; i++)
            fragmentStones[i].skin = i < Clicker.keyFragments ? "action point" : "no point";
        combineFragmentsButton.isPressable = Clicker.keyFragments >= FragmentsForKey;
    }

    public void ConvertFragmentsToCommonKeyButtonPress()
    {
        AudioManager.Click();
        Clicker.EarnKeyFragments(-FragmentsForKey);
        Clicker.EarnKeys(1);
    }

    /// <summary>Available once per session.</summary>
    public void GetKeyFragmentsButtonPress()
    {
        AudioManager.Click();
        getKeyFragmentsButton.isPressable = false;
        Clicker.EarnKeyFragments(KeyFragmentsGift);
    }
}

/// <summary>All chests of one rarity. The oldest one is opened first.</summary>
public class ChestUI : Component
{
    public Picture chestImage;
    public GameObject chestCountGO, keysParentGO;
    public Text chestCountText, chestRarityText, chestLevelText;
    public Button openButton, dropButton;
    public Template keySign;

    ChestReward.ChestRarity chestRarity;
    int keysNeeded;

    ChestReward? NextChest => Clicker.droppedChestRewards.Find(chest => chest.chestRarity == chestRarity);
    public bool CanBeOpened => NextChest != null && Clicker.droppedKeys.Count >= keysNeeded;

    public void Init(ChestReward.ChestRarity rarity, int keys)
    {
        (chestRarity, keysNeeded) = (rarity, keys);
        chestImage.sprite = ChestReward.GetImageSprite(chestRarity);
        chestRarityText.text = ChestReward.GetColoredRarity(chestRarity);
        for (int i = 0; i < keysNeeded; i++)
            keySign.Copy(keysParentGO);
    }

    public void UpdateTexts(bool isBright)
    {
        int count = Clicker.droppedChestRewards.Count(chest => chest.chestRarity == chestRarity);
        chestCountGO.SetActive(count > 0);
        chestCountText.text = $"{count}";
        chestImage.tint = count > 0 ? Colour.White : new(0.3f, 0.3f, 0.3f);
        chestLevelText.text = NextChest is { } next ? Texts.Get("Minigame/CHEST_LEVEL_X", next.level) : Texts.Get("Minigame/NO_CHEST");
        (openButton.isPressable, openButton.isBright) = (CanBeOpened, isBright);
        dropButton.isPressable = count > 0;
    }

    public void Open_Click()
    {
        AudioManager.Click();
        if (NextChest is not { } chest || !Clicker.RemoveCommonKeys(keysNeeded))
            return;
        Clicker.RemoveChest(chest);
        Clicker.chestRewardPopup.OpenChest(chest);
    }

    public void Drop_Click()
    {
        AudioManager.Click();
        if (NextChest is { } chest)
            Clicker.popups.Ask(Texts.Get("Minigame/DROP_CHEST"), "Minigame/DROP_CHEST_YES", () => Clicker.RemoveChest(chest));
    }
}
