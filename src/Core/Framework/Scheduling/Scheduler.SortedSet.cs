namespace Hollowmere;

public sealed partial class Scheduler
{
    /// <summary>
    /// A list that is only sorted on request, so that adding entries during a tick is cheap. Nested, because the base
    /// library has a class of the same name.
    /// </summary>
    sealed class SortedSet<T>(Comparison<T> ordering, IEqualityComparer<T> equality) : ICollection<T>
    {
        readonly List<T> _items = [];

        public int Count => _items.Count;
        public bool IsReadOnly => false;

        public void Add(T item) => _items.Add(item);
        public void Sort() => _items.Sort(ordering);
        public T? GetMin() => _items.Count > 0 ? _items[0] : default;
        public bool Contains(T item) => IndexOf(item) >= 0;
        public void Clear() => _items.Clear();
        public void RemoveAll(Predicate<T> match) => _items.RemoveAll(match);
        public void CopyTo(T[] array, int arrayIndex) => _items.CopyTo(array, arrayIndex);
        public IEnumerator<T> GetEnumerator() => _items.GetEnumerator();
        IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

        public void RemoveMin()
        {
            if (_items.Count > 0) _items.RemoveAt(0);
        }

        public bool Remove(T item)
        {
            int at = IndexOf(item);
            if (at >= 0) _items.RemoveAt(at);
            return at >= 0;
        }

        int IndexOf(T item)
        {
            for (int i = 0; i < _items.Count; i++)
                if (equality.Equals(_items[i], item)) return i;
            return -1;
        }
    }
}
