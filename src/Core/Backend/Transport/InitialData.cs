using System.Reflection;
using Hollowmere.Models;

namespace Hollowmere.Backend;

/// <summary>The player's state by data name, from which the models are built.</summary>
public sealed class InitialData : Dictionary<string, object?>, IDataParser
{
    const string LogTag = nameof(InitialData);

    /// <summary>Teaches the reader the wire records of the assembly's models.</summary>
    public InitialData(Assembly assembly)
    {
        foreach (var model in ModelOrder.ModelsOf(assembly))
            if (model.GetCustomAttribute<ModelAttribute>() is not { } attribute)
                Log.Error($"Model '{model.Name}' is missing {nameof(ModelAttribute)}!", LogTag);
            else if (model.IsSubclassOfRawGeneric(typeof(ModelBase<>), out var modelBase))
                InitialDataConverter.Add(attribute.DataName, typeof(InitialDataEnvelope<>).MakeGenericType(modelBase.GenericTypeArguments));
    }

    public void ParseData(InitialDataResponse response)
    {
        foreach (var envelope in response.Data ?? []) this[envelope.Type ?? ""] = envelope.InitialData;
    }
}
