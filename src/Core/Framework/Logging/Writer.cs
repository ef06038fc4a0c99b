namespace Hollowmere;

/// <summary>
/// Receives all log messages of the process, split into tag and description. It is called on the thread that
/// logs, possibly on several at once.
/// </summary>
public abstract class Writer : IDisposable
{
    const string IgnoredPrefix = "nolog";

    static readonly string LoggerFrame = $"at {typeof(Logger).FullName}.";
    static readonly LogType[] WeightedLogTypeArray = [LogType.Exception, LogType.Assert, LogType.Error, LogType.Warning, LogType.Log];

    public LogLevel LogLevel { get; set; }

    protected Writer(LogLevel level)
    {
        LogLevel = level;
        Log.Logger.Received += OnLogMessageReceived;
    }

    public virtual void Dispose()
    {
        Log.Logger.Received -= OnLogMessageReceived;
        OnDispose();
        GC.SuppressFinalize(this);
    }

    protected virtual void WriteLogMessage(
        ReadOnlySpan<char> tag, ReadOnlySpan<char> description, ReadOnlySpan<char> stackTrace, LogType type) =>
        WriteLogMessage(tag.ToString(), description.ToString(), stackTrace.ToString(), type);

    protected virtual void WriteLogMessage(string tag, string description, string stackTrace, LogType type) { }

    protected virtual void OnDispose() { }

    public void OnLogMessageReceived(string? condition, string? stackTrace, LogType type)
    {
        if (!IsLogTypeAllowed(type) || string.IsNullOrEmpty(condition)
            || condition.StartsWith(IgnoredPrefix, StringComparison.Ordinal)) return;
        SplitCondition(condition, out var tag, out var description);
        WriteLogMessage(tag, description, CutLoggerStack(stackTrace), type);
    }

    public bool IsLogTypeAllowed(LogType type) => LogLevel != LogLevel.None && (int)LogLevel >= Array.IndexOf(WeightedLogTypeArray, type);

    /// <summary>Removes the frames of the logger and of <see cref="Log"/> from the beginning of a stack trace.</summary>
    public static ReadOnlySpan<char> CutLoggerStack(string? stackTrace)
    {
        var trace = stackTrace.AsSpan();
        if (!trace.TrimStart().StartsWith(LoggerFrame, StringComparison.Ordinal)) return trace;
        int end = IndexOfNth(stackTrace, '\n', 2);
        return end < 0 ? trace : trace[(end + 1)..];
    }

    public static void SplitCondition(string condition, out ReadOnlySpan<char> tag, out ReadOnlySpan<char> description)
    {
        int close = condition.StartsWith('[') ? condition.IndexOf(']') : -1;
        tag = close < 0 ? default : condition.AsSpan(1, close - 1);
        description = close < 0 ? condition : condition.AsSpan(System.Math.Min(close + 2, condition.Length));
    }

    public static int IndexOfNth(string? text, char character, int n)
    {
        if (n <= 0 || string.IsNullOrEmpty(text)) return -1;
        int found = -1;
        do found = text.IndexOf(character, found + 1);
        while (found >= 0 && --n > 0);
        return found;
    }
}
