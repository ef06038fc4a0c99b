namespace Hollowmere.Ui;

/// <summary>
/// The way of a journey through the valley: stops beside a winding track, the train at the one that comes next, and the prize at the end.
/// Clouds cover the edge behind which the prize is.
/// </summary>
public sealed class JourneyPath : OrvelKestraBehavior<PresentationContext>
{
    readonly List<SpecialOfferPackView> _stops = [];

    [Wire] ScrollView _scrollRect = null!;

    /// <summary>The track, with a segment from each stop to the next and from the last one to the prize.</summary>
    [Wire] BezierCurve _trainPath = null!;
    [Wire] UiRect _stopsParent = null!;
    [Wire] SpecialOfferPackView _stopPrefab = null!, _prizeView = null!;
    [Wire] UiRect _train = null!;

    /// <summary>The marking behind the next stop, which moves there with the train.</summary>
    [Wire, Plays("Pulse")] MotionGraph _next = null!;
    [Wire] Text _finalPackText = null!;
    [Wire] Image _finalPackImage = null!;
    [Wire] SeparatorSlider _progress = null!;
    [Wire] Button _trainButton = null!, _finalOfferScrollButton = null!;

    /// <summary>
    /// While the train is out of view, one of these buttons is shown at the side where the train is. A click scrolls to the train.
    /// </summary>
    [Wire] Button _markerBack = null!, _markerAhead = null!;
    [Wire, Plays("ShowInstant HideInstant Show Hide")] MotionGraph _cloudsRivu = null!;
    [Wire] float _travelTime = 1, _scrollTime = 0.4f, _wayTime = 2;

    SpecialOfferData? _offer;
    Tween? _pathAnimation, _scrolling;
    bool _cloudsShown;

    /// <summary>Where the train is: 0 at the first stop, 1 at the second.</summary>
    float _trainAt;

    /// <summary>The number of stops before the prize.</summary>
    int StopCount => _offer!.Packs.Count - 1;

    float Window => _scrollRect.Viewport.Size.X;
    float Hidden => Math.Max(0, _scrollRect.Content.Size.X - Window);

    /// <summary>The distance of the prize's card from the right edge of the window; above 0, it is out of view.</summary>
    float PrizeIsHidden => Hidden * (1 - _scrollRect.HorizontalPosition) - _prizeView.Object.Rect!.Size.X / 2;

    /// <summary>Shows a journey. If it is the same as before, the train drives on from where it stood.</summary>
    public void Init(SpecialOfferData offer)
    {
        bool isSame = offer == _offer;
        if (!isSame) Build(offer);
        UpdateProgress(instant: !isSame);
        if (!isSame) ShowClouds(PrizeIsHidden > 0, "ShowInstant", "HideInstant");
    }

    /// <summary>Shows the whole way: scrolls from the prize back to the train, and points at the next stop.</summary>
    public void ShowWay()
    {
        _scrollRect.HorizontalPosition = 1;
        ShowClouds(false, "ShowInstant", "HideInstant");
        ScrollToCurrent(_wayTime).Done(() => _next.Send("Pulse"));
    }

    public void Clear()
    {
        _pathAnimation?.Kill();
        Context.Pool.Return(_stops, _stopPrefab);
        _stops.Clear();
        _prizeView.OnReturnToPool();
        _offer = null;
    }

    protected override void WhenCreated()
    {
        _markerBack.SetOnClickListener(() => ScrollToCurrent(_scrollTime));
        _markerAhead.SetOnClickListener(() => ScrollToCurrent(_scrollTime));
        _finalOfferScrollButton.SetOnClickListener(() => ScrollTo(1, _scrollTime));
    }

    protected override void EveryFrame()
    {
        if (_scrollRect.Dragging) _scrolling?.Kill();
        if (_offer == null) return;
        UpdateMarker();
        if (PrizeIsHidden > 0 != _cloudsShown) ShowClouds(!_cloudsShown, "Show", "Hide");
    }

    void UpdateMarker()
    {
        float train = _train.AnchoredPosition.X - Hidden * _scrollRect.HorizontalPosition;
        _markerBack.SetActive(train < 0);
        _markerAhead.SetActive(train > Window);
    }

    void ShowClouds(bool isShown, string show, string hide)
    {
        _cloudsShown = isShown;
        _cloudsRivu.StopAndSendEvent(isShown ? show : hide);
    }

    void Build(SpecialOfferData offer)
    {
        Clear();
        _offer = offer;
        Layout.Rebuild(_scrollRect.Content);
        foreach (var (i, pack) in offer.Packs.Take(StopCount).Index())
        {
            _stops.Add(Context.Pool.Retrieve(_stopPrefab, _stopsParent)!);
            _stops[^1].Init(offer, pack);
            _stops[^1].Transform.Position = PlaceAt(i);
        }
        var prize = offer.Packs[^1];
        _prizeView.Init(offer, prize);
        var train = prize.Definition.Reward.FindTrain(Context);
        _finalPackText.Value = train == null ? "shop.journey_prize".Translate() : $"{"GUI025".Translate()} {train.NameLocaKey.Translate()}";
        Context.Assets.LoadSprite(_finalPackImage, prize.Definition.UiOfferImage);
        _trainButton.SetActive(train != null);
        _trainButton.SetOnClickListener(() => Context.ScreenNavigator.NavigateToTrainView(train!, null));
        _progress.Init(offer.Packs.Count);
    }

    /// <summary>
    /// Returns the position of a stop on the track, or of a point between two stops. The stops divide the whole track evenly, so those of a
    /// short journey are farther apart.
    /// </summary>
    Vector3 PlaceAt(float stop)
    {
        float at = Math.Clamp(stop / StopCount, 0, 1) * _trainPath.SegmentCount;
        int segment = Math.Min((int)at, _trainPath.SegmentCount - 1);
        return _trainPath.Evaluate(segment, at - segment);
    }

    void UpdateProgress(bool instant)
    {
        int bought = _offer!.Packs.Count(static pack => pack.PurchaseCount > 0);
        _progress.Set(bought);
        _pathAnimation?.Kill();
        _next.SetActive(bought < StopCount);
        float to = Math.Min(bought, StopCount);
        if (instant) PlaceTrain(to);
        else _pathAnimation = Tween.Value(_trainAt, to, _travelTime, PlaceTrain).Ease(Ease.SineInOut).On(this);
    }

    /// <summary>Moves the train, and scrolls with it.</summary>
    void PlaceTrain(float stop)
    {
        _trainAt = stop;
        _train.Position = _next.Transform.Position = PlaceAt(stop);
        var way = PlaceAt(stop + 0.1f) - PlaceAt(stop - 0.1f);
        _train.LocalRotation = Quaternion.CreateFromAxisAngle(Vector3.UnitZ, MathF.Atan2(way.Y, way.X));
        _scrolling?.Kill();
        _scrollRect.HorizontalPosition = CurrentPosition;
    }

    /// <summary>The scroll position with the train in the middle of the window, as far as the track goes on.</summary>
    float CurrentPosition => Hidden > 0 ? Math.Clamp((_train.AnchoredPosition.X - Window / 2) / Hidden, 0, 1) : 0;

    Tween ScrollToCurrent(float time) => ScrollTo(CurrentPosition, time);

    Tween ScrollTo(float position, float time)
    {
        _scrollRect.Velocity = Vector2.Zero;
        _scrolling?.Kill();
        return _scrolling = Tween.Value(_scrollRect.HorizontalPosition, position, time, at => _scrollRect.HorizontalPosition = at)
            .Ease(Ease.SineInOut).On(this);
    }
}
