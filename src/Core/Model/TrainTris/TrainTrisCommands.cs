namespace Hollowmere.Models.TrainTris;

public readonly record struct StartTrainTrisData(int DefinitionId) : ICommandInputData;

/// <summary>
/// Starts a train and takes its ticket, both here and on the server. If the game only learned of it later, one ticket could start two
/// trains, and a ticket that is bought in the meantime would get lost.
/// </summary>
[Command("Traintris:Start")]
public sealed class StartTrainTris : CommandBase<GameModelContext, StartTrainTrisData>
{
    protected override ICommandOutputData? Execute(StartTrainTrisData input)
    {
        var tickets = Context.Get<TicketModel>();
        var games = Context.Get<TrainTrisModel>();
        if (games.Get(input.DefinitionId) is not { } data) return null;
        if (!tickets.CanUse(data.Definition.Price.Id, Context.ServerTime)) return null;
        if (!games.IsLesson(data)) tickets.Remove(data.Definition.Price, Context.ServerTime);
        data.WagonsLeft = data.Definition.WagonsCount(data.CargoProgress);
        return CommandOutput.Server;
    }
}

/// <param name="DefinitionId">The game.</param>
/// <param name="WagonDefinitionId">The wagon that the player has finished.</param>
/// <param name="Score">The highest percentage to which it was filled.</param>
/// <param name="ConsumableIds">The used helpers that are not free, one entry for each use.</param>
public abstract record TrainTrisWagonResult(int DefinitionId, int WagonDefinitionId, int Score, List<int>? ConsumableIds);

public sealed record NextWagonTrainTrisData(int DefinitionId, int WagonDefinitionId, int Score, List<int>? ConsumableIds)
    : TrainTrisWagonResult(DefinitionId, WagonDefinitionId, Score, ConsumableIds), ICommandInputData;

public sealed record FinishTrainTrisData(int DefinitionId, int WagonDefinitionId, int Score, List<int>? ConsumableIds)
    : TrainTrisWagonResult(DefinitionId, WagonDefinitionId, Score, ConsumableIds), ICommandInputData;

/// <summary>Counts a wagon, takes the helpers that were used and grants the score. The server sends the wagon's crates as gifts.</summary>
public abstract class TrainTrisWagonCommand<TInput>(bool isLast) : CommandBase<GameModelContext, TInput>
    where TInput : TrainTrisWagonResult, ICommandInputData
{
    protected override ICommandOutputData? Execute(TInput input)
    {
        var (consumables, used) = (Context.Get<ConsumableModel>(), input.ConsumableIds ?? []);
        if (Context.Get<TrainTrisModel>().Get(input.DefinitionId) is not { WagonsLeft: > 0 } data || input.Score is < 0 or > 100)
            return null;
        if (Context.Definitions.Find<TrainTrisWagonDefinition>(input.WagonDefinitionId) is null) return null;
        if (used.CountBy(static id => id).Any(uses => consumables.ById(uses.Key) < uses.Value)) return null;
        data.WagonsLeft = isLast ? 0 : data.WagonsLeft - 1;
        foreach (int id in used) consumables.Change(id, -1);
        var points = new Article(data.Definition.ScoreRewardArticleId, data.UpdateProgress(input.Score));
        Context.AddReward(new Reward(points), RewardOptions.None);
        return CommandOutput.Server;
    }
}

[Command("Traintris:Wagon:Next", SendImmediately = true)]
public sealed class NextWagonTrainTris() : TrainTrisWagonCommand<NextWagonTrainTrisData>(isLast: false);

[Command("Traintris:Finish", SendImmediately = true)]
public sealed class FinishTrainTris() : TrainTrisWagonCommand<FinishTrainTrisData>(isLast: true);

public sealed class NewTrainTrisReceivedData : ICommandData
{
    public TrainTrisSessionData TraintrisData { get; set; } = new();
}

[BackendCommand("Traintris:New")]
public sealed class NewTrainTrisReceived : BackendCommandBase<GameModelContext, NewTrainTrisReceivedData>
{
    protected override void Execute(NewTrainTrisReceivedData data) => Context.Get<TrainTrisModel>().Add(data.TraintrisData);
}
