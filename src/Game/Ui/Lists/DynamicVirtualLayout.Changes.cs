namespace Utils.Layout.VirtualLayout;

/// <summary>The part that adds, removes and reorders items.</summary>
public sealed partial class DynamicVirtualLayout<TData>
{
    public void Add(TData data)
    {
        if (!IsValidElement(data)) return;
        int index = GetSortedIndex(data);
        var element = new LayoutElementData<TData>(data, _visualsHandler.GetSize(data));
        _context.Elements.Insert(index, element);
        _context.Data.Insert(index, data);
        _context.AddedElements.Add(element);
        _unplaced = true;
        if (_retainScroll) RetainScrollPosition(element, index);
    }

    public void Add(IEnumerable<TData> data)
    {
        foreach (var item in data) Add(item);
    }

    /// <summary>Replaces the whole content.</summary>
    public void Set(IEnumerable<TData> data)
    {
        using var loan = ListPool<TData>.Get(out var items);
        items.AddRange(data.Where(IsValidElement).Distinct(_context.EqualityComparer).Order(_context.Comparer));
        Clear();
        foreach (var item in items)
        {
            var element = new LayoutElementData<TData>(item, _visualsHandler.GetSize(item));
            _context.Data.Add(item);
            _context.Elements.Add(element);
            _context.AddedElements.Add(element);
        }
        _unplaced = true;
    }

    public void Set(TData data)
    {
        if (!IsValidElement(data)) return;
        Remove(data);
        Add(data);
    }

    public void Sort()
    {
        using var loan = ListPool<TData>.Get(out var items);
        items.AddRange(_context.Data);
        Set(items);
    }

    /// <summary>Replaces the content. Items that remain keep their visuals and move to their new places.</summary>
    public void OverlapSet(IEnumerable<TData> data)
    {
        using var loan = ListPool<TData>.Get(out var items);
        using var goneLoan = ListPool<TData>.Get(out var gone);
        items.AddRange(data.Distinct(_context.EqualityComparer).Order(_context.Comparer));
        var stays = items.ToHashSet(_context.EqualityComparer);
        gone.AddRange(_context.Data.Where(old => !stays.Contains(old)));
        Remove(gone);
        using var orderLoan = ListPool<LayoutElementData<TData>>.Get(out var order);
        order.AddRange(_context.Elements);
        Update(items);
        KeepLeaving(order);
        GiveRooms();
    }

    /// <summary>Keeps each item that is being removed behind the same item as before, wherever the others move.</summary>
    void KeepLeaving(List<LayoutElementData<TData>> order)
    {
        for (int i = 0; i < order.Count; i++)
        {
            if (!_animations.IsLeaving(order[i])) continue;
            int old = _context.Elements.IndexOf(order[i]);
            _context.Elements.RemoveAt(old);
            _context.Data.RemoveAt(old);
            int index = i == 0 ? 0 : _context.Elements.IndexOf(order[i - 1]) + 1;
            _context.Elements.Insert(index, order[i]);
            _context.Data.Insert(index, order[i].Data);
        }
    }

    /// <summary>
    /// Lets a new item that follows an item that is being removed take that item's place at once, so that the others don't move. In a list
    /// that closes up, the others move up at once, and new items take the places at their end.
    /// </summary>
    void GiveRooms()
    {
        var leaving = new Queue<LayoutElementData<TData>>();
        foreach (var element in _context.Elements)
        {
            if (_animations.IsLeaving(element)) leaving.Enqueue(element);
            else if (!_context.AddedElements.Contains(element))
            {
                if (!_closesUp) leaving.Clear();
            }
            else if (leaving.TryDequeue(out var replaced)) replaced.IsReplaced = true;
        }
    }

    /// <summary>Replaces the item that equals the new one. If there is none, adds the new item.</summary>
    public void Update(TData data)
    {
        int old = GetIndexOf(data);
        if (old < 0)
        {
            Add(data);
            return;
        }
        var element = _context.Elements[old];
        _animations.Keep(element);
        (element.Data, element.IsReplaced) = (data, false);
        _context.Elements.RemoveAt(old);
        _context.Data.RemoveAt(old);
        int index = GetSortedIndex(data);
        _context.Elements.Insert(index, element);
        _context.Data.Insert(index, data);
        if (element.Visual == null) element.Size = _visualsHandler.GetSize(data);
        else
        {
            element.Visual.Init(data);
            if (element.Visual.Component.Object.Rect is { } rect) Resize(element, rect.Size);
        }
        _unplaced = true;
    }

    public void Update(IEnumerable<TData> data)
    {
        foreach (var item in data) Update(item);
    }

    /// <summary>Removes an item when its animation has ended. Until then, the item still counts as part of the list.</summary>
    public void Remove(TData data)
    {
        if (GetIndexOf(data) is not (>= 0 and var index)) return;
        var element = _context.Elements[index];
        if (element.AreAnimationsValid()) _context.RemovedElements.Add(element);
        else RemoveElement(element);
    }

    public void Remove(IEnumerable<TData> data)
    {
        foreach (var item in data) Remove(item);
    }

    public void Clear()
    {
        foreach (var element in _context.Elements) ReturnVisual(element);
        _context.Clear();
        _unplaced = true;
    }

    void RemoveElement(LayoutElementData<TData> element)
    {
        int index = _context.Elements.IndexOf(element);
        if (index < 0) return;
        _context.Elements.RemoveAt(index);
        _context.Data.RemoveAt(index);
        ReturnVisual(element);
        _context.RemovedElements.Remove(element);
        _context.AddedElements.Remove(element);
        _unplaced = true;
        OnRemoved?.Invoke(element.Data);
    }

    /// <summary>If an item was added before all visible ones, scrolls by its length, so that these stay where they are.</summary>
    void RetainScrollPosition(LayoutElementData<TData> added, int index)
    {
        int first = _context.Elements.FindIndex(static element => element.Visual != null);
        if (first < index) return;
        var axis = _sizeFitter.GetAxis();
        float length = added.Size.Along(axis) + _sizeFitter.GetSpacing(), scrolled = _content.AnchoredPosition.Along(axis);
        PlaceItems();                                                    // the content grows first, then it is scrolled
        _content.AnchoredPosition = _content.AnchoredPosition.With(axis, axis == Axis.Vertical ? scrolled + length : scrolled - length);
    }
}
