using System.Diagnostics;
using System.Runtime.CompilerServices;

namespace Engine;

/// <summary>The worse, the smaller.</summary>
public enum LogType { Exception, Assert, Error, Warning, Log }

public delegate void LogCallback(string condition, string stackTrace, LogType type);

/// <summary>The one log of the process. Callable from every thread; so are its listeners called.</summary>
public sealed class Logger
{
    public static Logger Default { get; } = new();

    readonly Lock _writing = new();
    readonly LogType[] _traced = [LogType.Exception, LogType.Assert, LogType.Error];

    /// <summary>Hears every message that the filter lets through.</summary>
    public event LogCallback? Received;

    /// <summary>The mildest type that is let through.</summary>
    public LogType Filter { get; set; } = LogType.Log;

    /// <summary>Whether warnings and plain messages carry a stack trace too: costly, for development.</summary>
    public bool TracesAll { get; set; }

    /// <summary>Where people read along. The server, whose pipes nobody empties, sets a file.</summary>
    public TextWriter Output { get; set; } = Console.Error;

    public bool Allows(LogType type) => type <= Filter;

    [MethodImpl(MethodImplOptions.NoInlining)]                           // listeners cut this frame off by its name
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

    /// <summary>The same in words of one's own.</summary>
    public void Write(LogType type, string message, Exception exception)
    {
        if (Allows(type)) Send(type, message, exception.StackTrace ?? "", isCaught: true);
    }

    /// <summary>Only to who reads along. A disk that is full, where the output is kept in a file, stops nobody.</summary>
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
