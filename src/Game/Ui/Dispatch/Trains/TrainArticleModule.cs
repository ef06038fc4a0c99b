namespace Hollowmere.Ui;

/// <summary>
/// Shows what the train carries, or would carry: with a plus if the train brings the goods, with a minus if they leave the warehouse.
/// </summary>
public sealed class TrainArticleModule : DispatchableTrainModule
{
    [Wire] Image _articleImage = null!;
    [Wire] StylizedText _articleAmount = null!;
    [Wire] Stylesheet _stylesheet = null!;

    /// <summary>How full the train would be; hidden if it would be full.</summary>
    [Wire] Slider _loadSlider = null!;

    [Wire] CanvasGroup _holder = null!;

    (int Train, int Amount) _shown;

    protected override void OnInit()
    {
        _articleAmount.ResetStyle();
        _holder.SetActive(!IsTravelling);
        if (IsTravelling) return;
        var cargo = GetCargo();
        bool isLoaded = !Data.IsDispatchable && cargo.Id > 0;
        if (isLoaded) SetArticle(cargo, 1, TrainModel.CarriesMore(Train, Context));
        else ShowPlan();
        RegisterEvent<JobEvents.OnJobUpdated>(e => RefreshFor(e.Job));
        RegisterEvent<JobEvents.OnJobProgressChanged>(e => RefreshFor(e.Job));
    }

    protected override void OnReturnToPool() => _shown = default;

    /// <summary>
    /// Updates the load, since the job no longer needs what other trains have loaded. A train that leaves keeps its text until the next one
    /// takes its place.
    /// </summary>
    void RefreshFor(JobData job)
    {
        if (job.UniqueId == (TripTarget as JobData)?.UniqueId && !IsTravelling) OnInit();
    }

    void ShowPlan()
    {
        int amount = ArticleAmount;
        bool paysMore = TripTarget is DestinationData destination && destination.PaysMore(Context);
        Article article = TripTarget switch
        {
            JobData { JobType.IsSingleExpedition: true } job
                when job.Reward.FirstOrDefault(static item => item.Id == ItemCategory.Article) is { Value: > 0 } item =>
                item.WithAmount(job.ScaleRewardByCondition(amount)).GetBoostedValue(Context, out paysMore),
            JobData { JobType.IsDepletable: false } => new Article(TripTarget.ArticleId, -amount),
            _ => new Article(TripTarget.ArticleId, amount),
        };
        bool isBoosted = Train.Definition.IsBoosted(Context) || paysMore;
        SetArticle(article, (float)amount / Math.Max(Capacity, 1), isBoosted && IsTrainFullyLoadable);
        if (!IsTrainFullyLoadable) _articleAmount.Set(_stylesheet.GetColor(amount > 0 ? TextColor.Warning : TextColor.Error));
    }

    void SetArticle(Article article, float load, bool isBoosted)
    {
        if (_shown.Train == Train.InstanceId && _shown.Amount != article.Amount) _holder.CrossFade();
        _shown = (Train.InstanceId, article.Amount);
        _articleAmount.Set(article.Amount < 1 ? $"{article.Amount:N0}" : $"+{article.Amount:N0}");
        _articleAmount.Set(_stylesheet.GetColor(article.Amount == 0 ? TextColor.Error : TextColor.Dark));
        _articleAmount.Boostify(() => isBoosted);
        _loadSlider.SetActive(load < 1);
        _loadSlider.Value = load;
        Context.Assets.LoadArticleSprite(_articleImage, article);
    }
}
