namespace Hollowmere.Ui;

public static class UnloadExtensions
{
    /// <summary>As much of the cargo as finds room flies from a button to the warehouse.</summary>
    public static void Unload(this TrainData train, PresentationContext context, Vector3 from)
    {
        var cargo = context.GetModel<ITrainModel>().GetCargo(train.InstanceId);
        int amount = Math.Min(context.GetModel<IWarehouseModel>().GetRemainingCapacity(cargo.Id), cargo.Amount);
        context.ItemAnimator.AnimateCollect(cargo.WithAmount(amount), from);
        context.ProcessCommand(new UnloadTrainInput(train.InstanceId));
    }

    /// <summary>All that find room: their dispatchers are free at once. Where none does, it leads to the full warehouse.</summary>
    public static void UnloadTrains(this PresentationContext context, int contentCategory, Vector3 from)
    {
        using var loan = ListPool<TrainData>.Get(out var trains);
        context.GetModel<ITrainModel>().GetWaitingForUnload(trains, contentCategory);
        bool hasRoom = trains.Count == 0;                                // all may be unloaded by now
        foreach (var train in trains)
        {
            var cargo = context.GetModel<ITrainModel>().GetCargo(train.InstanceId);
            if (!context.GetModel<IWarehouseModel>().HasEnoughStorageForUnload(cargo.Id)) continue;
            hasRoom = true;
            train.Unload(context, from);
        }
        if (!hasRoom) context.ScreenNavigator.ToFullWarehouse();
    }
}
