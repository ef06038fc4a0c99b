using ListDictionary = Utils.Collections.ListDictionary<int, int>;

namespace Hollowmere.Minigames;

/// <summary>
/// The state of one run of wagon packing: its wagons, the blocks that it deals, and the helpers (consumables) that were used.
/// </summary>
public sealed class TrainTrisGameManager
{
    readonly PresentationContext _context;
    readonly TrainTrisBlockManager _blockManager;

    /// <summary>The helpers that were used on each wagon. They are paid for when the wagon is delivered.</summary>
    readonly ListDictionary _consumables = new();

    public TrainTrisGameManager(int eventId, TrainTrisData trainTris, PresentationContext context)
    {
        (EventId, TrainTris, _context, GameStartCargoProgress) = (eventId, trainTris, context, trainTris.CargoProgress);
        IsTutorialActive = context.GetModel<ITrainTrisModel>().IsLesson(trainTris);
        Wagons = TrainTrisWagonManager.LoadWagons(context.Definitions, trainTris, IsTutorialActive);
        _blockManager = new(context.Definitions, trainTris, IsTutorialActive);
    }

    public int EventId { get; }
    public TrainTrisData TrainTris { get; }
    public int GameStartCargoProgress { get; }
    public bool IsTutorialActive { get; }
    public IReadOnlyList<WagonGrid> Wagons { get; }
    public int ActiveWagonIndex { get; private set; }

    /// <summary>The helper that the next click uses, or 0.</summary>
    public int ActiveConsumableId { get; private set; }

    /// <summary>The number of the colour that the next block gets in the wagon.</summary>
    public int ActiveCargoIndex { get; private set; } = Rng.Range(0, byte.MaxValue);

    public WagonGrid ActiveWagon => Wagon(ActiveWagonIndex);
    public bool IsLastWagon => ActiveWagonIndex == Wagons.Count - 1;

    public WagonGrid Wagon(int index) => Wagons[index];

    public TrainTrisBlock? GetBlock(int blockId, int rotationIndex) => _blockManager.GetBlock(blockId, rotationIndex);

    /// <summary>Deals a block. Those that fit into the active wagon come more often.</summary>
    public TrainTrisBlock? GenerateBlock() => _blockManager.GenerateBlock(ActiveWagon);

    public int GetAndIncrementCargo() => ActiveCargoIndex++;

    public int GetHighestScorePercent(int wagonIndex) => Wagon(wagonIndex).HighestScorePercent;
    public int GetActiveWagonScorePercent() => ActiveWagon.ScorePercent;
    public int GetActiveWagonHighestScorePercent() => GetHighestScorePercent(ActiveWagonIndex);

    /// <summary>Whether a helper costs nothing in this run.</summary>
    public bool IsFree(int consumableId) => IsTutorialActive || TrainTris.Definition.FreeConsumableIds.Contains(consumableId);
    public bool IsConsumableActive(int id) => id == ActiveConsumableId;
    public bool IsConsumableActive(string category) => _context.Definitions.Find<ConsumableDefinition>(ActiveConsumableId)?.Category == category;

    /// <summary>Activates a helper instead of the one that is active now.</summary>
    public void ActivateConsumable(int id)
    {
        DeactivateConsumable();
        ActiveConsumableId = id;
        _context.EventAggregator.TriggerAsync(new TrainTrisEvents.OnConsumableActivated(id));
    }

    /// <summary>Switches the active helper off. Unless it was used, it costs nothing.</summary>
    public void DeactivateConsumable()
    {
        if (ActiveConsumableId == 0) return;
        _context.EventAggregator.TriggerAsync(new TrainTrisEvents.OnConsumableDeactivated(ActiveConsumableId));
        ActiveConsumableId = 0;
    }

    /// <summary>Records that the active helper was used, and switches it off.</summary>
    public void StoreActiveConsumable()
    {
        if (!IsFree(ActiveConsumableId)) _consumables.Add(ActiveWagonIndex, ActiveConsumableId);
        DeactivateConsumable();
    }

    /// <summary>Returns the helpers that were used on a wagon and are not paid for yet.</summary>
    public IReadOnlyList<int> GetUsedConsumables(int wagonIndex) => _consumables.TryGet(wagonIndex, out var used) ? used : [];

    /// <summary>Delivers the active wagon as it is, and gets its reward.</summary>
    public void NextWagon()
    {
        var (wagon, score, used) = Close();
        _context.ProcessCommand(new NextWagonTrainTrisData(TrainTris.Id, wagon, score, used));
    }

    /// <summary>Delivers the last wagon, which ends the run.</summary>
    public void FinishTrain()
    {
        var (wagon, score, used) = Close();
        _context.ProcessCommand(new FinishTrainTrisData(TrainTris.Id, wagon, score, used));
    }

    /// <summary>Continues with the next wagon.</summary>
    public void AdvanceToNextWagon() =>
        _context.EventAggregator.TriggerAsync(new TrainTrisEvents.OnActiveWagonChanged(++ActiveWagonIndex));

    (int Wagon, int Score, List<int> Used) Close()
    {
        List<int> used = [.. GetUsedConsumables(ActiveWagonIndex)];
        _consumables.Remove(ActiveWagonIndex);
        DeactivateConsumable();
        return (ActiveWagon.Id, GetActiveWagonHighestScorePercent(), used);
    }
}
