namespace Definitions;

/// <summary>Orders rows by their key, with null last.</summary>
public sealed class SingleKeyDefinitionComparer : IComparer<ISingleKeyDefinition>
{
    public static readonly SingleKeyDefinitionComparer Comparer = new();

    public int Compare(ISingleKeyDefinition? x, ISingleKeyDefinition? y)
    {
        if (x is null || y is null) return (x is null).CompareTo(y is null);
        return x.Key.CompareTo(y.Key);
    }
}
