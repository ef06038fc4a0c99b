namespace Engine;

/// <summary>
/// The behaviours that want one callback, in the order in which they were enabled. They may come and go while it runs. Each
/// enabling has a ticket of its own, so that leaving costs nothing: an entry whose ticket is old is passed over and dropped.
/// </summary>
sealed class CallbackList(Callback callback)
{
    readonly List<(Behaviour Behaviour, long Ticket)> _members = [];

    public void Add(Behaviour b)
    {
        if ((b.OverriddenCallbacks & callback) != 0) _members.Add((b, b.Ticket));
    }

    /// <summary>Calls those that have started and were there when the call began.</summary>
    public void Call()
    {
        int count = _members.Count;
        bool stale = false;
        for (int i = 0; i < count; i++)
        {
            var (b, ticket) = _members[i];
            if (b.Ticket != ticket) stale = true;
            else if (b.Started) Host.Invoke(b, callback);
        }
        if (stale) Sweep();
    }

    /// <summary>Drops those that have left.</summary>
    public void Sweep() => _members.RemoveAll(static entry => entry.Behaviour.Ticket != entry.Ticket);
}
