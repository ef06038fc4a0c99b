namespace Hollowmere.World.OldStation;

/// <summary>The hall of the main station, where the company has its seat. Its flags show the company's rank.</summary>
public sealed class HeadquartersBuildingBehaviour : FeatureBuilding
{
    [Wire] public CinematicPoint CinematicPoint { get; private set; } = null!;

    /// <summary>The notifications for which the marker is shown.</summary>
    [Wire] List<string> _identifiers = [];

    protected override void OnBuildingClicked() => HeadquartersBuilding.OpenProfile(Context);

    protected override void CreateMarker(Transform markerLocation) =>
        HeadquartersBuilding.CreateMarker(Context, markerLocation, _identifiers, OnBuildingClick);

    protected override void WhenEnabled()
    {
        base.WhenEnabled();
        RegisterEvent<PlayerEvents.OnCompanyRankClaimed>(_ => ShowRank(waitForCamera: true));
        RegisterEvent<GameNotifications.OnNotificationChanged>(OnNotificationChanged);
        ShowRank(waitForCamera: false);
    }

    void OnNotificationChanged(GameNotifications.OnNotificationChanged e)
    {
        if (_identifiers.Contains(e.Identifier)) EvaluateMarker();
    }

    void ShowRank(bool waitForCamera)
    {
        if (Context.Definitions.Find<CompanyRankDefinition>(Context.GetModel<IPlayerModel>().GetPlayer().Company.Rank) is { } rank)
            CinematicPoint.Play(rank.Visual - 1, waitForCamera);
    }
}
