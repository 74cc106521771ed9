namespace Pell2;

/// <summary>
/// The bestiary panel. Assigned souls are shown in red until they are paid. Turning the page cancels them. The more souls are paid, the more of
/// the drawing is coloured.
/// </summary>
public class BestiaryManagerUi : Component
{
    const int RewardItemId = 50700;
    const float FillSeconds = 0.25f;

    public static BestiaryManagerUi? instance;

    public Fader panelGo;
    public Text enemyNameText, enemyLineText, selectedIndexText, soulsAvailableText, soulsAvailableRaceText;
    public Picture enemyImage, globalProgressImage;
    public GameObject enemyImageLockedContGo, enemyImageUnlockedContGo, claimRewardButtonGo, rewardClaimedGo;
    public List<BestiaryEffectUi> effects = [];
    public Button applyButton;

    [NotSerialized] public int selectedElementIndex;

    static List<BestiaryElement> Pages => Game.bestiaryElements;
    BestiaryElement GetSelectedBestiaryElement() => Pages[selectedElementIndex];
    Item? Soul => Bestiary.GetSoulItemForRace(Bestiary.GetRace(GetSelectedBestiaryElement()));
    int AvailableSouls => (Soul is { } soul ? Bag.inventory.GetItemCount(soul.id) : 0) - effects.Sum(effect => effect.pending);

    /// <summary>Only souls in the bag can be used here, so this text shows how many are in the storage chest.</summary>
    static string GetStorageText(Item soul) =>
        StorageChestManager.Storage.GetItemCount(soul.id) is > 0 and var count ? $"\n{Texts.Get("UI/Storage Chest")}: {count}" : "";

    protected override void OnCreated() => Singleton.KeepFirst(this, ref instance);

    // ---- Opening and turning pages ----

    public void BestiaryOpen_Click()
    {
        MenuManagerUi.instance!.menuManagerData.isBestiaryNotificationNeeded = false;
        MenuManagerUi.instance.UpdateNotifications();
        OpenPanel();
    }

    /// <summary>Opens the page of this soul's race, or the first page.</summary>
    public void OpenPanel(Item? soul = null)
    {
        Turn(Math.Max(0, soul == null ? 0 : Pages.FindIndex(page => Bestiary.GetRace(page) == (EnemyRace)soul.specialAbilityValue)));
        panelGo.Appear();
    }

    public void ClosePanel()
    {
        AudioManager2.UiCommonClick2();
        panelGo.Vanish();
    }

    public void NextButton_Click() => Turn(selectedElementIndex + 1);
    public void PrevButton_Click() => Turn(selectedElementIndex - 1);

    void Turn(int index)
    {
        AudioManager2.UiCommonClick2();
        selectedElementIndex = (index + Pages.Count) % Pages.Count;
        foreach (BestiaryEffectUi effect in effects)
            effect.pending = 0;
        UpdateUi(needAnimation: false);
    }

    public void HelpButton_Click()
    {
        AudioManager2.UiCommonClick2();
        Gui.ShowOverlayInfoWithBg(Texts.Get("UI/FEATURE_BESTIARY_DESC"));
    }

    // ---- Assigning souls ----

    public void PlusSouls_Click(int effect)
    {
        BestiaryElement page = GetSelectedBestiaryElement();
        if (!page.isUnlocked || AvailableSouls <= 0)
            return;
        AudioManager2.UiCommonClick();
        BestiaryEffectUi row = effects[effect - 1];
        if (page.GetPoints(effect) + row.pending < BestiaryElement.MaxPoints)
            row.pending++;
        UpdateUi(needAnimation: true);
    }

    public void MinusSouls_Click(int effect)
    {
        if (!GetSelectedBestiaryElement().isUnlocked)
            return;
        AudioManager2.UiCommonClick();
        BestiaryEffectUi row = effects[effect - 1];
        row.pending = Math.Max(0, row.pending - 1);
        UpdateUi(needAnimation: true);
    }

    public void ApplyButton_Click()
    {
        BestiaryElement page = GetSelectedBestiaryElement();
        if (!page.isUnlocked)
            return;
        AudioManager2.UiCommonClick2();
        foreach (BestiaryEffectUi row in effects.Where(row => row.pending > 0))
        {
            Bag.RemoveItemById(Soul!.id, row.pending);
            page.Add(row.effect, row.pending);
            row.pending = 0;
        }
        UpdateUi(needAnimation: true);
    }

