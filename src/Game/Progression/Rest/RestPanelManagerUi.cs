namespace Pell2;

/// <summary>The panel for a rest between fights: assigns food, then shows a camp fire for three seconds.</summary>
public class RestPanelManagerUi : Component
{
    const int TipsCount = 26, ResurrectionElixir = 132;
    const float RestSeconds = 3, FadeSeconds = 0.3f, FadeFromBlackSeconds = 0.8f;

    public static RestPanelManagerUi? instance;

    [NotSerialized] public Rest rest;

    public Fader restPanelGo, restingOverlayGo, restingDarkness, specialFoodsPanelGo;
    public Bar restingOverlayClockImage;
    public Button handOutButton, restButton;
    public Text restingOverlayTipsText, tipsText, foodAmountText, resurrectAmountText;
    public List<RestPanelHealContUi> restPanelHealContUis = [];
    public GameObject specialFoodsPanelGoNoFoodGo, specialFoodsPanelFoodsContTransform;
    public Template SpecialFood, CampFire;

    RestPanelHealContUi? specialFoodsOpenedFrom;

    protected override void OnCreated() => Singleton.KeepFirst(this, ref instance);

    protected override void OnFirstFrame() => Bag.Changed += BagChanged;

    /// <summary>The player can buy food in the shop while this panel is open.</summary>
    void BagChanged()
    {
        if (restPanelGo.gameObject.activeSelf)
            UpdateUi();
    }

    public void OpenRestPanel()
    {
        rest = new(Party, Bag);
        for (int i = 0; i < restPanelHealContUis.Count; i++)
            restPanelHealContUis[i].Show(i < rest.mealPlans.Count ? rest.mealPlans[i] : null);
        UpdateUi();
        restPanelGo.Appear();
    }

    /// <summary>Assigns a meal that was used from the bag to this member.</summary>
    public void Serve(Item item, Character? member)
    {
        if (item.itemType == Item.ItemType.REST_CONSUMABLE && rest.mealPlans.Find(mealPlan => mealPlan.character == member) is { } plan)
            plan.additionalItemIds[0] = item.id;
        UpdateUi();
    }

    public void CloseRestPanel_Click()
    {
        AudioManager2.CloseRestPanel();
        CloseRestPanel();
    }

    /// <summary>Closes at once, even during a rest.</summary>
    public void CloseRestPanel()
    {
        StopCoroutines();
        AudioManager2.StopRestMusic();   // the music starts before the fire
        if (fire != null)
            HideCampFire();
        foreach (Fader panel in (Fader[])[restPanelGo, specialFoodsPanelGo, restingOverlayGo])
            panel.Vanish();
    }

    /// <summary>Updates all rows, because the members share the food.</summary>
    public void UpdateUi()
    {
        foreach (RestPanelHealContUi row in restPanelHealContUis)
            row.UpdateElements();
        foodAmountText.text = $"{rest.GetAvailableFood1Amount()}";
        resurrectAmountText.text = $"{rest.GetAvailableElixirs()}";
        handOutButton.isPressable = rest.isAnybodyHungry;
        restButton.isBright = rest.hasEffect;
        bool isFoodAssigned = rest.mealPlans.Exists(mealPlan => !mealPlan.isEmpty);
        tipsText.text = isFoodAssigned ? ""
            : rest.GetAvailableFood1Amount() == 0 ? Texts.Get("UI/REST_NO_FOOD")
            : rest.isAnybodyHungry ? Texts.Get("UI/REST_NOT_SERVED") : "";
    }

    public void HelpButton_Click()
    {
        AudioManager2.UiCommonClick2();
        Gui.ShowOverlayInfoWithBg(Texts.Get("TutorialSign/Rest2"));
    }

    public void GetMoreFoodButton_Click() => GetMoreItemManagerUi.OpenPanel(ItemManager.ITEM_ID_FOOD);
    public void GetMoreResButton_Click() => GetMoreItemManagerUi.OpenPanel(ResurrectionElixir);

    public void AutoFill_Click()
    {
        AudioManager2.UiCommonClick2();
        rest.HandOutFood();
        UpdateUi();
    }

    // ---- Meals and elixirs ----

