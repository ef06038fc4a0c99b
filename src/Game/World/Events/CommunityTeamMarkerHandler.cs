namespace Hollowmere.World;

/// <summary>Shows over its anchors each team of a contest with its share of all points, the player's own team first.</summary>
public class CommunityTeamMarkerHandler : RefreshingView
{
    const float RefreshInterval = 60;

    [Wire] int _communityId;
    [Wire] public List<Transform> HudElementAnchors { get; private set; } = [];
    [Wire] public SimpleMarker.Size HudMarkerSize { get; private set; } = SimpleMarker.Size.Micro;

    protected virtual BoardId BoardOf(EventData data) => new(LeaderboardCategory.Community, _communityId);

    protected virtual string TextOf(ProgressData team) => ((int)team.Progress).Percent();

    protected override void WhenCreated()
    {
        RefreshOn<LeaderboardEvents.OnLeaderboardUpdated>(e => e.Id.CommunityId == _communityId);
        RefreshOn<EventPresentationEvents.OnActiveRoundChanged>();
    }

    protected override void WhenDisabled()
    {
        base.WhenDisabled();
        Clear();
    }

    protected override void Refresh()
    {
        ScheduleOnce(Refresh, RefreshInterval);
        if (Context.GetModel<IEventModel>().GetByCommunityId(_communityId) is not { } data || !data.Activity.IsValid(Context.ServerTime))
        {
            Clear();
            return;
        }
        if (Context.GetModel<ILeaderboardModel>().Get(BoardOf(data)) is not { } board) return;
        var community = Context.Definitions.Get<CommunityDefinition>(_communityId);
        var rows = board.Progresses.OrderBy(row => (!Context.Leaderboards.IsRankLocal(row, board.GetId()), row.LeaderboardGroupId));
        foreach (var (anchor, row) in HudElementAnchors.Zip(rows))
            if (row.LeaderboardGroupId.TryParseInt(out int id) && community.FindTeam(id)?.HudSpriteId is { } flag)
                Context.Markers.Create<GenericImageTextMarker>(anchor)?.Init(flag, TextOf(row), HudMarkerSize, null);
    }

    void Clear()
    {
        foreach (var anchor in HudElementAnchors) Context.Markers.Remove(anchor);
    }
}

/// <summary>Shows the points of the current round, or of the last one, instead of the share.</summary>
public sealed class CommunityRoundsTeamMarkerHandler : CommunityTeamMarkerHandler
{
    protected override BoardId BoardOf(EventData data) => data.GetContestBoard(Context.ServerTime);

    protected override string TextOf(ProgressData team) => ((int)team.Progress).Humanize("0.##", floorResult: false);
}

/// <summary>
/// Shows the child object with the name of the skin of the player's team. Without a team or a contest, it shows the first one.
/// </summary>
public sealed class CommunityTeamObjectSwitcher : RefreshingView
{
    [Wire] int _communityId;

    protected override void WhenCreated() => RefreshOn<CommunityEvents.OnTeamSelected>();

    protected override void Refresh()
    {
        if (Transform.Count == 0) Log.Error($"No child found: {Object.Path}", nameof(CommunityTeamObjectSwitcher));
        bool isContest = Context.GetModel<IEventModel>().GetByCommunityId(_communityId)?.Activity.IsValid(Context.ServerTime) == true;
        string? skin = isContest ? Context.GetModel<ICommunityModel>().FindCommunity(_communityId)?.TeamDefinition?.ContractorSkinId : null;
        for (int i = 0; i < Transform.Count; i++) Transform[i].Object.Active = skin == null ? i == 0 : Transform[i].Object.Name == skin;
    }
}
