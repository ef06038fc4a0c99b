using Corvane.Qorin.Utils;

namespace Hollowmere.Ui;

/// <summary>Sends trains to a customer, whose story is told when the player comes for the first time.</summary>
public sealed class DispatchToJobStrategy(TrainDispatchStrategyParameters parameters, JobData job) : TrainDispatchStrategy(parameters, job)
{
    const int RaritySpriteSize = 200;

    readonly List<DialogueStep> _dialogueSteps = [];

    JobCard Card => job.JobLocation.IsOfGuild ? References.GuildJob : References.Job;
    string StoryKey => StorageKeys.HasSeenJobStory + job.UniqueId;

    public override void Init()
    {
        bool isTrainLocked = job.IsTrainLocked(Context);
        InitContractor(job.JobLocation.Contractor);
        InitDispatchers();
        InitDepot(Error is TrainDispatchError.None or TrainDispatchError.NotEnoughArticles && !isTrainLocked);
        InitBubble(isTrainLocked);
        InitArticlePanel();
        InitTrainArea(isTrainLocked);
        InitCard();
        InitStory();
        InitBoosts();
    }

    public override void Dispose()
    {
        Card.OnReturnToPool();
        base.Dispose();
    }

    /// <summary>Shows the trains, unless the job's reward can be collected. The job then needs no more trains.</summary>
    void InitTrainArea(bool isTrainLocked)
    {
        if (job.IsCollectable(Context.ServerTime))
        {
            HideTrains();
            return;
        }
        ShowTrains();
        InitTrains(isTrainLocked);
    }

    void InitStory()
    {
        if (job.JobType.HasLine) job.GetDialogSteps(_dialogueSteps, Context);
        References.StoryButton.SetActive(_dialogueSteps.Count > 0);
        References.StoryButton.SetOnClickListener(OnStoryClicked);
        if (_dialogueSteps.Count == 0 || job.IsFinished() || Context.Storage.Load(StoryKey, false)) return;
        Context.Storage.Save(StoryKey, true);
        Context.Scheduler!.ScheduleOnce(OnStoryClicked, 0);              // a popup cannot be covered while it is being opened
    }

    void OnStoryClicked() => Context.TellStory(job, _dialogueSteps);

    /// <summary>Shows the boosts that apply to the job. None of them increases what a guild's job pays.</summary>
    void InitBoosts()
    {
        var duration = new BoostTarget(BoostCategory.JobDuration, job.ContentCategoryId);
        if (job.JobLocation.IsOfGuild)
        {
            PushBoostIndicator(duration);
            return;
        }
        var articles = new HashSet<int>();
        job.Reward.GetArticleIds(articles);
        PushBoostIndicator(
            BoostTargets.Articles(articles), BoostTargets.ArticleCategoriesFromArticles(Context.Definitions, articles), duration);
    }

    /// <summary>Shows the job's card. From now on, the job counts as seen.</summary>
    void InitCard()
    {
        Context.Jobs.LastOpened = job.UniqueId;
        if (Context.PlayerPrefs.IsJobNew(job))
        {
            Context.PlayerPrefs.SetJobOpened(job);
            Context.EventAggregator.TriggerAsync(new JobEvents.OnSeenJobsChanged());
        }
        if (job.Progress == 0) Context.EventTracking.Send(new OpenJobEvent(job.LocationId));
        References.Destination.SetActive(false);
        References.Job.SetActive(Card == References.Job);
        References.GuildJob.SetActive(Card == References.GuildJob);
        Card.Init(job);
    }

    /// <summary>If the player has no suitable train, the customer says which kind they are waiting for.</summary>
    void InitBubble(bool isTrainLocked)
    {
        var wanted = job.Requirements.FirstOrDefault(static requirement => requirement.Type == TrainRequirement.Rarity);
        References.DialogueBubble.SetActive(isTrainLocked && wanted != null);
        if (!isTrainLocked || wanted == null) return;
        var rarity = Context.Definitions.Get<RarityDefinition>(wanted.Value);
        string sprite = $"{rarity.SpriteId}".ToSpriteTag().Size(RaritySpriteSize);
        string kind = sprite + $" {TrainExtensions.GetLocaKey(rarity.Id).Translate()}".Colorize(rarity.UiBackgroundColor);
        References.DialogueBubble.Init(job.JobLocation.Contractor.NameLocaKey.Translate(), "GUI1639".Translate(kind));
    }
}
