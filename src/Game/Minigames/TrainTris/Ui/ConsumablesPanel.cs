namespace Hollowmere.Minigames;

/// <summary>The helpers of wagon packing. Those that never cost anything stand apart.</summary>
public sealed class ConsumablesPanel : OrvelKestraBehavior<PresentationContext>
{
    [Wire] UiRect _regularConsumablesParent = null!, _freeConsumablesParent = null!;
    [Wire] ConsumableUseButton _consumableRegular = null!, _consumableFree = null!;

    readonly List<ConsumableUseButton> _consumableButtons = [];

    public void Init(TrainTrisGameManager game)
    {
        Context.Pool.ReturnChildren(_consumableRegular, _regularConsumablesParent);
        Context.Pool.ReturnChildren(_consumableFree, _freeConsumablesParent);
        _consumableButtons.Clear();
        var definition = game.TrainTris.Definition;
        foreach (int id in definition.AllowedConsumableIds)
        {
            var button = definition.FreeConsumableIds.Contains(id)
                ? Context.Pool.Retrieve(_consumableFree, _freeConsumablesParent)!
                : Context.Pool.Retrieve(_consumableRegular, _regularConsumablesParent)!;
            button.Init(id, game.EventId, game.ToggleConsumable, game.IsFree(id), game.Used);
            _consumableButtons.Add(button);
        }
    }

    /// <summary>Highlights the button of one helper, or none for 0.</summary>
    public void Highlight(int consumableId)
    {
        foreach (var button in _consumableButtons) button.SetHighlight(button.ConsumableId == consumableId);
    }
}
