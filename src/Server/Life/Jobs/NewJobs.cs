namespace Hollowmere.Server;

/// <summary>
/// Every open place offers a job: the next chapter of its story, then a second round of larger orders, then work that never ends.
/// </summary>
sealed class NewJobs : Life
{
    readonly List<JobLocationDefinition> _places;
    readonly ILookup<int, JobRow> _rows;
    readonly Dictionary<int, JobTypeDefinition> _types;

    /// <summary>The destinations by the article that is fetched there.</summary>
    readonly ILookup<int, DestinationDefinition> _destinations;

    /// <summary>
    /// The places, each with its player, whose story goes on to the next chapter when the present command has collected the job's reward.
    /// </summary>
    readonly HashSet<(int Player, int Place)> _stepping = [];

    /// <summary>The goods of the job that the player has just replaced: the next one should ask for others.</summary>
    readonly Dictionary<(int Player, int Place), Article> _unwanted = [];

    public NewJobs(GameServer server)
    {
        _places = server.Definitions.Get<JobLocationDefinition>()!.FindAll(place => !place.IsOfGuild);
        _rows = server.Content.Get<JobRow>().ToLookup(row => row.JobLocationId);
        _types = server.Definitions.Get<JobTypeDefinition>()!.ToDictionary(type => type.Id);
        _destinations = server.Definitions.Get<DestinationDefinition>()!.ToLookup(destination => destination.ArticleId);
        Before<CollectJobRewardInput>((player, command) => NoteStep(player, command.JobLocationId));
        Before<ReplaceJobInput>((player, command) => NoteUnwanted(player, command.JobLocationId));
        Before<ReplaceJobInstantlyInput>((player, command) => NoteUnwanted(player, command.JobLocationId));
        After<CollectJobRewardInput>((player, command) => MoveOn(player, command.JobLocationId));
    }

    /// <summary>
    /// Repairs saves of older versions, in which a place has no level after the end of its story: there was no second round yet. The city
    /// plans of a story were not part of its jobs' rewards either.
    /// </summary>
    public override void Begin(Player player, InitialData records)
    {
        foreach (var line in records.Of<JobLocationSessionData>()?.Lines.Where(line => line.Level == 0) ?? []) line.Level = 1;
        foreach (var job in records.Of<JobsSessionData>()?.Jobs.Where(job => job.Sequence == 0) ?? []) AddPlans(job);
    }

    void AddPlans(JobSessionData job)
    {
        var row = _rows[job.JobLocationId]
            .FirstOrDefault(row => row.Level == job.JobLevel && row.Sequence == job.Sequence && row.JobType == job.JobType);
        if (row == null || job.Reward.Any(IsPlans)) return;
        job.Reward = new(job.Reward.Concat(row.Pay.Where(IsPlans)));

        static bool IsPlans(Item item) => item is { Id: ItemCategory.Article, Value: Articles.BlueCityPlans };
    }

    public override void Replenish(Player player)
    {
        int level = player.Model.Get<PlayerModel>().Level;
        var taken = new List<JobData>();
        player.Model.Get<JobModel>().GetJobs(taken);
        foreach (var place in _places)
            if (_rows.Contains(place.Id) && taken.TrueForAll(job => job.JobLocationId != place.Id) && IsOpen(player, place, level))
                Offer(player, place, level);
    }

    static bool IsOpen(Player player, JobLocationDefinition place, int level) =>
        place.LevelFrom <= level && (!place.BelongsToEvent || player.Plays(place.EventId))
        && player.Model.Get<UnlockedContentModel>().AreClaimed(place.UnlockedBy, out _);

    /// <summary>
    /// Sends a new job for a place. A job of an event ends with the event. Jobs of some types only open after a while, except for a place's
    /// first job.
    /// </summary>
    void Offer(Player player, JobLocationDefinition location, int level)
    {
        int place = location.Id;
        var end = player.Model.Get<EventModel>().Get(location.EventId)?.Activity.EndsAt ?? default;
        var known = player.Model.Get<JobLocationModel>().GetLine(place);
        var line = known ?? new(place, Level: 1, Sequence: 0);
        if (Draw.One(player.Chance["jobs"], Fitting(player, line, level), row => row.Weight) is not { } row) return;
        if (known is null) player.Send(new UpdateJobLocationCommand.Data(line));
        var (job, type) = (row.Make(line, end), _types[row.JobType]);
        if (type.ShowCountdown && known is not null) job.UnlocksAt = player.Time.AddSeconds(type.WaitTimeInSeconds);
        if (type.IsSingleExpedition) PayByLoad(job, BestLoad(player, row));
        job.Reward = new(job.Reward.Where(item => !IsOpenAlready(player, item)));
        player.Send(new NewJobReceivedData { Job = job });
    }

    /// <summary>
    /// Whether an item unlocks something that the player already has. In saves of older versions, players have some of what jobs now
    /// unlock.
    /// </summary>
    static bool IsOpenAlready(Player player, Item item) =>
        item.Id == ItemCategory.UnlockedContent && player.Model.Get<UnlockedContentModel>().IsAdded(item.Value);

