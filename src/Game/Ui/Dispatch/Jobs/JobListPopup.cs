namespace Hollowmere.Ui;

/// <param name="BeginsWithOrders">Whether the list opens at the orders, which are below all jobs.</param>
/// <param name="BeginsWithExpress">Whether the list opens at a job whose bonus can still be earned.</param>
/// <param name="First">The job at which the list opens; null for its top.</param>
[PopupData(PopupIds.JobList)]
public readonly record struct JobListParameters(bool BeginsWithOrders = false, bool BeginsWithExpress = false, JobData? First = null);

/// <summary>Lists all jobs and orders: first what the player can collect, then the others in bands.</summary>
public sealed partial class JobListPopup : MerrowPopup<JobListParameters>, IPoolSpawnable
{
    /// <summary>
    /// The smallest and the largest number of cards in a line: the header is as wide as two cards, and only a wide window has room for
    /// four. Then the number of cards to create in advance, and the largest number of jobs for which the cards are large.
    /// </summary>
    const int MinColumns = 2, MostColumns = 4, CardsAhead = 12, MostLargeCards = 3;

    /// <summary>The columns that the card of the only job that waits needs for its picture, text and button.</summary>
    const int ColumnsOfWideCard = 3;

    [Wire] DynamicVirtualLayout<JobListEntryData> _layout = new();
    [Wire] UiRect _emptyHolder = null!;
    [Wire] UiRect _panel = null!;
    [Wire] ConsumableView _doublePoints = null!;

    /// <summary>
    /// The width of a card, of the gap between two cards, of the panel's frame around a line of them, and of the margin around the panel.
    /// </summary>
    [Wire] float _cardWidth, _cardGap, _frameWidth, _windowMargin;

    /// <summary>The height of a card without additional areas.</summary>
    [Wire] float _cardHeight;
    [Wire] JobCardSettings _settings = null!;

    readonly List<JobData> _jobs = [];
    readonly List<JobContractData> _contracts = [];

    /// <summary>The positions of the jobs, by place. A job that replaces another one takes over the position of that job.</summary>
    readonly Dictionary<int, JobListSeat> _seats = [];

    /// <summary>
    /// The largest number of entries that the player saw ready to be collected. Their lines keep room for this number, so that the other
    /// cards neither grow nor move away from the pointer when one has been collected. If an order loses its goods while another popup
    /// covers the list, its room is given up.
    /// </summary>
    int _mostReady;

    /// <summary>The number of cards in a line. While the popup is open, it gets wider, but never narrower under the pointer.</summary>
    int _columns;

    /// <summary>Until then, the list stays as it is, since an order on it shows how its reward doubles.</summary>
    double _heldUntil;

    int MaxColumns => Math.Clamp(
        (int)((GetInParents<Canvas>()!.Size.X - _windowMargin - _frameWidth + _cardGap) / (_cardWidth + _cardGap)),
        MinColumns, MostColumns);

    public void OnSpawned() => _layout.FillPool(Context.Pool, CardsAhead);

    protected override void Init()
    {
        _layout.Init(Context.Pool);
        Refresh();
        Follow();
    }

    protected override void OnOpen()
    {
        base.OnOpen();
        if (Parameters == default) return;
        var entries = GetEntries();
        // An order that can be handed over waits at the top.
        if (Parameters.BeginsWithOrders
            && entries.Exists(static entry => entry is { IsReady: true, Job: JobContractData { IsReservationRequired: false } })) return;
        var wanted = entries.Find(IsWanted);
        if (wanted.Job == null && Parameters.BeginsWithExpress) wanted = SuggestExpress(entries);
        _layout.ScrollTo(wanted);
    }

    /// <summary>
    /// Returns a job whose successor can have a bonus, and tells the player how to get it. One that can be replaced at once comes first.
    /// </summary>
    JobListEntryData SuggestExpress(List<JobListEntryData> entries)
    {
        int level = Context.GetModel<IPlayerModel>().Level;
        var best = entries
            .Where(entry => entry.Job is JobData { JobType.Cancelable: true, JobLocation.ExpressFrom: > 0 and var from } && from <= level)
            .OrderByDescending(static entry => ((JobData)entry.Job!).IsReplaceable()).FirstOrDefault();
        if (best.Job is JobData job)
            Context.Notifications.Show(
                (job.IsReplaceable() ? "jobs.replace_for_express" : "jobs.finish_for_express").Translate(job.LocaKey.Translate()));
        return best;
    }

    bool IsWanted(JobListEntryData entry) => Parameters.First != null ? entry.Job == Parameters.First
        : Parameters.BeginsWithOrders
        ? entry.Divider?.Category == JobListEntryData.ContractBand
        : entry.Job is JobData job && job.HasBonus() && (job.CanBeActivated() || !job.HasBonusExpired(Context.ServerTime));

