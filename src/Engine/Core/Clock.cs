using System.Diagnostics;

namespace Engine;

public static class Clock
{
    /// <summary>When the program started, more exactly when this was first read.</summary>
    internal static readonly long Start = Stopwatch.GetTimestamp();

    /// <summary>Game time in seconds.</summary>
    public static double Now => Host.Current.Loop.Now;
    public static float Delta => Host.Current.Loop.Delta;
    public static int Frame => Host.Current.Loop.FrameNumber;
    public static float Scale { get => Host.Current.Loop.Scale; set => Host.Current.Loop.Scale = value; }

    /// <summary>Seconds since the program started; answers on every thread.</summary>
    public static double Real => Host.Time.GetElapsedTime(Start).TotalSeconds;

    /// <summary>The machine's date; answers on every thread.</summary>
    public static DateTime Utc => Host.Time.GetUtcNow().UtcDateTime + SimulatedSleep;

    /// <summary>How long a play script has let the machine sleep.</summary>
    internal static TimeSpan SimulatedSleep { get; set; }
}
