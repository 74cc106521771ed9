namespace Engine;

/// <summary>Fades a widget with everything in it. At alpha 0 it still blocks the pointer; an inactive object does not.</summary>
public sealed class Fader : Component
{
    public float alpha
    {
        get;
        set { if (field != value) { field = value; Runtime.Current.Interface.Changed(DirtyLevel.Order); } }
    } = 1;

    /// <summary>If false, the pointer passes through the widget and everything in it.</summary>
    public bool blocksPointer
    {
        get;
        set { if (field != value) { field = value; Runtime.Current.Interface.Changed(DirtyLevel.Order); } }
    } = true;

    /// <summary>True while it fades out: it still blocks the pointer, but ignores input.</summary>
    internal bool isVanishing;

    protected internal override void OnEnabled() => Runtime.Current.Interface.Changed(DirtyLevel.Parts);
    protected internal override void OnDisabled() => isVanishing = false;
}
