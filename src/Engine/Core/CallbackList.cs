namespace Engine;

/// <summary>
/// The behaviours that override one callback, in the order in which they were enabled. Behaviours may be enabled and disabled while it is
/// called. Each time, they get a new ticket, so that a disabled one needn't be searched here: entries with an old ticket are skipped and
/// removed.
/// </summary>
sealed class CallbackList(Callback callback)
{
    readonly List<(Behaviour Behaviour, long Ticket)> _members = [];

    public void Add(Behaviour b)
    {
        if ((b.OverriddenCallbacks & callback) != 0) _members.Add((b, b.Ticket));
    }

    /// <summary>Calls the behaviours that have started and were in the list when the call began.</summary>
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

    /// <summary>Removes the entries of behaviours that have been disabled.</summary>
    public void Sweep() => _members.RemoveAll(static entry => entry.Behaviour.Ticket != entry.Ticket);
}
