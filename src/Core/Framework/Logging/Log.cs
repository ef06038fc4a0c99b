using System.Runtime.CompilerServices;

namespace Hollowmere;

/// <summary>
/// The logging functions that all code uses. They are never inlined, because log writers remove their frame from the stack trace.
/// </summary>
public static class Log
{
    public static Logger Logger => Logger.Default;

    [MethodImpl(MethodImplOptions.NoInlining)]
    public static void Debug(object? message) => Logger.Write(LogType.Log, message);

    [MethodImpl(MethodImplOptions.NoInlining)]
    public static void Debug(object? message, object? tag)
    {
        if (Logger.Allows(LogType.Log)) Logger.Write(LogType.Log, FormatMessage(message, tag));
    }

    [MethodImpl(MethodImplOptions.NoInlining)]
    public static void Warning(object? message) => Logger.Write(LogType.Warning, message);

    [MethodImpl(MethodImplOptions.NoInlining)]
    public static void Warning(object? message, object? tag) => Logger.Write(LogType.Warning, FormatMessage(message, tag));

    [MethodImpl(MethodImplOptions.NoInlining)]
    public static void Error(object? message) => Logger.Write(LogType.Error, message);

    [MethodImpl(MethodImplOptions.NoInlining)]
    public static void Error(object? message, object? tag) => Logger.Write(LogType.Error, FormatMessage(message, tag));

    public static string FormatMessage(object? message, object? tag) => $"[{tag}] {message}";
}
