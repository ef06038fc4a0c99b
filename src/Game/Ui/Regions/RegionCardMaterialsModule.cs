namespace Hollowmere.Ui;

/// <summary>Shows what can be fetched and done in a region, with shortcuts to the places.</summary>
public sealed class RegionCardMaterialsModule : RegionCardModule
{
    [Wire] UiRect _parent = null!;
    [Wire] RegionCardArticleView _articlePrefab = null!;
    [Wire] RegionCardLimitedArticleView _limitedArticlePrefab = null!;
    [Wire] RegionCardJobView _jobPrefab = null!;

    protected override void OnInit()
    {
        UpdateLocationShortcuts();
        RegisterEvent<JobEvents.OnJobAdded>(_ => UpdateLocationShortcuts());
    }

    public override void OnReturnToPool() => Clear();

    void UpdateLocationShortcuts()
    {
        Clear();
        if (!IsAvailable) return;
        AddJobs();
        foreach (var destination in Context.Definitions.Get<DestinationDefinition>(one => one.RegionId == Definition.Id) ?? [])
        {
            if (Context.GetManager<DestinationPresenter>()!.LimitedDestinationIds.Contains(destination.Id))
                Context.Pool.Retrieve(_limitedArticlePrefab, _parent)!.Init(destination, IsLocked(destination));
            else if (IsShown(destination.Article)) Context.Pool.Retrieve(_articlePrefab, _parent)!.Init(destination, IsLocked(destination));
        }
    }

    void AddJobs()
    {
        using var loan = ListPool<JobData>.Get(out var jobs);
        Context.GetModel<IJobModel>()
            .GetJobs(jobs, job => job.JobType.IsSingleExpedition && job.RegionId == Definition.Id && job.IsVisible(Context.GameModel));
        foreach (var job in jobs) Context.Pool.Retrieve(_jobPrefab, _parent)!.Init(job);
    }

    void Clear()
    {
        Context.Pool.ReturnChildren(_articlePrefab, _parent);
        Context.Pool.ReturnChildren(_limitedArticlePrefab, _parent);
        Context.Pool.ReturnChildren(_jobPrefab, _parent);
    }

    /// <summary>Whether an article is shown: only goods, and those of an event only while they are needed.</summary>
    bool IsShown(ArticleDefinition article) =>
        article.Category is ArticleCategory.RawMaterial or ArticleCategory.Product && Context.GameModel.IsWanted(article);

    bool IsLocked(DestinationDefinition destination) =>
        destination.HasCustomUnlock && !Context.GetModel<IUnlockedContentModel>().IsClaimed(destination.UnlockedBy, out _);
}
