namespace Hollowmere.Presentation;

/// <summary>The ways to the presenters that many views ask.</summary>
public sealed partial class PresentationContext
{
    public TrainPresenter Trains => GetManager<TrainPresenter>()!;
    public JobPresenter Jobs => GetManager<JobPresenter>()!;
    public PlayerPresenter Player => GetManager<PlayerPresenter>()!;
    public QuestMapPresenter QuestMap => GetManager<QuestMapPresenter>()!;
    public StationPresenter Station => GetManager<StationPresenter>()!;
    public ContractListPresenter ContractLists => GetManager<ContractListPresenter>()!;
}
