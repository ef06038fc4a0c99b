namespace Hollowmere.Ui;

/// <summary>The player's shares of finished jobs, then the jobs at which the guild works.</summary>
public sealed class GuildJobsTab : PopupTab
{
    [Wire] UiRect _jobsParent = null!, _nothing = null!;
    [Wire] JobCard _jobPrefab = null!;
    [Wire] GuildJobGiftCard _giftCardPrefab = null!;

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
        foreach (var job in Context.Guild.GetJobs().Where(Context.PlayerPrefs.IsJobNew)) Context.PlayerPrefs.SetJobOpened(job);
    }

    void OnChanged<TEvent>(TEvent e) => ScheduleOnNextTick(Refresh);

    /// <summary>
    /// Lists the jobs in an order that doesn't change while others deliver, so that no card moves away from under the pointer.
    /// </summary>
    void Refresh()
    {
        var (now, level) = (Context.ServerTime, Context.GetModel<IPlayerModel>().Level);
        Gifts.SetInstances(Context.Guild.GetGifts());
        Jobs.SetInstances(
        [
            .. Context.Guild.GetJobs().OrderByDescending(job => job.IsCollectable(now))
                .ThenByDescending(static job => job.JobType.PriorityInJobList).ThenBy(job => job.Article.LevelFrom > level)
                .ThenBy(static job => job.TravelDuration).ThenBy(static job => job.JobLocationId),
        ]);
        _nothing.SetActive(!HasContent());
    }
}
