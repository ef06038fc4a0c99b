namespace Hollowmere.Ui;

/// <summary>A pooled card of the shop: draws what it was given, and draws it again whenever that may have changed.</summary>
public abstract class ShopView : RefreshingView, IPoolable
{
    bool _isBound;
    DateTime _nextChange = DateTime.MaxValue;
    int _left;
    CrossFader? _before;

    public virtual void OnRetrieveFromPool() { }
    public virtual void OnReturnToPool() => _isBound = false;

    protected abstract void Draw();

    /// <summary>Draws the card. To be called when all that it shows has been set.</summary>
    protected void Bind()
    {
        (_isBound, _left) = (true, int.MinValue);
        Refresh();
    }

    protected sealed override void Refresh()
    {
        _nextChange = DateTime.MaxValue;
        if (_isBound) Draw();
    }

    /// <summary>
    /// Tells the card how many are left. To be called before anything is drawn: if the number has dropped, the old look fades out in front
    /// of the new one.
    /// </summary>
    protected void CountLeft(int left)
    {
        if (left < _left) (_before ??= CrossFader.In(Transform)).Take(this.GetOrAddComponent<CanvasGroup>());
        _left = left;
    }

    /// <summary>Draws the card again at the first of these server times that is still to come.</summary>
    protected void RefreshAt(params IEnumerable<DateTime> times) =>
        _nextChange = times.Where(time => time > Context.ServerTime).Append(_nextChange).Min();

    protected override void EveryFrame()
    {
        if (Context.ServerTime > _nextChange) Change();
    }
}
