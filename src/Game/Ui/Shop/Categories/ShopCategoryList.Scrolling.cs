namespace Hollowmere.Ui;

/// <summary>Scrolls to the tab whose button is clicked, and selects the button of the tab to which the player scrolls.</summary>
public sealed partial class ShopCategoryList
{
    /// <summary>
    /// The row may be this far from the position to which it was scrolled, and still count as being there. It stops at whole pixels, which
    /// are larger than a unit while the popup is still growing in a small window.
    /// </summary>
    const float PositionTolerance = 4;

    /// <summary>
    /// A card at the edge is hidden until more than this width of it is in view, and fully visible from twice as much on.
    /// </summary>
    const float Strip = 60;

    [Wire] ScrollView _scrollRect = null!;
    [Wire] Button _previousButton = null!, _nextButton = null!;

    /// <summary>The fades at the edges behind which the row goes on.</summary>
    [Wire] CanvasGroup _previousFade = null!, _nextFade = null!;
    [Wire] float _scrollTime = 0.35f;

    /// <summary>The share of the row's window by which an arrow moves it.</summary>
    [Wire] float _pageShare = 0.75f;

    Tween? _scrolling;

    /// <summary>Returns the position of what the player is looking at. It is called again each time, as offers come and go.</summary>
    Func<float>? _revealed;

    /// <summary>
    /// The position to which the row was last scrolled. As long as the row is there, the clicked button stays selected, whichever tab lies
    /// in the middle.
    /// </summary>
    float _sentTo;

    /// <summary>The widths of the window and of the row when it was last sent somewhere.</summary>
    (float Window, float Row) _sentIn;

    (float Window, float Row) Sizes => (Window, Length);

    float Window => _list.ViewportSize.X;
    float Hidden => MathF.Max(0, Length - Window);
    float Offset
    {
        get => _scrollRect.HorizontalPosition * Hidden;
        set => _scrollRect.HorizontalPosition = Hidden > 0 ? value / Hidden : 0;
    }

    public void SelectCategory(int category, bool instant)
    {
        if (Find(category).IsInvalid) return;
        Mark(category);
        Reveal(() => StartOf(category), instant);
    }

    public void ScrollToSpecialOffer(int offerId)
    {
        if (Context.GetModel<IShopModel>().GetSpecialOfferById(offerId) is not { } offer) return;
        var tab = _list.FirstOrDefault(one => offer.IsGeneral()
            ? one.Category.TabId == ShopCategory.SpecialOffer
            : SpecialOfferPlacement.GetPlacement(one.Category) is not "" and var placement && placement == offer.Definition.Placement);
        if (tab.IsValid) ScrollToOffer(tab.Category.TabId, offerId);
    }

    /// <summary>
    /// Scrolls to an offer of a tab. The row first scrolls to the tab, since that has no cards until it is near the window.
    /// </summary>
    public void ScrollToOffer(int category, int offerId)
    {
        if (Find(category).IsInvalid) return;
        SelectCategory(category, instant: true);
        Reveal(() => StartOf(category) + (FindView(category) is { } view && view.GetOffer(offerId) is { } card ? LeftIn(view, card) : 0),
            instant: true);
    }

    /// <summary>Returns where a part of a tab begins, from the left edge of the tab.</summary>
    static float LeftIn(ShopCategoryView view, Component part)
    {
        var (own, rect) = (view.Object.Rect!, part.Object.Rect!);
        return own.ToLocal(rect.ToWorld(new(rect.Rect.X, 0, 0))).X - own.Rect.X;
    }

    void Reveal(Func<float> find, bool instant)
    {
        _revealed = find;
        ScrollTo(find(), instant);
    }

    /// <summary>
    /// Returns the position that shows a tab from its left edge on, with half of the gap before it, so that its neighbour stays hidden.
    /// </summary>
    float StartOf(int category) => _list.TryGetElementRect(Find(category), out var place, useMargins: false) ? place.X - Margin : _sentTo;

    float Margin => _list.Spacing / 2;

