namespace Hollowmere.Models.Communities;

public sealed class CommunitiesSessionData
{
    public List<CommunitySessionData> SelectedCommunityTeams { get; set; } = [];
    public List<ContestWinnerSessionData> ContestWinners { get; set; } = [];
}

public sealed class CommunitySessionData
{
    public int CommunityId { get; set; }
    public int CommunityTeamId { get; set; }
    public int Progress { get; set; }
    public List<int> ClaimedRounds { get; set; } = [];
    public bool AreWinnersClaimed { get; set; }
    public bool IsContributionClaimed { get; set; }
}

public sealed record ContestWinnerSessionData(int CommunityId, int CommunityTeamId, int Round);

/// <summary>The player's part in a community contest. A reward counts as claimed when its gift has arrived.</summary>
public sealed class CommunityData(CommunitySessionData data, CommunityDefinition definition)
{
    readonly SortedSet<int> _claimedRounds = [.. data.ClaimedRounds];

    public CommunityDefinition Definition { get; } = definition;
    public CommunityTeamDefinition? TeamDefinition { get; } = definition.FindTeam(data.CommunityTeamId);
    public int CommunityId => Definition.Id;
    public int TeamId { get; } = data.CommunityTeamId;
    public int Progress { get; private set; } = data.Progress;
    public bool AreWinnersClaimed { get; private set; } = data.AreWinnersClaimed;
    public bool IsContributionClaimed { get; private set; } = data.IsContributionClaimed;

    public void UpdateProgress(int progress) => Progress = progress;
    public bool IsRoundClaimed(int round) => _claimedRounds.Contains(round);
    public void MarkRoundClaimed(int round) => _claimedRounds.Add(round);
    public void MarkWinnersClaimed() => AreWinnersClaimed = true;
    public void MarkContributionClaimed() => IsContributionClaimed = true;

    public CommunitySessionData Export() => new()
    {
        CommunityId = CommunityId,
        CommunityTeamId = TeamId,
        Progress = Progress,
        ClaimedRounds = [.. _claimedRounds],
        AreWinnersClaimed = AreWinnersClaimed,
        IsContributionClaimed = IsContributionClaimed,
    };
}

public static class CommunityEvents
{
    public readonly record struct OnTeamSelected(int CommunityId, int TeamId) : IEvent;

    public readonly record struct OnRoundProgressUpdated(int CommunityId, int Round) : IEvent;

    public readonly record struct OnRoundRewardClaimed(int CommunityId, int Round) : IEvent;

    public readonly record struct OnWinnersRewardClaimed(int CommunityId) : IEvent;

    public readonly record struct OnContributionRewardClaimed(int CommunityId) : IEvent;
}
