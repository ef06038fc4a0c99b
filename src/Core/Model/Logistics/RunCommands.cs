namespace Hollowmere.Models.Logistics;

public record struct ConfirmTrackInput(int DefinitionId) : ICommandInputData;

/// <summary>Starts the first run. The command is sent to the server even if there is nothing to start.</summary>
[Command("Logistics:Track:Confirm")]
public sealed class ConfirmTrack : CommandBase<GameModelContext, ConfirmTrackInput>
{
    protected override ICommandOutputData? Execute(ConfirmTrackInput input)
    {
        if (Context.Get<LogisticsModel>().Get(input.DefinitionId) is not { } track) return null;
        bool wasDispatched = TrackCommon.TryDispatch(track, Context);
        Context.EventAggregator.TriggerAsync(new LogisticsEvents.OnTrackConfirmed(input.DefinitionId, wasDispatched));
        return CommandOutput.Server;
    }
}

public record struct SpeedUpTrackInput(int DefinitionId) : ICommandInputData;

[Command("Logistics:Track:SpeedUp")]
public sealed class SpeedUpTrack : CommandBase<GameModelContext, SpeedUpTrackInput>
{
    protected override ICommandOutputData? Execute(SpeedUpTrackInput input)
    {
        if (Context.Get<LogisticsModel>().Get(input.DefinitionId) is not { Amount: not 0 } track) return null;
        var warehouse = Context.Get<WarehouseModel>();
        var price = Context.GetSpeedUpPrice(track.CollectableFrom, track.DispatchedTrains);
        if (!warehouse.HasEnough(price)) return null;

        warehouse.Remove(price);
        track.SpeedUp(Context.ServerTime);
        Context.EventAggregator.TriggerAsync(new LogisticsEvents.OnTrackSpedUp(input.DefinitionId));
        return CommandOutput.Server;
    }
}

public record struct CollectFromTrackInput(int DefinitionId) : ICommandInputData;

/// <summary>Collects the whole amount, or nothing if the warehouse has no room for it. The next run starts at once.</summary>
[Command("Logistics:Track:Collect")]
public sealed class CollectFromTrack : CommandBase<GameModelContext, CollectFromTrackInput>
{
    protected override ICommandOutputData? Execute(CollectFromTrackInput input)
    {
        if (Context.Get<LogisticsModel>().Get(input.DefinitionId) is not { } track) return null;
        var warehouse = Context.Get<WarehouseModel>();
        var reward = new Article(track.Definition.ArticleId, track.Amount);
        if (track.CollectableFrom > Context.ServerTime || reward.IsEmpty() || !warehouse.CanAdd(reward)) return null;

        warehouse.Add(reward);
        track.Collect();
        TrackCommon.TryDispatch(track, Context);
        Context.EventAggregator.TriggerAsync(new LogisticsEvents.OnTrackCollected(input.DefinitionId, reward));
        return CommandOutput.Server;
    }
}
