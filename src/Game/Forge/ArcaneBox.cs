namespace Pell2;

/// <summary>A forge that goes where the party goes. Whoever steps up to it, or reaches for it, has found it.</summary>
public class ArcaneBox : Component
{
    static SpecialVariableManager.SpecialVariableData Story => SpecialVariableManager.instance!.specialVariableData;

    public static bool isFound => Story.isArcaneBoxFound;

    protected override void OnFirstFrame() => gameObject.SetActive(!isFound);

    protected override void OnWorldTap()
    {
        if (WorldTap.ReachesOrSaysSo(this))
            Find();
    }

    public static void Find()
    {
        if (isFound)
            return;
        ComeAlong();
        Feature.ArcaneBox.Announce();
    }

    /// <summary>Also when somebody has walked past it.</summary>
    public static void ComeAlong()
    {
        if (isFound)
            return;
        Story.isArcaneBoxFound = true;
        World.FindFirst<ArcaneBox>()?.gameObject.SetActive(false);
        Deeds.Tell(new ArcaneBoxFound());
    }
}

/// <summary>The menu has it under lock until then.</summary>
public class ArcaneBoxEntry : Component
{
    protected override void OnEnabled()
    {
        Get<Button>()!.isPressable = ArcaneBox.isFound;
        Get<Widget>()!.tooltip = ArcaneBox.isFound ? "" : "UI/MENU_ARCANE_BOX_LOCKED";
    }
}
