namespace Engine;

/// <summary>Marks a field or automatic property that content may set; on a class, all of them.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property | AttributeTargets.Class | AttributeTargets.Struct)]
public sealed class WireAttribute : Attribute;

/// <summary>The events that code sends to a motion graph and those it waits for, so that the content check can miss them.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class PlaysAttribute(string events) : Attribute
{
    public string Events { get; } = events;
    public string Reports { get; set; } = "";
}
