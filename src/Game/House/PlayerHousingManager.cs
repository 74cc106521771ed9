namespace Pell2;

/// <summary>
/// The house of the party. Who furnishes it picks a thing from the shelf, drags it or moves it with the party's own buttons, and leaves it
/// where it stands.
/// </summary>
public partial class PlayerHousingManager : Component
{
    public static PlayerHousingManager? instance;

    /// <summary>Nobody picks flowers while the room is being rearranged, or in somebody else's house.</summary>
    public static bool IsBusy => instance is { isInEditorMode: true } or { isHouseViewingInProgress: true };

    /// <summary>Then the pointer drags that piece instead of turning the view.</summary>
    public static bool IsPieceInHand => instance?.currentElementInEditGo != null;

    [FilledByCode] public PlayerHousingSaveData playerHousingSaveData = new();

    public bool isInEditorMode { get; private set; }

    /// <summary>A friend's house is shown in place of one's own.</summary>
    public bool isHouseViewingInProgress { get; private set; }

    // What there is to choose from, by its kind. The order is that of the filter.
    public List<HouseElement> elementTemplatesContainerFurnitures, elementTemplatesContainerWindows, elementTemplatesContainerWalls;
    public List<HouseElement> elementTemplatesContainerWallDecorations, elementTemplatesContainerLights, elementTemplatesContainerParticles;
    public List<HouseElement> elementTemplatesContainerWoodStuff, elementTemplatesContainerTrophies, elementTemplatesContainerSkeletons;
    public List<HouseElement> elementTemplatesContainerOther;

    public GameObject placedElementsContainerTransform, placedElementsForViewContainerTransform;

    /// <summary>Ahead of the party. It holds the thing in hand, if any.</summary>
    public GameObject elementSpawnContainerTransform;

    /// <summary>By the filter: all, then each kind.</summary>
    List<HouseElement>[] kinds = [];

    List<HouseElement> ElementTemplates => kinds[0];

    HouseElement? TemplateOf(string? element) => ElementTemplates.Find(template => template.name == element);

    static GuiManager Screen => GuiManager.instance!;

    protected override void OnCreated()
    {
        if (!SingleInstance.FirstWins(this, ref instance))
            return;
        kinds =
        [
            [], elementTemplatesContainerFurnitures, elementTemplatesContainerWindows, elementTemplatesContainerWalls,
            elementTemplatesContainerWallDecorations, elementTemplatesContainerLights, elementTemplatesContainerParticles,
            elementTemplatesContainerWoodStuff, elementTemplatesContainerTrophies, elementTemplatesContainerSkeletons, elementTemplatesContainerOther,
        ];
        kinds[0].AddRange(kinds.Skip(1).SelectMany(kind => kind));
        ListenToControls();
        LoadSave(SaveManager.GetCurrentSaveFile());
        ChooseMusic();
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

    /// <summary>The record of the save itself, not a copy: what changes here is in the next save.</summary>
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
            if (placed < HouseCode.MostElements && TemplateOf(element.n) is { } template)
            {
                Transform thing = template.Copy(container, new(element.pX, element.pY, element.pZ)).transform;
                thing.localAngles = template.transform.localAngles with { Y = element.rY };
                thing.localScale = new(element.s);
                placed++;
            }
    }

    /// <summary>The record as the house stands now. What is only being looked at doesn't belong to it yet.</summary>
    public PlayerHousingSaveData GetSaveData()
    {
        IEnumerable<GameObject> things = placedElementsContainerTransform.Children;
        if (currentElementInEditGo != null && !isElementNew)
            things = things.Append(currentElementInEditGo);
        playerHousingSaveData.elements = [.. things.Select(DataOf)];
        return playerHousingSaveData;
    }

    static PlayerHousingElementData DataOf(GameObject element)
    {
        Transform thing = element.transform;
        Tween.CompleteAll(thing);
        return new() { n = element.name, pX = thing.position.X, pY = thing.position.Y, pZ = thing.position.Z, rY = thing.yaw, s = thing.localScale.X };
    }
}
