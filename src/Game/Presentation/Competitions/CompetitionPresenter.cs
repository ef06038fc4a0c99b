namespace Hollowmere.Presentation;

/// <summary>The names of a competition's badges.</summary>
public static class CompetitionNotification
{
    public static string New(string? id) => $"new_{id}";
    public static string Claimable(string? id) => $"claimable_{id}";
    public static string FinishedTasks(string? id) => $"finished_competition_tasks_{id}";
}

/// <summary>Counts what waits for the player in competitions, also in those that arrive while the game runs.</summary>
public sealed class CompetitionPresenter : ManagerBase
{
    const int DefaultTrackingInterval = 999;

    readonly List<CompetitionData> _competitions = [];
    readonly HashSet<string> _joining = [];
    List<string> _read = [];
    DateTime _nextChange = DateTime.MaxValue;

    ICompetitionModel Competitions => Context.GetModel<ICompetitionModel>();

    /// <summary>The ids of the competitions that the player has seen in the hub.</summary>
    public IReadOnlyList<string> Seen { get; private set; } = [];

    public override void Init()
    {
        Competitions.GetCompetitions(_competitions);
        Seen = LoadKnown(StorageKeys.HasSeenCompetitionInEventHub);
        _read = LoadKnown(StorageKeys.ReadCompetitions);
        foreach (var competition in _competitions) SendEventTracking(competition.Id);
        UpdateOn<CompetitionEvents.OnCompetitionAdded>(Recalculate);
        UpdateOn<CompetitionEvents.OnCompetitionActivated>(Recalculate);
        UpdateOn<TaskListEvents.ITaskListChangeEvent>(Recalculate);
        UpdateOn<GiftEvents.OnGiftAdded>(Recalculate);
        UpdateOn<GiftEvents.OnGiftClaimed>(Recalculate);
        ScheduleOnNextTick(Recalculate);
        Schedule(FollowTime, 1, 1);
    }

    public void MarkSeen(IEnumerable<string> ids) =>
        Context.Storage.Save(StorageKeys.HasSeenCompetitionInEventHub, Seen = Seen.Union(ids).ToList());

    /// <summary>Removes the badge of a new competition. It doesn't come back with the next start of the game.</summary>
    public void MarkRead(string? id)
    {
        string badge = CompetitionNotification.New(id);
        if (id == null || Context.GameNotifications.Get(badge) == 0) return;
        Context.GameNotifications.MarkAsSeen(badge);
        _read.Add(id);
        Context.Storage.Save(StorageKeys.ReadCompetitions, _read);
    }

    /// <summary>Joins a competition, as soon as it has started.</summary>
    public void Join(string competitionId)
    {
        _joining.Add(competitionId);
        JoinStarted();
    }

    List<string> LoadKnown(string key) => Context.Storage.Load<List<string>>(key, []).FindAll(id => Competitions.Find(id) != null);

    void JoinStarted()
    {
        var now = Context.ServerTime;
        foreach (string id in _joining.Where(id => Competitions.Find(id)?.Activity.HasStarted(now) != false).ToList())
        {
            _joining.Remove(id);
            if (Competitions.Find(id) is { EnrolledAt: null } competition && !competition.HasEnrollExpired(now))
                Context.ProcessCommand(new StartCompetitionInput(id));
        }
    }

    /// <summary>Reports a competition for the statistics, but not again for a while.</summary>
    public void SendEventTracking(string competitionId)
    {
        int interval = Context.Definitions.GetSetting("events", GameSettingKey.MinieventTrackingInterval).Get(DefaultTrackingInterval);
        var reported = Host.Current.Get<Reported>().Times;
        if (reported.TryGetValue(competitionId, out var last) && (Context.ServerTime - last).Duration().TotalSeconds <= interval) return;
        reported[competitionId] = Context.ServerTime;
        Context.EventTracking.Send(new InitializeMinieventEvent(competitionId));
    }

    /// <summary>
    /// Recalculates when a competition enters its next phase. The time is checked every second, since the server's clock may jump.
    /// </summary>
    void FollowTime()
    {
        if (Context.ServerTime >= _nextChange) Recalculate();
    }

    /// <summary>
    /// Counts everything again. Any caller may be the first to notice that a competition has started or ended. The server pays when it next
    /// hears from the game, so it is contacted at once.
    /// </summary>
    void Recalculate()
    {
        JoinStarted();
        if (Context.ServerTime >= _nextChange) Context.ForceHeartbeat();
        _competitions.Clear();
        Competitions.GetFilteredByGroup(_competitions);
        _nextChange = _competitions.NextChange(Context.ServerTime);
        List<GiftData> prizes = [];
        Context.GetModel<IGiftModel>().GetGifts(prizes, static gift => gift.Metadata is CompetitionGiftMetadata, includeUnavailable: false);
        foreach (var competition in _competitions)
            Recalculate(competition, prizes.Exists(gift => ((CompetitionGiftMetadata)gift.Metadata!).LeaderboardId == competition.Id));
    }

    void Recalculate(CompetitionData competition, bool hasPrize)
    {
        var (badges, now, id) = (Context.GameNotifications, Context.ServerTime, competition.Id);
        bool isOpen = competition.Activity.IsPlayable(now) && !competition.HasEnrollExpired(now) && !competition.IsEnrolled(now);
        badges.Set(CompetitionNotification.New(id), isOpen && !_read.Contains(id) ? 1 : 0);
        badges.Set(CompetitionNotification.Claimable(id), hasPrize && !competition.Activity.HasExpired(now) ? 1 : 0);
        badges.Set(CompetitionNotification.FinishedTasks(id), Context.GetModel<ITaskListModel>().Get(id)?.CountDoneTasks(now) ?? 0);
        Context.Milestones.RegisterMilestonePass(new(PremiumId: 0, FreeId: competition.RelatedMilestoneId));
    }

    /// <summary>Holds when each competition was last reported. This is kept when the game restarts in the same process.</summary>
    sealed class Reported
    {
        public Dictionary<string, DateTime> Times { get; } = [];
    }
}

public sealed partial class PresentationContext
{
    public CompetitionPresenter Competitions => GetManager<CompetitionPresenter>()!;

    /// <summary>Contacts the server at once, for things that it does only when it hears from the game.</summary>
    public void ForceHeartbeat() => Main.Backend.ForceHeartbeat();
}
