namespace Engine;

/// <summary>The behaviours that want one callback, in the order in which they were enabled. They may come and go while it runs.</summary>
sealed class CallbackList(Callback callback)
{
    readonly List<Behaviour?> _members = [];
    bool _holes;

    public void Add(Behaviour b)
    {
        if ((Callbacks.Of(b.GetType()) & callback) != 0) _members.Add(b);
    }

    public void Remove(Behaviour b)
    {
        int at = (Callbacks.Of(b.GetType()) & callback) == 0 ? -1 : _members.IndexOf(b);
        if (at < 0) return;
        _members[at] = null;
        _holes = true;
    }

    public void Call()
    {
        int count = _members.Count;
        for (int i = 0; i < count; i++)
        {
            if (_members[i] is { } b) Host.Guard(b, callback);
        }
        if (!_holes) return;
        _holes = false;
        _members.RemoveAll(static b => b == null);
    }
}
