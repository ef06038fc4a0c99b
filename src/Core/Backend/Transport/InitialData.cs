using System.Reflection;

namespace Hollowmere.Backend;

/// <summary>The player's state by data name, from which the models are built.</summary>
public sealed class InitialData : Dictionary<string, object?>, IDataParser
{
    public InitialData(Assembly assembly) => ArgumentNullException.ThrowIfNull(assembly);

    public void ParseData(InitialDataResponse response)
    {
        foreach (var envelope in response.Data ?? []) this[envelope.Type ?? ""] = envelope.InitialData;
    }
}
