namespace Pell2;

/// <summary>
/// The player's house. In the editor, furniture is selected from the shelf, dragged or moved with the movement buttons, and then placed.
/// </summary>
public partial class PlayerHousingManager : Component
{
    public static PlayerHousingManager? instance;

    /// <summary>True in the editor and in a friend's house, where nothing can be harvested.</summary>
    public static bool IsBusy => instance is { isInEditorMode: true } or { isHouseViewingInProgress: true };

    /// <summary>True while a piece of furniture is in hand. The pointer then drags it instead of turning the view.</summary>
    public static bool IsPieceInHand => instance?.currentElementInEditGo != null;

    [NotSerialized] public PlayerHousingSaveData playerHousingSaveData = new();

    public bool isInEditorMode { get; private set; }

    /// <summary>True while a friend's house is shown instead of the player's own.</summary>
    public bool isHouseViewingInProgress { get; private set; }

    // Templates by category, in the order of the filter.
    public List<HouseElement> elementTemplatesContainerFurnitures, elementTemplatesContainerWindows, elementTemplatesContainerWalls;
    public List<HouseElement> elementTemplatesContainerWallDecorations, elementTemplatesContainerLights, elementTemplatesContainerParticles;
    public List<HouseElement> elementTemplatesContainerWoodStuff, elementTemplatesContainerTrophies, elementTemplatesContainerSkeletons;
    public List<HouseElement> elementTemplatesContainerOther;

    public GameObject placedElementsContainerTransform, placedElementsForViewContainerTransform;

    /// <summary>Parent of the piece in hand. Stands in front of the party.</summary>
    public GameObject elementSpawnContainerTransform;

    /// <summary>Templates for each choice of the filter: all, then one list per category.</summary>
    List<HouseElement>[] templatesByCategory = [];

    List<HouseElement> ElementTemplates => templatesByCategory[0];

    HouseElement? TemplateOf(string? element) => ElementTemplates.Find(template => template.name == element);

    protected override void OnCreated()
    {
        if (!Singleton.KeepFirst(this, ref instance))
            return;
        templatesByCategory =
        [
            [], elementTemplatesContainerFurnitures, elementTemplatesContainerWindows, elementTemplatesContainerWalls,
            elementTemplatesContainerWallDecorations, elementTemplatesContainerLights, elementTemplatesContainerParticles,
            elementTemplatesContainerWoodStuff, elementTemplatesContainerTrophies, elementTemplatesContainerSkeletons, elementTemplatesContainerOther,
        ];
        templatesByCategory[0].AddRange(templatesByCategory.Skip(1).SelectMany(category => category));
        ListenToControls();
        LoadSave(SaveManager.GetCurrentSaveFile());
        ApplyMusic();
    }

    protected override void OnFirstFrame()
    {
        AnalyticsManager.CustomEvent("Housing_Start");
        FilterElementTemplates();
        ShowControls();
        ShowLight();
    }

    protected override void OnEnabled() => Pointer.Pressed += OnFingerTap;
    protected override void OnDisabled() => Pointer.Pressed -= OnFingerTap;

    // ---- The saved house ----

    /// <summary>Uses the data of the save file itself, not a copy, so that changes are part of the next save.</summary>
    public void LoadSave(SaveFile? save)
    {
        if (save != null)
            playerHousingSaveData = save.playerHousingSaveData;
        PlaceObjectsFromData(playerHousingSaveData, placedElementsContainerTransform);
        SetUseableElements();
    }

    public void PlaceObjectsFromData(PlayerHousingSaveData house, GameObject container)
    {
        container.RemoveChildren();
        int placed = 0;
        foreach (PlayerHousingElementData element in house.elements)
            if (placed < HouseCode.MaxElements && TemplateOf(element.n) is { } template)
            {
                Transform piece = template.Copy(container, new(element.pX, element.pY, element.pZ)).transform;
                piece.localAngles = template.transform.localAngles with { Y = element.rY };
                piece.localScale = new(element.s);
                placed++;
            }
    }

    /// <summary>Updates and returns the saved data. A new piece in hand is not part of it yet.</summary>
    public PlayerHousingSaveData GetSaveData()
    {
        IEnumerable<GameObject> pieces = placedElementsContainerTransform.Children;
        if (currentElementInEditGo != null && !isElementNew)
            pieces = pieces.Append(currentElementInEditGo);
        playerHousingSaveData.elements = [.. pieces.Select(DataOf)];
        return playerHousingSaveData;
    }

    static PlayerHousingElementData DataOf(GameObject element)
    {
        Transform piece = element.transform;
        Tween.CompleteAll(piece);
        return new() { n = element.name, pX = piece.position.X, pY = piece.position.Y,
            pZ = piece.position.Z, rY = piece.yaw, s = piece.localScale.X };
    }
}
