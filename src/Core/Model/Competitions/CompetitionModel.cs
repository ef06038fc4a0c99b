/*
 * Keeps the list of competition runs and answers which of them are current, joined or claimable.
 * PostInit subscribes to leaderboard and gift events and then adds the saved runs; later ones come
 * through Add from the server's command. The player's row and position are read from
 * LeaderboardModel, so a method may find the competition and still return null, 0 or an empty
 * reward when the board is missing. Leaderboard updates mark a run as final, and added gifts mark
 * its reward as received.
 */
namespace Hollowmere.Models.Competitions;

/// <summary>The player's competitions. The server decides who takes part and who wins.</summary>
[Model("competitions")]
public sealed class CompetitionModel : ModelBase<CompetitionsSessionData>, ICompetitionModel
{
    readonly List<CompetitionData> _competitionData = [];

    LeaderboardModel Boards => Context.Get<LeaderboardModel>();
    string? PlayerId => Context.Get<PlayerModel>().Id;

    public IReadOnlyList<CompetitionData> All => _competitionData;

    /// <summary>
    /// Add uses the leaderboard and player models, so the saved runs wait for PostInit.
    /// </summary>
    protected override void Init(CompetitionsSessionData? initialData) { }

    protected override void PostInit(CompetitionsSessionData? initialData)
    {
        RegisterEvent<LeaderboardEvents.OnLeaderboardUpdated>(OnLeaderboardUpdated);
        RegisterEvent<GiftEvents.OnGiftAdded>(OnGiftAdded);
        foreach (var competition in initialData?.Competitions ?? []) Add(competition);
    }

    public override CompetitionsSessionData Export() => new() { Competitions = _competitionData.ConvertAll(one => one.Export()) };

    public void Add(CompetitionSessionData data)
    {
        var competition = new CompetitionData(data, Context.Definitions);
        _competitionData.Add(competition);
        TriggerEventAsync(new CompetitionEvents.OnCompetitionAdded(competition.Id, competition.ContentCategory, competition.Scope));
        // Without a score there is no row to store. The copy keeps the board's row apart from the
        // data passed in.
        if (data.Progress?.Clone() is not { } row) return;
        row.Bracket = BoardId.DefaultBracket;
        Boards.Create(competition.Board, [row]);
        // The event is raised only if the new board holds a row under this player's id.
        if (GetOwnRow(competition, allowCached: true) is not null)
            TriggerEventAsync(new CompetitionEvents.OnPlayerJoinedCompetition(competition.Id));
    }

    public void GetCompetitions(List<CompetitionData> result, Predicate<CompetitionData>? predicate = null)
    {
        foreach (var competition in _competitionData)
            if (predicate?.Invoke(competition) ?? true) result.Add(competition);
    }

    public void GetFilteredByGroup(List<CompetitionData> result, Predicate<CompetitionData>? predicate = null)
    {
        // Competitions without a group name are all kept if they meet the predicate. For a named
        // group the predicate only decides whether the group occurs; its one result is chosen by
        // GetCompetitionForGroup.
        foreach (var group in _competitionData.Where(one => predicate?.Invoke(one) ?? true).GroupBy(one => one.GroupName))
            if (string.IsNullOrEmpty(group.Key)) result.AddRange(group);
            else if (GetCompetitionForGroup(group.Key) is { } chosen) result.Add(chosen);
    }

    /// <summary>Ignores expired competitions. They are repeated, and last week's must not be returned instead of this week's.</summary>
    public CompetitionData? GetCompetitionForGroup(string groupName)
    {
        var group = _competitionData.FindAll(one => one.GroupName == groupName && !one.Activity.HasExpired(Context.ServerTime));
        // An enrolled run wins over the others. With two regular competitions for levels 1 to 10
        // and 11 to 20, a player of level 12 gets the second, unless already enrolled in the
        // first.
        return group.Find(one => one.IsEnrolled(Context.ServerTime)) ?? group.Find(one => one.IsRelevantCompetition(Context));
    }

    /// <summary>
    /// Evaluated lazily: the server time is read while the result is enumerated, and adding a
    /// competition during that enumeration makes it throw.
    /// </summary>
    public IEnumerable<CompetitionData> Get(int contentCategory) => _competitionData.Where(one => IsCurrent(one, contentCategory));

    public CompetitionData? Find(int contentCategory) => Get(contentCategory).FirstOrDefault();

    public CompetitionData? Find(int contentCategory, string scope) => Get(contentCategory).FirstOrDefault(one => one.Scope == scope);

    /// <summary>
    /// Finds expired runs as well, unlike the overloads by content category. A null id matches
    /// nothing.
    /// </summary>
    public CompetitionData? Find(string? competitionId)
    {
        foreach (var competition in _competitionData)
            if (competition.Id == competitionId) return competition;
        return null;
    }

    public CompetitionData? FindByName(string competitionName) => _competitionData.Find(one => one.Name == competitionName);

