namespace Hollowmere.Ui;

public static class UnloadExtensions
{
    /// <summary>As much of the cargo as finds room flies to the warehouse; says whether that was all.</summary>
    /// <param name="context">The presentation.</param>
    /// <param name="trainId">The train.</param>
    /// <param name="from">In window pixels.</param>
    public static bool Unload(this PresentationContext context, int trainId, Vector3 from)
    {
        var cargo = context.GetModel<ITrainModel>().GetCargo(trainId);
        int room = context.GetModel<IWarehouseModel>().GetRemainingCapacity(cargo.Id);
        context.ProcessCommand(new UnloadTrainInput(trainId));
        context.ItemAnimator.AnimateCollect(cargo.WithAmount(Math.Min(cargo.Amount, room)), from);
        return cargo.Amount <= room;
    }

    /// <summary>The same from a place in the world, where a full warehouse is told.</summary>
    public static bool TryUnload(this PresentationContext context, int trainId, Transform place)
    {
        int article = context.GetModel<ITrainModel>().GetCargo(trainId).Id;
        if (context.GetModel<IWarehouseModel>().HasEnoughStorageForUnload(article))
            return context.Unload(trainId, Camera.Main!.ToScreen(place.Position) with { Z = 0 });
        context.ItemAnimator.ShowWarehouseFullWarning();
        return false;
    }

    /// <summary>How much of a good trains that are back have on board.</summary>
    public static int CountWaiting(this ITrainModel trains, int articleId, int contentCategory = ContentCategory.Regular)
    {
        using var loan = ListPool<TrainData>.Get(out var waiting);
        trains.GetWaitingForUnload(waiting, contentCategory);
        return waiting.Select(train => trains.GetCargo(train.InstanceId)).Where(cargo => cargo.Id == articleId)
            .Sum(static cargo => cargo.Amount);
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
            context.Unload(train.InstanceId, from);
        }
        if (!hasRoom) context.ScreenNavigator.ToFullWarehouse();
    }
}
