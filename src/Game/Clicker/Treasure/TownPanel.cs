namespace MinigameClicker;

/// <summary>Panel with the buildings of the town.</summary>
public class TownPanel : Component
{
    public GameObject buildingsContainerGO;
    public Template buildingRow;

    protected override void OnFirstFrame()
    {
        foreach (Building building in BuildingManager.buildings)
            buildingRow.Copy<BuildingUI>(buildingsContainerGO).building = building;
        Clicker.TreasureChanged += UpdateBuildingUIs;
    }

    /// <summary>Also called when the panel opens, because new buildings may have become available.</summary>
    public void UpdateBuildingUIs()
    {
        foreach (GameObject row in buildingsContainerGO.Children)
            row.Get<BuildingUI>()!.UpdateButton();
    }
}

public class BuildingUI : Component
{
    public Picture buildingImage;
    public GameObject buildableGO, lockedGO, finishedGO;
    public Text buildingName, levelText, description, currentEffect, requiredLevelText, buildText, priceText;
    public Button buyButton;

    [NotSerialized] public Building building;

    static readonly Colour grey = new(0.5f, 0.5f, 0.5f), shadow = new(0.15f, 0.15f, 0.15f);

    static BuildingManager Town => Clicker.buildingManager;

    /// <summary>Buildings grow with their level.</summary>
    float Size => 0.8f + 0.2f * Town.GetLevel(building) / BuildingManager.MaxLevel;

    public void UpdateButton()
    {
        int level = Town.GetLevel(building);
        bool isLocked = !Town.IsAvailable(building), isFinished = level == BuildingManager.MaxLevel;

        buildingImage.sprite = "Items/" + building.image;
        buildingImage.tint = isLocked ? shadow : level == 0 ? grey : Colour.White;
        buildingImage.Get<Widget>()!.scale = new(Size);
        buildableGO.SetActive(!isLocked);
        lockedGO.SetActive(isLocked);
        requiredLevelText.text = Texts.Get("Minigame/LEVEL_X", building.requiredLevel);

        (buildingName.term, description.term) = (building.nameTerm, building.descriptionTerm);
        currentEffect.text = Texts.Get("Minigame/CURRENT_EFFECT_X", Texts.Percent(building.GetEffectAt(level), level == 0 ? "0" : "0.0"));
        buyButton.Get<Widget>()!.tooltipText = Texts.Get("Minigame/NEXT_LEVEL_X", Texts.Percent(building.GetEffectAt(level + 1), "0.0"));
        levelText.text = level == 0 ? "" : Texts.Get("Minigame/LEVEL_X", level);
        buildText.term = level == 0 ? "Minigame/Build" : "Minigame/Level Up";
        priceText.text = GameManager.ToScientificString(Town.GetPrice(building));
        buyButton.isPressable = Town.GetPrice(building) <= Clicker.runeAmount;
        buyButton.gameObject.SetActive(!isFinished);
        finishedGO.SetActive(isFinished);
    }

    public void BuyButtonClicked()
    {
        const float RiseSeconds = 0.6f;
        AudioManager.Click();
        if (!Town.Buy(building))
            return;
        UpdateButton();
        Widget image = buildingImage.Get<Widget>()!;
        Tween.StopAll(image);
        image.scale = new(Size, 0);
        image.ScaleTo(Size, RiseSeconds).With(Ease.BackOut);
    }
}
