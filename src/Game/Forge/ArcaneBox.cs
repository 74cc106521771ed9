namespace Pell2;

/// <summary>A portable forge. The party finds it by walking to it or by clicking on it.</summary>
public class ArcaneBox : Component
{
    static SpecialVariableManager.SpecialVariableData StoryFlags => SpecialVariableManager.instance!.specialVariableData;

    public static bool isFound => StoryFlags.isArcaneBoxFound;

    protected override void OnFirstFrame() => gameObject.SetActive(!isFound);

    protected override void OnWorldTap()
    {
        if (WorldTap.IsInRangeOrNotify(this))
            Find();
    }

    public static void Find()
    {
        if (isFound)
            return;
        Obtain();
        Feature.ArcaneBox.Announce();
    }

    /// <summary>Called when the party arrives in a later level without the box.</summary>
    public static void Obtain()
    {
        if (isFound)
            return;
        StoryFlags.isArcaneBoxFound = true;
        World.FindFirst<ArcaneBox>()?.gameObject.SetActive(false);
        GameEvents.Raise(new ArcaneBoxFound());
    }
}

/// <summary>The menu button of the arcane box, disabled until it's found.</summary>
public class ArcaneBoxEntry : Component
{
    protected override void OnEnabled()
    {
        Get<Button>()!.isPressable = ArcaneBox.isFound;
        Get<Widget>()!.tooltip = ArcaneBox.isFound ? "" : "UI/MENU_ARCANE_BOX_LOCKED";
    }
}
