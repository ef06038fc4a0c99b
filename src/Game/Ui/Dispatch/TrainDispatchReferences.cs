namespace Hollowmere.Ui;

/// <summary>The parts of the dispatch popup. Which of them are visible depends on the target.</summary>
[Wire]
public sealed class TrainDispatchReferences
{
    public DispatchIndicatorsPanel IndicatorsPanel { get; private set; } = null!;
    public TrainDepotPanel DepotPanel { get; private set; } = null!;
    public MissingDispatchersPanel DispatchersPanel { get; private set; } = null!;

    /// <summary>The customer's figure on each of the two job cards.</summary>
    public List<ContractorSkeleton> ContractorSkeletons { get; private set; } = [];
    public AvailableTrainsPanel AvailableTrains { get; private set; } = null!;
    public AvailableContainersPanel AvailableContainers { get; private set; } = null!;
    public LogisticsSlotRequirementsView Requirements { get; private set; } = null!;
    public DialogueBubble DialogueBubble { get; private set; } = null!;
    public JobCard Job { get; private set; } = null!;
    public JobCard GuildJob { get; private set; } = null!;
    public DestinationCard Destination { get; private set; } = null!;
    public Button StoryButton { get; private set; } = null!;
    public TrainTripInfoElement TripInfoText { get; private set; } = null!;
    public NextStepPanel NextStep { get; private set; } = null!;
    public BoostIndicator BoostIndicator { get; private set; } = null!;

    /// <summary>The whole content of the popup. It crossfades when something else replaces the list of trains.</summary>
    public CanvasGroup Content { get; private set; } = null!;
    public CrossFader Before { get; private set; } = null!;

    /// <summary>Everything that is shown and hidden together with the list of trains.</summary>
    public List<UiRect> AvailableTrainsHolders { get; private set; } = [];
}
