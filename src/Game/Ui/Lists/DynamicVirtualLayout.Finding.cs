using System.Diagnostics.CodeAnalysis;

namespace Utils.Layout.VirtualLayout;

/// <summary>The part that finds items and scrolls to them.</summary>
public sealed partial class DynamicVirtualLayout<TData>
{
    /// <summary>
    /// Returns the index at which a new item belongs: before the first greater item that is not being removed. For an item that is already
    /// in the list, returns the end of the list.
    /// </summary>
    public int GetSortedIndex(TData data)
    {
        int sorted = -1;
        for (int i = 0; i < _context.Data.Count; i++)
        {
            if (_context.EqualityComparer.Equals(_context.Data[i], data)) return Count;
            if (sorted < 0 && _context.Comparer.Compare(data, _context.Data[i]) < 0 && !_animations.IsLeaving(_context.Elements[i]))
                sorted = i;
        }
        return sorted < 0 ? Count : sorted;
    }

    public int GetIndexOf(TData data)
    {
        for (int i = 0; i < _context.Data.Count; i++)
        {
            if (_context.EqualityComparer.Equals(_context.Data[i], data)) return i;
        }
        return -1;
    }

    public void ScrollTo(TData data)
    {
        if (!TryGetElementRect(data, out var rect, useMargins: true)) return;
        var scrolled = _content.AnchoredPosition;
        _content.AnchoredPosition = _sizeFitter.GetAxis() == Axis.Vertical
            ? scrolled with { Y = -(rect.Y + rect.Height) }
            : scrolled with { X = -rect.X };
        ScrollRect.Velocity = default;
    }

    /// <summary>Finds the rectangle of an item in the content. With margins, it reaches to the middle of the gaps beside it.</summary>
    public bool TryGetElementRect(TData data, out Rect rect, bool useMargins, Vector2? pivot = null)
    {
        rect = default;
        if (GetIndexOf(data) is not (>= 0 and var index)) return false;
        PlaceItems();
        var element = _context.Elements[index];
        rect = new(element.Center - element.Size / 2, element.Size);
        if (pivot is { } point) rect = rect with { X = rect.X + rect.Width * point.X, Y = rect.Y + rect.Height * point.Y };
        if (useMargins) rect = WithMargins(rect, first: index == 0, last: index == Count - 1);
        return true;
    }

    Rect WithMargins(Rect rect, bool first, bool last)
    {
        var (padding, half) = (_sizeFitter.Padding, _sizeFitter.GetSpacing() * 0.5f);
        if (_sizeFitter.GetAxis() == Axis.Vertical)
        {
            float above = first ? padding.Top : half, below = last ? padding.Bottom : half;
            return rect with { Y = rect.Y - below, Height = rect.Height + above + below };
        }
        float before = first ? padding.Left : half, behind = last ? padding.Right : half;
        return rect with { X = rect.X - before, Width = rect.Width + before + behind };
    }

    public bool TryGetElementVisual<T>(TData data, [NotNullWhen(true)] out T? visual) where T : class
    {
        visual = null;
        foreach (var element in _context.VisualizedElements)
        {
            if (_context.EqualityComparer.Equals(element.Data, data)) visual = element.Visual?.Component.Get<T>();
        }
        return visual != null;
    }
}