    protected override void OnClose()
    {
        base.OnClose();
        MarkAsSeen();
    }

    protected override void OnClosed()
    {
        _layout.Clear();
        _layout.ContentTransform.AnchoredPosition = default;
        _seats.Clear();
        (_mostReady, _columns) = (0, 0);
        _jobs.Clear();
    }

    void Refresh()
    {
        if (Clock.Now < _heldUntil)
        {
            ScheduleOnce(Refresh, (float)(_heldUntil - Clock.Now));
            return;
        }
        JobData[] before = [.. _jobs];
        _jobs.Clear();
        _contracts.Clear();
        Context.GetModel<IJobModel>().GetJobs(_jobs, Context.Jobs.IsJobSuitableForJobList);
        KeepReplaced(before);
        Context.GetModel<IContractModel>().GetJobContracts(_contracts, Context.Jobs.IsContractSuitableForJobList);
        foreach (var job in _jobs.FindAll(job => !_seats.ContainsKey(job.JobLocationId)).OrderBy(new JobGuide(Context).GetDistanceToReward))
            _seats.TryAdd(job.JobLocationId, new(GetTimeLeft(job), _seats.Count, job.JobType.PriorityInJobList));
        var entries = GetEntries();
        _layout.OverlapSet(Arrange(entries));
        _emptyHolder.Object.Active = entries.Count == 0;
        ScheduleNextRefresh();
        ShowBoosts();
        _doublePoints.ShowDoublePoints(_jobs.Select(static job => job.Reward));
    }

    /// <summary>Returns the time that a job's card shows, or that of one trip if the card shows none.</summary>
    TimeSpan GetTimeLeft(JobData job) =>
        job.IsCollectable(Context.ServerTime) || job.IsTrainLocked(Context) ? job.TravelDuration
        : job.IsFinished() ? job.CollectableFrom - Context.ServerTime
        : job.GetTimeToFinish(Context);

    void ShowBoosts()
    {
        var articles = new HashSet<int>();
        foreach (var job in _jobs) job.Reward.GetArticleIds(articles);
        ShowBoostIndicator(
            BoostTargets.Articles(articles), BoostTargets.ArticleCategoriesFromArticles(Context.Definitions, articles),
            BoostTargets.TrainPower, BoostTargets.TrainPowerEra, BoostTargets.TrainPowerSpecific, BoostTargets.TrainPowerContentCategory,
            BoostTargets.JobDuration);
    }

    /// <summary>Returns all entries in their order. A heading without anything below it is left out.</summary>
    List<JobListEntryData> GetEntries()
    {
        var dividers =
            Context.Definitions.Get<DividerDefinition>(
                static divider => divider.Category == JobListEntryData.JobBand || divider.Category == JobListEntryData.ContractBand) ?? [];
        JobListEntryData[] all =
        [
            .. dividers.Select(static divider => new JobListEntryData(divider))
                .Concat(_jobs.Concat<IJob>(_contracts).Select(job => new JobListEntryData(job, Context)))
                .Order(new JobListComparer(Context, _seats)),
        ];
        var entries = new List<JobListEntryData>();
        for (int i = 0; i < all.Length; i++)
        {
            int count = all.Skip(i + 1).TakeWhile(static entry => entry.Divider == null).Count();
            if (all[i].Divider == null || count > 0) entries.Add(all[i] with { Count = count });
        }
        return entries;
    }

    /// <summary>
    /// Sets the positions and sizes of all entries. The panel gets as wide as its longest band. If all cards fit in one line, the bands are
    /// placed side by side, and the last heading fills the line, since a card would move up beside it.
    /// </summary>
    List<JobListEntryData> Arrange(List<JobListEntryData> entries)
    {
        var (headings, cards) = (entries.FindAll(static one => one.Job == null), entries.FindAll(static one => one.Job != null));
        bool isOneLine = headings.Count > 1 && cards.Count <= MaxColumns && entries[0].Job == null;
        var size = SizeOf(cards);
        int ready = headings.Find(static heading => heading.IsOverReady).Count;
        if (Object.ActiveInTree) _mostReady = ready == 0 ? 0 : Math.Max(_mostReady, ready);
        else _mostReady -= _layout.Count(old => old.IsReady && cards.Exists(card => card.Job == old.Job && !card.IsReady));
        int longest = isOneLine || headings.Count == 0 ? cards.Count : headings.Max(PlacesBelow);
        if (!isOneLine && size == JobCardSize.OfMany && _mostReady == 1) longest = Math.Max(longest, ColumnsOfWideCard);
        _columns = Math.Clamp(Math.Max(longest, _columns), MinColumns, MaxColumns);
        _panel.SizeDelta = _panel.SizeDelta with { X = WidthOf(_columns) + _frameWidth };
        if (!isOneLine) return ArrangeInLines(entries, size);
        return LevelLines([.. headings.Concat(cards).Select((entry, i) => entry with
        {
            Order = i,
            Width = entry.Job != null ? size == JobCardSize.OfMany ? _cardWidth : 0
                : WidthOf(i < headings.Count - 1 ? entry.Count : entry.Count + _columns - cards.Count),
            Size = entry.Job == null ? default : size,
        })]);
    }

