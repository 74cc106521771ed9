namespace Pell2;

/// <summary>Opens the links in a text.</summary>
public class OpenHyperlinks : Component, IPressable
{
    public void PointerClick(Vector2 point)
    {
        if (Get<Text>()!.LinkAt(point) is { } address)
            Device.OpenLink(address);
    }
}
