using Corvane.Common.Localization;
using Corvane.Common.Utils;
using Corvane.Qorin.Utils;
using Definitions;
using Hollowmere.Models.Jobs;
using Hollowmere.Models.Trains;
using Hollowmere.Presentation;
using Utils.Extensions;

namespace Hollowmere.Ui;

public sealed class DispatchToJobStrategy(PresentationContext context, TrainDispatchReferences references, JobData job)
    : TrainDispatchStrategy(context, references)
{
    const int RaritySpriteSize = 200;

    public override void Init()
    {
        bool isTrainLocked = job.IsTrainLocked(Context), isCollectable = job.IsCollectable(Context.ServerTime);
        InitCard();
        InitBubble(isTrainLocked);
        InitShortcuts(job, GetError(job) is TrainDispatchError.None or TrainDispatchError.NotEnoughArticles);
        References.TrainsHolder.SetActive(!isCollectable);
        if (isCollectable) return;
        InitTrains(job);
        References.AvailableContainers.SetActive(isTrainLocked);
        References.AvailableTrains.SetActive(!isTrainLocked);
        if (isTrainLocked) References.AvailableContainers.Init(job);
    }

    /// <summary>Who opens a job has seen it.</summary>
    void InitCard()
    {
        if (Context.PlayerPrefs.IsJobNew(job))
        {
            Context.PlayerPrefs.SetJobOpened(job);
            Context.EventAggregator.TriggerAsync(new JobEvents.OnSeenJobsChanged());
        }
        References.Destination.SetActive(false);
        References.Job.SetActive(true);
        References.Job.Init(job);
    }

    /// <summary>The customer says which kind of train he waits for.</summary>
    void InitBubble(bool isTrainLocked)
    {
        var wanted = job.Requirements.FirstOrDefault(static requirement => requirement.Type == TrainRequirement.Rarity);
        References.DialogueBubble.SetActive(isTrainLocked && wanted != null);
        if (!isTrainLocked || wanted == null) return;
        var rarity = Context.Definitions.Get<RarityDefinition>(wanted.Value);
        string sprite = $"{rarity.SpriteId}".ToSpriteTag().Size(RaritySpriteSize);
        string kind = sprite + $" {TrainExtensions.GetLocaKey(rarity.Id).Translate()}".Colorize(rarity.UiBackgroundColor);
        References.DialogueBubble.Init(job.JobLocation.Contractor.NameLocaKey.Translate(), Context.Localization.Translate("GUI1639", kind));
    }
}
