namespace Corvane.Common.Utils;

/// <summary>Makes a container as long as the items that its row, column or grid arranges, whenever that is requested.</summary>
public abstract class LayoutSizeFitter : Behaviour
{
    readonly List<ChildRoom> _children = [];

    /// <summary>The fitters that are recalculated before this one.</summary>
    [Wire] List<LayoutSizeFitter> _sizeFitters = [];

    public UiRect LayoutTransform { get; protected set; } = null!;
    public Axis Axis { get; protected set; }
    public bool Initialized { get; protected set; }

    public abstract Insets Padding { get; }

    protected Axis Across => Axis.Other();

    protected abstract void Init();
    public abstract float GetSpacing();

    /// <summary>Returns the length of the container, and sets the positions of all items.</summary>
    protected abstract float GetSizeAlongAxis(IReadOnlyList<ILayoutRoom> rooms);

    public Axis GetAxis()
    {
        Init();
        return Axis;
    }

    public float RecalculateSize()
    {
        Init();
        foreach (var fitter in _sizeFitters) fitter.RecalculateSize();
        _children.Clear();
        for (int i = 0; i < LayoutTransform.Count; i++)
        {
            var child = LayoutTransform[i];
            if (child.Object is { Active: true, Rect: { } rect } && child.Get<LayoutItem>() is not { Ignore: true })
                _children.Add(new(rect.Size));
        }
        return Fit(_children);
    }

    /// <summary>Arranges items that need room but have no objects. Replaces the row, column or grid, which is disabled.</summary>
    public void Arrange(IReadOnlyList<ILayoutRoom> rooms)
    {
        Init();
        if (LayoutTransform.Get<LayoutGroup>() is { } group) group.Enabled = false;
        if (LayoutTransform.Get<SizeFitter>() is { } fitter) fitter.Enabled = false;
        Fit(rooms);
    }

    public void SetSubFitter(LayoutSizeFitter? sizeFitter)
    {
        ClearSubFitters();
        if (sizeFitter.Alive()) _sizeFitters.Add(sizeFitter);
    }

    public void SetSubFitters(IEnumerable<LayoutSizeFitter>? sizeFitters)
    {
        ClearSubFitters();
        if (sizeFitters != null) _sizeFitters.AddRange(sizeFitters);
    }

    public void ClearSubFitters() => _sizeFitters.Clear();

    public void ForceRebuild()
    {
        Init();
        Layout.Rebuild(LayoutTransform);
    }

    /// <summary>Returns a point relative to the container's upper left corner.</summary>
    protected Vector2 PointAt(float along, float across) => Axis == Axis.Horizontal ? new(along, -across) : new(across, -along);

    float Fit(IReadOnlyList<ILayoutRoom> rooms)
    {
        float size = GetSizeAlongAxis(rooms);
        LayoutTransform.SetSize(Axis, size);
        return size;
    }

    sealed class ChildRoom(Vector2 size) : ILayoutRoom
    {
        public Vector2 Size { get; } = size;
        public Vector2 Center { get; set; }
    }
}
