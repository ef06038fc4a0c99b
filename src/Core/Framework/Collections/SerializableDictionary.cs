namespace Corvane.Common.Attributes;

/// <summary>A dictionary that content files can contain, as two lists of the same length.</summary>
public class SerializableDictionary<TKey, TValue> : Dictionary<TKey, TValue>, IWireHooks where TKey : notnull
{
    [Wire] List<TKey> _keys = [];
    [Wire] List<TValue> _values = [];

    public virtual void OnBeforeSerialize()
    {
        _keys.Clear();
        _values.Clear();
        _keys.AddRange(Keys);
        _values.AddRange(Values);
    }

    public virtual void OnAfterDeserialize()
    {
        Clear();
        for (int i = 0; i < _keys.Count; i++) Add(_keys[i], _values[i]);
    }
}