    /// <summary>Returns the nearest position at which no card is cut off on the left.</summary>
    float FindStart(float offset) => _list.SelectMany(tab => FindView(tab.Category.TabId) is { } view
            ? view.Parts.Select(part => StartOf(tab.Category.TabId) + LeftIn(view, part)).Prepend(StartOf(tab.Category.TabId))
            : [StartOf(tab.Category.TabId)])
        .DefaultIfEmpty().MinBy(start => MathF.Abs(start - offset));

    /// <summary>
    /// Scrolls back to what the player was looking at if that has moved, because sizes have changed or cards were added. Returns whether
    /// the row was scrolled.
    /// </summary>
    bool KeepInSight()
    {
        if (_revealed == null || _scrolling is { Playing: true }) return false;
        float place = Math.Clamp(_revealed(), 0, Hidden);
        if (Sizes == _sentIn && MathF.Abs(place - _sentTo) < 1) return false;
        ScrollTo(place, instant: true);
        return true;
    }

    void Turn(int direction)
    {
        Reveal(Hold(FindStart(Offset + direction * Window * _pageShare)), instant: false);
        MarkAt(_sentTo);
    }

    /// <summary>Returns a function that finds the position again, even if the tab at this position has moved.</summary>
    Func<float> Hold(float offset)
    {
        int category = _list.LastOrDefault(tab => StartOf(tab.Category.TabId) <= offset, _list[0]).Category.TabId;
        float into = offset - StartOf(category);
        return () => StartOf(category) + into;
    }

    void ScrollTo(float offset, bool instant)
    {
        _scrolling?.Kill();
        (_sentTo, _sentIn) = (Math.Clamp(offset, 0, Hidden), Sizes);
        if (instant) Offset = _sentTo;
        else _scrolling = Tween.Value(Offset, _sentTo, _scrollTime, value => Offset = value).Ease(Ease.QuadOut).On(this);
    }

    void OnScroll(Vector2 position)
    {
        if (_list.Count == 0 || _scrolling is { Playing: true } || MathF.Abs(Offset - _sentTo) <= PositionTolerance || KeepInSight()) return;
        StayHere();
    }

    /// <summary>Keeps the current position, and selects the button of the tab that is shown there.</summary>
    void StayHere()
    {
        (_revealed, _sentTo) = (Hold(Offset), Offset);
        MarkAt(Offset);
    }

    /// <summary>
    /// Selects the button of the tab at a certain point of the window. That point moves from the window's left edge to its right one as the
    /// row is scrolled, so that every tab has its turn.
    /// </summary>
    void MarkAt(float offset)
    {
        if (_list.Count == 0) return;
        float point = offset + Window * (Hidden > 0 ? offset / Hidden : 0);
        Mark(_list.LastOrDefault(tab => StartOf(tab.Category.TabId) + Margin <= point, _list[0]).Category.TabId);
    }

    void ShowArrows()
    {
        _previousFade.FollowHidden(Offset, _previousButton);
        _nextFade.FollowHidden(Hidden - Offset, _nextButton);
        foreach (var tab in _list.VisibleElements)
        {
            if (FindView(tab.Category.TabId) is not { } view) continue;
            float left = StartOf(tab.Category.TabId) + Margin - Offset;
            bool isSeen = false;
            foreach (var part in view.Parts) isSeen |= HideStrip(part, left + LeftIn(view, part));
            if (isSeen && _scrolling is not { Playing: true }) view.See();
        }
    }

    /// <summary>
    /// Hides a card of which only a strip is in view, since nobody could tell what it is, and lets it take no clicks. Returns whether the
    /// card can be seen.
    /// </summary>
    bool HideStrip(Component part, float left)
    {
        float seen = MathF.Min(left + part.Object.Rect!.Size.X, Window) - MathF.Max(left, 0);
        var group = part.GetOrAddComponent<CanvasGroup>();
        (group.Alpha, group.BlocksPointer) = (Math.Clamp(seen / Strip - 1, 0, 1), seen > Strip);
        return group.BlocksPointer;
    }
}
