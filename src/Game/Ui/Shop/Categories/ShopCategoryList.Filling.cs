namespace Hollowmere.Ui;

/// <summary>Which tabs hold their cards. One tab changes in a frame, so that neither opening nor scrolling halts.</summary>
public sealed partial class ShopCategoryList
{
    /// <summary>Shares of the window beyond its edges: so near a tab gets its cards, and so far away it gives them back.</summary>
    [Wire] float _nearShare = 0.5f, _farShare = 1;

    bool _isSettling;
    float _settledWindow;
    int _filledIn;                                                       // a frame

    protected override void EveryFrame()
    {
        base.EveryFrame();
        KeepInSight();
        if ((_isSettling || _settledWindow != Window) && _filledIn != Clock.Frame) SettleNext();
    }

    /// <summary>What the player sees comes first, then what follows it: the row must know how long it is.</summary>
    void SettleNext()
    {
        var inOrder = _views.SkipWhile(view => view.Category.TabId != Category).Concat(_views);
        var next = inOrder.FirstOrDefault(view => !view.IsFilled && GetDistance(view) < _nearShare * Window)
            ?? inOrder.FirstOrDefault(static view => !view.IsMeasured);
        if (next != null) FillInPlace(next);
        else if (_views.Find(view => view.IsFilled && GetDistance(view) > _farShare * Window) is { } distant) distant.Rest();
        else (_isSettling, _settledWindow) = (false, Window);
    }

    /// <summary>Until the player scrolls, what he was led to stays where it is.</summary>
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

    /// <summary>From the nearer edge of the window; 0 when a part of it is in sight.</summary>
    float GetDistance(ShopCategoryView view)
    {
        float left = LeftOf(view) - Offset;
        return MathF.Max(0, MathF.Max(left - Window, -left - view.Object.Rect!.Size.X));
    }
}
