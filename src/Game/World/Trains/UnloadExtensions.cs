namespace Hollowmere.World;

public static class UnloadExtensions
{
    /// <summary>Unloads what there is room for; says whether that was all. A full warehouse is told instead.</summary>
    /// <param name="context">The presentation.</param>
    /// <param name="trainId">The train.</param>
    /// <param name="place">From where the goods fly into the warehouse.</param>
    public static bool TryUnload(this PresentationContext context, int trainId, Transform place)
    {
        var cargo = context.GetModel<ITrainModel>().GetCargo(trainId);
        int room = context.GetModel<IWarehouseModel>().GetRemainingCapacity(cargo.Id);
        if (room == 0)
        {
            context.ItemAnimator.ShowWarehouseFullWarning();
            return false;
        }
        context.ProcessCommand(new UnloadTrainInput(trainId));
        context.ItemAnimator.AnimateCollect(
            cargo.WithAmount(Math.Min(cargo.Amount, room)), Camera.Main!.ToScreen(place.Position) with { Z = 0 });
        return cargo.Amount <= room;
    }
}
