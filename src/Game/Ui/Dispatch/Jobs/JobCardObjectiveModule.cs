namespace Hollowmere.Ui;

/// <summary>What is needed, what has come, and what is on its way.</summary>
public sealed class JobCardObjectiveModule : JobCardModule
{
    [Wire] Image _articleImage = null!;
    [Wire] Text _articleText = null!;
    [Wire] Text _amountText = null!;

    /// <summary>What has come.</summary>
    [Wire] Slider _progressBar = null!;

    /// <summary>Below it, also what is on its way.</summary>
    [Wire] Slider _backgroundProgressBar = null!;
    [Wire] UiRect _holder = null!;

    /// <summary>Leads to where the good comes from.</summary>
    [Wire] Button? _articleButton;

    /// <summary>Also once nothing is missing any more: for what is still on its way.</summary>
    [Wire] bool _showsArrivals;

    public override void Init(JobData job)
    {
        _holder.SetActive((_showsArrivals || !job.IsFinished()) && !IsProductLocked(job));
        if (!_holder.Object.Active) return;
        Context.Assets.LoadArticleSprite(_articleImage, job.RequiredArticle);
        _articleText.Value = job.Article.NameLocaKey.Translate();
        int all = job.RequiredArticle.Amount, arrived = job.Progress - AmountEnRoute(job);
        _amountText.Value = !job.JobType.IsSingleExpedition && job.GetRemainingAmount() is > 0 and var rest
            ? "jobs.left".Translate($"{rest:N0}")
            : "";
        _articleButton?.SetOnClickListener(() => Context.Popups.Open(
            new ArticleParameters(job, ArticleContext.JobList) { ForceOwnedContent = job.JobType.IsDepletable }));
        bool isDepletable = job.JobType.IsDepletable;
        _progressBar.Fill!.Get<Image>()!.From = _backgroundProgressBar.Fill!.Get<Image>()!.From = isDepletable ? FillFrom.Right : FillFrom.Left;
        (_progressBar.Value, _backgroundProgressBar.Value) = all < 1 ? (0, 0)
            : isDepletable ? (1 - (float)job.Progress / all, 1 - (float)arrived / all)
            : ((float)arrived / all, (float)job.Progress / all);
    }

    int AmountEnRoute(JobData job)
    {
        var trains = Context.GetModel<ITrainModel>();
        using var loan = ListPool<TrainData>.Get(out var enRoute);
        trains.GetEnRouteTo(enRoute, job);
        return enRoute.Sum(train => trains.GetCargo(train.InstanceId).Amount);
    }
}
