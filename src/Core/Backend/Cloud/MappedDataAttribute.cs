namespace Hollowmere.Backend;

/// <summary>All public members of the record are filled from a cloud document, each under its own name.</summary>
[AttributeUsage(AttributeTargets.Class | AttributeTargets.Struct)]
public sealed class MappedDataAttribute : Attribute;

/// <summary>The member is filled from a cloud document, under this name or its own.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class MappedValueAttribute(string? name = null) : Attribute
{
    public string? Name { get; set; } = name;
}
