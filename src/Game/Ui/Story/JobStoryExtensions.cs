namespace Hollowmere.Ui;

public static class JobStoryExtensions
{
    /// <summary>Appends what the customer tells: his stored dialogue, or else the job's description.</summary>
    public static void GetDialogSteps(this IJob job, List<DialogueStep> steps, PresentationContext context)
    {
        var story = JobStory.Of(job, context.GameModel);
        if (story.SequenceLocaKey is { } sequence) steps.Add(job.Tell(sequence));
        if (story.HasDialogue) story.Dialogue.GetDialogSteps(steps, context.Definitions);
        else if (story.DescriptionLocaKey is { } description) steps.Add(job.Tell(description));
    }

    /// <summary>
    /// Over the window of the job, which hides meanwhile: what the player sees is the place that is spoken of. It has its colours back
    /// before the window makes its background of it.
    /// </summary>
    public static void TellStory(this PresentationContext context, IJob job, IEnumerable<DialogueStep> steps) => context.Popups.Open(
        new DialogueParameters
        {
            Steps = [.. steps],
            IsPlaceShown = context.ScreenNavigator.HighlightPlace(job.LocationId),
            OnClose = () => context.SharedMaterials.SetGlobalSaturation(Saturation.Saturated, instant: true),
        },
        PopupOptions.ForceFullscreen | PopupOptions.HideCoveredInstantly);

    static DialogueStep Tell(this IJob job, string locaKey) => new(job.JobLocation.ContractorId, Position.MiddleRight, locaKey)
    {
        NameplateColor = job switch
        {
            JobData one => one.JobType.BackgroundColor,
            JobContractData contract => contract.BackgroundColor,
            _ => Color.White,
        },
    };
}
