using Engine.Desktop;

namespace Play.Tests;

public class MouseTests
{
    /// <summary>
    /// Each frame has the position of the pointer, "v" if the button is down, the number of new presses, and the position of the press if the pointer
    /// has moved on. Each event has a letter and a position: M for a move, P for a press, R for a release.
    /// </summary>
    [TestCase("1v1 1v0 1.0", "P1 R1")]
    [TestCase("1v1 2v0 3.0", "P1 M2 M3 R3", Description = "a drag")]
    [TestCase("1.1 1v0 1.0", "P1 R1", Description = "the press is counted before raylib reports it")]
    [TestCase("1v0 1v1 1.0", "P1 R1", Description = "the press is counted after raylib reports it")]
    [TestCase("1.1 2.0", "P1 R1 M2", Description = "a click shorter than a frame")]
    [TestCase("1.1 2.1 2.0", "P1 R1 M2 P2 R2", Description = "two short clicks")]
    [TestCase("1.1 2v1 2.0", "P1 R1 M2 P2 R2", Description = "a short and a long click")]
    [TestCase("1v1 2v1 2.0", "P1 R1 M2 P2 R2", Description = "released and pressed in another place between two frames")]
    [TestCase("1v1 2.1 2.0", "P1 R1 M2 P2 R2", Description = "released, pressed and released between two frames")]
    [TestCase("1v1 3v11 3.0", "P1 R1 M3 P3 R3", Description = "dragged and pressed again between two frames")]
    [TestCase("1.0 2v11 2.0", "M1 P1 M2 R2", Description = "pressed and moved on between two frames")]
    [TestCase("1.0 2.11 2.0", "M2 P1 M2 R2", Description = "a drag between two frames")]
    [TestCase("1v1 2v0 2.0 2.11 2.0", "P1 M2 R2 P2 R2", Description = "a drag and a short click in its last place")]
    public void ClicksStayInTheirPlaceAtLowFrameRates(string frames, string events)
    {
        var clicks = new ClickTracker();
        int previous = 1;
        var result = new List<string>();
        foreach (string frame in frames.Split(' '))
        {
            int position = frame[0] - '0';
            Vector2 point = new(position, 0), pressPoint = frame.Length > 3 ? new(frame[3] - '0', 0) : point;
            foreach (InputEvent input in clicks.Update(point, position != previous, frame[1] == 'v', frame[2] - '0', pressPoint))
                result.Add($"{input.kind.ToString()[0]}{input.point.X}");
            previous = position;
        }
        Assert.That(string.Join(' ', result), Is.EqualTo(events));
    }
}
