/*
 * Holds the state of the player's competitions, in a plain form for saving and sending and as a
 * live object with rules. CompetitionData is built from a CompetitionSessionData and the
 * definition found by its name, and Export turns it back. The ids and the times of the run are
 * fixed, while enrolment, progress, the received reward and the final flag change through methods
 * that CompetitionModel and the score command call. The methods that take a time or a context work
 * out from this state whether the player is enrolled, may still join or is in the right range of
 * levels.
 */
namespace Hollowmere.Models.Competitions;

public sealed class CompetitionsSessionData
{
    public List<CompetitionSessionData> Competitions { get; set; } = [];
}

/// <summary>
/// Serves both as the saved form and as the content of the server's message about a new
/// competition.
/// </summary>
public sealed class CompetitionSessionData
{
    public int PresentationDataId { get; set; }
    public string CompetitionId { get; set; } = "";
    public string Name { get; set; } = "";
    public string? RewardType { get; set; }
    /// <summary>
    /// Null until the player is enrolled.
    /// </summary>
    public DateTime? EnrolledAt { get; set; }
    public DateTime StartsAt { get; set; }
    public DateTime EnrolmentAvailableTo { get; set; }
    public DateTime FinishesAt { get; set; }
    public DateTime ExpiresAt { get; set; }
    public bool HasReceivedReward { get; set; }

    /// <summary>The player's own row, once there is one.</summary>
    public ProgressData? Progress { get; set; }
}

/// <summary>One run of a competition.</summary>
public sealed class CompetitionData(CompetitionSessionData data, IDefinitions definitions) : ITimedActivity
{
    /// <summary>
    /// Used when the definition gives 0 attendees; a value such as 25 is taken as it is.
    /// </summary>
    const int DefaultAttendees = 10;

    public PresentationDataDefinition PresentationData { get; } = definitions.Get<PresentationDataDefinition>(data.PresentationDataId);
    /// <summary>
    /// The name finds the definition, while the id tells runs of the same definition apart.
    /// </summary>
    public CompetitionDefinition Definition { get; } = definitions.Get<CompetitionDefinition>(data.Name);
    public TimedActivity Activity { get; } = new(DateTime.MinValue, DateTime.MinValue, data.StartsAt, data.FinishesAt, data.ExpiresAt);
    public string Id { get; } = data.CompetitionId;
    public string Name => Definition.Name;
    public string? RewardType { get; } = data.RewardType;
    public int MaxAttendees => Definition.MaxAttendees == 0 ? DefaultAttendees : Definition.MaxAttendees;
    /// <summary>
    /// Copied, so that later changes to the session data do not reach this object.
    /// </summary>
    public ProgressData? Progress { get; private set; } = data.Progress?.Clone();
    public DateTime? EnrolledAt { get; private set; } = data.EnrolledAt;
    public DateTime EnrolmentAvailableTo { get; } = data.EnrolmentAvailableTo;

    /// <summary>Whether the ranking has been loaded since the end of the competition.</summary>
    public bool HasFinalData { get; private set; }

    public bool HasReceivedReward { get; private set; } = data.HasReceivedReward;

    public int ContentCategory => Definition.ContentCategory;
    public int ContentId => Definition.ContentId;
    public string Scope => Definition.Scope;
    public int LevelFrom => Definition.LevelFrom;
    public int LevelTo => Definition.LevelTo;
    public string? GroupName => Definition.GroupName;
    public int RelatedEventId => Definition.EventId;
    public int RelatedSeasonId => Definition.SeasonId;
    public int RelatedMilestoneId => Definition.MilestoneId;
    public string? RelatedTaskListId => Definition.TaskListId;

    /// <summary>The board that holds the player's own row.</summary>
    public BoardId Board => new(LeaderboardCategory.Competition, Id);

    /// <summary>The leaderboard that decides the competition: that of a group, of all players or of guilds.</summary>
    public BoardId Ranking => ContentCategory == Models.ContentCategory.Prestige ? Board : new(LeaderboardCategory.For(this), Id);

