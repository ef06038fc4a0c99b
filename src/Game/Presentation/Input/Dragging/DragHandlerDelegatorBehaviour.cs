namespace Hollowmere.Presentation;

/// <summary>Forwards its drag events to other components.</summary>
public sealed class DragHandlerDelegatorBehaviour : Behaviour, IDragPrepare, IDragBegin, IDrag, IDragEnd
{
    [Wire] List<Component> _targets = [];

    public void OnPrepareDrag(PointerEvent e)
    {
        foreach (var target in _targets) (target as IDragPrepare)?.OnPrepareDrag(e);
    }

    public void OnBeginDrag(PointerEvent e)
    {
        foreach (var target in _targets) (target as IDragBegin)?.OnBeginDrag(e);
    }

    public void OnDrag(PointerEvent e)
    {
        foreach (var target in _targets) (target as IDrag)?.OnDrag(e);
    }

    public void OnEndDrag(PointerEvent e)
    {
        foreach (var target in _targets) (target as IDragEnd)?.OnEndDrag(e);
    }
}
