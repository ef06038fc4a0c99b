using System.Diagnostics;
using System.Runtime.CompilerServices;

namespace Engine;

/// <summary>The types of messages, the worst first.</summary>
public enum LogType { Exception, Assert, Error, Warning, Log }

public delegate void LogCallback(string condition, string stackTrace, LogType type);

/// <summary>The log of the process. Any thread may call it, and it calls its listeners on that thread.</summary>
public sealed class Logger
{
    public static Logger Default { get; } = new();

    readonly Lock _writing = new();
    readonly LogType[] _traced = [LogType.Exception, LogType.Assert, LogType.Error];

    /// <summary>Raised for every message that the filter lets through.</summary>
    public event LogCallback? Received;

    /// <summary>The least serious type of message that is let through.</summary>
    public LogType Filter { get; set; } = LogType.Log;

    /// <summary>Whether warnings and plain messages carry a stack trace too: costly, for development.</summary>
    public bool TracesAll { get; set; }

    /// <summary>
    /// Where log lines are written for people to read. The server sets a file, since its error output could block if nobody reads it.
    /// </summary>
    public TextWriter Output { get; set; } = Console.Error;

    public bool Allows(LogType type) => type <= Filter;

    [MethodImpl(MethodImplOptions.NoInlining)]                           // listeners remove this method from the trace by its name
    public void Write(LogType type, object? message)
    {
        if (!Allows(type)) return;
        bool traced = Received != null && (TracesAll || Array.IndexOf(_traced, type) >= 0);
        Send(type, message?.ToString() ?? "", traced ? new StackTrace().ToString() : "");
    }

    /// <summary>Logs what was caught, with the place where it was thrown.</summary>
    public void Write(Exception exception, string? context = null)
    {
        string text = $"{exception.GetType().Name}: {exception.Message}";
        Send(LogType.Exception, context is null ? text : $"{context}: {text}", exception.StackTrace ?? "", isCaught: true);
    }

    /// <summary>Logs what was caught with a message of the caller's own.</summary>
    public void Write(LogType type, string message, Exception exception)
    {
        if (Allows(type)) Send(type, message, exception.StackTrace ?? "", isCaught: true);
    }

    /// <summary>
    /// Writes to the output only, not to the listeners. If the output is a file and the disk is full, the line is dropped.
    /// </summary>
    public void Tell(string line)
    {
        try
        {
            lock (_writing) Output.WriteLine(line);
        }
        catch (IOException) { }
    }

    void Send(LogType type, string text, string trace, bool isCaught = false)
    {
        Tell(isCaught ? $"{type}: {text}\n{trace}" : $"{type}: {text}");
        Received?.Invoke(text, trace, type);
    }
}