    /// <summary>
    /// Makes a job pay the same for each piece, and ask for no more than the player's best train can bring, so that this train earns the
    /// whole reward.
    /// </summary>
    static void PayByLoad(JobSessionData job, int bestLoad)
    {
        var (pay, wanted) = (job.Reward.First(), job.RequiredArticle);
        job.RewardMultiplier = Math.Max(1, pay.Amount / wanted.Amount);
        job.RequiredArticle = wanted.WithAmount(Math.Min(wanted.Amount, bestLoad));
        job.Reward = new([pay.WithAmount(job.RewardMultiplier * job.RequiredArticle.Amount)]);
    }

    /// <summary>
    /// Returns the largest load of the player's suitable trains. Boosts don't count, since they may be over when the train leaves. If no
    /// train is suitable yet, returns the whole amount that the job asks for.
    /// </summary>
    static int BestLoad(Player player, JobRow row)
    {
        var (model, trains) = (player.Model.Get<TrainModel>(), new List<TrainData>());
        model.GetTrains(trains, train => row.CanTake(train, player.Model));
        return trains.Count == 0 ? row.Amount : trains.Max(model.StatCalculator.GetPower);
    }

    /// <summary>
    /// Returns the jobs from which the next one is drawn: the next step of the place's story if the player's level allows it, otherwise
    /// everyday work. If there is a choice, they are jobs that the player's trains can do.
    /// </summary>
    List<JobRow> Fitting(Player player, JobLocationLineData line, int level)
    {
        var open = _rows[line.JobLocationId]
            .Where(row => row.LevelFrom <= level && level <= row.LevelTo && (row.Level > 0 || CanFetch(player, row.ArticleId))).ToList();
        var next = open.FindAll(row => row.Sequence == line.Sequence && (row.Level == line.Level || row.Level == 0));
        if (next.Count == 0 && line.Sequence > 0) next = open.FindAll(row => row.Level == 0);
        var trains = new List<TrainData>();
        player.Model.Get<TrainModel>().GetTrains(trains);
        next = Prefer(next, row => trains.Exists(train => row.CanTake(train, player.Model)));
        bool isReplacement = _unwanted.Remove((player.Id, line.JobLocationId), out var unwanted);
        if (isReplacement) next = Prefer(next, row => new Article(row.ArticleId, row.Amount) != unwanted);
        if (LooksForExpress(player)) next = Prefer(next, row => _types[row.JobType].HasBonusReward);
        return isReplacement ? Prefer(next, row => row.ArticleId != unwanted.Id) : next;
    }

    /// <summary>Returns the rows that meet the condition, or all if none does.</summary>
    static List<JobRow> Prefer(List<JobRow> rows, Predicate<JobRow> condition) =>
        rows.FindAll(condition) is { Count: > 0 } fitting ? fitting : rows;

    /// <summary>
    /// Whether a destination for the article is unlocked, which players can also buy before its level. True if no destination has the
    /// article.
    /// </summary>
    bool CanFetch(Player player, int article) => !_destinations.Contains(article) || _destinations[article].Any(destination =>
        destination.UnlockedBy == 0 || player.Model.Get<UnlockedContentModel>().IsAdded(destination.UnlockedBy));

    /// <summary>Whether a task asks for an express job while there is none whose bonus can still be had.</summary>
    static bool LooksForExpress(Player player)
    {
        var lists = new List<TaskListData>();
        player.Model.Get<TaskListModel>().GetAll(lists);
        return lists.Exists(list =>
                list.IsValid(player.Time) && list.Tasks.Any(static task => task is { Type: "collect_express_job", IsDone: false }))
            && player.Model.Get<JobModel>()
                .GetJob(job => job.HasBonus() && (job.CanBeActivated() || !job.HasBonusExpired(player.Time))) == null;
    }

    bool NoteUnwanted(Player player, int place)
    {
        if (player.Model.Get<JobModel>().GetJobByJobLocationId(place) is { } job) _unwanted[(player.Id, place)] = job.RequiredArticle;
        return true;
    }

    bool NoteStep(Player player, int place)
    {
        bool isStep = player.Model.Get<JobModel>().GetJobByJobLocationId(place) is { JobType.HasLine: true };
        _ = isStep ? _stepping.Add((player.Id, place)) : _stepping.Remove((player.Id, place));
        return true;
    }

    void MoveOn(Player player, int place)
    {
        int chapters = _places.Find(one => one.Id == place)?.MaxLevel ?? 0;
        if (!_stepping.Remove((player.Id, place)) || chapters == 0
            || player.Model.Get<JobLocationModel>().GetLine(place) is not { } line) return;
        if (line is { Sequence: 0 } && line.Level == chapters) player.Count("finish_place", 1);
        player.Send(new UpdateJobLocationCommand.Data(
            line.Level < chapters ? line with { Level = line.Level + 1 } : new(place, 1, line.Sequence + 1)));
    }
}
