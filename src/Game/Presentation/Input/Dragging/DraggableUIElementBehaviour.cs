namespace Hollowmere.Presentation;

/// <summary>Receives the drags of all elements below it in the tree.</summary>
public interface IDraggableElementsController
{
    void BeginDrag(PointerEvent e);
    void Drag(PointerEvent e);
    void EndDrag(PointerEvent e);
}

/// <summary>
/// An element that can be dragged over its canvas and dropped on a <see cref="DropAreaBehaviour"/>. On release it returns to its place.
/// </summary>
public sealed class DraggableUIElementBehaviour : OrvelKestraBehavior<PresentationContext>, IDragBegin, IDrag, IDragEnd
{
    readonly List<DropAreaBehaviour> _hovered = [];
    IDraggableElementsController? _controller;
    ScrollView? _parentScrollRect;
    CanvasGroup _canvasGroup = null!;
    Transform? _originalParent;
    Vector3 _originalLocalPos, _originalPos;
    Vector2 _dragDelta;
    int _originalIndex;
    bool _isDragged;

    /// <summary>The distance on each axis up to which a surrounding scroll view follows the drag; 0 for no limit.</summary>
    [Wire] Vector2 _dragTreshold;

    /// <summary>The data that is passed to the drop area.</summary>
    public object? TransferData { get; set; }

    /// <summary>The position before the last drag event.</summary>
    public Vector3 EndDragPosition { get; private set; }

    public void OnBeginDrag(PointerEvent e)
    {
        Remember();
        _dragDelta = e.PressPosition - new Vector2(_originalPos.X, _originalPos.Y);
        _canvasGroup.BlocksPointer = false;                              // so that the drop areas below are hit
        Transform.SetParent(GetInParents<Canvas>()!.Transform);
        _parentScrollRect?.OnBeginDrag(e);
        _controller?.BeginDrag(e);
        Context.Sounds.PlayAudioClip(GenericAudioClip.drag_start);
    }

    public void OnDrag(PointerEvent e)
    {
        EndDragPosition = Transform.Position;
        Transform.Position = new(e.Position - _dragDelta, 0);
        Hover(e.Hovered);
        _controller?.Drag(e);
        if (IsWithinTreshold()) _parentScrollRect?.OnDrag(e);
    }

    public void OnEndDrag(PointerEvent e)
    {
        if (!_isDragged) return;
        _isDragged = false;
        Hover([]);
        Transform.SetParent(_originalParent!, keepWorld: false);
        (Transform.SiblingIndex, Transform.LocalPosition) = (_originalIndex, _originalLocalPos);
        _canvasGroup.BlocksPointer = true;
        _parentScrollRect?.OnEndDrag(e);
        _controller?.EndDrag(e);
    }

    protected override void WhenDisabled() => OnEndDrag(Pointer.Event);

    void Remember()
    {
        _canvasGroup = Object.GetOrAddComponent<CanvasGroup>();
        _parentScrollRect = GetInParents<ScrollView>();
        _controller = GetInParents<IDraggableElementsController>();
        (_originalParent, _originalIndex, _isDragged) = (Transform.Parent, Transform.SiblingIndex, true);
        (_originalLocalPos, _originalPos) = (Transform.LocalPosition, Transform.Position);
    }

    bool IsWithinTreshold()
    {
        var way = Vector3.Abs(Transform.Position - _originalPos);
        return (_dragTreshold.X <= 0 || way.X < _dragTreshold.X) && (_dragTreshold.Y <= 0 || way.Y < _dragTreshold.Y);
    }

    void Hover(List<SceneObject> objects)
    {
        for (int i = _hovered.Count - 1; i >= 0; i--)
        {
            if (_hovered[i].Alive() && objects.Contains(_hovered[i].Object)) continue;
            if (_hovered[i].Alive()) _hovered[i].OnHoverExit();
            _hovered.RemoveAt(i);
        }
        foreach (var o in objects)
        {
            if (o.Get<DropAreaBehaviour>() is not { } area || _hovered.Contains(area)) continue;
            _hovered.Add(area);
            area.OnHoverEnter();
        }
    }
}
