namespace Hollowmere.Backend;

/// <summary>The player's state by data name, from which the models are built.</summary>
public sealed class InitialData : Dictionary<string, object?>, IDataParser
{
    const string LogTag = "InitialData";

    /// <summary>Registers the state classes of all models of the assembly. This has to happen before the state is downloaded.</summary>
    public InitialData(Assembly assembly)
    {
        foreach (var model in assembly.GetClassesAssignableTo<ModelBase>()) Register(model);
    }

    /// <summary>Returns the state of this type, or null if there is none.</summary>
    public T? Of<T>() where T : class => Values.OfType<T>().FirstOrDefault();

    /// <summary>Returns the state of this type. If there is none, adds an empty one under the model's data name.</summary>
    public T GetOrAdd<T>(string name) where T : class, new()
    {
        var state = Of<T>() ?? new();
        this[name] = state;
        return state;
    }

    public void ParseData(InitialDataResponse response)
    {
        foreach (var envelope in response.Data ?? []) this[envelope.Type ?? ""] = envelope.InitialData;
    }

    static void Register(Type model)
    {
        if (model.GetCustomAttribute<ModelAttribute>() is not { } attribute)
            Log.Error($"Model '{model}' is missing {nameof(ModelAttribute)}!", LogTag);
        else if (model.IsSubclassOfRawGeneric(typeof(ModelBase<>), out var modelBase))
            InitialDataConverter.Add(attribute.DataName, typeof(InitialDataEnvelope<>).MakeGenericType(modelBase.GetGenericArguments()));
    }
}
