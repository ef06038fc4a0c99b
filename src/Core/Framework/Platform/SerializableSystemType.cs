/*
 * Keeps a type as text and looks it up when SystemType is first read. Equality and the hash code
 * go through that lookup, so they compare the resolved types and not the texts.
 */
namespace Corvane.Common.Utils;

/// <summary>A reference to a type that content files can contain.</summary>
public sealed class SerializableSystemType : IEquatable<SerializableSystemType>
{
    [Wire] string? _name;
    [Wire] string? _assemblyQualifiedName;
    [Wire] string? _assemblyName;
    /// <summary>
    /// A cache, rebuilt from the assembly-qualified name.
    /// </summary>
    Type? _systemType;

    public SerializableSystemType() { }

    public SerializableSystemType(Type type) =>
        (_systemType, _name, _assemblyQualifiedName, _assemblyName) = (type, type.Name, type.AssemblyQualifiedName, type.Assembly.FullName);

    public string? Name => _name;
    public string? AssemblyQualifiedName => _assemblyQualifiedName;
    public string? AssemblyName => _assemblyName;

    /// <summary>Null if no loaded type has the name.</summary>
    public Type? SystemType
    {
        get
        {
            // A changed name discards the cache. A failed lookup leaves null, so the next read
            // tries again.
            if (_systemType is null || _systemType.Name != _name)
                _systemType = _assemblyQualifiedName is null ? null : Type.GetType(_assemblyQualifiedName);
            return _systemType;
        }
    }

    /// <summary>
    /// Two references that both resolve to null are equal, and both hash to 0.
    /// </summary>
    public bool Equals(SerializableSystemType? other) => other is not null && SystemType == other.SystemType;
    public override bool Equals(object? obj) => Equals(obj as SerializableSystemType);
    public override int GetHashCode() => SystemType?.GetHashCode() ?? 0;

    /// <summary>
    /// The null test is a pattern, as == would call this operator again.
    /// </summary>
    public static bool operator ==(SerializableSystemType? a, SerializableSystemType? b) => a is null ? b is null : a.Equals(b);
    public static bool operator !=(SerializableSystemType? a, SerializableSystemType? b) => !(a == b);
}
