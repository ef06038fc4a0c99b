namespace Hollowmere.Models;

/// <summary>Names a model's entry in the initial data.</summary>
[AttributeUsage(AttributeTargets.Class, Inherited = false)]
public sealed class ModelAttribute(string dataName) : Attribute
{
    public string DataName { get; } = dataName;
}
