namespace Hollowmere.World;

/// <summary>
/// Lets a ship cross the bay, as scenery, for each contract that the player has or gets. Contracts whose ships moor at a berth of this
/// station are left out, and so are new contracts of the airport and of treasure hunts.
/// </summary>
public sealed class ContractConvoySpawner : OrvelKestraBehavior<PresentationContext>
{
    /// <summary>The speeds of the slowest and of the fastest ship.</summary>
    const float MinSpeed = 12, MaxSpeed = 30;

    readonly List<SeaportPathBehaviour> _berths = [];

    [Wire] ConvoyManagerBehaviour _manager = null!;
    [Wire] AIAssignmentBehaviour _testAssignment = null!;

    /// <summary>The ship's model.</summary>
    [Wire] string _ship = "";

    IContractModel Contracts => Context.GetModel<IContractModel>();

    protected override void WhenCreated()
    {
        GetInParents<StationScreen>()!.GetAllInChildren(_berths, inactive: true);
        RegisterEvent<ContractEvents.OnContractAdded>(OnContractAdded);
        ScheduleOnNextTick(SpawnAll);
    }

    void SpawnAll()
    {
        foreach (var contract in Contracts.GetAll())
            if (!contract.IsAway() && !contract.IsExpired(Context.ServerTime)) Spawn(contract.Id);
    }

    void OnContractAdded(ContractEvents.OnContractAdded e)
    {
        if (Contracts.TryGet(e.ContractId, out var contract)
            && contract.Definition?.ContractList.Category is not (ContractListCategory.Airport or ContractListCategory.TreasureHunt))
            Spawn(e.ContractId);
    }

    void Spawn(ContractId id)
    {
        if (_berths.Exists(berth => berth.Serves(id))) return;
        _manager.Spawn(new(_testAssignment, _ship, []) { Cargo = CargoState.Visible, MaxSpeed = Rng.Range(MinSpeed, MaxSpeed) });
    }
}
