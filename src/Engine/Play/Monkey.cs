/*
 * Plays random input through a scripted hand, as a coroutine that yields between pressing and
 * releasing. While it runs it listens to the log, and the first error heard ends it with an
 * exception after the current click.
 */
namespace Engine;

/// <summary>Clicks, drags and types without sense, here and there or on whatever answers, until the game reports a problem.</summary>
sealed class Monkey(ScriptedHand hand)
{
    const float SeekButtons = 0.85f, Drag = 0.1f, Type = 0.05f, Wheel = 0.05f;
    const int FramesBetween = 8;

    string? _problem, _last;

    public IEnumerator<Wait> Play(float seconds)
    {
        Logger.Default.Received += Hear;
        try
        {
            for (double end = Clock.Now + seconds; Clock.Now < end;)
            {
                // Falls back to a random point if the draw says so or if no button can be reached.
                hand.At = Rng.Value < SeekButtons && Button() is { } button ? button : Anywhere();
                hand.Down = true;
                yield return Wait.Frame;
                if (Rng.Value < Drag) hand.At = Anywhere();
                if (Rng.Value < Type) hand.Text = "7";
                if (Rng.Value < Wheel) hand.Wheel = new(0, Rng.Range(-3, 4));
                yield return Wait.Frame;
                hand.Down = false;
                for (int i = 0; i < FramesBetween; i++) yield return Wait.Frame;
                // Checked only after the waiting frames, so that a problem that follows the click
                // by a few frames is still reported with it.
                if (_problem != null)
                    throw new InvalidOperationException($"{_problem} (after {_last ?? "a click"} at {hand.At.X:0} {hand.At.Y:0})");
            }
        }
        finally
        {
            // Runs at the end, on the exception and when the enumerator is disposed early, so the
            // logger doesn't keep this object.
            Logger.Default.Received -= Hear;
        }
    }

    /// <summary>Called on the thread that logs.</summary>
    void Hear(string text, string trace, LogType type)
    {
        // Keeps the first problem, since later ones may only follow from it.
        if (type <= LogType.Error) _problem ??= text;
    }

    static Vector2 Anywhere()
    {
        var size = Device.Size;
        return new(Rng.Range(0, size.X), Rng.Range(0, size.Y));
    }

    Vector2? Button()
    {
        var all = Scenes.FindAll<Selectable>();
        while (all.Count > 0)                           // tries several, since most buttons are hidden behind a popup
        {
            int drawn = Rng.Range(0, all.Count);
            var chosen = all[drawn].Object;
            // Removing the drawn one means that none is tried twice and that the loop ends.
            all.RemoveAt(drawn);
            if (Visibility.Obstacle(chosen, out var point) != null) continue;
            _last = chosen.Path;
            return point;
        }
        return null;
    }
}
