namespace Hollowmere.Ui;

/// <summary>One area of the card of a guild's job. It gets the job with the progress of the whole guild.</summary>
public abstract class GuildJobCardModule : JobCardModule
{
    /// <summary>Returns how much the player has delivered.</summary>
    protected int OwnProgress(JobData job)
    {
        if (Context.GetModel<IJobModel>().GetJobById(job.UniqueId) is { } own) return own.Progress;
        Log.Error($"Local job with id={job.UniqueId} not found!", "Guild Job Card");
        return 0;
    }
}

/// <summary>Shows how far the guild has built the place, and leads to the list of what each member has delivered.</summary>
public sealed class GuildJobCardHeaderModule : GuildJobCardModule
{
    [Wire] Button _leaderboardButton = null!;
    [Wire] StarsControllerBehaviour _stages = null!;

    /// <summary>The customer, who is grey while the player has no suitable train.</summary>
    [Wire] ContractorSkeleton? _contractor;

    public override void Init(JobData job)
    {
        if (Context.GetModel<IRegionModel>().GetQuest(job.JobLocationId) is { } quest) _stages.Init(quest.Milestone, quest.MilestoneCount);
        _contractor?.Look = !job.IsFinished() && job.IsTrainLocked(Context) ? UiLook.Gray : UiLook.Plain;
        _leaderboardButton.SetActive(Context.Popups.Has(PopupIds.GuildJobContribution));
        _leaderboardButton.SetOnClickListener(() => ShowContributions(job));
    }

    void ShowContributions(JobData job)
    {
        var board = new BoardId(LeaderboardCategory.GuildJobContribution, job.UniqueId);
        Context.Popups.Open(
            new GuildJobContributionParameters(new(board, Context.GetModel<IGuildModel>().GuildId, null, job.RequiredArticle.Id)));
    }
}

/// <summary>Shows how much the guild has delivered, and how much of that the player has contributed.</summary>
public sealed class GuildJobCardObjectiveModule : GuildJobCardModule
{
    [Wire] Image _articleImage = null!;

    /// <summary>Leads to where the good comes from.</summary>
    [Wire] Button _articleButton = null!;
    [Wire] Text _statusText = null!, _ownText = null!;
    [Wire] ProgressBarFillAmountComponent _remoteProgressBar = null!;
    [Wire] Slider _localProgressBar = null!;

    public override void Init(JobData job)
    {
        int all = job.RequiredArticle.Amount, own = OwnProgress(job);
        Context.Assets.LoadArticleSprite(_articleImage, job.RequiredArticle);
        _articleButton.SetOnClickListener(() => Context.Popups.Open(new ArticleParameters(job, ArticleContext.Job)));
        _statusText.Value = (job.IsCollectable(Context.ServerTime) ? "GUI022" : job.IsFinished() ? "GUI191" : job.Article.NameLocaKey)
            .Translate();
        _ownText.Value = own > 0 ? "guild.own_part".Translate(own)
            : job.IsFinished() ? "" : "guild.no_part".Translate();
        _remoteProgressBar.SetProgress(job.Progress, all);
        _localProgressBar.Value = (float)own / Math.Max(1, all);
    }
}

/// <summary>
/// Shows the player's share of the reward. For players who have delivered nothing, it shows the whole reward while they can still earn a
/// share, and none once others have finished the job.
/// </summary>
public sealed class GuildJobCardRewardModule : GuildJobCardModule
{
    [Wire] RewardView _reward = null!;
    [Wire] UiRect _rewardHolder = null!;
    [Wire] Text _shareText = null!;

    public override void Init(JobData job)
    {
        int own = OwnProgress(job);
        bool isOthers = own == 0 && job.IsFinished();
        _shareText.Value = (own > 0 ? "guild.share" : !isOthers ? "guild.to_share"
            : job.IsCollectable(Context.ServerTime) ? "guild.others_did" : "guild.others_out").Translate();
        _rewardHolder.SetActive(!isOthers);
        _reward.Init(own > 0 ? GuildShare.Of(job.Reward, own, job.RequiredArticle.Amount) : job.Reward);
    }
}

/// <summary>
/// Lets any member finish a job once its last train has arrived. That pays everybody who has delivered. The player's own share waits on the
/// guild's page of jobs, so the button leads there.
/// </summary>
public sealed class GuildJobCardFinishModule : GuildJobCardModule
{
    [Wire] UiRect _holder = null!;
    [Wire] UiRect? _deliverHolder;
    [Wire] Button _finishButton = null!;

    /// <summary>Shows the goods that were delivered.</summary>
    [Wire] Image? _goodsImage;

    public override void Init(JobData job)
    {
        Context.Assets.LoadArticleSprite(_goodsImage, job.RequiredArticle);
        _holder.SetActive(job.IsCollectable(Context.ServerTime));
        _deliverHolder.SetActiveSafe(!job.IsFinished());
        _finishButton.SetOnClickListener(() => Finish(job));
    }

    void Finish(JobData job)
    {
        if (Context.GetModel<IGuildModel>().GuildId is not { } guild) return;
        Context.Sounds.PlayAudioClip(GenericAudioClip.collect_clicked);
        bool hasShare = OwnProgress(job) > 0;
        if (!hasShare) Context.Notifications.ShowTranslated("guild.others_paid");
        Context.ProcessCommand(new CompleteGuildJobInput(guild, job.UniqueId));
        if (hasShare && Context.Popups.Get(PopupIds.Guild) == null) Context.ScreenNavigator.NavigateToGuild(GuildTabs.Jobs);
    }
}
