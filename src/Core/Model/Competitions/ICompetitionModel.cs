namespace Hollowmere.Models.Competitions;

public interface ICompetitionModel : IReadOnlyModel
{
    /// <summary>Adds the competitions that match the predicate, or all, to the list, including expired ones.</summary>
    void GetCompetitions(List<CompetitionData> result, Predicate<CompetitionData>? predicate = null);

    /// <summary>
    /// Like <see cref="GetCompetitions"/>, but adds only one competition of each named group: the one that the player has joined, or else
    /// the one for their level.
    /// </summary>
    void GetFilteredByGroup(List<CompetitionData> result, Predicate<CompetitionData>? predicate = null);

    /// <summary>The first that has not expired and that the player has joined or may still join.</summary>
    CompetitionData? Find(int contentCategory);

    CompetitionData? Find(int contentCategory, string scope);

    /// <summary>Finds a competition in any state.</summary>
    CompetitionData? Find(string? competitionId);

    CompetitionData? FindByName(string competitionName);

    /// <summary>Returns the ranking, the best first, or null until the leaderboard has been loaded.</summary>
    IReadOnlyList<ProgressData>? GetProgressList(string competitionId);

    float GetPlayerProgress(string competitionId);
    bool HasPlayerJoinedCompetition(string competitionId);
    bool HasPlayerEnrolledToGroup(string competitionId);
    bool IsRewardClaimable(string competitionId);
}

public static class CompetitionEvents
{
    public readonly record struct OnCompetitionAdded(string Id, int ContentCategory, string Scope) : IEvent;

    public readonly record struct OnPlayerJoinedCompetition(string CompetitionId) : IEvent;

    /// <summary>The server has told the player's first score.</summary>
    public readonly record struct OnCompetitionActivated(string Id, int ContentCategory, string Scope) : IEvent;

    public readonly record struct OnJoinCompetitionFailed(string CompetitionId, int StatusCode) : IEvent;

    public readonly record struct OnCompetitionRewardClaimed(string CompetitionId, Reward Reward) : IEvent;

    /// <summary>The gift with the reward has arrived.</summary>
    public readonly record struct OnCompetitionRewardReceived(string Id, int ContentCategory, string Scope) : IEvent;
}
