using Xunit.Sdk;
using Xunit.v3;

namespace Hollowmere.Play;

/// <summary>Plays as many games at a time as the machine's cores and its free memory allow.</summary>
[AttributeUsage(AttributeTargets.Assembly)]
public sealed class AsManyAsFitAttribute : Attribute, IParallelizationAttribute
{
    /// <summary>The bytes that a game needs with its server, and the other test projects, which run at the same time.</summary>
    const long GameSize = 850L << 20, OtherTests = 2L << 30;

    public ParallelMode? GetMode() => ParallelMode.All;
    public ParallelAlgorithm? GetAlgorithm() => ParallelAlgorithm.Conservative;

    /// <summary>A game waits more than it works, so it takes more games than cores to keep the machine busy.</summary>
    public int? GetMaxThreads()
    {
        GC.Collect();                                                    // measures how much memory is in use
        var memory = GC.GetGCMemoryInfo();
        long free = memory.HighMemoryLoadThresholdBytes - memory.MemoryLoadBytes;
        return (int)Math.Clamp((free - OtherTests) / GameSize, 1, Environment.ProcessorCount * 3 / 2);
    }
}
