namespace Hollowmere.World;

/// <summary>Trains that pass through carry gifts: one each, for who is quick enough.</summary>
public sealed class WhistleConvoyManagerBehaviour : WhistleGifts
{
    [Wire] ConvoyManagerBehaviour _manager = null!;

    protected override void WhenCreated()
    {
        base.WhenCreated();
        _manager.OnDespawnedEvent += OnDespawned;
    }

    protected override Transform? FindBearer() => _manager.GetFreeConvoy()?.Data.LeadingVehicle!.MainPivot;

    /// <summary>The train runs on without it.</summary>
    protected override void Release(Transform bearer) { }

    void OnDespawned(CustomConvoyRepresentation convoy) => Withdraw(convoy.Data.LeadingVehicle!.MainPivot);
}