    /// <summary>
    /// Places the bands below each other. Every line is filled: if the cards can't be divided evenly, the first lines have fewer and wider
    /// ones. Only a single card that has nothing to collect is no wider than the others, so that it doesn't look like the most important.
    /// </summary>
    List<JobListEntryData> ArrangeInLines(List<JobListEntryData> entries, JobCardSize size)
    {
        var (count, place) = (0, 0);
        float usual = entries.Where(static entry => entry is { Job: null, Count: > 1 }).Select(PlacesBelow)
            .Select(places => WidthAt(places - 1, places)).DefaultIfEmpty(_cardWidth).Min();
        var arranged = new List<JobListEntryData>();
        foreach (var entry in entries)
        {
            if (entry.Job == null) (count, place) = (PlacesBelow(entry), 0);
            arranged.Add(entry with
            {
                Order = arranged.Count,
                Width = entry.Job == null ? WidthOf(_columns) : size != JobCardSize.OfMany ? 0
                    : count == 1 && !entry.IsReady ? usual : WidthAt(place++, count),
                Size = entry.Job == null ? default
                    : size == JobCardSize.OfMany && count == 1 && entry.IsReady && _columns >= ColumnsOfWideCard ? JobCardSize.AloneInBand
                    : size,
            });
        }
        return LevelLines(arranged);
    }

    int PlacesBelow(JobListEntryData heading) => heading.IsOverReady ? Math.Max(_mostReady, heading.Count) : heading.Count;

    List<JobListEntryData> LevelLines(List<JobListEntryData> entries)
    {
        for (int start = 0, end; start < entries.Count; start = end)
        {
            float used = entries[end = start].Width;
            while (++end < entries.Count && used + _cardGap + entries[end].Width < WidthOf(_columns) + 1)
                used += _cardGap + entries[end].Width;
            int more = entries[start..end].Max(entry => entry.Job is JobData job ? _settings.GetState(job, Context).Sum : 0);
            if (more == 0) continue;
            for (int i = start; i < end; i++) entries[i] = entries[i] with { Height = _cardHeight + more };
        }
        return entries;
    }

    float WidthAt(int place, int count)
    {
        int lines = Math.Max(1, (count + _columns - 1) / _columns), few = count / lines;
        int cards = place < few * (lines - count % lines) ? few : few + 1;
        return (WidthOf(_columns) + _cardGap) / Math.Max(1, cards) - _cardGap;
    }

    /// <summary>
    /// Returns the size of the cards. The few jobs of a new player fill the page, unless a card needs a strip for a bonus or a new line.
    /// Cards never grow under the pointer because others have gone.
    /// </summary>
    JobCardSize SizeOf(List<JobListEntryData> cards)
    {
        bool areLarge = (_layout.Count == 0 || _layout[^1].Size > JobCardSize.AloneInBand)
            && cards.Count <= Math.Min(MostLargeCards, MaxColumns)
            && cards.TrueForAll(static card => card.Job is JobData job && !job.HasBonus() && !JobCardSettings.HasLargeReward(job, Context));
        return !areLarge ? JobCardSize.OfMany : cards.Count == 1 ? JobCardSize.Only : JobCardSize.OfFew;
    }

    float WidthOf(int cards) => cards * (_cardWidth + _cardGap) - _cardGap;

    /// <summary>
    /// Refreshes the list as soon as a job opens or can be collected, an order can be accepted, or either ends; and each minute, since the
    /// times on the cards get shorter while goods are on their way.
    /// </summary>
    void ScheduleNextRefresh()
    {
        var now = Context.ServerTime;
        var next = _jobs.SelectMany(static job => (DateTime[])[job.CollectableFrom, job.ExpiresAt])
            .Concat(_contracts.SelectMany(static contract =>
                (DateTime[])[contract.UnlocksAt, contract.ReservedUntil ?? default, contract.ExpiresAt]))
            .Append(Context.Jobs.GetNextOpening())
            .Where(time => time > now)
            .Append(now.AddMinutes(1))
            .Min();
        ScheduleOnce(Refresh, next - now);
    }

    void MarkAsSeen()
    {
        Context.GameNotifications.MarkAsSeen(Notification.NewJobs);
        Context.PlayerPrefs.SetContractsSeen(_contracts);
        foreach (var job in _jobs.Where(Context.PlayerPrefs.IsJobNew)) Context.PlayerPrefs.SetJobOpened(job);
        TriggerEventAsync(new JobEvents.OnSeenJobsChanged());
    }
}