    public void OpenSpecialFoodsPanel(RestPanelHealContUi row)
    {
        AudioManager2.UiCommonClick();
        specialFoodsOpenedFrom = row;
        specialFoodsPanelFoodsContTransform.RemoveChildren();
        List<int> ids = Bag.inventory.itemsDictionary.OrderBy(entry => entry.Key).Select(entry => entry.Value)
            .Where(item => item.itemType == Item.ItemType.REST_CONSUMABLE).Select(item => item.id).Distinct().ToList();
        foreach (int id in ids)
            SpecialFood.Copy<RestPanelSpecialFoodElement>(specialFoodsPanelFoodsContTransform).Init(ItemManager.Catalogue.GetItemById(id)!);
        specialFoodsPanelGoNoFoodGo.SetActive(ids.Count == 0);
        specialFoodsPanelGo.Appear();
    }

    public void SpecialFoodAddButtonClick(int id)
    {
        specialFoodsOpenedFrom!.SpecialFoodAdded(id);
        CloseSpecialFoodsPanel_Click();
    }

    public void CloseSpecialFoodsPanel_Click()
    {
        AudioManager2.UiCommonClick();
        specialFoodsPanelGo.Vanish();
    }

    // ---- Resting ----

    public void RestButton_Click()
    {
        if (CombatManagerUi.IsInCombat())
        {
            FloatingTextManager.Say("UI/CANT_REST_NOW");
            return;
        }
        AudioManager2.UiCommonClick();
        AudioManager2.PlayRestMusic();
        AudioManager2.MuteEnemyStepSounds();
        StartCoroutine(RestRoutine());
    }

    /// <summary>The camera sinks to sitting height, in front of a camp fire.</summary>
    IEnumerator<Wait?> RestRoutine()
    {
        (restingDarkness.alpha, restingOverlayClockImage.value) = (1, 0);
        restingDarkness.gameObject.SetActive(true);
        restingOverlayGo.Appear(FadeSeconds);
        yield return Wait.UnscaledSeconds(FadeSeconds);
        rest.Begin();
        UpdateUi();
        // Shown only in the dark: while the panel is visible below, the two tips would overlap.
        restingOverlayTipsText.text = tipsText.text = Texts.Get($"UI/REST_TIP_{GameRandom.Cosmetic.Range(1, TipsCount + 1)}");
        ShowCampFire();
        restingDarkness.Vanish(FadeFromBlackSeconds);
        Tween.Value(rest, () => restingOverlayClockImage.value, progress => restingOverlayClockImage.value = progress, 1, RestSeconds)
            .With(Ease.Linear).Unscaled();
        yield return Wait.UnscaledSeconds(RestSeconds);
        restingDarkness.Appear(FadeSeconds);
        yield return Wait.UnscaledSeconds(FadeSeconds);
        HideCampFire();
        restingOverlayTipsText.text = "";
        restingOverlayGo.Vanish(FadeSeconds);
        MinigameRewardManager.instance!.ShowMinigameUnlocked();
    }

    /// <summary>Hides dead enemies near the fire while it burns.</summary>
    void ShowCampFire()
    {
        const float FireDistance = 1.4f, ClearRadius = 5;
        Transform party = Game.playerObject.transform, cameraTransform = Game.mainCamera.transform;
        Vector3 position = party.position + party.forward * FireDistance;
        Runtime.Current.Space.GroundHeight(position, out float ground);
        fire = CampFire.Copy(position: position with { Y = ground });
        hiddenEnemies = [.. World.FindAll<WalkingEnemy>()
            .Where(enemy => enemy.isDead && Vector3.Distance(enemy.transform.position, position) < ClearRadius)
            .Select(enemy => enemy.Get<Figure>()!)];
        hiddenEnemies.ForEach(figure => figure.dissolve = 1);
        (cameraPosition, cameraAngles) = (cameraTransform.localPosition, cameraTransform.localAngles);
        (cameraTransform.localPosition, cameraTransform.localAngles) = (cameraPosition + new Vector3(0, -1.1f, 0), new(9, 0, 0));
        Gui.ShowHud(false);
        restPanelGo.alpha = 0;
    }

    void HideCampFire()
    {
        fire!.Remove();
        fire = null;
        hiddenEnemies.ForEach(figure => figure.dissolve = 0);
        (Game.mainCamera.transform.localPosition, Game.mainCamera.transform.localAngles) = (cameraPosition, cameraAngles);
        Gui.ShowHud(true);
        restPanelGo.alpha = 1;
        AudioManager2.PlayAmbientSound();
        AudioManager2.UnMuteEnemyStepSounds();
        AudioManager2.StopRestMusic();
    }

    GameObject? fire;
    List<Figure> hiddenEnemies = [];
    Vector3 cameraPosition, cameraAngles;
}

