namespace Hollowmere.Ui;

/// <summary>
/// Gives cards only to the tabs near the window. At most one tab changes in a frame, so that opening and scrolling don't stutter.
/// </summary>
public sealed partial class ShopCategoryList
{
    /// <summary>
    /// The distances from the window's edges, as shares of its width, up to which a tab gets its cards, and from which on it gives them
    /// back.
    /// </summary>
    [Wire] float _nearShare = 0.5f, _farShare = 1;

    bool _isSettling;
    float _settledWindow;
    int _filledIn;                                                       // the frame in which a tab was last filled

    protected override void EveryFrame()
    {
        base.EveryFrame();
        KeepInSight();
        if ((_isSettling || _settledWindow != Window) && _filledIn != Clock.Frame) SettleNext();
    }

    /// <summary>
    /// Fills or empties one tab. Those in view and near it come first, then those whose width is unknown, since the row must know how long
    /// it is.
    /// </summary>
    void SettleNext()
    {
        var inOrder = _views.SkipWhile(view => view.Category.TabId != Category).Concat(_views);
        var next = inOrder.FirstOrDefault(view => !view.IsFilled && GetDistance(view) < _nearShare * Window)
            ?? inOrder.FirstOrDefault(static view => !view.IsMeasured);
        if (next != null) FillInPlace(next);
        else if (_views.Find(view => view.IsFilled && GetDistance(view) > _farShare * Window) is { } distant) distant.Rest();
        else (_isSettling, _settledWindow) = (false, Window);
    }

    /// <summary>Fills a tab. What the row was scrolled to stays in place until the player scrolls.</summary>
    void FillInPlace(ShopCategoryView view)
    {
        bool isLed = IsLed;
        Fill(view);
        if (isLed) Reveal(_revealed!, instant: true);
    }

    void Fill(ShopCategoryView view)
    {
        if (view is { IsFilled: true, IsMeasured: true }) return;
        view.Fill();
        _filledIn = Clock.Frame;
        Layout.Rebuild(_scrollRect.Content);
        RefreshAt(view.Changes);
        ShowArrows();
    }

    /// <summary>Returns the distance from the nearer edge of the window; 0 if a part of the tab is in view.</summary>
    float GetDistance(ShopCategoryView view)
    {
        float left = LeftOf(view) - Offset;
        return MathF.Max(0, MathF.Max(left - Window, -left - view.Object.Rect!.Size.X));
    }
}