    public IReadOnlyList<ProgressData>? GetProgressList(string competitionId)
    {
        if (Find(competitionId) is not { } competition) return null;
        // After the end, each call asks for the ranking again until an update that is not local
        // sets HasFinalData. Cached rows are refused until then and accepted afterwards.
        if (!competition.HasFinalData && competition.Activity.HasEnded(Context.ServerTime))
            Context.Environment.IssueCommand(new RequestLeaderboardUpdateInput(competition.Board, Force: true));
        return Boards.Get(competition.Board, allowCached: competition.HasFinalData)?.GetSortedProgress();
    }

    /// <summary>
    /// Needs a score, a competition that has started and a board with the player's row; otherwise
    /// the result is null. The methods that build on it then give 0 or false.
    /// </summary>
    public ProgressData? GetLocalPlayer(string competitionId) =>
        Find(competitionId) is { Progress: not null } competition && competition.Activity.HasStarted(Context.ServerTime)
            ? GetOwnRow(competition, allowCached: false)
            : null;

    public float GetPlayerProgress(string competitionId) => GetLocalPlayer(competitionId)?.Progress ?? 0;

    public bool HasPlayerJoinedCompetition(string competitionId) => Find(competitionId) is { } competition && HasJoined(competition);

    public bool HasPlayerEnrolledToGroup(string competitionId) => !string.IsNullOrEmpty(GetLocalPlayer(competitionId)?.LeaderboardGroupId);

    public bool IsRewardClaimable(string competitionId) => GetLocalPlayer(competitionId) is { Claimable: true, RewardClaimed: false };

    /// <summary>
    /// Goes from the player's row to its position and from there to the reward, so a row at
    /// position 3 gets what the board holds for rank 3.
    /// </summary>
    public Reward GetPlayerReward(string competitionId, string? playerId) =>
        Boards.Get(new(LeaderboardCategory.Competition, competitionId)) is { } board && board.GetProgress(playerId) is { } row
            ? board.GetRewardForRank(row.Position)
            : default;

    /// <summary>Only marks the row: the reward itself comes as a gift.</summary>
    public void ClaimReward(string competitionId)
    {
        if (GetLocalPlayer(competitionId) is null) return;
        // Read before the row is marked, so that the event carries the reward for the position
        // held at the time of the claim.
        var reward = GetPlayerReward(competitionId, PlayerId);
        Boards.ClaimReward(new(LeaderboardCategory.Competition, competitionId), PlayerId);
        TriggerEvent(new CompetitionEvents.OnCompetitionRewardClaimed(competitionId, reward));
    }

    /// <summary>
    /// The task list has the same id as the competition. Only the first current competition of the
    /// category is counted, and 0 also stands for a missing competition or list.
    /// </summary>
    public int GetCompletedTaskCount(int contentCategory) =>
        Find(contentCategory) is { } competition
            ? Context.Get<TaskListModel>().Get(competition.Id)?.CountDoneTasks(Context.ServerTime) ?? 0
            : 0;

    ProgressData? GetOwnRow(CompetitionData competition, bool allowCached) =>
        Boards.Get(competition.Board, allowCached)?.GetProgress(PlayerId);

    /// <summary>
    /// A player who is enrolled before the start does not count as joined until the competition has
    /// started.
    /// </summary>
    bool HasJoined(CompetitionData competition) =>
        competition.Activity.HasStarted(Context.ServerTime) && competition.IsEnrolled(Context.ServerTime);

    /// <summary>
    /// If enrolment closes on day 3 and the run expires on day 10, then on day 5 it is current only
    /// for a player who has joined.
    /// </summary>
    bool IsCurrent(CompetitionData competition, int contentCategory) =>
        competition.ContentCategory == contentCategory && !competition.Activity.HasExpired(Context.ServerTime)
        && (!competition.HasEnrollExpired(Context.ServerTime) || HasJoined(competition));

    void OnLeaderboardUpdated(LeaderboardEvents.OnLeaderboardUpdated evt)
    {
        // The player's own new score enters the board as a local update, which says nothing about
        // the final scores of others. For that reason it must not mark the run as final.
        if (!evt.IsLocalUpdate) Find(evt.Id.LeaderboardId)?.TryMarkAsFinal(Context.ServerTime);
    }

    /// <summary>In the model and not in a presenter, because the server also has to remember that the reward was paid.</summary>
    void OnGiftAdded(GiftEvents.OnGiftAdded evt)
    {
        if (Context.Get<GiftModel>().Get(evt.Id, includeUnavailable: true)?.Metadata is not CompetitionGiftMetadata gift
            || Find(gift.LeaderboardId) is not { } competition) return;
        // The flag is set before the event, so listeners see it. It is separate from the claim
        // that ClaimReward records in the leaderboard.
        competition.ReceiveReward();
        TriggerEventAsync(
            new CompetitionEvents.OnCompetitionRewardReceived(competition.Id, competition.ContentCategory, competition.Scope));
    }
}
