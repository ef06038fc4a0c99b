namespace Hollowmere.Ui;

/// <summary>One tab in the list of a shop.</summary>
/// <param name="EventId">The event to which the shop belongs; 0 for none.</param>
public readonly record struct ShopCategoryParameters(ShopCategoryDefinition Category, int EventId = 0)
{
    public bool IsValid => Category != null;
    public bool IsInvalid => !IsValid;
}

/// <summary>Orders tabs: those with a higher priority come first.</summary>
public sealed class CategoryComparer : IComparer<ShopCategoryDefinition>
{
    public static readonly CategoryComparer Comparer = new();

    public int Compare(ShopCategoryDefinition? x, ShopCategoryDefinition? y) =>
        x == y ? 0 : x == null ? -1 : y == null ? 1 : y.Priority.CompareTo(x.Priority);
}

/// <summary>Compares tabs by their ids, since the rows of a table are replaced when it is loaded again.</summary>
public sealed class CategoryEqualityComparer : IEqualityComparer<ShopCategoryDefinition>
{
    public static readonly CategoryEqualityComparer Comparer = new();

    public bool Equals(ShopCategoryDefinition? x, ShopCategoryDefinition? y) => x?.TabId == y?.TabId;
    public int GetHashCode(ShopCategoryDefinition obj) => obj.TabId;
}

/// <summary>The order of the entries in the list of a shop.</summary>
public sealed class ShopCategoryParametersComparer : IComparer<ShopCategoryParameters>
{
    public static readonly ShopCategoryParametersComparer Comparer = new();

    public int Compare(ShopCategoryParameters x, ShopCategoryParameters y) => CategoryComparer.Comparer.Compare(x.Category, y.Category);
}

/// <summary>Finds an entry again in the list of a shop.</summary>
public sealed class ShopCategoryParametersEqualityComparer : IEqualityComparer<ShopCategoryParameters>
{
    public static readonly ShopCategoryParametersEqualityComparer Comparer = new();

    public bool Equals(ShopCategoryParameters x, ShopCategoryParameters y) =>
        CategoryEqualityComparer.Comparer.Equals(x.Category, y.Category);

    public int GetHashCode(ShopCategoryParameters obj) => CategoryEqualityComparer.Comparer.GetHashCode(obj.Category);
}
