namespace Engine;

/// <summary>Marks a field or automatic property that content may set; on a class, all of them.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property | AttributeTargets.Class | AttributeTargets.Struct)]
public sealed class WireAttribute : Attribute;

/// <summary>Marks text members that hold the key of a text. The content check reports keys that don't exist.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class LocaKeyAttribute : Attribute;

/// <summary>
/// Names the events that code sends to a motion graph and those it waits for. The content check reports those that the graph lacks.
/// </summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class PlaysAttribute(string events) : Attribute
{
    public string Events { get; } = events;
    public string Reports { get; set; } = "";
}
