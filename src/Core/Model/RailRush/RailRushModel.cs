namespace Hollowmere.Models.RailRush;

public sealed class RailRushSessionData
{
    public List<int>? FinishedTutorialStages { get; set; } = [];
    public bool IsTutorialFinished { get; set; }
    public DateTime CurrentStageStartedAt { get; set; }
    public int CurrentStageId { get; set; }

    /// <summary>It can be finished once. A new start of the game ends it unpaid.</summary>
    public bool IsStageInProgress { get; set; }
    public Reward VideoReward { get; set; }
}

public interface IRailRushModel : IReadOnlyModel
{
    bool IsTutorialFinished { get; }
    DateTime CurrentStageStartedAt { get; }

    /// <summary>The one that was started last; 0 before the first.</summary>
    int CurrentStageId { get; }
    Reward VideoReward { get; }

    /// <summary>0 when content has none.</summary>
    int GetNextStageId();

    /// <summary>Counted from the start of the last run; the least of all times when there is nothing to wait for.</summary>
    DateTime CooldownEndsAt();
    bool IsOnCooldown(DateTime time);
}

/// <summary>Which stage comes next, and when. Of a run itself only its score gets here.</summary>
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

    /// <summary>A broken chain leads to the usual stages, and the first of them that is finished ends it here and in the server.</summary>
    int? NextTutorialStageId()
    {
        if (IsTutorialFinished) return null;
        if (CurrentStageId < 1) return Setting(GameSettingKey.TutorialStageId);
        if (CurrentStage is { } stage && IsOpenLesson(stage)) return stage.Id;
        if (CurrentStage is { IsTutorial: true, NextStageId: > 0 and var next }) return next;
        Log.Warning("Tutorial probably has incorrect setup. Forcing tutorial finish and randomly generating next stage.", LogTag);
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
