namespace Hollowmere.World;

/// <summary>The hall of the main station, where the company has its seat: it leads to the player's profile.</summary>
public sealed class HeadquartersBuilding : FeatureBuilding
{
    /// <summary>The notifications for which the marker is shown.</summary>
    [Wire] List<string> _identifiers = [];

    internal static void OpenProfile(PresentationContext context) => context.Popups.Open(
        new ProfileParameters(context.GetModel<IPlayerModel>().GetPlayer(), ProfileTabs.FindNews(context.GameNotifications)));

    /// <summary>Shows the marker while one of these notifications is on.</summary>
    internal static void CreateMarker(PresentationContext context, Transform markerLocation, List<string> identifiers, Action onClick)
    {
        var matters = identifiers.Where(
            matter => matter != Notification.CollectableAchievements || context.HasFeature(Feature.Achievements));
        if (context.GameNotifications.Get(matters, isCumulative: true) > 0 && context.Popups.Has(PopupIds.Profile))
            context.Markers.Create<HeadquartersMarker>(markerLocation, onClick);
        else context.Markers.Remove(markerLocation);
    }

    protected override void OnClick() => OpenProfile(Context);

    protected override void CreateMarker(Transform markerLocation) =>
        CreateMarker(Context, markerLocation, _identifiers, OnBuildingClick);

    protected override void OnEnabled()
    {
        base.OnEnabled();
        RegisterEvent<GameNotifications.OnNotificationChanged>(OnNotificationChanged);
    }

    void OnNotificationChanged(GameNotifications.OnNotificationChanged e)
    {
        if (_identifiers.Contains(e.Identifier) && IsUnlocked()) CreateMarker(MarkerLocation);
    }
}

/// <summary>Decorates the headquarters according to the company's rank.</summary>
public sealed class HeadquartersRankHandler : BuildingStateHandler
{
    protected override int CalculateStateIndex() =>
        (Context.Definitions.Find<CompanyRankDefinition>(Context.GetModel<IPlayerModel>().GetPlayer().Company.Rank)?.Visual ?? 1) - 1;

    protected override void WhenEnabled() => RegisterEvent<PlayerEvents.OnCompanyRankClaimed>(_ => Notify());
}

/// <summary>The wings of the main station, where passengers wait. They open the departure board.</summary>
public sealed class StationBuilding : FeatureBuilding
{
    /// <summary>Shows a crowd for each region to which passengers want to go now.</summary>
    [Wire] MeshSwitcherBehaviour _destinationSwitcher = null!;

    /// <summary>Returns to how many regions passengers want to go now.</summary>
    internal static int CountReadyDestinations(PresentationContext context) =>
        context.GetManager<DestinationPresenter>()!.LimitedDestinationIds.Select(context.GetModel<IDestinationModel>().ById)
            .Count(one => one?.IsVisible(context.GameModel) == true && !one.IsTrainLimitReached(context.ServerTime));

    protected override void OnClick() => Context.Popups.Open(PopupIds.ArrivalsDepartures);

    protected override void CreateMarker(Transform markerLocation)
    {
        if (Context.Popups.Has(PopupIds.ArrivalsDepartures))
            Context.Markers.Create<PassengerStationMarker>(markerLocation, (Action)OnBuildingClick);
    }

    protected override void OnEnabled()
    {
        base.OnEnabled();
        RegisterEvent<PopupEvents.OnPopupClosed>(OnPopupClosed);
        UpdateSwitcher();
    }

    void OnPopupClosed(PopupEvents.OnPopupClosed e)
    {
        if (e.PopupId == PopupIds.ArrivalsDepartures) UpdateSwitcher();
    }

    void UpdateSwitcher() => _destinationSwitcher.SelectMesh(CountReadyDestinations(Context));
}
