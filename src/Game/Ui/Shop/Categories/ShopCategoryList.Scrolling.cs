namespace Hollowmere.Ui;

/// <summary>Scrolls to the tab whose button is clicked, and selects the button of the tab to which the player scrolls.</summary>
public sealed partial class ShopCategoryList
{
    /// <summary>
    /// How far the row may be from where it was sent and still count as being there. It rests on whole pixels, which are larger while the
    /// popup still grows in a small window.
    /// </summary>
    const float PositionTolerance = 4;

    /// <summary>
    /// A card at the edge is hidden until more than this width of it is in view, and fully visible from twice as much on.
    /// </summary>
    const float Strip = 60;

    [Wire] Button _previousButton = null!, _nextButton = null!;

    /// <summary>The fades at the edges behind which the row goes on.</summary>
    [Wire] CanvasGroup _previousFade = null!, _nextFade = null!;
    [Wire] float _scrollTime = 0.35f;

    /// <summary>The share of the row's window by which an arrow moves it.</summary>
    [Wire] float _pageShare = 0.75f;

    Tween? _scrolling;

    /// <summary>Returns what the row was scrolled to. It is called again each time, as cards come and go.</summary>
    Func<Component>? _revealed;

    /// <summary>
    /// The position to which the row was last sent. There the clicked button stays selected, whichever tab lies in the middle.
    /// </summary>
    float _sentTo;

    /// <summary>The widths of the window and of the row when it was last sent somewhere.</summary>
    (float Window, float Row) _sentIn;

    /// <summary>Whether the row still shows what it was sent to.</summary>
    bool IsLed => _revealed != null && _scrolling is not { Playing: true };

    (float Window, float Row) Sizes => (Window, _scrollRect.Content.Size.X);

    float Window => _scrollRect.Viewport.Size.X;
    float Hidden => MathF.Max(0, _scrollRect.Content.Size.X - Window);
    float Offset
    {
        get => _scrollRect.HorizontalPosition * Hidden;
        set => _scrollRect.HorizontalPosition = Hidden > 0 ? value / Hidden : 0;
    }

    public void SelectCategory(int category, bool instant)
    {
        if (Find(category) is not { } view) return;
        Fill(view);
        Mark(category);
        Reveal(() => view, instant);
    }

    public void ScrollToSpecialOffer(int offerId)
    {
        if (Context.GetModel<IShopModel>().GetSpecialOfferById(offerId) is not { } offer) return;
        var view = _views.Find(one => offer.IsGeneral()
            ? one.Category.TabId == ShopCategory.SpecialOffer
            : SpecialOfferPlacement.GetPlacement(one.Category) is not "" and var placement && placement == offer.Definition.Placement);
        if (view == null) return;
        Fill(view);
        Mark(view.Category.TabId);
        Reveal(() => view.GetOffer(offerId) ?? view, instant: true);
    }

    /// <summary>Scrolls to the left edge of a tab or card, from whichever side the player comes.</summary>
    void Reveal(Func<Component> find, bool instant)
    {
        _revealed = find;
        ScrollTo(StartOf(find()), instant);
    }

    /// <summary>Returns the nearest position at which no card is cut off on the left.</summary>
    float FindStart(float offset) => _views.SelectMany(static view => view.Parts.Prepend(view)).Select(StartOf)
        .MinBy(start => MathF.Abs(start - offset));

    /// <summary>
    /// Returns the position that shows a part from its left edge on, with half of the gap before it, so that its neighbour stays hidden.
    /// </summary>
    float StartOf(Component part) => LeftOf(part) - _scrollRect.Content.Get<Row>()!.Gap / 2;

    /// <summary>
    /// Scrolls back to what the row was sent to if the sizes have changed, since a row that is still being laid out moves by itself.
    /// Returns whether it did.
    /// </summary>
    bool KeepInSight()
    {
        if (!IsLed || Sizes == _sentIn) return false;
        Reveal(_revealed!, instant: true);
        return true;
    }

    void Turn(int direction)
    {
        _revealed = null;
        ScrollTo(FindStart(Offset + direction * Window * _pageShare), instant: false);
        MarkAt(_sentTo);
    }

    void ScrollTo(float offset, bool instant)
    {
        _scrolling?.Kill();
        (_sentTo, _sentIn) = (Math.Clamp(offset, 0, Hidden), Sizes);
        if (instant) Offset = _sentTo;
        else _scrolling = Tween.Value(Offset, _sentTo, _scrollTime, value => Offset = value).Ease(Ease.QuadOut).On(this);
        ShowArrows();
    }

    void OnScroll(Vector2 position)
    {
        _isSettling = true;
        ShowArrows();
        if (_scrolling is { Playing: true } || MathF.Abs(Offset - _sentTo) <= PositionTolerance || KeepInSight()) return;
        _revealed = null;
        MarkAt(Offset);
    }

    /// <summary>
    /// Selects the button of the tab at a certain point of the window. That point moves from the window's left edge to its right one as the
    /// row is scrolled, so that every tab has its turn.
    /// </summary>
    void MarkAt(float offset)
    {
        if (_views.Count == 0) return;
        float point = offset + Window * (Hidden > 0 ? offset / Hidden : 0);
        int index = 0;
        while (index + 1 < _views.Count && LeftOf(_views[index + 1]) <= point) index++;
        Mark(_views[index].Category.TabId);
    }

    void ShowArrows()
    {
        _previousFade.FollowHidden(Offset, _previousButton);
        _nextFade.FollowHidden(Hidden - Offset, _nextButton);
        foreach (var part in _views.SelectMany(static view => view.Parts)) HideStrip(part);
    }

    /// <summary>Hides a card of which only a strip is in view, since nobody could tell what it is, and lets it take no clicks.</summary>
    void HideStrip(Component part)
    {
        float left = LeftOf(part) - Offset, seen = MathF.Min(left + part.Object.Rect!.Size.X, Window) - MathF.Max(left, 0);
        var group = part.GetOrAddComponent<CanvasGroup>();
        (group.Alpha, group.BlocksPointer) = (Math.Clamp(seen / Strip - 1, 0, 1), seen > Strip);
    }

    float LeftOf(Component one)
    {
        var (rect, content) = (one.Object.Rect!, _scrollRect.Content);
        return content.ToLocal(rect.ToWorld(new(rect.Rect.X, 0, 0))).X - content.Rect.X;
    }
}
