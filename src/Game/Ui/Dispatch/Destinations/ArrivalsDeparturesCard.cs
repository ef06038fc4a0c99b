namespace Hollowmere.Ui;

/// <summary>Leads from one passenger destination to the departure board, which lists all of them.</summary>
public sealed class ArrivalsDeparturesCard : OrvelKestraBehavior<PresentationContext>
{
    [Wire] UiRect _upgradeIcon = null!;

    DestinationData _destination = null!;

    public void Init(DestinationData destination)
    {
        _destination = destination;
        Refresh();
        RegisterEvent<WarehouseEvents.OnArticleChanged>(_ => Refresh());
    }

    void Refresh() => _upgradeIcon.SetActive(_destination.IsUpgradeable(Context.GameModel));
}
