using System.Reflection;
using Xunit.Sdk;
using Xunit.v3;

namespace Hollowmere.ServerTests;

/// <summary>A case that takes minutes. It exists only where <c>HOLLOWMERE_LONG</c> is set.</summary>
[AttributeUsage(AttributeTargets.Method, AllowMultiple = true)]
sealed class LongDataAttribute(params object?[] values) : DataAttribute
{
    public override ValueTask<IReadOnlyCollection<ITheoryDataRow>> GetData(MethodInfo testMethod, DisposalTracker disposalTracker) =>
        new(Environment.GetEnvironmentVariable("HOLLOWMERE_LONG") is null or "" ? [] : [new TheoryDataRow(values)]);

    public override bool SupportsDiscoveryEnumeration() => true;
}
