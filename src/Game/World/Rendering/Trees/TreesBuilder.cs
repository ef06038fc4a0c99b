namespace Hollowmere.World;

/// <summary>Sorts the trees of a region into clusters.</summary>
public static class TreesBuilder
{
    /// <summary>The number of clusters along x and along z.</summary>
    public const int DivisionX = 4, DivisionZ = 4;

    /// <summary>How far trees rise above their points, in metres.</summary>
    public const float MaxTreeHeight = 10;

    /// <summary>Returns null if there are no trees.</summary>
    public static Trees? Build(IReadOnlyList<TreePoint> source)
    {
        if (source.Count == 0) return null;
        var area = new Bounds(source[0].Place.Translation, default);
        foreach (var point in source) area = area.Including(point.Place.Translation);
        var grid = new TreeCluster[DivisionX * DivisionZ];
        for (int i = 0; i < grid.Length; i++) grid[i] = new();
        foreach (var (name, place) in source)
        {
            var at = place.Translation - area.Min;
            InsertTreeToCluster(grid[Cell(at.X, area.Size.X, DivisionX) * DivisionZ + Cell(at.Z, area.Size.Z, DivisionZ)], place, name);
        }
        var trees = new Trees();
        foreach (var cluster in grid.Where(static cluster => !cluster.IsEmpty))
        {
            cluster.SplitLongBatches();
            cluster.RebuildBoundsFromPoints(MaxTreeHeight);
            trees.Clusters.Add(cluster);
        }
        return trees;
    }

    public static void InsertTreeToCluster(TreeCluster cluster, in Matrix4x4 tree, string treeName) =>
        (cluster.FindBatchByInstancedObjectName(treeName) ?? cluster.AddBatch(treeName)).Transformations.Add(tree);

    static int Cell(float at, float size, int division) => size > 0 ? Math.Clamp((int)(at / (size / division)), 0, division - 1) : 0;
}
