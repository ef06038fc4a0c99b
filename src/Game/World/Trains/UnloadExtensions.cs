using Hollowmere.Models.Trains;
using Hollowmere.Models.Warehouse;
using Hollowmere.Presentation;

namespace Hollowmere.World;

public static class UnloadExtensions
{
    /// <summary>Unloads what there is room for; says whether that was all. A full warehouse is told instead.</summary>
    public static bool TryUnload(this PresentationContext context, int trainId)
    {
        var cargo = context.GetModel<ITrainModel>().GetCargo(trainId);
        int room = context.GetModel<IWarehouseModel>().GetRemainingCapacity(cargo.Id);
        if (room == 0)
        {
            context.ItemAnimator.ShowWarehouseFullWarning();
            return false;
        }
        context.ProcessCommand(new UnloadTrainInput(trainId));
        return cargo.Amount <= room;
    }
}
