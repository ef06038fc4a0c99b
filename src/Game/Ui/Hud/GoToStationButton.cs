namespace Hollowmere.Ui;

/// <summary>Leads from the regions back to the station, and once to each building there that the button's number has counted.</summary>
public sealed class GoToStationButton : FeatureHudButton
{
    readonly HashSet<string> _shown = [];

    protected override void OnClick()
    {
        if (IsToShow(Notification.FreeSpin)) Context.ScreenNavigator.NavigateToLuckyWheel();
        else if (IsToShow(Notification.WaitingShip)) Context.ScreenNavigator.NavigateToDock();
        else Context.ScreenNavigator.NavigateToStation(UseTransition.Yes, InterstitialPlacement.EnterStation);
    }

    protected override void WhenEnabled()
    {
        base.WhenEnabled();
        _shown.RemoveWhere(call => Context.GameNotifications[call] == 0);
    }

    bool IsToShow(string call) => Context.GameNotifications[call] > 0 && _shown.Add(call);
}

/// <summary>Leads from the station back to the region that the player has seen last, or else to the region for their level.</summary>
public sealed class GoToAdventureButton : FeatureHudButton
{
    [Wire] Image _picture = null!;
    [Wire] Text _name = null!;

    protected override bool HasContent => Region != null;

    RegionDefinition? Region =>
        Context.Definitions.Find<RegionDefinition>(Context.Screens.GetSpecificScreen<LocalMapWorldScreenBehaviour>()?.ActiveRegionId ?? 0)
            is { ContentCategoryId: ContentCategory.Regular } last ? last : Context.GetModel<IPlayerModel>().Region;

    /// <summary>
    /// Travels to the region. If the player has never been there, opens the map instead, on which they can unlock the region.
    /// </summary>
    protected override void OnClick()
    {
        if (Context.GetModel<IRegionModel>().IsVisited(Region!.Id)) RegionTravel.To(Context, Region.Id);
        else Context.Popups.Open(new RegionSelectParameters { RegionId = Region.Id });
    }

    protected override void WhenEnabled()
    {
        base.WhenEnabled();
        RegisterEvent<PlayerEvents.OnPlayerLeveledUp>(_ => ShowRegion());
        ShowRegion();
    }

    void ShowRegion()
    {
        if (Region is not { } region) return;
        Context.Assets.LoadSprite(_picture, region.PreviewSpriteId);
        _name.Value = region.NameLocaKey.Translate();
    }
}
