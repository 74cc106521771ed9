namespace Engine.Desktop;

/// <summary>
/// Converts the state of the mouse button in each frame to presses and releases. If frames are slow, the button can change several times between
/// two of them: a short click is over before the next frame, and two clicks in different places look like a drag.
/// </summary>
sealed class ClickTracker
{
    Vector2 previousPoint, missedPoint;
    bool wasDown, mayHaveMissedClick, isCountLate;

    /// <param name="point">Position of the pointer.</param>
    /// <param name="hasMoved">True if the pointer has moved since the last frame.</param>
    /// <param name="isDown">True if the button is down now.</param>
    /// <param name="newPresses">Number of presses since the last frame, see <see cref="MousePresses"/>.</param>
    /// <param name="pressPoint">Position of the last press. The pointer may have moved on since then, even within the same frame.</param>
    public IEnumerable<InputEvent> Update(Vector2 point, bool hasMoved, bool isDown, int newPresses, Vector2 pressPoint)
    {
        bool isPressed = isDown && !wasDown, isCounted = newPresses > 0 && !isCountLate, wasPressedAgain = wasDown && isCounted;
        List<InputEvent> events = [];
        // Raylib doesn't see that the button was released and pressed again between two frames. Then the position is that of an earlier press.
        if (wasDown || !hasMoved)
            pressPoint = point;
        // The count can be ahead by one frame. So a click that raylib didn't see is certain only now.
        if (mayHaveMissedClick && !(isPressed && newPresses == 0))
        {
            events.Add(InputEvent.Press(missedPoint));
            if (missedPoint != previousPoint)
                events.Add(InputEvent.Move(previousPoint));
            events.Add(InputEvent.Release(previousPoint));
        }
        if (wasPressedAgain)
            events.Add(InputEvent.Release(previousPoint));
        if (isPressed || isDown && wasPressedAgain)
        {
            if (hasMoved)
                events.Add(InputEvent.Move(pressPoint));
            events.Add(InputEvent.Press(pressPoint));
            hasMoved = point != pressPoint;
        }
        if (hasMoved)
            events.Add(InputEvent.Move(point));
        if (!isDown && wasDown && !wasPressedAgain)
            events.Add(InputEvent.Release(point));

        isCountLate = isPressed && newPresses == 0 && !mayHaveMissedClick;
        mayHaveMissedClick = isCounted && !isDown;
        (previousPoint, missedPoint, wasDown) = (point, pressPoint, isDown);
        return events;
    }
}
