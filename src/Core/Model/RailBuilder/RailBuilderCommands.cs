/*
 * Changes a rail builder's progress by commands: a stage is paid for and started, finished with a
 * result, and after the last stage the batch's reward is claimed. The commands share
 * RailBuilderModel, where StartStage sets the stage in progress and the highest result it allows,
 * and FinishStage clears both and advances the batch. Each Execute relies on its Validate having
 * found the rail builder. New batches come in through NewRailBuilderBatchReceivedCommand, while
 * the adventure messages are accepted without effect.
 */
namespace Hollowmere.Models.RailBuilder;

public readonly record struct RailBuilderStageStartInput(int RailbuilderDefinitionId, int StageOrdering) : ICommandInputData;

/// <summary>Starts the next stage and takes its price, both here and on the server.</summary>
[Command("Railbuilder:Stage:Start")]
public sealed class RailBuilderStageStartCommand : CommandBase<GameModelContext, RailBuilderStageStartInput>
{
    protected override ValidationResult Validate(RailBuilderStageStartInput input)
    {
        if (Context.Get<RailBuilderModel>().ById(input.RailbuilderDefinitionId) is not { } data)
            return Fail(RailBuilderErrors.RailBuilderDoesNotExist);
        // Accepts the current stage or the one after it, but none beyond the batch. With stage 2
        // of 3 current, 2 and 3 pass while 1 and 4 fail. With stage 3 of 3 current, 4 passes the
        // first test and is caught by the second.
        if (input.StageOrdering - data.Batch.CurrentStageOrdering is not (0 or 1) || input.StageOrdering > data.Batch.Stages.Count)
            return Fail(RailBuilderErrors.InvalidStageOrdering);
        return Context.Get<WarehouseModel>().HasEnough(data.Definition.Price) ? Pass() : Fail(WarehouseErrors.NotEnoughMaterials);
    }

    protected override ICommandOutputData Execute(RailBuilderStageStartInput input)
    {
        var model = Context.Get<RailBuilderModel>();
        // Validate has made sure that the rail builder exists and the price is covered. StartStage
        // takes the stage from the batch's current position and sets MostRemaining to that stage's
        // starting turns or seconds.
        Context.Get<WarehouseModel>().Remove(model.ById(input.RailbuilderDefinitionId)!.Definition.Price);
        model.StartStage(input.RailbuilderDefinitionId);
        return CommandOutput.Server;
    }
}

public interface IRailBuilderStageResult : ICommandInputData
{
    int RailbuilderDefinitionId { get; }

    /// <summary>The turns or seconds that were left.</summary>
    int Remaining { get; }
}

/// <summary>
/// Both ways to finish a stage share this check and payment; the flag only decides whether the
/// stage's video reward is added.
/// </summary>
public abstract class RailBuilderFinishCommandBase<TInput>(bool video) : CommandBase<GameModelContext, TInput>
    where TInput : IRailBuilderStageResult
{
    RailBuilderModel Model => Context.Get<RailBuilderModel>();

    /// <summary>
    /// The order of the cases matters: the range is tested only for a stage in progress, since
    /// MostRemaining is 0 otherwise. A stage that starts with 20 turns allows results from 0 to 20;
    /// a helper that adds 5 raises MostRemaining, so 25 passes and 26 fails.
    /// </summary>
    protected override ValidationResult Validate(TInput input) => Model.ById(input.RailbuilderDefinitionId) switch
    {
        null => Fail(RailBuilderErrors.RailBuilderDoesNotExist),
        { StageInProgress: 0 } => Fail(RailBuilderErrors.StageNotInProgress),
        var data when input.Remaining < 0 || input.Remaining > data.MostRemaining => Fail(RailBuilderErrors.ImpossibleResult),
        _ => Pass(),
    };

    protected override ICommandOutputData Execute(TInput input)
    {
        // The stage must be read before FinishStage, which sets StageInProgress to 0 and moves the
        // batch on. Afterwards the id of the stage to pay for would be lost.
        var stage = Context.Definitions.Get<RailBuilderStageDefinition>(Model.StageInProgress(input.RailbuilderDefinitionId));
        // The share of the reward grows with what is left: with a reward target of 10 and 4 left,
        // the factor is 0.5 + 4 / 10 * 0.5 = 0.7. Bonuses that were reached are added in full.
        Context.AddReward(RailBuilderReward.ByRemaining(Context, stage, input.Remaining), RewardOptions.None);
        if (video) Context.AddReward(Context.ScaleRewardByPlayerRegion(stage.VideoAdReward), RewardOptions.None);
        Model.FinishStage(input.RailbuilderDefinitionId);
        return CommandOutput.Server;
    }
}

