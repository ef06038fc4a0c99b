namespace Hollowmere.Minigames;

/// <summary>Draws items in proportion to their weights. None is impossible: the least weight is 1.</summary>
public sealed class WeightedGenerator<T>(IEnumerable<(T Item, int Weight)> items)
{
    readonly List<(T Item, int Weight)> _items = [.. items.Select(static entry => (entry.Item, Math.Max(1, entry.Weight)))];

    /// <summary>Draws one item, or returns the default value if there are none.</summary>
    public T? Generate() => _items.Count == 0 ? default : _items[DrawIndex()].Item;

    /// <summary>Draws different items, which are not drawn again. Returns fewer if there are not so many.</summary>
    public List<T> GenerateDistinct(int count)
    {
        var drawn = new List<T>();
        while (drawn.Count < count && _items.Count > 0)
        {
            int index = DrawIndex();
            drawn.Add(_items[index].Item);
            _items.RemoveAt(index);
        }
        return drawn;
    }

    int DrawIndex()
    {
        int left = Rng.Range(0, _items.Sum(static entry => entry.Weight));
        return _items.FindIndex(entry => (left -= entry.Weight) < 0);
    }
}
