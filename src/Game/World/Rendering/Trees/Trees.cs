namespace Hollowmere.World;

/// <summary>The trees of a region.</summary>
public sealed class TreesContainer : EngineObject
{
    public Trees? Data { get; private set; }

    public TreesContainer Init(Trees? data)
    {
        Data = data;
        return this;
    }
}

/// <summary>All trees of a region, by the area in which they stand.</summary>
public sealed class Trees
{
    public List<TreeCluster> Clusters { get; } = [];

    public void InitInstancedMeshes(IReadOnlyDictionary<string, Mesh> meshes)
    {
        foreach (var cluster in Clusters) cluster.InitInstancedMeshes(meshes);
    }

    /// <summary>Draws the clusters that the camera sees. If there is no camera, or only one cluster, draws everything.</summary>
    public void DrawInstanced(Camera? camera, Material material, bool castShadows)
    {
        bool drawsAll = camera == null || Clusters.Count == 1;
        var planes = drawsAll ? default : new Frustum(camera!.ViewProjection);
        foreach (var cluster in Clusters) cluster.DrawInstanced(material, castShadows, drawsAll || cluster.IsVisible(planes));
    }

    /// <summary>Removes all trees from the world, with their shadows.</summary>
    public void Leave() => Clusters.ForEach(static cluster => cluster.Leave());
}

/// <summary>The trees of one area. All of them are skipped if the area is out of view.</summary>
public sealed class TreeCluster
{
    /// <summary>How far crowns reach beyond the bounds to each side, and the tips of the tallest trees above them, in metres.</summary>
    const float CrownRadius = 5;

    /// <summary>What is drawn now: the trees or only their shadows. Null if neither is.</summary>
    bool? _isVisible;

    public Bounds Bounds { get; private set; }
    public List<TreeBatch> Batches { get; } = [];
    public bool IsEmpty => Batches.Count == 0;

    public void InitInstancedMeshes(IReadOnlyDictionary<string, Mesh> meshes) => Batches.ForEach(batch => batch.InitInstancedMesh(meshes));

    /// <summary>Draws the trees from now on.</summary>
    /// <param name="isVisible">Whether more than their shadows is drawn, which may reach into the picture from outside.</param>
    public void DrawInstanced(Material material, bool castShadows, bool isVisible = true)
    {
        if (_isVisible == isVisible) return;
        _isVisible = isVisible;
        foreach (var batch in Batches) batch.DrawInstanced(material, castShadows, isVisible);
    }

    public void Leave()
    {
        if (_isVisible != null) Batches.ForEach(static batch => batch.Leave());
        _isVisible = null;
    }

    public TreeBatch? FindBatchByInstancedObjectName(string name)
    {
        foreach (var batch in Batches)
        {
            if (batch.InstancedMeshName == name) return batch;
        }
        return null;
    }

    public TreeBatch AddBatch(string name)
    {
        Batches.Add(new(name));
        return Batches[^1];
    }

    /// <summary>Moves the trees that are too many for a batch into further ones at the end of the list.</summary>
    public void SplitLongBatches()
    {
        for (int i = 0; i < Batches.Count; i++)
        {
            if (Batches[i] is not { IsTooBig: true } batch) continue;
            var rest = AddBatch(batch.InstancedMeshName).Transformations;
            rest.AddRange(batch.Transformations[TreeBatch.MaxTransformationsCount..]);
            batch.Transformations.RemoveRange(TreeBatch.MaxTransformationsCount, rest.Count);
        }
    }

    public void RebuildBoundsFromPoints(float maxTreeHeight)
    {
        if (IsEmpty) return;
        var box = Batches[0].CalculateBounds();
        foreach (var batch in Batches) box = box.Including(batch.CalculateBounds());
        Bounds = Bounds.MinMax(box.Min, box.Max + new Vector3(0, maxTreeHeight, 0));
    }

    /// <summary>Returns whether the crown of a tree may be in view.</summary>
    public bool IsVisible(in Frustum planes) =>
        planes.Sees(Bounds with { Extent = Bounds.Extent + new Vector3(CrownRadius) });
}

/// <summary>Trees of one area with the same mesh.</summary>
public sealed class TreeBatch(string name)
{
    public const int MaxTransformationsCount = 1023;

    StandingCopies? _copies;

    public string InstancedMeshName => name;
    public List<Matrix4x4> Transformations { get; } = [];
    public Mesh? InstancedMesh { get; private set; }
    public bool IsTooBig => Transformations.Count > MaxTransformationsCount;

    public void InitInstancedMesh(IReadOnlyDictionary<string, Mesh> meshes)
    {
        if (!meshes.TryGetValue(name, out var mesh))
        {
            Log.Error($"Tree mesh '{name}' not found in camera script! Using fallback..", nameof(TreeBatch));
            mesh = meshes.Values.First();
        }
        InstancedMesh = mesh;
    }

    /// <summary>Returns the box around the points of the trees, without their crowns.</summary>
    public Bounds CalculateBounds()
    {
        if (Transformations.Count == 0) return default;
        var box = new Bounds(Transformations[0].Translation, default);
        foreach (var tree in Transformations) box = box.Including(tree.Translation);
        return box;
    }

    /// <summary>Draws the trees from now on.</summary>
    /// <param name="isVisible">Whether more than their shadows is drawn.</param>
    public void DrawInstanced(Material material, bool castShadows, bool isVisible = true)
    {
        _copies ??= new(InstancedMesh!, material, castShadows, Transformations);
        _copies.IsVisible = isVisible;
        _copies.Join();
    }

    public void Leave() => _copies?.Leave();
}