    public int ArticleIdToCollect() => PresentationData.ArticleId;

    /// <summary>
    /// A null EnrolledAt compares as false, so it needs no check of its own. A time ahead of the
    /// server time does not count yet.
    /// </summary>
    public bool IsEnrolled(DateTime serverTime) => EnrolledAt <= serverTime;
    /// <summary>
    /// The limit itself is already too late: with a limit of 12:00, a player can join at 11:59 but
    /// not at 12:00.
    /// </summary>
    public bool HasEnrollExpired(DateTime serverTime) => serverTime >= EnrolmentAvailableTo;

    /// <summary>Whether the player takes part or may still join.</summary>
    public bool HasValidEnroll(DateTime time) => IsEnrolled(time) || !HasEnrollExpired(time);

    /// <summary>Whether the player must join explicitly, which forms the group. All others are joined with the first points.</summary>
    public bool WaitsToBeJoined =>
        Scope == CompetitionScope.Group && ContentCategory == Models.ContentCategory.Regular && Definition.RequiredArticleId > 0;

    public void Activate(DateTime time) => EnrolledAt = time;
    /// <summary>
    /// Keeps the given object without copying it, so a caller that also uses the row elsewhere has
    /// to pass a clone there.
    /// </summary>
    public void UpdateProgress(ProgressData row) => Progress = row;
    /// <summary>
    /// Called when the gift arrives. Nothing sets the flag back, and Export saves it.
    /// </summary>
    public void ReceiveReward() => HasReceivedReward = true;
    /// <summary>
    /// Assigns the result of the check, so an update before the end leaves the flag false. Once it
    /// is true, CompetitionModel.GetProgressList accepts cached rows.
    /// </summary>
    public void TryMarkAsFinal(DateTime time) => HasFinalData = Activity.HasEnded(time);

    /// <summary>
    /// Whether the competition is for players of this level. One that the player has joined stays relevant after they have outgrown it.
    /// </summary>
    public bool IsRelevantCompetition(IGameModelContext context)
    {
        // Enrolment lifts only the upper limit. For levels 5 to 10, a player of level 12 passes
        // only if enrolled, and one of level 4 does not pass at all. Content categories other than
        // regular and event fail.
        int level = context.GetReadOnly<IPlayerModel>().Level;
        return level >= LevelFrom && ContentCategory is Models.ContentCategory.Regular or Models.ContentCategory.Event
            && (level <= LevelTo || IsEnrolled(context.ServerTime));
    }

    /// <summary>
    /// A challenge requires no article. The next two methods split the challenges by whether they
    /// belong to a milestone.
    /// </summary>
    public bool IsRelevantChallenge(IGameModelContext context) => Definition.RequiredArticleId == 0 && IsRelevantCompetition(context);
    public bool IsRelevantLeaderboardChallenge(IGameModelContext context) => RelatedMilestoneId == 0 && IsRelevantChallenge(context);
    public bool IsRelevantMilestoneChallenge(IGameModelContext context) => RelatedMilestoneId != 0 && IsRelevantChallenge(context);
    public bool IsRelevantStandaloneMilestoneChallenge(IGameModelContext context) =>
        ContentId == 0 && IsRelevantMilestoneChallenge(context);

    /// <summary>
    /// Reverses the constructor. HasFinalData is left out, so it is false after loading and the
    /// ranking of an ended competition is requested again. The progress is copied to keep the
    /// export independent of later changes.
    /// </summary>
    public CompetitionSessionData Export() => new()
    {
        PresentationDataId = PresentationData.Id,
        CompetitionId = Id,
        Name = Name,
        RewardType = RewardType,
        EnrolledAt = EnrolledAt,
        StartsAt = Activity.StartsAt,
        EnrolmentAvailableTo = EnrolmentAvailableTo,
        FinishesAt = Activity.EndsAt,
        ExpiresAt = Activity.ExpiresAt,
        HasReceivedReward = HasReceivedReward,
        Progress = Progress?.Clone(),
    };
}
