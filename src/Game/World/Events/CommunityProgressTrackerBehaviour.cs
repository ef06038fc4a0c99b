namespace Hollowmere.World;

/// <summary>
/// Lets the player start the animation of its object: always, or when their team has reached a certain share of the points in a contest.
/// </summary>
public sealed class CommunityProgressTrackerBehaviour : RefreshingView
{
    [Wire] int _communityId;
    [Wire] bool _hasCommunityProgressRequirement = true;

    /// <summary>The share of all points that the team needs, in percent.</summary>
    [Wire] float _progressRequirement = 100;

    protected override void WhenCreated() => RefreshOn<LeaderboardEvents.OnLeaderboardUpdated>(e => e.Id.CommunityId == _communityId);

    protected override void Refresh()
    {
        if (!_hasCommunityProgressRequirement || HasReachedRequirement()) Get<EventBuildingCustomAnimationBehaviour>()!.PrepareAnimation();
    }

    bool HasReachedRequirement() =>
        Context.GetModel<IEventModel>().GetByCommunityId(_communityId)?.Activity.IsValid(Context.ServerTime) == true
        && Context.GetModel<ICommunityModel>().TryGetPlayerTeamProgress(_communityId) >= _progressRequirement;
}
