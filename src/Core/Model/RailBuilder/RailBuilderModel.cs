namespace Hollowmere.Models.RailBuilder;

public interface IRailBuilderModel : IReadOnlyModel
{
    /// <summary>Returns a rail builder; null until its first batch has arrived.</summary>
    RailBuilderData? ById(int id);

    /// <summary>Returns the stage that has been started and not finished, or 0. It is reset when the game is restarted.</summary>
    int StageInProgress(int railBuilderId);
}

/// <summary>The track puzzles of events. All that this model learns of a game is how many turns or seconds were left.</summary>
[Model("railbuilders")]
public sealed class RailBuilderModel : ModelBase<RailBuildersSessionData>, IRailBuilderModel
{
    static readonly string[] Helpers =
    [
        AdventureConsumableCategory.MoreTurns, AdventureConsumableCategory.MoreTime,
        AdventureConsumableCategory.SmartStart, AdventureConsumableCategory.AutoSolve,
    ];

    readonly SortedDictionary<int, RailBuilderData> _railBuilders = [];

    protected override void Init(RailBuildersSessionData? initialData)
    {
        foreach (var data in initialData?.Railbuilders ?? [])
        {
            if (Context.Definitions.Find<RailBuilderDefinition>(data.DefinitionId) is not { } definition) continue;
            if (Context.Definitions.Find<RailBuilderBatchDefinition>(data.BatchDefinitionId) is not { } batch) continue;
            _railBuilders[definition.Id] = new(definition, new(batch, [.. data.Stages.OrderBy(static stage => stage.Ordering)])
            {
                CurrentStageOrdering = data.CurrentStageOrdering, IsCurrentStageFinished = data.IsCurrentStageFinished,
            })
            {
                StageInProgress = data.StageInProgress, MostRemaining = data.MostRemaining,
            };
        }
    }

    /// <summary>Registers the helpers. Their effect on the board is up to the puzzle, which is notified when one is used.</summary>
    protected override void PostInit(RailBuildersSessionData? initialData)
    {
        foreach (string category in Helpers)
            Context.Get<ConsumableModel>().RegisterConsumable(category, ValidateConsumable, ResolveConsumable);
    }

    public override RailBuildersSessionData Export() => new() { Railbuilders = [.. _railBuilders.Values.Select(data => data.Export())] };

    public RailBuilderData? ById(int id) => _railBuilders.GetValueOrDefault(id);
    public int StageInProgress(int railBuilderId) => ById(railBuilderId)?.StageInProgress ?? 0;

    internal void StartStage(int railBuilderId)
    {
        var data = _railBuilders[railBuilderId];
        int stageId = data.StageInProgress = data.Batch.CurrentStageDefinitionId;
        data.MostRemaining = Context.Definitions.Get<RailBuilderStageDefinition>(stageId).RewardTargetThreshold;
        TriggerEventAsync(new RailBuilderEvents.OnStageStarted(railBuilderId, stageId));
    }

    internal void FinishStage(int railBuilderId)
    {
        var data = _railBuilders[railBuilderId];
        TriggerEventAsync(new RailBuilderEvents.OnStageFinished(railBuilderId, data.StageInProgress));
        (data.StageInProgress, data.MostRemaining) = (0, 0);
        data.Batch.Advance();
    }

    /// <summary>Starts a new batch. Does nothing if its rail builder is not defined or it has no stages.</summary>
    internal void SetNewBatch(RailBuilderBatchReceivedData received)
    {
        if (Context.Definitions.Find<RailBuilderDefinition>(received.DefinitionId) is not { } definition) return;
        var known = ById(definition.Id);
        if (received.Stages.Count == 0 || definition.BatchAfter(known?.Batch.Definition) is not { } next) return;
        if (known is null) _railBuilders[definition.Id] = new(definition, new(next, received.Stages));
        else known.Batch = new(next, received.Stages);
        TriggerEventAsync(new RailBuilderEvents.OnNewRailBuilderBatch(definition.Id));
    }

    ValidationResult ValidateConsumable(ConsumableDefinition consumable) => _railBuilders.Values.Any(data =>
        Context.Definitions.Get<RailBuilderStageDefinition>(data.Batch.CurrentStageDefinitionId)
            .AllowedConsumableIds.Contains(consumable.Id))
        ? ValidationResult.Pass
        : new ValidationResult(RailBuilderErrors.StageNotInProgress);

    void ResolveConsumable(ConsumableDefinition consumable)
    {
        if (consumable.Category is not (AdventureConsumableCategory.MoreTurns or AdventureConsumableCategory.MoreTime)) return;
        foreach (var data in _railBuilders.Values.Where(static data => data.StageInProgress != 0)) data.MostRemaining += consumable.Value;
    }
}

public static class RailBuilderReward
{
    /// <summary>
    /// Returns half of the stage's reward for completing it, rising to all of it at the reward target, and the bonuses that were reached.
    /// </summary>
    public static Reward ByRemaining(IGameModelContext context, RailBuilderStageDefinition definition, int remaining)
    {
        float factor = definition.RewardTarget == 0 ? 1 : Math.Clamp(0.5f + (float)remaining / definition.RewardTarget * 0.5f, 0.5f, 1);
        List<Item> items = [.. context.ScaleRewardByPlayerRegion(definition.Reward).MultiplyArticles((decimal)factor)];
        AddBonusRewards(context, definition, remaining, items);
        return Reward.Of(items);
    }

    public static void AddBonusRewards(IGameModelContext context, RailBuilderStageDefinition definition, int remaining, List<Item> result)
    {
        foreach (var (_, bonus) in definition.Bonuses.TakeWhile(bonus => bonus.Threshold <= remaining))
            result.AddRange(context.ScaleRewardByPlayerRegion(bonus));
    }
}
