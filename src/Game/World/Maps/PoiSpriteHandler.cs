namespace Pell2;

/// <summary>What the map shows where this thing stands, as soon as the party has seen its cell.</summary>
public class PoiSpriteHandler : Component
{
    [PictureName] public string mapSign = "Signs/expeditions";
}
