using System.Diagnostics;
using System.Reflection;
using System.Runtime.CompilerServices;

namespace Hollowmere.Benchmarks;

/// <summary>
/// A topic that players notice. It is measured in the published version of this program, which is machine code like the players' game, if
/// that version has been made.
/// </summary>
public abstract class PublishedTopic : Topic
{
    static readonly string Program = typeof(Topic).Assembly.GetCustomAttributes<AssemblyMetadataAttribute>()
        .Single(static attribute => attribute.Key == "Published").Value!;

    public sealed override void Measure()
    {
        if (IsTrial || !RuntimeFeature.IsDynamicCodeSupported || !File.Exists(Program))
        {
            Play();
            return;
        }
        using var program = Process.Start(Program, GetType().Name);
        WaitFor(program);
    }

    protected abstract void Play();
}
