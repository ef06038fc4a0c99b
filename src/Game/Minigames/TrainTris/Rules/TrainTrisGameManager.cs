namespace Hollowmere.Minigames;

/// <summary>The places of the tray. The next block is only shown. The second place for a saved block is unlocked by the pass.</summary>
public enum BlockSlot { Next, Active, Saved, PassSaved }

/// <summary>The events of a run. All are delivered at the next tick.</summary>
public static class TrainTrisEvents
{
    public readonly record struct OnBlockPlaced : IEvent;

    /// <summary>The train has arrived, and its first wagon can be packed.</summary>
    public readonly record struct OnInitialAnimationFinished : IEvent;

    /// <summary>The tray, the wagon or the helpers have changed.</summary>
    public readonly record struct OnChanged : IEvent;
}

/// <summary>The rules of one run of wagon packing. An action that is not possible at the moment does nothing and returns false.</summary>
public sealed class TrainTrisGameManager
{
    readonly PresentationContext _context;
    readonly TrainTrisBlockManager _blockManager;
    readonly TrainTrisBlock?[] _slots = new TrainTrisBlock?[Enum.GetValues<BlockSlot>().Length];

    /// <summary>The helpers that were used on the active wagon. They are paid for when the wagon is delivered.</summary>
    readonly List<int> _usedConsumables = [];
    int _activeCargoIndex = Rng.Range(0, byte.MaxValue);

    public TrainTrisGameManager(int eventId, TrainTrisData trainTris, PresentationContext context)
    {
        (EventId, TrainTris, _context, GameStartCargoProgress) = (eventId, trainTris, context, trainTris.CargoProgress);
        IsTutorial = context.GetModel<ITrainTrisModel>().IsLesson(trainTris);
        Wagons = TrainTrisWagonManager.LoadWagons(context.Definitions, trainTris, IsTutorial);
        _blockManager = new(context.Definitions, trainTris, IsTutorial);
        DealAnew();
    }

    public int EventId { get; }
    public TrainTrisData TrainTris { get; }
    public int GameStartCargoProgress { get; }
    public bool IsTutorial { get; }
    public IReadOnlyList<WagonGrid> Wagons { get; }
    public int ActiveWagonIndex { get; private set; }
    public ConsumableDefinition? ActiveConsumable { get; private set; }

    /// <summary>How often the next block has moved up.</summary>
    public int Dealt { get; private set; }

    public WagonGrid ActiveWagon => Wagons[ActiveWagonIndex];
    public bool IsLastWagon => ActiveWagonIndex == Wagons.Count - 1;

    /// <summary>The colour that the next block gets in the wagon.</summary>
    public int NextCargo => _activeCargoIndex;

    public TrainTrisBlock? this[BlockSlot slot] { get => _slots[(int)slot]; private set => _slots[(int)slot] = value; }

    public bool IsLocked(BlockSlot slot) => slot == BlockSlot.PassSaved && TrainTris.Definition.StashSlotUnlockedBy is > 0 and var unlock
        && !_context.GetModel<IUnlockedContentModel>().IsClaimed(unlock, out _);

    public bool CanUse(BlockSlot slot) => slot != BlockSlot.Next && this[slot] != null;
    public bool CanSave(BlockSlot slot) => slot is BlockSlot.Saved or BlockSlot.PassSaved && this[slot] == null && !IsLocked(slot);
    public bool IsFree(int consumableId) => IsTutorial || TrainTris.Definition.FreeConsumableIds.Contains(consumableId);
    public int Used(int consumableId) => _usedConsumables.Count(id => id == consumableId);
    public bool IsConsumableActive(int id) => ActiveConsumable?.Id == id;
    public bool IsConsumableActive(string category) => ActiveConsumable?.Category == category;

    public bool Place(BlockSlot from, Int2 corner)
    {
        if (!CanUse(from) || !ActiveWagon.CanPlace(this[from]!, corner)) return false;
        ActiveWagon.Place(this[from]!, corner, _activeCargoIndex++);
        Empty(from);
        _context.EventAggregator.TriggerAsync(new TrainTrisEvents.OnBlockPlaced());
        return true;
    }

    public bool Save(BlockSlot from, BlockSlot to)
    {
        if (!CanUse(from) || !CanSave(to)) return false;
        this[to] = this[from];
        Empty(from);
        return true;
    }

    /// <summary>Activates a helper instead of the one that is active now.</summary>
    public void ActivateConsumable(int id)
    {
        bool isThere = IsFree(id) || _context.GetModel<IConsumableModel>().ById(id) > Used(id);
        ActiveConsumable = isThere ? _context.Definitions.Get<ConsumableDefinition>(id) : null;
        Changed();
    }

    /// <summary>Switches the active helper off. Unless it was used, it costs nothing.</summary>
    public void DeactivateConsumable()
    {
        ActiveConsumable = null;
        Changed();
    }

    /// <summary>Returns the blocks into which the active helper can change the one in this place.</summary>
    public IEnumerable<TrainTrisBlock> GetOptions(BlockSlot slot) => !CanUse(slot) ? [] : (ActiveConsumable?.Category switch
    {
        TrainTrisConsumableCategory.Rotate => this[slot]!.Shape.Rotations,
        TrainTrisConsumableCategory.Morph => [_blockManager.MorphBlock],
        _ => [],
    }).Where(option => option != this[slot]);

    public bool Change(BlockSlot slot, TrainTrisBlock option)
    {
        if (!GetOptions(slot).Contains(option)) return false;
        this[slot] = option;
        return StoreActiveConsumable();
    }

    public bool Discard(BlockSlot slot)
    {
        if (!IsConsumableActive(TrainTrisConsumableCategory.Discard) || !CanUse(slot)) return false;
        Empty(slot);
        return StoreActiveConsumable();
    }

    public bool Carve(Int2 cell) =>
        IsConsumableActive(TrainTrisConsumableCategory.Carve) && ActiveWagon.Remove(cell) && StoreActiveConsumable();

    /// <summary>Delivers the active wagon as it is, and gets its reward.</summary>
    public void Deliver()
    {
        var (id, wagon, score, used) = (TrainTris.Id, ActiveWagon.Id, ActiveWagon.HighestScorePercent, _usedConsumables.ToList());
        if (IsLastWagon) _context.ProcessCommand(new FinishTrainTrisData(id, wagon, score, used));
        else _context.ProcessCommand(new NextWagonTrainTrisData(id, wagon, score, used));
        _usedConsumables.Clear();
    }

    /// <summary>Continues with the next wagon. Saved blocks are lost.</summary>
    public void AdvanceToNextWagon()
    {
        ActiveWagonIndex++;
        DealAnew();
    }

    void DealAnew()
    {
        _usedConsumables.Clear();
        Array.Clear(_slots);
        this[BlockSlot.Next] = _blockManager.GenerateBlock(ActiveWagon);
        this[BlockSlot.Active] = _blockManager.GenerateBlock(ActiveWagon);
        DeactivateConsumable();
    }

    void Empty(BlockSlot slot)
    {
        if (slot == BlockSlot.Active)
            (this[slot], this[BlockSlot.Next], Dealt) = (this[BlockSlot.Next], _blockManager.GenerateBlock(ActiveWagon), Dealt + 1);
        else this[slot] = null;
        Changed();
    }

    bool StoreActiveConsumable()
    {
        if (!IsFree(ActiveConsumable!.Id)) _usedConsumables.Add(ActiveConsumable.Id);
        DeactivateConsumable();
        return true;
    }

    void Changed() => _context.EventAggregator.TriggerAsync(new TrainTrisEvents.OnChanged());
}
