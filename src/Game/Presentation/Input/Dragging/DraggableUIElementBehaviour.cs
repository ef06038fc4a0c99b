namespace Hollowmere.Presentation;

/// <summary>Hears of all that is dragged below it.</summary>
public interface IDraggableElementsController
{
    void BeginDrag(PointerEvent e);
    void Drag(PointerEvent e);
    void EndDrag(PointerEvent e);
}

/// <summary>Can be pulled over its canvas and dropped on a <see cref="DropAreaBehaviour"/>. Let go, it returns to its place.</summary>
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

    /// <summary>On each axis, how far a list around it follows the drag; 0 for always.</summary>
    [Wire] Vector2 _dragTreshold;

    /// <summary>What the drop area is given.</summary>
    public object? TransferData { get; set; }

    /// <summary>Where it was before the last step.</summary>
    public Vector3 EndDragPosition { get; private set; }

    public void OnBeginDrag(PointerEvent e)
    {
        Remember();
        _dragDelta = e.PressPosition - new Vector2(_originalPos.X, _originalPos.Y);
        _canvasGroup.BlocksPointer = false;                              // what lies below is to be found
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
