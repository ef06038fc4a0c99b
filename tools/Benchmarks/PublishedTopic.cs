using System.Diagnostics;
using System.Reflection;
using System.Runtime.CompilerServices;

namespace Hollowmere.Benchmarks;

/// <summary>What a player feels. It is measured in this program as machine code, as he gets the game, where that was made.</summary>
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