public readonly record struct RailBuilderStageFinishInput(int RailbuilderDefinitionId, int Remaining) : IRailBuilderStageResult;

[Command("Railbuilder:Stage:Finish", SendImmediately = true)]
public sealed class RailBuilderStageFinishCommand() : RailBuilderFinishCommandBase<RailBuilderStageFinishInput>(video: false);

public readonly record struct RailBuilderStageFinishWithVideoRewardInput(int RailbuilderDefinitionId, int Remaining)
    : IRailBuilderStageResult;

[Command("Railbuilder:Stage:FinishWithVideoReward", SendImmediately = true)]
public sealed class RailBuilderStageFinishWithVideoRewardCommand()
    : RailBuilderFinishCommandBase<RailBuilderStageFinishWithVideoRewardInput>(video: true);

public readonly record struct RailBuilderBatchClaimRewardInput(int RailbuilderDefinitionId) : ICommandInputData;

[Command("Railbuilder:Batch:ClaimReward")]
public sealed class RailBuilderBatchClaimRewardCommand : CommandBase<GameModelContext, RailBuilderBatchClaimRewardInput>
{
    protected override ValidationResult Validate(RailBuilderBatchClaimRewardInput input) => BatchOf(input) switch
    {
        null => Fail(RailBuilderErrors.RailBuilderDoesNotExist),
        { IsClaimable: true } => Pass(),
        _ => Fail(RailBuilderErrors.BatchIsNotComplete),
    };

    protected override ICommandOutputData Execute(RailBuilderBatchClaimRewardInput input)
    {
        var batch = BatchOf(input)!;
        // Makes IsClaimable false, so a second claim fails with BatchIsNotComplete. The claimed
        // batch stays in the model until SetNewBatch puts another in its place.
        batch.IsRewardClaimed = true;
        Context.AddReward(batch.Definition.Rewards, RewardOptions.None);
        return CommandOutput.Server;
    }

    RailBuilderBatchData? BatchOf(RailBuilderBatchClaimRewardInput input) =>
        Context.Get<RailBuilderModel>().ById(input.RailbuilderDefinitionId)?.Batch;
}

public sealed class RailBuilderBatchReceivedData
{
    public int DefinitionId { get; set; }
    public List<RailBuilderStageData> Stages { get; set; } = [];
}

public sealed class NewRailBuilderBatchData : ICommandData
{
    public RailBuilderBatchReceivedData Railbuilder { get; set; } = new();
}

[BackendCommand("Railbuilder:Batch:New")]
public sealed class NewRailBuilderBatchReceivedCommand : BackendCommandBase<GameModelContext, NewRailBuilderBatchData>
{
    /// <summary>
    /// The message names the rail builder and its stages but not the batch definition; the model
    /// works that out with BatchAfter. A message without stages changes nothing.
    /// </summary>
    protected override void Execute(NewRailBuilderBatchData data) => Context.Get<RailBuilderModel>().SetNewBatch(data.Railbuilder);
}

/// <summary>The state of a game of an earlier kind, which the server may still send.</summary>
public sealed class AdventureSessionData
{
    public int DefinitionId { get; set; }
    public int StageDefinitionId { get; set; }
    public int Progress { get; set; }
}

public sealed class AdventureChangedData : ICommandData
{
    public AdventureSessionData Adventure { get; set; } = new();
}

/// <summary>Accepted so that such a message is no error. It changes nothing.</summary>
[BackendCommand("Adventure:Stage:Change")]
public sealed class AdventureChanged : BackendCommandBase<GameModelContext, AdventureChangedData>
{
    protected override void Execute(AdventureChangedData data) { }
}

public sealed class NewStageReceivedData : ICommandData
{
    public AdventureSessionData Adventure { get; set; } = new();
}

/// <inheritdoc cref="AdventureChanged" />
[BackendCommand("Adventure:Stage:New")]
public sealed class NewStageReceived : BackendCommandBase<GameModelContext, NewStageReceivedData>
{
    protected override void Execute(NewStageReceivedData data) { }
}
