namespace Utils.Layout.VirtualLayout;

/// <summary>All that a list knows of its items.</summary>
public sealed class LayoutContext<TData>
{
    /// <summary>The items in the order in which they are shown. <see cref="Data"/> holds their data in the same order.</summary>
    public List<LayoutElementData<TData>> Elements { get; } = [];
    public List<TData> Data { get; } = [];

    public HashSet<LayoutElementData<TData>> VisualizedElements { get; } = [];
    public HashSet<LayoutElementData<TData>> AddedElements { get; } = [];
    public HashSet<LayoutElementData<TData>> RemovedElements { get; } = [];
    public HashSet<LayoutElementData<TData>> ReorderedElements { get; } = [];

    /// <summary>Leaves items that are not comparable in the order in which they were given.</summary>
    static readonly IComparer<TData> NaturalOrder =
        typeof(TData).IsAssignableTo(typeof(IComparable<TData>)) ? Comparer<TData>.Default : Comparer<TData>.Create(static (_, _) => 0);

    public IComparer<TData> Comparer { get; private set; } = NaturalOrder;
    public IEqualityComparer<TData> EqualityComparer { get; private set; } = EqualityComparer<TData>.Default;

    /// <summary>A field, because <see cref="RectVisibilityTester.Init"/> changes the struct: a property would only return a copy.</summary>
    public RectVisibilityTester VisibilityTester;

    public void Init(IComparer<TData>? comparer, IEqualityComparer<TData>? equalityComparer, RectVisibilityTester tester)
    {
        Comparer = comparer ?? NaturalOrder;
        EqualityComparer = equalityComparer ?? EqualityComparer<TData>.Default;
        VisibilityTester = tester;
    }

    public void Clear()
    {
        Elements.Clear();
        Data.Clear();
        VisualizedElements.Clear();
        AddedElements.Clear();
        RemovedElements.Clear();
        ReorderedElements.Clear();
    }
}
