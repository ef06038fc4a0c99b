/*
 * Holds the injectors of a type in two dictionaries, which start empty and are filled by other
 * code. A caller picks an injector by member name and passes it the instance and the value.
 */
namespace Hollowmere;

/// <summary>The setters for the members of a type, by name.</summary>
public sealed class TypeInfo(string name)
{
    public string Name => name;
    public Dictionary<string, FieldInjector> Fields { get; } = [];
    public Dictionary<string, PropertyInjector> Properties { get; } = [];

    public override string ToString() => name;
}

public sealed record FieldInjector(string Name, Type FieldType, Action<object, object?>? Setter)
{
    /// <summary>
    /// Without a setter, this silently does nothing.
    /// </summary>
    public void Inject(object instance, object? value) => Setter?.Invoke(instance, value);
}

public sealed record PropertyInjector(string Name, Type PropertyType, Action<object, object?>? Setter)
{
    public void Inject(object instance, object? value) => Setter?.Invoke(instance, value);
}
