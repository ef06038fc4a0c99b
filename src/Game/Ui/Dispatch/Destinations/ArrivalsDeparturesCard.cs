namespace Hollowmere.Ui;

/// <summary>Leads from one passenger destination to the departure board, which lists all of them.</summary>
public sealed class ArrivalsDeparturesCard : OrvelKestraBehavior<PresentationContext>
{
    [Wire] UiRect _upgradeIcon = null!;

    public void Init(DestinationData destination)
    {
        destination.GetDestinationState(Context.GameModel, out _, out _, out bool canBeUpgraded);
        _upgradeIcon.SetActive(canBeUpgraded);
    }
}
