/*
 * Keeps the teams that the player has joined, one per community, and answers questions about their
 * progress, rewards and winners. Init fills the two dictionaries from the session data, and Export
 * writes them back. Standings are not held here but read from LeaderboardModel, and the times of
 * rounds from IEventModel, so an answer may be 0 or false while those have nothing loaded. Joining
 * and progress come in as calls, while paid rewards are noticed through the event for added gifts.
 * In each case the stored community is changed first, and only then is a community event raised.
 */
namespace Hollowmere.Models.Communities;

public interface ICommunityModel : IReadOnlyModel
{
    /// <summary>Null until the player has joined a team.</summary>
    CommunityData? FindCommunity(int communityId);

    bool HasPlayerJoinedTeam(int communityId);

    /// <summary>Returns 0 until the leaderboard has been loaded.</summary>
    float TryGetPlayerTeamProgress(int communityId);

    /// <summary>
    /// False for a community in which the player has no team, whatever the board says.
    /// </summary>
    bool IsRewardClaimable(string category, int communityId, int round);

    /// <summary>The team that has won a round or the contest; 0 while that is open or unknown.</summary>
    int GetWinner(string category, int community, int round);

    bool IsRewardClaimable(BoardId boardId);
}

/// <summary>The teams that the player has joined. Their standings are in the leaderboards.</summary>
[Model("communities")]
public sealed class CommunityModel : ModelBase<CommunitiesSessionData>, ICommunityModel
{
    /// <summary>
    /// Finds the player's own row in the contribution board, where a team id would find nothing of
    /// theirs.
    /// </summary>
    public const string PlayerContributionId = "contribution-you";
    const string LogTag = "Community";

    /// <summary>
    /// Keyed by community id, so the player has at most one team in each community.
    /// </summary>
    readonly SortedDictionary<int, CommunityData> _communities = [];
    /// <summary>
    /// Keyed by community and round. Filled only in Init; GetWinner prefers these entries to the
    /// leaderboard.
    /// </summary>
    readonly OrderedDictionary<LeaderboardBracketId, ContestWinnerSessionData> _contestWinners = [];

    LeaderboardModel Boards => Context.Get<LeaderboardModel>();

    protected override void Init(CommunitiesSessionData? initialData)
    {
        // Missing session data count as empty lists. If a key occurs twice, the last entry wins.
        foreach (var team in initialData?.SelectedCommunityTeams ?? []) AddCommunity(team);
        foreach (var winner in initialData?.ContestWinners ?? []) _contestWinners[new(winner.CommunityId, winner.Round)] = winner;
    }

    protected override void PostInit(CommunitiesSessionData? initialData) => RegisterEvent<GiftEvents.OnGiftAdded>(OnGiftAdded);

    public override CommunitiesSessionData Export() => new()
    {
        SelectedCommunityTeams = [.. _communities.Values.Select(community => community.Export())],
        ContestWinners = [.. _contestWinners.Values],
    };

    public CommunityData? FindCommunity(int communityId) => _communities.GetValueOrDefault(communityId);

    public bool HasPlayerJoinedTeam(int communityId) => _communities.ContainsKey(communityId);

    /// <summary>
    /// Stores the team before raising the event, so that a listener already finds it. A second call
    /// for the same community replaces the whole entry, including its progress and claim marks.
    /// </summary>
    public void RegisterPlayerToCommunityTeam(int communityId, int communityTeamId)
    {
        AddCommunity(new() { CommunityId = communityId, CommunityTeamId = communityTeamId });
        TriggerEventAsync(new CommunityEvents.OnTeamSelected(communityId, communityTeamId));
    }

    /// <summary>Returns the id of the player's row in a leaderboard of the community.</summary>
    public string GetTeamId(string? category, int communityId)
    {
        // Throws if no team was joined, so callers check HasPlayerJoinedTeam first.
        var community = FindCommunity(communityId) ?? throw new InvalidOperationException($"No community with id={communityId}");
        // Other boards use the team id as text, for example 7 as "7"; GetWinner parses such a text
        // back into a number.
        return category == LeaderboardCategory.CommunityContribution
            ? PlayerContributionId
            : community.TeamId.ToString(CultureInfo.InvariantCulture);
    }

