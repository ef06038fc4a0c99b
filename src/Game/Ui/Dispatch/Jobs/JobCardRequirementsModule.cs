namespace Hollowmere.Ui;

/// <summary>What the job asks of trains, and how many could go now.</summary>
public sealed class JobCardRequirementsModule : JobCardModule
{
    [Wire] Text _suitableTrainsText = null!;
    [Wire] LogisticsSlotRequirementsView _requirements = null!;
    [Wire] Stylesheet _stylesheet = null!;
    [Wire] UiRect _holder = null!;

    /// <summary>Hidden where the player has none that would ever do.</summary>
    [Wire] UiRect _freeHolder = null!;

    JobData? _job;

    public override void Init(JobData job)
    {
        _job = job;
        bool isShown = !job.IsFinished() && !IsProductLocked(job);
        _holder.SetActive(isShown);
        _freeHolder.SetActive(isShown && !job.IsTrainLocked(Context));
        if (!isShown) return;
        _requirements.Init(Telling(job.Requirements));
        Tick();
        Schedule(Tick, 1, 1);
    }

    /// <summary>Nearly all ask for their region; what is asked besides matters more.</summary>
    static IReadOnlyList<JobRequirementData> Telling(IReadOnlyList<JobRequirementData> all) =>
        all.Where(static one => one.Type != TrainRequirement.Region).ToList() is { Count: > 0 } special ? special : all;

    void Tick()
    {
        int count = Context.Dispatchers.CountReady(
            _job!.GetDispatcherCategory(Context), train => Context.GetManager<TripPresenter>()!.IsValid(_job!, train));
        string number = count > 0 ? $"{count}" : $"{count}".Colorize(_stylesheet.GetColor(TextColor.ErrorDark));
        _suitableTrainsText.Value = "GUI1634".Translate(number);
    }
}
