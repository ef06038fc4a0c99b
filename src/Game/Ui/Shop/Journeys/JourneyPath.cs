namespace Hollowmere.Ui;

/// <summary>The stops of a journey along a track, the prize beside them, and the train below the stop that comes next.</summary>
public sealed class JourneyPath : OrvelKestraBehavior<PresentationContext>
{
    readonly List<SpecialOfferPackView> _stops = [];

    [Wire] ScrollView _scrollRect = null!;
    [Wire] SpecialOfferPackView _stopPrefab = null!, _prizeView = null!;
    [Wire] UiRect _train = null!;

    /// <summary>The marking behind the next stop, which moves there with the train.</summary>
    [Wire] UiRect _next = null!;
    [Wire] Text _finalPackText = null!;
    [Wire] ProgressBarFillAmountComponent _progress = null!;
    [Wire] Button _trainButton = null!;

    /// <summary>Shown at the side where the train is while it is out of view; a click scrolls to it.</summary>
    [Wire] Button _markerBack = null!, _markerAhead = null!;
    [Wire] float _travelTime = 1, _scrollTime = 0.4f, _wayTime = 2;

    SpecialOfferData? _offer;
    Tween? _pathAnimation, _scrolling;

    float TrainAt { get => _train.AnchoredPosition.X; set => _train.AnchoredPosition = _train.AnchoredPosition with { X = value }; }
    float Window => _scrollRect.Viewport.Size.X;
    float Hidden => Math.Max(0, _scrollRect.Content.Size.X - Window);

    /// <summary>Shows a journey. If it is the same as before, the train drives on from where it stood.</summary>
    public void Init(SpecialOfferData offer)
    {
        bool isSame = offer == _offer;
        if (!isSame) Build(offer);
        int bought = offer.Packs.Count(static pack => pack.PurchaseCount > 0);
        _progress.SetProgress(bought, offer.Packs.Count);
        if (_stops.Count > 0) DriveTo(_stops[Math.Min(bought, _stops.Count - 1)].Object.Rect!, bought >= _stops.Count, instant: !isSame);
    }

    /// <summary>Shows the whole way: scrolls from the last stop back to the train.</summary>
    public void ShowWay()
    {
        _scrollRect.HorizontalPosition = 1;
        ScrollToTrain(_wayTime);
    }

    public void Clear()
    {
        Context.Pool.Return(_stops, _stopPrefab);
        _stops.Clear();
        _prizeView.OnReturnToPool();
        _offer = null;
    }

    protected override void WhenCreated()
    {
        _markerBack.SetOnClickListener(() => ScrollToTrain(_scrollTime));
        _markerAhead.SetOnClickListener(() => ScrollToTrain(_scrollTime));
    }

    protected override void EveryFrame()
    {
        float train = TrainAt - Hidden * _scrollRect.HorizontalPosition;
        _markerBack.SetActive(_offer != null && train < 0);
        _markerAhead.SetActive(_offer != null && train > Window);
        if (_scrollRect.Dragging) _scrolling?.Kill();
    }

    void Build(SpecialOfferData offer)
    {
        Clear();
        _offer = offer;
        foreach (var pack in offer.Packs.SkipLast(1))
        {
            _stops.Add(Context.Pool.Retrieve(_stopPrefab, _scrollRect.Content)!);
            _stops[^1].Init(offer, pack);
        }
        _prizeView.Init(offer, offer.Packs[^1]);
        var train = offer.Packs[^1].Definition.Reward.FindTrain(Context);
        _finalPackText.Value = train == null ? "shop.journey_prize".Translate() : $"{"GUI025".Translate()} {train.NameLocaKey.Translate()}";
        _trainButton.SetActive(train != null);
        _trainButton.SetOnClickListener(() => Context.ScreenNavigator.NavigateToTrainView(train!, null));
        _next.SiblingIndex = 0;
        _train.SiblingIndex = _scrollRect.Content.Count - 1;             // in front of the posts
        Layout.Rebuild(_scrollRect.Content);
    }

    void DriveTo(UiRect stop, bool isPast, bool instant)
    {
        float at = stop.LocalPosition.X + (isPast ? stop.Rect.Max.X : stop.Rect.Center.X) - _scrollRect.Content.Rect.X;
        _pathAnimation?.Kill();
        _next.SetActive(!isPast);
        if (instant) Place(at);
        else _pathAnimation = Tween.Value(TrainAt, at, _travelTime, Place).Ease(Ease.SineInOut).On(this);
    }

    /// <summary>Moves the train, and scrolls with it.</summary>
    void Place(float at)
    {
        TrainAt = at;
        _next.AnchoredPosition = _next.AnchoredPosition with { X = at };
        _scrolling?.Kill();
        _scrollRect.HorizontalPosition = PositionFor(at);
    }

    /// <summary>
    /// Returns the scroll position with this place of the track in the middle of the window, as far as the track goes on.
    /// </summary>
    float PositionFor(float at) => Hidden > 0 ? Math.Clamp((at - Window / 2) / Hidden, 0, 1) : 0;

    void ScrollToTrain(float time)
    {
        _scrollRect.Velocity = Vector2.Zero;
        _scrolling?.Kill();
        _scrolling = Tween.Value(
                _scrollRect.HorizontalPosition, PositionFor(TrainAt), time, at => _scrollRect.HorizontalPosition = at)
            .Ease(Ease.SineInOut).On(this);
    }
}
