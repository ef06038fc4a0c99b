namespace Hollowmere.Models.RailBuilder;

public sealed class RailBuildersSessionData
{
    public List<RailBuilderSessionData>? Railbuilders { get; set; } = [];
}

public sealed class RailBuilderSessionData
{
    public int DefinitionId { get; set; }
    public int BatchDefinitionId { get; set; }
    public int CurrentStageOrdering { get; set; } = 1;
    public bool IsCurrentStageFinished { get; set; }
    public List<RailBuilderStageData> Stages { get; set; } = [];

    /// <summary>The stage that is being played, or 0. It is reset when the game is restarted.</summary>
    public int StageInProgress { get; set; }
    public int MostRemaining { get; set; }
}

public sealed record RailBuilderStageData(int Ordering, int DefinitionId);

public sealed class RailBuilderData(RailBuilderDefinition definition, RailBuilderBatchData batch)
{
    public RailBuilderDefinition Definition => definition;
    public int DefinitionId => definition.Id;
    public RailBuilderBatchData Batch { get; internal set; } = batch;
    public int StageInProgress { get; internal set; }

    /// <summary>The most turns or seconds that can be left: those at the start of the stage, and those that helpers have added.</summary>
    public int MostRemaining { get; internal set; }

    internal RailBuilderSessionData Export() => new()
    {
        DefinitionId = DefinitionId, BatchDefinitionId = Batch.Definition.Id, CurrentStageOrdering = Batch.CurrentStageOrdering,
        IsCurrentStageFinished = Batch.IsCurrentStageFinished, Stages = [.. Batch.Stages],
        StageInProgress = StageInProgress, MostRemaining = MostRemaining,
    };
}

/// <summary>The stages that were chosen for the player, and their progress.</summary>
public sealed class RailBuilderBatchData(RailBuilderBatchDefinition definition, IReadOnlyList<RailBuilderStageData> stages)
{
    public RailBuilderBatchDefinition Definition => definition;
    public IReadOnlyList<RailBuilderStageData> Stages => stages;

    /// <summary>The number of the current stage, from 1. It stays on the last stage when that is finished.</summary>
    public int CurrentStageOrdering { get; internal set; } = 1;
    public bool IsCurrentStageFinished { get; internal set; }

    /// <summary>Whether the batch's reward has been claimed. The next batch then replaces this one.</summary>
    public bool IsRewardClaimed { get; internal set; }

    public int CurrentStageIndex => CurrentStageOrdering - 1;
    public int CurrentStageDefinitionId => stages[CurrentStageIndex].DefinitionId;
    public bool IsComplete => CurrentStageOrdering == stages.Count && IsCurrentStageFinished;

    /// <summary>Whether the batch's reward can be claimed.</summary>
    public bool IsClaimable => IsComplete && !IsRewardClaimed;

    internal void Advance()
    {
        if (CurrentStageOrdering < stages.Count) CurrentStageOrdering++;
        else IsCurrentStageFinished = true;
    }
}

public static class RailBuilderEvents
{
    public readonly record struct OnNewRailBuilderBatch(int DefinitionId) : IEvent;

    public readonly record struct OnStageStarted(int DefinitionId, int StageDefinitionId) : IEvent;

    public readonly record struct OnStageFinished(int DefinitionId, int StageDefinitionId) : IEvent;
}

public static class RailBuilderErrors
{
    public const int RailBuilderDoesNotExist = 11001;
    public const int StageNotInProgress = 11013;
    public const int InvalidStageOrdering = 11014;
    public const int BatchIsNotComplete = 11015;
    public const int ImpossibleResult = 11016;
}
