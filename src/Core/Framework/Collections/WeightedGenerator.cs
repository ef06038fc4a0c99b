namespace Utils.Collections;

public readonly record struct WeightedGeneratorItem<T>(T Item, int Weight);

/// <summary>
/// Draws items in proportion to their weights. A draw takes the same time for any number of items, a change of the items takes longer.
/// </summary>
/// <param name="random">Returns a number from 0 to below its argument; by default one of the game's random numbers.</param>
public sealed class WeightedGenerator<T>(Func<int, int>? random = null) : IEnumerable<T>
{
    readonly List<T> _list = [];
    readonly List<int> _weights = [];
    readonly Func<int, int> _rand = random ?? (static end => Rng.Range(0, end));

    /// <summary>
    /// For each item, how many of <see cref="TotalWeight"/> draws of its position stay there, and the position to which the others go.
    /// </summary>
    (int Probability, int Alias)[] _table = [];

    public WeightedGenerator(IEnumerable<WeightedGeneratorItem<T>> items, Func<int, int>? random = null) : this(random) => Add(items);

    public int Count => _list.Count;
    public IReadOnlyList<T> Items => _list;
    public T this[int index] => _list[index];
    public int TotalWeight { get; private set; }
    public int MinWeight => _weights.DefaultIfEmpty().Min();
    public int MaxWeight => _weights.DefaultIfEmpty().Max();

    public void Add(T item, int weight) => Insert(Count, item, weight);

    public void Add(IEnumerable<WeightedGeneratorItem<T>> items)
    {
        foreach (var (item, weight) in items)
        {
            _list.Add(item);
            _weights.Add(FixWeight(weight));
        }
        Recalculate();
    }

    public void Insert(int index, T item, int weight)
    {
        _list.Insert(index, item);
        _weights.Insert(index, FixWeight(weight));
        Recalculate();
    }

    public void Remove(T item) => RemoveAt(IndexOf(item));

    public void RemoveAt(int index)
    {
        _list.RemoveAt(index);
        _weights.RemoveAt(index);
        Recalculate();
    }

    public void Clear()
    {
        _list.Clear();
        _weights.Clear();
        Recalculate();
    }

    public bool Contains(T item) => _list.Contains(item);
    public int IndexOf(T item) => _list.IndexOf(item);
    public int GetWeightOf(T item) => GetWeightAtIndex(IndexOf(item));
    public int GetWeightAtIndex(int index) => _weights[index];
    public void SetWeight(T item, int weight) => SetWeightAtIndex(IndexOf(item), weight);

    public void SetWeightAtIndex(int index, int weight)
    {
        _weights[index] = FixWeight(weight);
        Recalculate();
    }

    public void SetWeightOfAll(int weight) => ChangeAll(_ => weight);
    public void AddWeightToAll(int weight) => ChangeAll(old => old + weight);
    public void SubtractWeightFromAll(int weight) => AddWeightToAll(-weight);

    /// <summary>Draws one item, or returns the default value if there are none.</summary>
    public T? Generate()
    {
        if (Count == 0) return default;
        int place = _rand(Count);
        return _list[_rand(TotalWeight) < _table[place].Probability ? place : _table[place].Alias];
    }

    /// <summary>Draws items, of which some may be the same. Returns null if there are none to draw.</summary>
    public List<T>? Generate(int count) =>
        count < 1 || Count == 0 ? null : [.. Enumerable.Range(0, count).Select(_ => Generate()!)];

    /// <summary>Draws items and removes them from the generator. Returns null if there are not so many.</summary>
    public List<T>? GenerateDistinct(int count)
    {
        if (count < 1 || Count < count) return null;
        var drawn = new List<T>(count);
        while (drawn.Count < count)
        {
            drawn.Add(Generate()!);
            Remove(drawn[^1]);
        }
        return drawn;
    }

    public IEnumerator<T> GetEnumerator() => _list.GetEnumerator();
    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    public override string ToString() =>
        $"WeightedList<{typeof(T).Name}>: TotalWeight:{TotalWeight}, Min:{MinWeight}, Max:{MaxWeight}, Count:{Count}, "
        + $"{{{string.Join(", ", _list.Zip(_weights, static (item, weight) => $"{item}:{weight}"))}}}";

    /// <summary>Raises weights below 1 to 1, so that every item can be drawn.</summary>
    static int FixWeight(int weight) => Math.Max(1, weight);

    void ChangeAll(Func<int, int> change)
    {
        for (int i = 0; i < _weights.Count; i++) _weights[i] = FixWeight(change(_weights[i]));
        Recalculate();
    }

    /// <summary>
    /// Fills the table. Every position is drawn equally often: a light item needs only a part of the draws of its own position, and a heavy
    /// item gets the others.
    /// </summary>
    void Recalculate()
    {
        TotalWeight = _weights.Sum();
        _table = new (int, int)[Count];
        int[] shares = [.. _weights.Select(weight => weight * Count)];
        var light = new Stack<int>(Enumerable.Range(0, Count).Where(i => shares[i] < TotalWeight));
        var heavy = new Stack<int>(Enumerable.Range(0, Count).Where(i => shares[i] >= TotalWeight));
        while (light.TryPop(out int poor) && heavy.TryPop(out int rich))
        {
            _table[poor] = (shares[poor], rich);
            shares[rich] -= TotalWeight - shares[poor];
            (shares[rich] < TotalWeight ? light : heavy).Push(rich);
        }
        foreach (int own in heavy) _table[own] = (TotalWeight, own);
    }
}
