/*
 * Gathers trees into clusters and checks the result: long batches are cut into pieces of at most
 * 1023 trees with none lost or reordered, and a kind that has no mesh still gets one.
 */
namespace Hollowmere.GameTests;

public sealed class TreeTests
{
    [Theory]
    [InlineData(1023, new[] { 1023 })]
    [InlineData(1024, new[] { 1023, 1 })]
    [InlineData(2500, new[] { 1023, 1023, 454 })]
    public void Long_batches_are_split_and_keep_every_tree(int count, int[] expected)
    {
        var cluster = new TreeCluster();
        // Tree i stands at X = i, so M41 carries its index, from which the order is read back
        // after the split.
        for (int i = 0; i < count; i++) TreesBuilder.InsertTreeToCluster(cluster, Matrix4x4.CreateTranslation(i, 2, -i), "pine");
        cluster.SplitLongBatches();
        cluster.RebuildBoundsFromPoints(TreesBuilder.MaxTreeHeight);
        Assert.Equal(expected, cluster.Batches.Select(static batch => batch.Transformations.Count));
        var all = cluster.Batches.SelectMany(static batch => batch.Transformations);
        Assert.Equal(Enumerable.Range(0, count), all.Select(static tree => (int)tree.M41));
        Assert.Equal((new Vector3(0, 2, 1 - count), new Vector3(count - 1, 12, 0)), (cluster.Bounds.Min, cluster.Bounds.Max));
    }

    [Fact]
    public void Trees_of_an_unknown_kind_look_like_the_first_one()
    {
        Mesh pine = new("pine", new MeshBuilder()), birch = new("birch", new MeshBuilder());
        var trees = TreesBuilder.Build([new("birch", Matrix4x4.Identity), new("palm", Matrix4x4.CreateTranslation(9, 0, 9))])!;
        trees.InitInstancedMeshes(new Dictionary<string, Mesh> { ["pine"] = pine, ["birch"] = birch });
        // No mesh is called "palm", so the second cluster falls back to pine, the first entry of
        // the dictionary.
        Assert.Equal([birch, pine], trees.Clusters.Select(static cluster => cluster.Batches.Single().InstancedMesh));
    }
}
