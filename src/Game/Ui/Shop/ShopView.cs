using Corvane.Common.Utils;
using Hollowmere.Models;

namespace Hollowmere.Ui;

/// <summary>A pooled card of the shop: draws what it was given, and draws it again whenever that may have changed.</summary>
public abstract class ShopView : RefreshingView, IPoolable
{
    /// <summary>Seconds by which a card is late, so that the moment has surely passed.</summary>
    const double Patience = 0.1;

    bool _isBound;

    public virtual void OnRetrieveFromPool() { }

    public virtual void OnReturnToPool()
    {
        _isBound = false;
        Unschedule(Refresh);
    }

    protected abstract void Draw();

    /// <summary>To be called when it has what it shows.</summary>
    protected void Bind()
    {
        _isBound = true;
        Draw();
    }

    protected sealed override void Refresh()
    {
        if (_isBound) Draw();
    }

    /// <summary>At the first of these times of the server that is still to come.</summary>
    protected void RefreshAt(params IEnumerable<DateTime> times)
    {
        var now = Context.ServerTime;
        var next = times.Where(time => time > now).DefaultIfEmpty(DateTime.MaxValue).Min();
        if (!next.IsNever()) ScheduleOnce(Refresh, (next - now).TotalSeconds + Patience);
    }
}