    public void ClaimRewardButton_Click()
    {
        BestiaryElement page = GetSelectedBestiaryElement();
        if (page.isRewardClaimed || !page.IsFull())
            return;
        if (!Bag.AddItemById(RewardItemId))
        {
            AudioManager2.UiCommonClick();
            return;
        }
        AudioManager2.UiItemPositionChange();
        page.isRewardClaimed = true;
        UpdateUi(needAnimation: false);
    }

    // ---- The page ----

    public void UpdateUi(bool needAnimation)
    {
        BestiaryElement page = GetSelectedBestiaryElement();
        EnemyRace race = Bestiary.GetRace(page);
        bool isUnlocked = page.isUnlocked, doesExist = race != EnemyRace.NOT_EXISTS_YET;
        enemyImageUnlockedContGo.SetActive(isUnlocked);
        enemyImageLockedContGo.SetActive(!isUnlocked);
        enemyNameText.text = isUnlocked ? GlobalGameManager.GetEnemyRaceTextByRace(race) : "???";
        enemyLineText.text = Texts.Get(isUnlocked || !doesExist ? $"Bestiary/Page_{page.id}" : "UI/BESTIARY_UNKNOWN");
        selectedIndexText.text = $"{selectedElementIndex + 1}/{Pages.Count}";
        if (isUnlocked)
        {
            enemyImage.sprite = $"Drawings/{GlobalGameManager.GetEnemyAvatarImageByRace(race)}";
            globalProgressImage.sprite = $"Watercolours/{GlobalGameManager.GetEnemyAvatarImageByRace(race)}";
        }
        soulsAvailableText.text = Texts.Amount(AvailableSouls);
        soulsAvailableRaceText.text = Soul is { } soul ? soul.GetColoredName() + GetStorageText(soul) : "???";
        foreach (BestiaryEffectUi effect in effects)
            effect.Show(page, AvailableSouls, needAnimation);
        applyButton.isPressable = effects.Any(effect => effect.pending > 0);
        UpdateGlobalProgress(needAnimation);
    }

    void UpdateGlobalProgress(bool needAnimation)
    {
        BestiaryElement page = GetSelectedBestiaryElement();
        float progress = page.GetAllPoints() / (float)(BestiaryElement.Effects * BestiaryElement.MaxPoints);
        globalProgressImage.FillTo(progress, needAnimation ? FillSeconds : 0).With(Ease.QuadInOut).Unscaled();
        claimRewardButtonGo.SetActive(page.IsFull() && !page.isRewardClaimed);
        rewardClaimedGo.SetActive(page.isRewardClaimed);
    }
}

/// <summary>One of the three bonuses against a race.</summary>
public class BestiaryEffectUi : Component
{
    const float FillSeconds = 0.25f;

    /// <summary>1 to 3.</summary>
    public int effect;

    public Text effectText, effectAmountText;
    public Bar effectProgressImage;
    public Button minusButton, plusButton;

    /// <summary>Souls that are assigned, but not paid yet.</summary>
    [NotSerialized] public int pending;

    protected override void OnCreated() => plusButton.gameObject.name = $"More of {effect}";   // a play script can tap it

    public void Show(BestiaryElement page, int soulsLeft, bool needAnimation)
    {
        const float MaxPoints = BestiaryElement.MaxPoints;
        int paidPoints = page.GetPoints(effect), points = paidPoints + pending;
        effectText.text = $"{Texts.Get($"UI/BESTIARY_BONUS_{effect}")}: {Texts.Percent(points * Bestiary.percentPerPoint[effect - 1], "0.0")}";
        effectAmountText.text = $"{pending}";
        effectProgressImage.SetImmediately(paidPoints / MaxPoints);
        Tween.Value(effectProgressImage, () => effectProgressImage.gain, gain => effectProgressImage.gain = gain, pending / MaxPoints,
            needAnimation ? FillSeconds : 0).With(Ease.QuadInOut).Unscaled();
        minusButton.isPressable = pending > 0;
        plusButton.isPressable = page.isUnlocked && soulsLeft > 0 && points < BestiaryElement.MaxPoints;
    }

    public void Plus_Click() => BestiaryManagerUi.instance!.PlusSouls_Click(effect);
    public void Minus_Click() => BestiaryManagerUi.instance!.MinusSouls_Click(effect);
}
