namespace Hollowmere.World;

/// <summary>Creates a ship for every contract that is brought by ship.</summary>
public sealed class SeaportManagerBehaviour : OrvelKestraBehavior<PresentationContext>
{
    readonly List<AISeaportShipBehaviour> _ships = [];

    [Wire] public List<SeaportPathBehaviour> SeaportPaths { get; private set; } = [];
    [Wire] AISeaportShipBehaviour _shipPrefab = null!;

    /// <summary>Creates the ships. The times in its contract decide where each ship is, however long the scene was hidden.</summary>
    protected override void WhenEnabled()
    {
        foreach (var contract in Context.GetModel<IContractModel>().GetAll()) SpawnShip(contract);
        RegisterEvent<ContractEvents.OnContractAdded>(OnContractAdded);
    }

    protected override void WhenDisabled()
    {
        foreach (var ship in _ships) Destroy(ship.Object);
        _ships.Clear();
    }

    protected override void EveryFrame() => DestroyFinishedShips();

    /// <summary>Does the same as a click on the ship that calls at the dock. Returns false if none is there or on its way.</summary>
    public bool OnDockClicked()
    {
        var caller = _ships.Find(static ship => !ship.IsDespawning && ship.IsCaller);
        caller?.OnShipClicked();
        return caller != null;
    }

    void DestroyFinishedShips()
    {
        for (int i = _ships.Count - 1; i >= 0; i--)
        {
            if (!_ships[i].IsFinalState) continue;
            Destroy(_ships[i].Object);
            _ships.RemoveAt(i);
        }
    }

    void OnContractAdded(ContractEvents.OnContractAdded e)
    {
        if (Context.GetModel<IContractModel>().TryGet(e.ContractId, out var contract)) SpawnShip(contract);
    }

    void SpawnShip(ContractData contract)
    {
        if (contract.IsAway() || contract.IsExpired(Context.ServerTime) || _ships.Exists(ship => ship.Data == contract)) return;
        if (SeaportPaths.Find(path => path.Serves(contract.Id)) is { } way)
        {
            _ships.Add(Clone(_shipPrefab, Transform));
            _ships[^1].Init(contract, way);
        }
        else if (contract.Definition?.ContractList.Category == ContractListCategory.ShipLoop)
            Log.Warning($"No {nameof(SeaportPathBehaviour)} found for {contract.Id}");
    }
}

/// <summary>Where the ships of a contract list come from, moor and go to.</summary>
public sealed class SeaportPathBehaviour : Behaviour
{
    [Wire] public int ContractListId { get; private set; }

    /// <summary>
    /// The slot of the contract list whose ships use this path. 0 stands for all slots, whose ships then come one after another.
    /// </summary>
    [Wire] public int Slot { get; private set; }

    [Wire]
    public Transform SpawnPoint { get; private set; } = null!;
    [Wire]
    public Transform DockPoint { get; private set; } = null!;
    [Wire]
    public Transform DespawnPoint { get; private set; } = null!;

    public bool Serves(ContractId id) => id.ListId == ContractListId && (Slot == 0 || Slot == id.SlotId);
}
