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

    /// <summary>The stage that is being played, or 0. A new start of the game has forgotten it.</summary>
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

    /// <summary>The turns or seconds with which it began, and those that helpers have added: more cannot be left.</summary>
    public int MostRemaining { get; internal set; }

    internal RailBuilderSessionData Export() => new()
    {
        DefinitionId = DefinitionId, BatchDefinitionId = Batch.Definition.Id, CurrentStageOrdering = Batch.CurrentStageOrdering,
        IsCurrentStageFinished = Batch.IsCurrentStageFinished, Stages = [.. Batch.Stages],
        StageInProgress = StageInProgress, MostRemaining = MostRemaining,
    };
}

/// <summary>The stages that were drawn for the player, and how far he has come.</summary>
public sealed class RailBuilderBatchData(RailBuilderBatchDefinition definition, IReadOnlyList<RailBuilderStageData> stages)
{
    public RailBuilderBatchDefinition Definition => definition;
    public IReadOnlyList<RailBuilderStageData> Stages => stages;

    /// <summary>From 1. It stays on the last stage when that is finished.</summary>
    public int CurrentStageOrdering { get; internal set; } = 1;
    public bool IsCurrentStageFinished { get; internal set; }

    /// <summary>Until the next batch comes.</summary>
    public bool IsRewardClaimed { get; internal set; }

    public int CurrentStageIndex => CurrentStageOrdering - 1;
    public int CurrentStageDefinitionId => stages[CurrentStageIndex].DefinitionId;
    public bool IsComplete => CurrentStageOrdering == stages.Count && IsCurrentStageFinished;

    /// <summary>The prize at the end of the line waits for the player.</summary>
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
