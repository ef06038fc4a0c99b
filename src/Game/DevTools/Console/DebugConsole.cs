namespace Hollowmere.DevTools;

/// <summary>The last lines of the log.</summary>
public sealed class DebugConsole : Behaviour
{
    const int Lines = 24, LongestLine = 160;

    readonly Queue<string> _lines = [];
    [Wire] Text _logText = null!;
    bool _changed;

    protected override void WhenCreated() => Logger.Default.Received += Hear;
    protected override void WhenDestroyed() => Logger.Default.Received -= Hear;

    protected override void EveryFrame()
    {
        if (!_changed) return;
        lock (_lines) (_logText.Value, _changed) = (string.Join('\n', _lines), false);
    }

    /// <summary>Receives a line of the log. Called on the thread that logs it.</summary>
    void Hear(string condition, string stackTrace, LogType type)
    {
        string line = $"{type}: {condition.Split('\n')[0]}";
        lock (_lines)
        {
            _lines.Enqueue(line.Length > LongestLine ? line[..LongestLine] : line);
            if (_lines.Count > Lines) _lines.Dequeue();
            _changed = true;
        }
    }
}
