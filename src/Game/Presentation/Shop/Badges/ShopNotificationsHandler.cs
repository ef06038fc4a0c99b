namespace Hollowmere.Presentation;

/// <summary>Knows which offers of one kind are worth a badge, and has the badges updated whenever that may have changed.</summary>
public abstract class ShopNotificationsHandler : IDisposable
{
    readonly Cleanup _cleanup = new();

    HashSet<string> _free = [];

    /// <summary>When the first of the checked offers appears or expires by itself.</summary>
    DateTime _nextChange = DateTime.MaxValue;

    protected PresentationContext Context { get; private set; } = null!;

    /// <summary>Makes the offer of a badge count as new again.</summary>
    protected Action<string> RemoveSeenKey { get; private set; } = null!;

    protected ShopNotificationPresenter Notifications => Context.ShopNotifications;
    protected int Level => Context.GetModel<IPlayerModel>().Level;

    public void Init(PresentationContext context, Action<string> removeSeenKey)
    {
        (Context, RemoveSeenKey) = (context, removeSeenKey);
        UpdateOn<PlayerEvents.OnPlayerLeveledUp>();
        OnInit();
        _cleanup.Schedule(Context, WatchTime, 1, 1);
        UpdateOnNextTick();
    }

    public void Dispose()
    {
        OnDispose();
        _cleanup.End();
        GC.SuppressFinalize(this);
    }

    /// <summary>Whether a badge belongs to something free, and so stays even if the player has seen it.</summary>
    public bool IsFree(string badge) => _free.Contains(badge);

    protected virtual void OnInit() { }
    protected virtual void OnDispose() { }

    /// <summary>Updates the badges of this kind.</summary>
    protected abstract void Recalculate();

    /// <summary>Sets which offers of a shop are free.</summary>
    protected void SetFree(IEnumerable<(ShopId Shop, int Offer)> offers)
    {
        _free = [.. offers.Select(static one => ShopNotification.EncodeOfferNotificationId(one.Shop, one.Offer))];
        foreach (string badge in _free) RemoveSeenKey(badge);
    }

    /// <summary>Updates the badges on the tick after an event; several events are followed by one update.</summary>
    protected void UpdateOn<TEvent>(Predicate<TEvent>? when = null) where TEvent : IEvent =>
        RegisterEvent<TEvent>(e => { if (when?.Invoke(e) != false) UpdateOnNextTick(); });

    protected void RegisterEvent<TEvent>(EventHandler<TEvent> handler) where TEvent : IEvent => _cleanup.Register(Context, handler);

    /// <summary>Whether a time has come. If not, the badges are updated at that time.</summary>
    protected bool HasCome(DateTime time)
    {
        if (time <= Context.ServerTime) return true;
        if (time < _nextChange) _nextChange = time;
        return false;
    }

    /// <summary>Whether the offer has a pack that can be taken now and costs nothing.</summary>
    protected bool HasGift(SpecialOfferData offer) => offer.Packs.Any(pack => HasCome(Context.Shop.GetFreeFrom(offer, pack)));

    void UpdateOnNextTick() => _cleanup.Schedule(Context, Update, 0, 0);

    void Update()
    {
        if (Level >= ShopNotificationPresenter.MinLevelForNotifications) Recalculate();
    }

    void WatchTime()
    {
        if (Context.ServerTime < _nextChange) return;
        _nextChange = DateTime.MaxValue;
        Update();
    }
}