/// <summary>Row of a party member: assigned food, and the health after the rest.</summary>
public class RestPanelHealContUi : Component
{
    public Picture avatarImage;
    public Text nameText, amount1Text, afterRestingText;
    public Bar hpBarImage;
    public Button plusButton, minusButton, resetButton;
    public Slot additionalItem1Image, additionalItem2Image;
    public GameObject mealsTransform;
    public Template StatusEffectIcon;

    [NotSerialized] public MealPlan? mealPlan;

    /// <summary>Index of the slot for which the player selects an item: 0 or 1.</summary>
    int openedItemSlotId;

    static RestPanelManagerUi Panel => RestPanelManagerUi.instance!;

    public void Show(MealPlan? plan)
    {
        mealPlan = plan;
        gameObject.SetActive(mealPlan != null);
        if (mealPlan == null)
            return;
        plusButton.gameObject.name = $"{mealPlan.character.name} plus";   // a play script can say "tap Aldern plus"
        additionalItem1Image.gameObject.name = $"{mealPlan.character.name} first";
        additionalItem2Image.gameObject.name = $"{mealPlan.character.name} second";
    }

    public void UpdateElements()
    {
        if (mealPlan == null)
            return;
        Character member = mealPlan.character;
        float max = Rest.GetNewMaxHp(mealPlan), after = Rest.GetNewHealth(mealPlan);
        avatarImage.sprite = "Portraits/" + member.avatarImage;
        nameText.text = Text.Escape(member.name);
        hpBarImage.SetImmediately(member.GetHp() / max);
        hpBarImage.gain = (after - member.GetHp()) / max;
        hpBarImage.text = $"{after:0}/{max:0}";
        afterRestingText.text = Texts.Get(member.IsDead() ? after == 0 ? "UI/REST_STAYS_DEAD" : "UI/REST_WAKES_UP"
            : member.GetHp() < max ? "UI/REST_HEALTH_AFTER" : "UI/REST_HEALTH_FULL", MathF.Round(after / max * 100));

        amount1Text.text = $"{mealPlan.food1Amount}";
        minusButton.isPressable = mealPlan.food1Amount > 0;
        plusButton.isPressable = Panel.rest.CanAddFood(mealPlan);
        resetButton.gameObject.SetActive(!mealPlan.isEmpty);
        additionalItem1Image.Show(ItemManager.Catalogue.GetItemById(mealPlan.additionalItemIds[0]));
        additionalItem2Image.Show(ItemManager.Catalogue.GetItemById(mealPlan.additionalItemIds[1]));

        mealsTransform.RemoveChildren();
        foreach (StatusEffect.BaseStatusEffect meal in member.activeStatusEffects)
            StatusEffectIcon.Copy<StatusEffectIconUi>(mealsTransform).Init(meal);
    }

    // ---- Food ----

    public void Plus1_Click() => AddFood(1, Panel.rest.CanAddFood(mealPlan!));
    public void Minus1_Click() => AddFood(-1, mealPlan!.food1Amount > 0);

    void AddFood(int amount, bool isPossible)
    {
        if (!isPossible)
            return;
        AudioManager2.UiCommonClick2();
        mealPlan!.food1Amount += amount;
        Panel.UpdateUi();
    }

    // ---- Meals and elixirs ----

    public void Item_Click(int slot)
    {
        openedItemSlotId = slot;
        Panel.OpenSpecialFoodsPanel(this);
    }

    public void SpecialFoodAdded(int id)
    {
        mealPlan!.additionalItemIds[openedItemSlotId] = id;
        Panel.UpdateUi();
    }

    public void ClearButton_Click()
    {
        AudioManager2.UiCommonClick2();
        mealPlan!.Reset();
        Panel.UpdateUi();
    }
}

/// <summary>A meal or an elixir from the bag.</summary>
public class RestPanelSpecialFoodElement : Component
{
    public Slot foodImage;
    public Text nameText, descText;

    Item item;

    public void Init(Item newItem)
    {
        item = newItem;
        int available = RestPanelManagerUi.instance!.rest.GetSpecialFoodAmount(item.id);
        foodImage.Show(item, available);
        nameText.text = item.GetColoredName();
        descText.text = item.GetAdditionalAbilitiesText().TrimEnd('\n');
        Get<Button>()!.isPressable = available > 0;
    }

    public void AddButton_Click() => RestPanelManagerUi.instance!.SpecialFoodAddButtonClick(item.id);
}
