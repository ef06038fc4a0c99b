using System.Text;

namespace Hollowmere.CoreTests.Backend;

/// <summary>Records everything that the process logs. Other tests log too, so a test must look for texts that only it causes.</summary>
sealed class LogRecorder : IDisposable
{
    readonly StringBuilder _text = new();

    public LogRecorder() => Log.Logger.Received += Hear;

    public string Text
    {
        get
        {
            lock (_text) return _text.ToString();
        }
    }

    public void Dispose() => Log.Logger.Received -= Hear;

    void Hear(string condition, string stackTrace, LogType type)
    {
        lock (_text) _text.AppendLine(condition).AppendLine(stackTrace);
    }
}
