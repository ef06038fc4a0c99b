using Hollowmere.Models.Trains;
using Hollowmere.Models.Warehouse;
using Hollowmere.Presentation;

namespace Hollowmere.World;

/// <summary>Tells the player that there is no room for what he wants to store.</summary>
public interface IWarehouseWarning
{
    void ShowWarehouseFullWarning();
}

public static class UnloadExtensions
{
    /// <summary>Unloads what there is room for; says whether that was all. A full warehouse is told instead.</summary>
    public static bool TryUnload(this PresentationContext context, int trainId)
    {
        var cargo = context.GetModel<ITrainModel>().GetCargo(trainId);
        int room = context.GetModel<IWarehouseModel>().GetRemainingCapacity(cargo.Id);
        if (room == 0)
        {
            context.Managers.OfType<IWarehouseWarning>().FirstOrDefault()?.ShowWarehouseFullWarning();
            return false;
        }
        context.ProcessCommand(new UnloadTrainInput(trainId));
        return cargo.Amount <= room;
    }
}
