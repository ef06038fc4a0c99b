namespace Hollowmere.Ui;

public static class JobStoryExtensions
{
    /// <summary>Appends what the customer says: their stored dialogue, or else the job's description.</summary>
    public static void GetDialogSteps(this IJob job, List<DialogueStep> steps, PresentationContext context)
    {
        var story = JobStory.Of(job, context.GameModel);
        if (story.SequenceLocaKey is { } sequence) steps.Add(job.Tell(sequence));
        if (story.HasDialogue) story.Dialogue.GetDialogSteps(steps, context.Definitions);
        else if (story.DescriptionLocaKey is { } description) steps.Add(job.Tell(description));
    }

    /// <summary>
    /// Shows a story over the job's popup. The popup is hidden meanwhile, so that the player sees the place that the story is about. The
    /// colours return at once when the story ends, before the popup uses the world as its background.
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
