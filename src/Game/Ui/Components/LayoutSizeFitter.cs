using System.Numerics;

namespace Corvane.Common.Utils;

/// <summary>Makes a container as long as what a row, column or grid lines up in it, at the moment when it is asked to.</summary>
public abstract class LayoutSizeFitter : Behaviour
{
    readonly List<Rect> _childrenRects = [];

    /// <summary>They are recalculated before this one.</summary>
    [Wire] List<LayoutSizeFitter> _sizeFitters = [];

    public UiRect LayoutTransform { get; protected set; } = null!;
    public Axis Axis { get; protected set; }
    public bool Initialized { get; protected set; }

    public abstract Insets Padding { get; }

    protected abstract void Init();
    public abstract float GetSpacing();
    protected abstract float GetSizeAlongAxis(List<Rect> rects);

    public Axis GetAxis()
    {
        Init();
        return Axis;
    }

    public float RecalculateSize()
    {
        Init();
        foreach (var fitter in _sizeFitters) fitter.RecalculateSize();
        _childrenRects.Clear();
        for (int i = 0; i < LayoutTransform.Count; i++)
        {
            var child = LayoutTransform[i];
            if (child.Object is { Active: true, Rect: { } rect } && child.Get<LayoutItem>() is not { Ignore: true }) _childrenRects.Add(rect.Rect);
        }
        float size = GetSizeAlongAxis(_childrenRects);
        LayoutTransform.SetSize(Axis, size);
        return size;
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

    protected static float Along(Vector2 size, Axis axis) => axis == Axis.Horizontal ? size.X : size.Y;
}
