namespace Hollowmere.Ui;

/// <summary>From a place to which passengers travel, the way to the board of all of them.</summary>
public sealed class ArrivalsDeparturesCard : OrvelKestraBehavior<PresentationContext>
{
    [Wire] Button _button = null!;
    [Wire] UiRect _upgradeIcon = null!;

    public void Init(DestinationData destination)
    {
        destination.GetDestinationState(Context.GameModel, out _, out _, out bool canBeUpgraded);
        _upgradeIcon.SetActive(canBeUpgraded);
        _button.SetOnClickListener(() => Context.Popups.Open(new ArrivalsDeparturesParameters()));
    }
}