    public float TryGetPlayerTeamProgress(int communityId)
    {
        if (communityId == 0) Log.Error("Current event does not contain a community", LogTag);
        // Having no team or no board yet is a normal state and gives 0 silently. A loaded board
        // without the team's row is unexpected and is logged below.
        if (!HasPlayerJoinedTeam(communityId) || Boards.Get(new(LeaderboardCategory.Community, communityId)) is not { } board) return 0;
        string team = GetTeamId(board.Category, communityId);
        if (board.GetProgress(team) is { } row) return row.Progress;
        Log.Error($"Team {team} could not be found in community {communityId}", LogTag);
        return 0;
    }

    public bool IsRewardClaimable(string category, int communityId, int round) => IsRewardClaimable(new(category, communityId, round));

    /// <summary>
    /// The check for a joined team has to come first, because GetTeamId throws without one.
    /// </summary>
    public bool IsRewardClaimable(BoardId boardId) =>
        HasPlayerJoinedTeam(boardId.CommunityId) && Boards.IsRewardClaimable(boardId, GetTeamId(boardId.Category, boardId.CommunityId));

    public int GetWinner(string category, int community, int round)
    {
        if (category == LeaderboardCategory.Contest)
        {
            // A saved winner needs neither the board nor the times of the round. Without one, an
            // open round gives 0 even if a team already leads.
            if (_contestWinners.TryGetValue(new(community, round), out var known)) return known.CommunityTeamId;
            if (!HasEnded(community, round)) return 0;
        }
        if (Boards.Get(new(category, community, round)) is not { } board) return 0;
        bool isFinal = category == LeaderboardCategory.ContestWinner;
        // The final winner is withheld until all rounds have ended: with the last of three rounds
        // still running, the result is 0.
        if (isFinal && !Context.Definitions.Get<CommunityDefinition>(community).Rounds.All(row => HasEnded(community, row.Round))) return 0;
        var rows = isFinal ? board.GetUnsortedProgress() : board.GetSortedProgress();
        // The group id of the first row is the team id. An empty board or an id that is not a
        // number gives 0.
        return rows is [var first, ..] && first.LeaderboardGroupId.TryParseInt(out int team) ? team : 0;
    }

    /// <summary>
    /// Called by the UpdateTeamProgress command. A community without a joined team is ignored.
    /// </summary>
    public void UpdateProgress(int communityId, int progress)
    {
        if (FindCommunity(communityId) is not { } community) return;
        community.UpdateProgress(progress);
        // The progress is stored in any case, but the event needs a running round. With round 1
        // ended and round 2 running it names round 2; between rounds there is no event.
        if (community.Definition.Rounds.FirstOrDefault(row =>
            Round(communityId, row.Round)?.IsRunning(Context.ServerTime) == true) is { } running)
            TriggerEventAsync(new CommunityEvents.OnRoundProgressUpdated(communityId, running.Round));
    }

    CommunityContestRoundData? Round(int community, int round) => Context.GetReadOnly<IEventModel>().GetCommunityRound(community, round);

    /// <summary>
    /// An unknown round yields null and so counts as not ended.
    /// </summary>
    bool HasEnded(int community, int round) => Round(community, round)?.HasEnded(Context.ServerTime) == true;

    void AddCommunity(CommunitySessionData data) =>
        _communities[data.CommunityId] = new(data, Context.Definitions.Get<CommunityDefinition>(data.CommunityId));

    /// <summary>In the model and not in a presenter, because the server also has to remember that the reward was paid.</summary>
    void OnGiftAdded(GiftEvents.OnGiftAdded evt)
    {
        // A gift for a community that the player has not joined matches no case and changes
        // nothing.
        switch (Context.Get<GiftModel>().Get(evt.Id, includeUnavailable: true)?.Metadata)
        {
            case CommunityRoundsGiftMetadata gift when FindCommunity(gift.CommunityId) is { } community:
                community.MarkRoundClaimed(gift.Round);
                TriggerEventAsync(new CommunityEvents.OnRoundRewardClaimed(gift.CommunityId, gift.Round));
                break;
            // This mark and the one for contribution are kept once per community, not per round.
            case CommunityWinnersGiftMetadata gift when FindCommunity(gift.CommunityId) is { } community:
                community.MarkWinnersClaimed();
                TriggerEventAsync(new CommunityEvents.OnWinnersRewardClaimed(gift.CommunityId));
                break;
            case CommunityContributionGiftMetadata gift when FindCommunity(gift.CommunityId) is { } community:
                community.MarkContributionClaimed();
                TriggerEventAsync(new CommunityEvents.OnContributionRewardClaimed(gift.CommunityId));
                break;
        }
    }
}
