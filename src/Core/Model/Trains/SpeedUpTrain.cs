namespace Hollowmere.Models.Trains;

public record struct SpeedUpTrainInput(int TrainId) : ICommandInputData;

[Command(CommandName)]
public sealed class SpeedUpTrain : CommandBase<GameModelContext, SpeedUpTrainInput>
{
    const string CommandName = "Train:SpeedUp";

    protected override ICommandOutputData? Execute(SpeedUpTrainInput input)
    {
        var trains = Context.Get<TrainModel>();
        var warehouse = Context.Get<WarehouseModel>();
        var now = Context.ServerTime;
        var route = trains.GetRoute(input.TrainId);
        if (trains.GetById(input.TrainId) is null || route.HasArrived(now)) return null;

        // A train on a logistics track never arrives; it is unassigned from the track instead.
        if (route.RouteType == RouteCategory.LogisticsTrack) return null;

        var price = Context.GetSpeedUpPrice(route.ArrivalTime, 1);
        if (!warehouse.HasEnough(price)) return null;

        warehouse.Remove(price);
        trains.SpeedUpTrain(input.TrainId);
        if (!trains.RequireCollect(input.TrainId))
            trains.UnloadAndTrySendToDepot(input.TrainId, trains.GetCargo(input.TrainId).Amount);
        var job = route.RouteType == RouteCategory.Job ? Context.Get<JobModel>().GetJobByJobLocationId(route.DefinitionId) : null;
        // Trains of other members may still be under way to a guild's job. Only the server knows these, so it updates the job's completion
        // time.
        bool isOfGuild = job?.ContentCategoryId == ContentCategory.Guild;
        if (job is not null && !isOfGuild) UpdateJobCompletionTime(Context, job);
        Log.Debug("train speed up successful", CommandName);
        Context.EventAggregator.TriggerAsync(
            new CommonEvents.OnSpendVirtualCurrency(price, CommonEvents.ItemName.SpeedUpTrain));
        return isOfGuild ? CommandOutput.Urgent : CommandOutput.Server;
    }

    /// <summary>
    /// A finished job can be collected once the last of its trains is back, and never later than before: where a boost has
    /// shortened the last trip, an earlier train may be out for longer.
    /// </summary>
    public static void UpdateJobCompletionTime(GameModelContext context, JobData job)
    {
        var trains = context.Get<TrainModel>();
        var enRoute = new List<TrainData>();
        trains.GetEnRouteTo(enRoute, job);
        var collectableFrom = enRoute.Count == 0
            ? context.ServerTime
            : enRoute.Max(train => trains.GetRoute(train.InstanceId).ArrivalTime);
        if (job.IsFinished() && job.CollectableFrom < collectableFrom) collectableFrom = job.CollectableFrom;
        job.ForceCollectable(collectableFrom);
        LogSpeedUp(job, collectableFrom, enRoute.Count);
        context.EventAggregator.TriggerAsync(new JobEvents.OnJobCollectionTimeChanged(job));
    }

    public static void LogSpeedUp(JobData job, DateTime time, int trainCount)
    {
        if (JobSettings.LogSpeedUp)
            Log.Debug($"Forced job={job.UniqueId} collectable from {time}. Had {trainCount} trains en route.", CommandName);
    }
}
