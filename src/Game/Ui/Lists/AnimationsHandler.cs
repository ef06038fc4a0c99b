namespace Utils.Layout.VirtualLayout.Animations;

/// <summary>Starts the animations of a list's items and completes a removal when its animation has ended.</summary>
public sealed class AnimationsHandler<TData> : IAnimationsHandler
{
    readonly Dictionary<ElementAnimationData, LayoutElementData<TData>> _elements = [];

    /// <summary>Added items that had no visual or no animations yet. They get one more chance in the next frame.</summary>
    readonly HashSet<LayoutElementData<TData>> _flaggedAddedElements = [];

    LayoutContext<TData> _context = null!;
    Action<LayoutElementData<TData>> _removeElement = null!;

    public void Init(LayoutContext<TData> context, Action<LayoutElementData<TData>> removeElement) =>
        (_context, _removeElement) = (context, removeElement);

    public void AnimateRemoved()
    {
        if (_context.RemovedElements.Count == 0) return;
        using var loan = ListPool<LayoutElementData<TData>>.Get(out var removed);
        removed.AddRange(_context.RemovedElements);
        _context.RemovedElements.Clear();
        foreach (var element in removed)
        {
            if (!element.AreAnimationsValid())
            {
                _removeElement(element);
                continue;
            }
            if (_elements.TryAdd(element.AnimationData!, element)) element.AnimationController!.OnRemoved();
        }
    }

    public void AnimateAdded()
    {
        if (_context.AddedElements.Count == 0) return;
        using var loan = ListPool<LayoutElementData<TData>>.Get(out var done);
        // OnAdded puts each one below the others, so the first must be last
        foreach (var element in _context.AddedElements.Reverse())
        {
            bool valid = element.AreAnimationsValid();
            if (valid) element.AnimationController!.OnAdded();
            if (!valid && _flaggedAddedElements.Add(element)) continue;
            _flaggedAddedElements.Remove(element);
            done.Add(element);
        }
        foreach (var element in done) _context.AddedElements.Remove(element);
    }

    public void AnimateReordered()
    {
        bool closesUp = _context.ReorderedElements.Any(static element => element.AnimationData?.ChangesRow == true);
        foreach (var element in _context.ReorderedElements)
        {
            if (element.AreAnimationsValid()) element.AnimationController!.OnReordered(closesUp);
        }
        _context.ReorderedElements.Clear();
    }

    /// <summary>Stops an item's animations. If it was being removed, the removal is completed in the next frame.</summary>
    public void Stop(LayoutElementData<TData>? element)
    {
        if (element?.AnimationData == null) return;
        if (_elements.Remove(element.AnimationData)) _context.RemovedElements.Add(element);
        if (element.AreAnimationsValid()) element.AnimationController!.Stop();
    }

    public bool IsLeaving(LayoutElementData<TData> element) =>
        _context.RemovedElements.Contains(element) || element.AnimationData != null && _elements.ContainsKey(element.AnimationData);

    /// <summary>Cancels the removal of an item.</summary>
    public void Keep(LayoutElementData<TData> element)
    {
        _context.RemovedElements.Remove(element);
        if (element.AnimationData != null && _elements.Remove(element.AnimationData)) element.AnimationController!.Stop();
    }

    public void OnRemoveAnimationFinished(ElementAnimationData data)
    {
        if (_elements.Remove(data, out var element)) _removeElement(element);
        else Log.Error($"No element found for target {data.Target} when remove animation finished playing.", GetType().Name);
    }
}
