using Utils.Layout.VirtualLayout.Animations;
using AnimationController = Utils.Layout.VirtualLayout.Animations.AnimationController;

namespace Utils.Layout.VirtualLayout;

/// <summary>The part that holds the visuals of the items in view, and the pivots that the visuals follow.</summary>
public sealed partial class DynamicVirtualLayout<TData>
{
    readonly Queue<ElementAnimationData> _unusedPivots = new();

    void UpdatePositions()
    {
        foreach (var element in _context.VisualizedElements)
        {
            var data = element.AnimationData!;
            (data.IsPlaced, data.ChangesRow) = (_framesToFill == 0, false);
            if (!data.IsAnimatingPosition) element.Visual!.Component.Transform.Position = data.Target.Position;
        }
    }

    void AssignVisual(LayoutElementData<TData> element, int index)
    {
        element.Visual = _visualsHandler.GetVisual(element.Data, OnElementSizeChanged);
        if (element.Visual == null) return;
        element.AnimationData = _unusedPivots.TryDequeue(out var pivot) ? pivot : new(CreatePivot());
        element.AnimationData.Index = index;
        if (element.Visual.Component.Object.Rect is { } rect)
        {
            element.AnimationData.Target.Pivot = rect.Pivot;
            Resize(element, rect.Size);
        }
        MovePivot(element);
        element.AnimationController = element.Visual.Component.Get<AnimationController>();
        element.AnimationController?.Init(_animations, element.AnimationData);
        _context.VisualizedElements.Add(element);
        if (_cameBack != default) ComeWithOthers(element);
    }

    void ComeWithOthers(LayoutElementData<TData> element)
    {
        var place = element.Visual!.Component.Transform;
        place.Position = element.AnimationData!.Target.Position;
        place.Object.Rect!.AnchoredPosition -= _cameBack;
        // The move from the place of the pivot's previous item may have set this to true.
        element.AnimationData.ChangesRow = false;
        _context.ReorderedElements.Add(element);
    }

    void ReturnVisual(LayoutElementData<TData> element)
    {
        if (element.Visual == null) return;
        _animations.Stop(element);
        if (element.AnimationController.Alive()) element.AnimationController.Clear();
        _visualsHandler.ReturnVisual(element.Visual, element.Data);
        _context.VisualizedElements.Remove(element);
        element.AnimationData!.Reset();
        _unusedPivots.Enqueue(element.AnimationData);
        (element.Visual, element.AnimationController, element.AnimationData) = (null, null, null);
    }

    void OnElementSizeChanged(TData data, Vector2 size)
    {
        if (GetIndexOf(data) is >= 0 and var index) Resize(_context.Elements[index], size);
    }

    void Resize(LayoutElementData<TData> element, Vector2 size)
    {
        if (Vector2.DistanceSquared(size, element.Size) < 1e-10f) return;
        element.Size = size;
        _unplaced = true;
    }

    UiRect CreatePivot()
    {
        var pivot = new SceneObject("Pivot", _content).Rect!;
        pivot.AnchorMin = pivot.AnchorMax = new(0, 1);
        return pivot;
    }

    /// <summary>Moves an item's pivot to the item's place. Returns whether the place has changed.</summary>
    bool MovePivot(LayoutElementData<TData> element)
    {
        var (pivot, before) = (element.AnimationData!.Target, element.AnimationData.Target.AnchoredPosition);
        (pivot.AnchoredPosition, pivot.SizeDelta) = (element.Center + (pivot.Pivot - new Vector2(0.5f)) * element.Size, element.Size);
        var way = pivot.AnchoredPosition - before;
        element.AnimationData.ChangesRow |= MathF.Abs(way.Y) > 1 && MathF.Abs(way.X) > 1;
        return way.LengthSquared() > 1;
    }
}
