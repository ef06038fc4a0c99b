namespace Hollowmere.World;

/// <summary>
/// People with a gift walk over the platforms. Who taps one gets it, and a train that does not stop here rushes by with a whistle.
/// </summary>
public sealed class WhistleManagerBehaviour : OrvelKestraBehavior<PresentationContext>
{
    const double MinIntervalBetweenSpawns = 3, MaxIntervalBetweenSpawns = 8;
    const float MinSpeedMultiplier = 3, MaxSpeedMultiplier = 4;
    const int CargoAmount = 1000;

    readonly record struct Passenger(WhistleData Whistle, AnimatedDispatcherFigureBehaviour Figure, WhistleMarker? Marker, Transform Spot);

    readonly Dictionary<int, Passenger> _passengers = [];

    [Wire] int _category = 1;
    [Wire] AnimatedDispatcherFigureBehaviour _figurePrefab = null!;
    [Wire] List<Transform> _spots = [];

    /// <summary>Ways through the station.</summary>
    [Wire] List<ConvoyAssignment> _routes = [];

    [Wire] ConvoyInstancesManager _instancesManager = null!;

    DateTime _nextSpawnFrom;

    protected override void WhenCreated() => RegisterEvent<WhistleEvents.OnWhistleRemoved>(OnWhistleRemoved);

    protected override void EveryFrame()
    {
        if (!UpdateState.LowPriorityPrimeUpdate || Context.ServerTime < _nextSpawnFrom || _passengers.Count == _spots.Count) return;
        using var loan = ListPool<WhistleData>.Get(out var whistles);
        Context.GetModel<IWhistleModel>().Get(whistles, null);
        foreach (var whistle in whistles)
        {
            if (whistle.Category != _category || !whistle.IsCollectable(Context.ServerTime) || _passengers.ContainsKey(whistle.Position))
                continue;
            Show(whistle);
            return;
        }
    }

    void Show(WhistleData whistle)
    {
        var free = _spots.FindAll(spot => _passengers.Values.All(passenger => passenger.Spot != spot));
        var spot = free[Rng.Range(0, free.Count)];
        var figure = Context.Pool.Retrieve(_figurePrefab, Transform)!;
        (figure.Transform.Position, figure.Transform.Rotation) = (spot.Position, spot.Rotation);
        figure.Init();
        var marker = Context.Markers.Create<WhistleMarker>(figure.AttachPoint);
        marker?.Init(CostsVideo(whistle) ? WhistleMarker.WhistleType.Video : WhistleMarker.WhistleType.Whistle, () => Collect(whistle));
        _passengers[whistle.Position] = new(whistle, figure, marker, spot);
        _nextSpawnFrom = Context.ServerTime.AddSeconds(Rng.Range((float)MinIntervalBetweenSpawns, (float)MaxIntervalBetweenSpawns));
    }

    void Collect(WhistleData whistle)
    {
        if (!_passengers.TryGetValue(whistle.Position, out var passenger)) return;
        if (GetAvailableAssignment() == null) Refuse(passenger, "GUI367");
        else if (!Context.GameModel.CanAddReward(whistle.Reward)) Refuse(passenger, "GUI090");
        else if (CostsVideo(whistle)) ShowVideo(whistle);
        else OnCollectConfirmed(whistle, showPopup: false);
    }

    /// <summary>Where the game shows no videos, the gift is free.</summary>
    bool CostsVideo(WhistleData whistle) => whistle.IsForVideoReward && Context.Ads.ShowsVideos;

    ConvoyAssignment? GetAvailableAssignment() =>
        Context.GetManager<StationAssignmentManager>()!.GetLowestAssignedFrom(_routes, requireEmpty: true, shuffle: true);

    void ShowVideo(WhistleData whistle)
    {
        var video = Context.Definitions.Get<WhistleCategoryDefinition>(whistle.Category).VideoReward;
        Context.Ads.ShowRewardedVideo(video, (rewarded, adShown, failReason) =>
        {
            if (!rewarded || !adShown) Context.Notifications.ShowTranslated(rewarded ? "GUI647" : "GUI308");
            if (rewarded) OnCollectConfirmed(whistle, showPopup: true);
            Context.EventTracking.SendVideoAd(new(video.Placement, rewarded, adShown, failReason));
        });
    }

    void OnCollectConfirmed(WhistleData whistle, bool showPopup)
    {
        if (!_passengers.TryGetValue(whistle.Position, out var passenger)) return;
        var from = passenger.Marker!.Transform.Position;
        Context.ProcessCommand(new CollectWhistleInput(whistle.Id, whistle.Category, whistle.Position));
        Context.Sounds.PlayAudioClip(GenericAudioClip.whistle);
        if (showPopup) Context.Popups.Open(new RewardReceivedParameters("GUI182".Translate(), whistle.Reward));
        else foreach (var item in whistle.Reward.Items ?? []) Context.ItemAnimator.AnimateCollect(item, from);
        if (whistle.Reward.First(ItemCategory.Article) is { } gift && GetAvailableAssignment() is { } route) SendTrain(gift.Value, route);
    }

    static void Refuse(Passenger passenger, string reason)
    {
        FloatingNotificationTextProvider.ShowText(reason.Translate());
        passenger.Marker?.ShakeOffAnimation();
    }

    /// <summary>Any engine of the game, with wagons for what the player has got.</summary>
    void SendTrain(int articleId, ConvoyAssignment route)
    {
        var engines = Context.Definitions.Get<TrainDefinition>()!;
        var engine = engines[Rng.Range(0, engines.Count)];
        var wagons = TrainWagonSelector.SelectWagonAssets(new TrainData(0, engine), new(articleId, CargoAmount), Context);
        if (_instancesManager.Spawn(engine.ConvoyOf(wagons, Transform), route) is not { } convoy) return;
        convoy.CargoId = articleId;
        convoy.WithMaxSpeed(AIVehicleManager.RandomMaxSpeed() * Rng.Range(MinSpeedMultiplier, MaxSpeedMultiplier));
        Context.GetManager<StationAssignmentManager>()!.Assign(convoy.Id, route);
    }

    void OnWhistleRemoved(WhistleEvents.OnWhistleRemoved e)
    {
        if (e.Category != _category || !_passengers.Remove(e.Position, out var passenger)) return;
        Context.Markers.Remove(passenger.Figure.AttachPoint);
        passenger.Figure.Leave();
    }
}
