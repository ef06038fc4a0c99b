namespace Hollowmere.World;

/// <summary>One tree of a region.</summary>
public readonly record struct TreePoint(string TreeName, Matrix4x4 Place);

/// <summary>A wood, an avenue or single trees of a region, which its <see cref="TreesRenderingBehaviour"/> draws.</summary>
public sealed class TreePoints : Sprinkle
{
    readonly Dictionary<(Mesh, Color, Color), Mesh> _trees = [];

    public List<TreePoint> All { get; } = [];

    /// <summary>The meshes of the trees: each kind in each of its colours.</summary>
    public IReadOnlyCollection<Mesh> Trees => _trees.Values;

    protected override void Build()
    {
        All.Clear();
        _trees.Clear();
        base.Build();
        RefreshRegion();
    }

    protected override void WhenDestroyed()
    {
        base.WhenDestroyed();
        RefreshRegion();
    }

    protected override void Place(Mesh thing, in Matrix4x4 place, Color paint1, Color paint2)
    {
        var look = (thing, paint1, paint2);
        if (!_trees.TryGetValue(look, out var tree)) _trees[look] = tree = thing.Painted(paint1, paint2);
        All.Add(new(tree.Name, place));
    }

    void RefreshRegion() => GetInParents<LocalMapRegionBehaviour>()?.GetTreesRenderingBehaviour()?.Refresh();
}
