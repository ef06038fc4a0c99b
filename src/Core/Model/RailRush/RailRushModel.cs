namespace Hollowmere.Models.RailRush;

public sealed class RailRushSessionData
{
    public List<int>? FinishedTutorialStages { get; set; } = [];
    public bool IsTutorialFinished { get; set; }
    public DateTime CurrentStageStartedAt { get; set; }
    public int CurrentStageId { get; set; }

    /// <summary>Whether a run was started and is not finished. Restarting the game ends the run without a reward.</summary>
    public bool IsStageInProgress { get; set; }
    public Reward VideoReward { get; set; }
}

public interface IRailRushModel : IReadOnlyModel
{
    bool IsTutorialFinished { get; }
    DateTime CurrentStageStartedAt { get; }

    /// <summary>The stage that was started last; 0 before the first.</summary>
    int CurrentStageId { get; }
    Reward VideoReward { get; }

    /// <summary>Returns the next stage; 0 if none is defined.</summary>
    int GetNextStageId();

    /// <summary>
    /// Returns when the next run can start. The cooldown counts from the start of the last run; without one, it is DateTime.MinValue.
    /// </summary>
    DateTime CooldownEndsAt();
    bool IsOnCooldown(DateTime time);
}

/// <summary>Determines which stage comes next, and when. All that this model learns of a run is its score.</summary>
[Model("railrush")]
public sealed class RailRushModel : ModelBase<RailRushSessionData>, IRailRushModel
{
    public const string SettingsModule = "rail_rush";
    const string LogTag = "RailRushModel";

    readonly List<int> _finishedTutorialStages = [];
    int? _nextStageId;

    public bool IsTutorialFinished { get; private set; }
    public DateTime CurrentStageStartedAt { get; private set; }
    public int CurrentStageId { get; private set; }
    public bool IsStageInProgress { get; private set; }
    public Reward VideoReward { get; set; }

    RailRushStageDefinition? CurrentStage => Context.Definitions.Find<RailRushStageDefinition>(CurrentStageId);

    protected override void Init(RailRushSessionData? initialData)
    {
        if (initialData is null) return;
        (IsTutorialFinished, VideoReward) = (initialData.IsTutorialFinished, initialData.VideoReward);
        (CurrentStageId, CurrentStageStartedAt) = (initialData.CurrentStageId, initialData.CurrentStageStartedAt);
        IsStageInProgress = initialData.IsStageInProgress;
        _finishedTutorialStages.AddRange(initialData.FinishedTutorialStages ?? []);
    }

    public override RailRushSessionData Export() => new()
    {
        FinishedTutorialStages = [.. _finishedTutorialStages], IsTutorialFinished = IsTutorialFinished,
        CurrentStageStartedAt = CurrentStageStartedAt, CurrentStageId = CurrentStageId, IsStageInProgress = IsStageInProgress,
        VideoReward = VideoReward,
    };

    public int GetNextStageId() => NextTutorialStageId() ?? (_nextStageId ??= GenerateNextStage());

    public DateTime CooldownEndsAt()
    {
        if (CurrentStage is not { } stage || IsOpenLesson(stage)) return DateTime.MinValue;
        return CurrentStageStartedAt.AddSeconds(stage.CooldownOverride > 0 ? stage.CooldownOverride : Setting(GameSettingKey.Cooldown));
    }

    public bool IsOnCooldown(DateTime time) => CooldownEndsAt() > time;

    public void StartStage(int stageId, DateTime time)
    {
        (CurrentStageId, CurrentStageStartedAt, IsStageInProgress) = (stageId, time, true);
        if (CurrentStage is not { IsTutorial: true }) _nextStageId = null;
    }

    public void FinishStage(RailRushStageDefinition stage)
    {
        IsStageInProgress = false;
        if (IsTutorialFinished) return;
        if (stage.IsTutorial) _finishedTutorialStages.Add(stage.Id);
        else Log.Warning("Tutorial probably has incorrect setup. Forcing tutorial finish.", LogTag);
        IsTutorialFinished = !stage.IsTutorial || stage.NextStageId < 1;
    }

    /// <summary>
    /// Returns the next stage of the tutorial, or null if it is finished. Also null if the chain of stages is broken: then a regular stage
    /// follows, and finishing that ends the tutorial, both here and on the server.
    /// </summary>
    int? NextTutorialStageId()
    {
        if (IsTutorialFinished) return null;
        if (CurrentStageId < 1) return Setting(GameSettingKey.TutorialStageId);
        if (CurrentStage is { } stage && IsOpenLesson(stage)) return stage.Id;
        if (CurrentStage is { IsTutorial: true, NextStageId: > 0 and var next }) return next;
        Log.Warning("Tutorial probably has incorrect setup. Forcing tutorial finish and randomly generating next stage.", LogTag);
        IsTutorialFinished = true;
        return null;
    }

    int GenerateNextStage()
    {
        var stages = (Context.Definitions.Get<RailRushStageDefinition>() ?? []).Where(static stage => !stage.IsTutorial).ToList();
        return stages.Count == 0 ? 0 : stages[Context.Environment.Random.Next(stages.Count)].Id;
    }

    bool IsOpenLesson(RailRushStageDefinition stage) => stage.IsTutorial && !_finishedTutorialStages.Contains(stage.Id);
    int Setting(string name) => Context.Definitions.GetSetting(SettingsModule, name).Get(0);
}
