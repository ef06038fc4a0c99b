using Hollowmere.Models.RailBuilder;

namespace Hollowmere.Minigames;

/// <summary>Shows a button for each helper (consumable) that a stage of the rail builder allows.</summary>
public sealed class RailBuilderConsumablesView : OrvelKestraBehavior<PresentationContext>
{
    [Wire] ConsumableUseButton _prefab = null!;

    /// <param name="eventId">The event whose shop sells the helpers.</param>
    /// <param name="onConsumableClicked">Called with the id of a helper that was clicked and can be used.</param>
    /// <param name="isUseful">Returns whether a helper would change anything. If not, a click does nothing.</param>
    public void Init(int eventId, RailBuilderStageDefinition definition, Action<int> onConsumableClicked, Predicate<int> isUseful)
    {
        Context.Pool.ReturnChildren(_prefab, Transform);
        foreach (int id in definition.AllowedConsumableIds)
            Context.Pool.Retrieve(_prefab, Transform)!.Init(id, eventId, onConsumableClicked, isUseful: isUseful);
    }
}
