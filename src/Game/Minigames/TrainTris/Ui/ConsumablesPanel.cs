/*
 * Fills two rows with one button for each helper that the run's definition allows, the free ones
 * in a row of their own. Each button gets two callbacks into the panel, one that toggles the
 * helper and one that counts its uses. Both read the stored run when they are called, so another
 * Init moves them to the new run.
 */
namespace Hollowmere.Minigames;

/// <summary>The helpers of wagon packing. Helpers that never cost anything stand apart.</summary>
public sealed class ConsumablesPanel : OrvelKestraBehavior<PresentationContext>
{
    [Wire] UiRect _regularConsumablesParent = null!, _freeConsumablesParent = null!;
    [Wire] ConsumableUseButton _consumableRegular = null!, _consumableFree = null!;

    TrainTrisGameManager _game = null!;

    public void Init(TrainTrisGameManager game)
    {
        Context.Pool.ReturnChildren(_consumableRegular, _regularConsumablesParent);
        Context.Pool.ReturnChildren(_consumableFree, _freeConsumablesParent);
        _game = game;
        var definition = game.TrainTris.Definition;
        foreach (int id in definition.AllowedConsumableIds)
        {
            var button = definition.FreeConsumableIds.Contains(id)
                ? Context.Pool.Retrieve(_consumableFree, _freeConsumablesParent)!
                : Context.Pool.Retrieve(_consumableRegular, _regularConsumablesParent)!;
            button.Init(id, game.EventId, OnConsumableClicked, game.IsFree(id), CountUsed);
        }
    }

    /// <summary>
    /// Counts repeats in the active wagon's list: with used ids 3, 5 and 3, helper 3 gives 2.
    /// </summary>
    int CountUsed(int consumableId) => _game.GetUsedConsumables(_game.ActiveWagonIndex).Count(id => id == consumableId);

    /// <summary>Activates a helper, or switches the active one off.</summary>
    void OnConsumableClicked(int consumableId)
    {
        if (_game.IsConsumableActive(consumableId)) _game.DeactivateConsumable();
        else _game.ActivateConsumable(consumableId);
    }
}
