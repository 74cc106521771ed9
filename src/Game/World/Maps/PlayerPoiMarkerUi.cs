namespace Pell2;

/// <summary>Button that adds a marker to the map at the party's position. The same marker again removes it.</summary>
public class PlayerPoiMarkerUi : Component
{
    protected override void OnCreated() => Get<Button>()!.click = Click;

    public string GetImageName() => Get<Button>()!.sign;

    public void Click()
    {
        AudioManager2.UiCommonClick();
        MinimapManager map = MinimapManager.instance!;
        Cell partyCell = Cell.At(Game.playerObject.transform.position);
        MinimapManager.MinimapPoi[] marks = [.. map.Markers.Where(mark => Cell.At(new(mark.x, 0, mark.z)) == partyCell)];
        foreach (MinimapManager.MinimapPoi mark in marks)
            map.DeleteMarker(mark.id);
        if (!marks.Any(mark => mark.i == GetImageName()))
            map.AddPlayerPoi(GetImageName());
    }
}
