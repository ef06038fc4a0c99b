namespace Hollowmere.World;

/// <summary>Draws the trees of a region. It belongs to the region's main camera.</summary>
public sealed class TreesRenderingBehaviour : OrvelKestraBehavior<PresentationContext>
{
    readonly List<TreePoints> _points = [];
    Camera? _camera;
    bool _isOutdated = true;

    [Wire]
    public bool CastShadows { get; set; } = true;

    public TreesContainer? TreePointsAsset { get; private set; }
    public Trees? Trees => TreePointsAsset?.Data;

    /// <summary>The meshes of the trees. Their names are unique.</summary>
    public IReadOnlyList<Mesh> Tree { get; private set; } = [];

    static Material Material => Host.Current.Get<WorldDefaults>().Material;

    /// <summary>Draws after the camera has moved, so that no area appears a frame late.</summary>
    protected override void EveryFrameLate()
    {
        if (_isOutdated) Prepare();
        Draw();
    }

    protected override void WhenEnabled() => Draw();
    protected override void WhenDisabled() => Trees?.Leave();

    void Draw()
    {
        if (Context.Settings.SessionTreeRendering || DevTools.TestScene.ShowsTrees)
            Trees?.DrawInstanced(_camera is { ActiveAndEnabled: true } ? _camera : null, Material, CastShadows);
        else Trees?.Leave();
    }

    /// <summary>To be called when trees have come or gone.</summary>
    public void Refresh() => _isOutdated = true;

    void Prepare()
    {
        _isOutdated = false;
        _camera ??= GetInChildren<Camera>(inactive: true);
        Trees?.Leave();
        _points.Clear();
        GetInParents<LocalMapRegionBehaviour>()?.GetAllInChildren(_points);
        Tree = [.. _points.SelectMany(static points => points.Trees).DistinctBy(static tree => tree.Name)];
        TreePointsAsset = new TreesContainer().Init(TreesBuilder.Build([.. _points.SelectMany(static points => points.All)]));
        Trees?.InitInstancedMeshes(Tree.ToDictionary(static tree => tree.Name));
    }
}
