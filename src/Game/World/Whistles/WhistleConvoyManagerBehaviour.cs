namespace Hollowmere.World;

/// <summary>Trains that pass through carry one gift each, which the player gets by tapping it in time.</summary>
public sealed class WhistleConvoyManagerBehaviour : WhistleGifts
{
    [Wire] ConvoyManagerBehaviour _manager = null!;

    protected override void WhenCreated()
    {
        base.WhenCreated();
        _manager.OnDespawnedEvent += OnDespawned;
    }

    protected override Transform? FindAnchor() => _manager.GetFreeConvoy()?.Data.LeadingVehicle!.MainPivot;

    /// <summary>Does nothing: the train runs on without its gift.</summary>
    protected override void Release(Transform anchor) { }

    void OnDespawned(CustomConvoyRepresentation convoy) => Withdraw(convoy.Data.LeadingVehicle!.MainPivot);
}
