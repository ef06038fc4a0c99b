namespace Hollowmere.World;

/// <summary>Offers the show of its object once the player's team has come so far in a contest.</summary>
public sealed class CommunityProgressTrackerBehaviour : RefreshingView
{
    [Wire] int _communityId;

    /// <summary>Its share of all points, in percent.</summary>
    [Wire] float _progressRequirement = 100;

    protected override void WhenCreated() => RefreshOn<LeaderboardEvents.OnLeaderboardUpdated>(e => e.Id.CommunityId == _communityId);

    protected override void Refresh()
    {
        if (Context.GetModel<IEventModel>().GetByCommunityId(_communityId)?.Activity.IsValid(Context.ServerTime) == true
            && Context.GetModel<ICommunityModel>().TryGetPlayerTeamProgress(_communityId) >= _progressRequirement)
            Get<EventBuildingCustomAnimationBehaviour>()!.PrepareAnimation();
    }
}
