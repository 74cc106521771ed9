namespace Engine;

/// <summary>Fades a widget with everything in it. At alpha 0 it still blocks the pointer; an inactive object does not.</summary>
public sealed class Fader : Component
{
    float opacity = 1;
    bool isBlocking = true;

    public float alpha
    {
        get => opacity;
        set { if (opacity != value) { opacity = value; Runtime.Current.Interface.Changed(DirtyLevel.Order); } }
    }

    /// <summary>If false, the pointer passes through the widget and everything in it.</summary>
    public bool blocksPointer
    {
        get => isBlocking;
        set { if (isBlocking != value) { isBlocking = value; Runtime.Current.Interface.Changed(DirtyLevel.Order); } }
    }

    /// <summary>True while it fades out: it still blocks the pointer, but ignores input.</summary>
    internal bool isVanishing;

    protected internal override void OnEnabled() => Runtime.Current.Interface.Changed(DirtyLevel.Parts);
    protected internal override void OnDisabled() => isVanishing = false;
}
