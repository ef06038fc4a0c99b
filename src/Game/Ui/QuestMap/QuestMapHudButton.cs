namespace Hollowmere.Ui;

/// <summary>Opens the quest map of the region that the player is looking at.</summary>
public sealed class QuestMapHudButton : FeatureHudButton
{
    [Wire] GameNotificationBehaviour _notification = null!;

    protected override string PopupId => PopupIds.QuestMap;
    protected override bool HasContent => Region?.ShowsProgressionMap(isAvailable: true, Context) == true;

    RegionDefinition? Region => Context.ScreenNavigator.ActiveRegion;

    protected override void OnClick() => Context.Popups.Open(new QuestMapParameters(Region!.Id));

    protected override void WhenEnabled()
    {
        base.WhenEnabled();
        RegisterEvent<OnScreenChangedEvent>(_ => ShowRegion());
        ShowRegion();
    }

    void ShowRegion()
    {
        Refresh();
        if (Region is { } region)
            _notification.SetIdentifiers(
                [Notification.RegionProgressionX + region.MapId, Notification.ClaimablePremiumPass + region.MilestoneId]);
    }
}
