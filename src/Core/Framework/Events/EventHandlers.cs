namespace Hollowmere;

/// <summary>
/// The handlers of one event type with the same order value. Changes during a delivery, or one nested in it, take effect afterwards: a
/// removed handler still receives the current event, and an added one only the next.
/// </summary>
sealed class EventHandlers(int order)
{
    readonly List<ITypeHandler> _handlers = [];
    readonly List<ITypeHandler> _additions = [];
    int _deliveries;
    bool _hasDisposables;

    public int Order => order;

    public void Add(ITypeHandler added)
    {
        if (_deliveries > 0) _additions.Add(added);
        else if (!_handlers.Contains(added)) _handlers.Add(added);
    }

    public void Remove(Delegate handler)
    {
        _additions.RemoveAll(added => added.CompareHandler(handler));
        int at = _handlers.FindIndex(existing => existing.CompareHandler(handler));
        if (at < 0) return;
        if (_deliveries == 0) _handlers.RemoveAt(at);
        else _handlers[at].IsDisposable = _hasDisposables = true;
    }

    public void Deliver<T>(T e) where T : IEvent
    {
        if (_handlers.Count == 0) return;
        _deliveries++;
        for (int next = 0; next < _handlers.Count;) next = DeliverFrom(next, e);
        if (--_deliveries == 0) MakeChanges();
    }

    /// <summary>
    /// Calls the handlers from an index on, up to the first that throws. Returns the index after it, so that the
    /// caller can go on with the others.
    /// </summary>
    int DeliverFrom<T>(int next, T e) where T : IEvent
    {
        try
        {
            while (next < _handlers.Count) Call(_handlers[next++], e);
        }
        catch (Exception exception)
        {
            Log.Error($"<b>Exception occurred while aggregating {_handlers[next - 1].EventType.FullName} event:</b>\n{exception}");
        }
        return next;
    }

    void Call<T>(ITypeHandler handler, T e) where T : IEvent
    {
        var typed = handler as HandlerProperties<T>;
        if (typed?.InvokeOnce ?? handler.InvokeOnce)
        {
            if (!handler.Spend()) return;
            _hasDisposables = true;
        }
        if (typed != null) typed.Handler(e);
        else handler.Invoke(e);
    }

    void MakeChanges()
    {
        if (_hasDisposables) _handlers.RemoveAll(static handler => handler.IsDisposable);
        _hasDisposables = false;
        if (_additions.Count == 0) return;
        foreach (var added in _additions) Add(added);
        _additions.Clear();
    }

    internal interface ITypeHandler
    {
        Type EventType { get; }
        bool IsDisposable { get; set; }
        bool InvokeOnce { get; }
        bool CompareHandler(Delegate handler);
        void Invoke(IEvent e);

        /// <summary>
        /// Marks a handler that may be called only once as used. Returns false if it already was, possibly by a
        /// delivery that has not ended yet.
        /// </summary>
        bool Spend();
    }

    /// <summary>Two instances are equal if their handlers are, so that no handler is registered twice.</summary>
    internal sealed class HandlerProperties<T>(EventHandler<T> handler, bool invokeOnce) : ITypeHandler where T : IEvent
    {
        bool _spent;

        public EventHandler<T> Handler => handler;
        public Type EventType { get; init; } = typeof(T);
        public bool IsDisposable { get; set; }
        public bool InvokeOnce => invokeOnce;

        public bool CompareHandler(Delegate other) => handler.Equals(other);
        public void Invoke(IEvent e) => handler((T)e);

        public bool Spend()
        {
            if (_spent) return false;
            return _spent = IsDisposable = true;
        }

        public override bool Equals(object? other) => other is HandlerProperties<T> properties && properties.Handler == handler;
        public override int GetHashCode() => handler.GetHashCode();
    }
}
