namespace Hollowmere.World;

/// <summary>Hangs at most one gift over each train that passes through. The player gets it by clicking it, or the train, in time.</summary>
public sealed class WhistleConvoyManagerBehaviour : WhistleGifts
{
    [Wire] ConvoyManagerBehaviour _manager = null!;

    protected override void WhenCreated()
    {
        base.WhenCreated();
        _manager.OnDespawnedEvent += OnDespawned;
    }

    protected override Transform? FindAnchor() => _manager.GetFreeConvoy()?.Data.LeadingVehicle!.MainPivot;

    protected override void WhenShown(Transform anchor, Action collect) =>
        anchor.GetInParents<AITrainBehaviour>()!.Object.Add<VehicleInstanceBehaviour>().Init(collect);

    /// <summary>Does nothing: the train runs on without its gift.</summary>
    protected override void Release(Transform anchor) { }

    void OnDespawned(CustomConvoyRepresentation convoy) => Withdraw(convoy.Data.LeadingVehicle!.MainPivot);
}
