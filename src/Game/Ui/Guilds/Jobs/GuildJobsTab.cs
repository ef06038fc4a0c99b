namespace Hollowmere.Ui;

/// <summary>The player's shares of finished jobs, then the jobs at which the guild works.</summary>
public sealed class GuildJobsTab : PopupTab
{
    [Wire] UiRect _jobsParent = null!, _nothing = null!;
    [Wire] JobCard _jobPrefab = null!;
    [Wire] GuildJobGiftCard _giftCardPrefab = null!;

    /// <summary>The places of the cards from the first to the last, with the gift's id for a share.</summary>
    readonly List<(int Place, string? Gift)> _order = [];

    LayoutAnimator<GuildJobGiftCard, GiftData> Gifts => field ??= new(_jobsParent, _giftCardPrefab);
    LayoutAnimator<JobCard, JobData> Jobs => field ??= new(_jobsParent, _jobPrefab);

    public override bool HasContent() => Context.Guild.GetGifts().Count + Context.Guild.GetJobs().Count > 0;

    protected override void OnShow()
    {
        Refresh();
        RegisterEvent<GuildEvents.OnGuildJobAdded>(OnChanged);
        RegisterEvent<GuildEvents.OnGuildJobRemoved>(OnChanged);
        RegisterEvent<RegionEvents.OnRegionQuestUpdated>(OnChanged);
        RegisterEvent<GiftEvents.OnGiftAdded>(OnChanged);
        RegisterEvent<GiftEvents.OnGiftClaimed>(OnChanged);
    }

    /// <summary>Marks the listed jobs as seen.</summary>
    protected override void OnHide()
    {
        Gifts.RemoveAllInstances();
        Jobs.RemoveAllInstances();
        _order.Clear();
        foreach (var job in Context.Guild.GetJobs().Where(Context.PlayerPrefs.IsJobNew)) Context.PlayerPrefs.SetJobOpened(job);
    }

    void OnChanged<TEvent>(TEvent e) => ScheduleOnNextTick(Refresh);

    /// <summary>
    /// Lists the shares and the jobs. Each card keeps its place until the page is left, so that none moves away from under the pointer: the
    /// next job of a place follows the last one there, and a new share takes the place of its job, which goes to the end until the share is
    /// collected.
    /// </summary>
    void Refresh()
    {
        var (now, level) = (Context.ServerTime, Context.GetModel<IPlayerModel>().Level);
        List<GiftData> gifts = [.. Context.Guild.GetGifts()];
        List<JobData> jobs =
        [
            .. Context.Guild.GetJobs().OrderByDescending(job => job.IsCollectable(now))
                .ThenByDescending(static job => job.JobType.PriorityInJobList).ThenBy(job => job.Article.LevelFrom > level)
                .ThenBy(static job => job.TravelDuration).ThenBy(static job => job.JobLocationId),
        ];
        Order(gifts, jobs);
        Gifts.RemoveOthers(gifts);
        Jobs.RemoveOthers(jobs);
        foreach (var (place, gift) in _order)
        {
            if (gift != null) Gifts.Arrange(gifts.Find(one => one.Id == gift)!);
            else jobs.FindAll(job => job.JobLocationId == place).ForEach(job => Jobs.Arrange(job));
        }
        Gifts.Appear();
        Jobs.Appear();
        _nothing.SetActive(!HasContent());
    }

    void Order(List<GiftData> gifts, List<JobData> jobs)
    {
        foreach (var card in _order.FindAll(card => card.Gift != null && !gifts.Exists(gift => gift.Id == card.Gift)))
        {
            _order.Remove((card.Place, null));
            _order[_order.IndexOf(card)] = (card.Place, null);
        }
        foreach (var (index, gift) in gifts.Index())
        {
            int place = (gift.Metadata as GuildJobGiftMetadata)?.JobLocationId ?? 0;
            if (_order.Contains((place, gift.Id))) continue;
            if (_order.IndexOf((place, null)) is >= 0 and var at) _order[at] = (place, gift.Id);
            else _order.Insert(Math.Min(index, _order.Count), (place, gift.Id));
        }
        _order.AddRange(jobs.Select(static job => (job.JobLocationId, (string?)null)).Distinct().Except(_order));
    }
}
