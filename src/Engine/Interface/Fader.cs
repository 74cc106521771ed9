namespace Engine;

/// <summary>Fades a widget with everything in it. An invisible panel still covers the world; a hidden one does not.</summary>
public sealed class Fader : Component
{
    float opacity = 1;
    bool blocks = true;

    public float alpha
    {
        get => opacity;
        set { if (opacity != value) { opacity = value; Runtime.Current.Interface.Changed(Stale.Order); } }
    }

    /// <summary>Whether anything in it can be touched.</summary>
    public bool blocksPointer
    {
        get => blocks;
        set { if (blocks != value) { blocks = value; Runtime.Current.Interface.Changed(Stale.Order); } }
    }

    /// <summary>On its way out it still covers what lies behind, but answers to nothing.</summary>
    internal bool isVanishing;

    protected internal override void OnEnabled() => Runtime.Current.Interface.Changed(Stale.Parts);
    protected internal override void OnDisabled() => isVanishing = false;
}
