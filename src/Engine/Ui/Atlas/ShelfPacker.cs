namespace Engine;

/// <summary>Finds room for pictures on a square page: in shelves, each a little higher than what stands on it.</summary>
sealed class ShelfPacker(int side)
{
    const int Step = 4;                                                  // heights on one shelf differ by less

    readonly List<(int Y, int Height, int Used)> _shelves = [];
    int _top;

    /// <summary>The height of all shelves together.</summary>
    public int Height => _top;

    public bool TryPlace(int width, int height, out Int2 corner)
    {
        corner = default;
        int shelfHeight = (height + Step - 1) / Step * Step;
        for (int i = 0; i < _shelves.Count; i++)
        {
            var (y, high, used) = _shelves[i];
            if (high != shelfHeight || used + width > side) continue;
            _shelves[i] = (y, high, used + width);
            corner = new(used, y);
            return true;
        }
        if (width > side || _top + shelfHeight > side) return false;
        _shelves.Add((_top, shelfHeight, width));
        corner = new(0, _top);
        _top += shelfHeight;
        return true;
    }

    public void Clear()
    {
        _shelves.Clear();
        _top = 0;
    }
}
