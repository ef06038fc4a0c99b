namespace Engine;

/// <summary>The steps that a player takes with mouse and keyboard.</summary>
sealed partial class PlaySteps
{
    const float Arrival = 1;
    const int DragFrames = 15;

    /// <summary>
    /// For how many frames an object must rest before it counts as arrived. A soft motion hardly moves in its first frames, and stands
    /// still for one frame where it turns.
    /// </summary>
    const int RestFrames = 5;

    /// <summary>
    /// Moves the pointer to the object as soon as nothing is in the way. An object that is still moving gets a moment to arrive.
    /// </summary>
    IEnumerator<Wait> Reach(Locator locator)
    {
        if (Place(locator) == _hand.At) yield break;
        StepTimeout timeout = new(StepTimeout.Short), arrival = new(Arrival);
        for (int rested = 0; ;)
        {
            var before = _hand.At;
            string? problem = Aim(locator);
            if (problem != null && timeout.HasElapsed()) throw new InvalidOperationException(problem);
            rested = problem == null && Vector2.Distance(before, _hand.At) < 1 ? rested + 1 : 0;
            if (rested == RestFrames || (problem == null && arrival.HasElapsed())) yield break;
            yield return Wait.Frame;
        }
    }

    /// <summary>Points at the object. Returns what is in the way, or null.</summary>
    string? Aim(Locator locator)
    {
        if (Place(locator) is { } place)
        {
            _hand.At = place;
            return null;
        }
        if (locator.Find() is not { } found) return locator.Missing();
        if (Visibility.Obstacle(found, out var point) is { } obstacle) return $"{found.Path}: {obstacle}.";
        _hand.At = point;
        return null;
    }

    /// <summary>Returns a place that is given as a share of the window, such as 50%,40%. Null for an object.</summary>
    static Vector2? Place(Locator locator) => locator.Written.Split('%', ',') is [var x, "", var y, ""]
        ? new Vector2(Values.Number(x), Values.Number(y)) / 100 * Device.Size
        : null;

    /// <summary>Presses a mouse button on the object, and holds it.</summary>
    IEnumerator<Wait> Press(Locator locator, bool right = false)
    {
        for (var timeout = new StepTimeout(StepTimeout.Short); ;)
        {
            for (var way = Reach(locator); way.MoveNext();) yield return way.Current;
            (_hand.Down, _hand.Right, _hand.Aim) = (!right, right, () => Aim(locator) == null);
            yield return Wait.Frame;
            if (_hand.Down || _hand.Right) yield break;
            if (timeout.HasElapsed()) throw new InvalidOperationException(Aim(locator) ?? $"{locator.Written} never stays where it is.");
        }
    }

    /// <summary>
    /// Clicks an object. If it vanished or was covered before the button was up again, it hasn't got the click, and is clicked again. A
    /// place is clicked once, whatever is there.
    /// </summary>
    IEnumerator<Wait> Tap(string written)
    {
        var locator = new Locator(written, forClick: true);
        for (var timeout = new StepTimeout(StepTimeout.Short); ;)
        {
            for (var press = Press(locator); press.MoveNext();) yield return press.Current;
            (_hand.Down, _hand.Aim) = (false, () => Aim(locator) == null);
            yield return Wait.Frame;
            if (Place(locator) != null || Host.Current.Get<Interface>().Pointer.Reached) break;
            if (timeout.HasElapsed()) throw new InvalidOperationException($"{locator.Written} does not take the click.");
        }
        yield return Wait.Frame;
    }

    /// <summary>Clicks twice. The second click comes as fast as from a person, at the same place, whatever is there by then.</summary>
    IEnumerator<Wait> TapTwice(string written)
    {
        for (var first = Tap(written); first.MoveNext();) yield return first.Current;
        double begin = Host.Current.Loop.UnscaledNow;                    // ClickGuard measures by this clock
        yield return Wait.Until(() => Host.Current.Loop.UnscaledNow - begin >= 0.1);
        _hand.Down = true;
        yield return Wait.Frame;
        for (var second = LetGo(); second.MoveNext();) yield return second.Current;
    }

    IEnumerator<Wait> Hold(string text)
    {
        var (locator, seconds) = Split(text, 1);
        for (var press = Press(locator); press.MoveNext();) yield return press.Current;
        yield return Wait.Seconds(seconds[0]);
        for (var end = LetGo(); end.MoveNext();) yield return end.Current;
    }

    IEnumerator<Wait> Drag(string text, bool right = false, bool rests = true, bool letsGo = true)
    {
        var (locator, numbers) = Split(text, 2);
        for (var press = Press(locator, right); press.MoveNext();) yield return press.Current;
        var (from, by) = (_hand.At, new Vector2(numbers[0], numbers[1]));
        for (int i = 1; i <= DragFrames; i++)
        {
            _hand.At = from + by * i / DragFrames;
            yield return Wait.Frame;
        }
        for (int i = 0; rests && i < DragFrames; i++) yield return Wait.Frame;
        for (var end = LetGo(); letsGo && end.MoveNext();) yield return end.Current;
    }

    IEnumerator<Wait> LetGo()
    {
        (_hand.Down, _hand.Right) = (false, false);
        yield return Wait.Frame;
        yield return Wait.Frame;
    }

    IEnumerator<Wait> Scroll(string text)
    {
        var (locator, numbers) = Split(text, 1);
        for (var way = Reach(locator); way.MoveNext();) yield return way.Current;
        for (int i = 0; i < MathF.Abs(numbers[0]); i++)
        {
            _hand.Wheel = new(0, -MathF.Sign(numbers[0]));
            yield return Wait.Frame;
        }
        yield return Wait.Frame;
    }

    IEnumerator<Wait> Type(string text)
    {
        for (var timeout = new StepTimeout(StepTimeout.Short); Focus.Selected?.Get<TextField>() == null;)
        {
            if (timeout.HasElapsed()) throw new InvalidOperationException("no text field has the keyboard.");
            yield return Wait.Frame;
        }
        foreach (var letter in text.EnumerateRunes())
        {
            _hand.Text = letter.ToString();
            yield return Wait.Frame;
        }
        yield return Wait.Frame;
    }

    /// <summary><c>key Control+A</c>: the last one is pressed while the others are held.</summary>
    IEnumerator<Wait> PressKeys(string names)
    {
        foreach (string name in names.Split('+')) _hand.Keys.Add((Key)Values.Read(typeof(Key), name));
        yield return Wait.Frame;
        yield return Wait.Frame;
    }
}
