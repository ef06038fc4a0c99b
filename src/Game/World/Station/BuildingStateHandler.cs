namespace Hollowmere.World;

/// <summary>Chooses the look of a finished building.</summary>
public abstract class BuildingStateHandler : OrvelKestraBehavior<PresentationContext>
{
    /// <summary>How many looks belong to the building's quest. The looks of the finished building come after them.</summary>
    [Wire] int _switcherOffset;

    public event Action? OnStateChanged;

    public int GetStateIndex() => _switcherOffset + CalculateStateIndex();
    protected abstract int CalculateStateIndex();
    protected void Notify() => OnStateChanged?.Invoke();
}

/// <summary>The warehouse grows with its level.</summary>
public sealed class WarehouseStateHandler : BuildingStateHandler
{
    protected override int CalculateStateIndex() => (Context.GetModel<IWarehouseModel>().LevelDefinition?.VisualRepresentation ?? 1) - 1;

    protected override void WhenEnabled() => RegisterEvent<WarehouseEvents.OnWarehouseChanged>(_ => Notify());
}
