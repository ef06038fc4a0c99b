using System.Diagnostics;

namespace Hollowmere.Benchmarks;

/// <summary>
/// Something whose speed is measured. Each topic is a class, which the program finds by reflection. The figures are ratios of two times,
/// which are measured in turns, the best of each, so that they mean the same on every machine.
/// </summary>
public abstract class Topic : IDisposable
{
    const string TrialVariable = "BENCHMARKS_TRIAL";
    static readonly int Rounds = IsTrial ? 1 : 25;
    static readonly TimeSpan WarmUp = IsTrial ? default : TimeSpan.FromSeconds(0.4);    // until the JIT compiler has done all its work

    /// <summary>
    /// Whether this is a trial, which only tells whether the topics still work. It runs a few frames, and prints no figures, as they would
    /// mean nothing.
    /// </summary>
    public static bool IsTrial => Environment.GetEnvironmentVariable(TrialVariable) != null;

    public abstract void Measure();

    public virtual void Dispose() => GC.SuppressFinalize(this);

    /// <summary>Prints how many times as long the work takes as the reference.</summary>
    /// <param name="atMost">A higher figure is marked.</param>
    protected static void Ratio(string name, double atMost, Action work, Action reference, int? rounds = null)
    {
        Warm(work);
        Warm(reference);
        TimeSpan best = TimeSpan.MaxValue, bestReference = TimeSpan.MaxValue;
        for (int round = 0; round < (IsTrial ? Rounds : rounds ?? Rounds); round++)
        {
            best = Min(best, Time(work));
            bestReference = Min(bestReference, Time(reference));
        }
        Print(name, best / bestReference, atMost, $"{best.TotalMicroseconds:N0} µs");
    }

    /// <summary>Returns the best time of the work, for a figure that is a time and no ratio.</summary>
    protected static TimeSpan Best(Action work, int? rounds = null)
    {
        Warm(work);
        return Enumerable.Range(0, IsTrial ? Rounds : rounds ?? Rounds).Min(_ => Time(work));
    }

    /// <summary>Prints how many bytes the work allocates; if there is a reference, how many more than that.</summary>
    protected static void Garbage(string name, double atMost, Action work, Action? reference = null) =>
        Print(name, Allocated(work) - (reference == null ? 0 : Allocated(reference)), atMost, "bytes");

    static long Allocated(Action work)
    {
        work();                                                          // what is only made once does not count
        long before = GC.GetAllocatedBytesForCurrentThread();
        work();
        return GC.GetAllocatedBytesForCurrentThread() - before;
    }

    protected static void Print(string name, double figure, double atMost, string note)
    {
        if (!IsTrial) Console.WriteLine($"{(figure > atMost ? '!' : ' ')}{figure,8:0.##} of {atMost,-6:0.##} {name} ({note})");
    }

    /// <summary>Returns how to start this program once more.</summary>
    protected static ProcessStartInfo Again(params IEnumerable<string> arguments) =>
        new("dotnet", [typeof(Topic).Assembly.Location, .. arguments]);

    /// <summary>
    /// Runs the topics one after another, each in a process of its own: what one has warmed up or left behind would change the figures of
    /// the next.
    /// </summary>
    public static void RunInTurn(IEnumerable<string> topics)
    {
        foreach (string name in topics)
            using (var program = Process.Start(Again(name))!) WaitFor(program);
    }

    /// <summary>Runs a trial of all topics at the same time, each in a process of its own.</summary>
    public static void Try(IEnumerable<string> topics)
    {
        Environment.SetEnvironmentVariable(TrialVariable, "1");
        foreach (var program in topics.Select(static name => Process.Start(Again(name))!).ToList())
            using (program) WaitFor(program);
    }

    protected static void WaitFor(Process program)
    {
        program.WaitForExit();
        if (program.ExitCode != 0) Environment.ExitCode = program.ExitCode;
    }

    static void Warm(Action work)
    {
        long start = Stopwatch.GetTimestamp();
        while (Stopwatch.GetElapsedTime(start) < WarmUp) work();
    }

    protected static TimeSpan Time(Action work)
    {
        long start = Stopwatch.GetTimestamp();
        work();
        return Stopwatch.GetElapsedTime(start);
    }

    static TimeSpan Min(TimeSpan a, TimeSpan b) => a < b ? a : b;
}
