using Hollowmere.Models.Tutorial;

namespace Hollowmere.Models.TrainTris;

public sealed class TrainTrisesSessionData
{
    public List<TrainTrisSessionData> Traintrises { get; set; } = [];
}

public sealed class TrainTrisSessionData
{
    public int DefinitionId { get; set; }
    public int Progress { get; set; }
    public int CargoProgress { get; set; }
    public int CargoProgressLevel { get; set; }

    /// <summary>How many wagons of the current train are left. The train is lost when the game is restarted.</summary>
    public int WagonsLeft { get; set; }
}

/// <summary>How far the player has come in one game of wagon packing.</summary>
public sealed class TrainTrisData(TrainTrisSessionData data, TrainTrisDefinition definition)
{
    public TrainTrisDefinition Definition => definition;
    public int Id => definition.Id;

    /// <summary>The total score of all wagons, including bonuses.</summary>
    public int Progress { get; private set; } = data.Progress;
    public int CargoProgress { get; private set; } = data.CargoProgress;
    public int CargoProgressLevel { get; private set; } = data.CargoProgressLevel;

    /// <summary>How many more wagons may be counted, since one start is only valid for one train.</summary>
    public int WagonsLeft { get; internal set; } = data.WagonsLeft;

    /// <summary>Counts a wagon, and returns its score including bonuses.</summary>
    internal int UpdateProgress(int score)
    {
        int earned = score + definition.Reached(score).Sum(static tier => tier.BonusScoreAmount);
        Progress += earned;
        CargoProgress += definition.Reached(score).Sum(static tier => tier.CargoProgress);
        CargoProgressLevel = definition.CargoLevels.LastOrDefault(level => level.Progress <= CargoProgress)?.Level ?? 0;
        return earned;
    }

    internal TrainTrisSessionData Export() =>
        new()
        {
            DefinitionId = Id, Progress = Progress, CargoProgress = CargoProgress, CargoProgressLevel = CargoProgressLevel,
            WagonsLeft = WagonsLeft,
        };
}

public interface ITrainTrisModel : IReadOnlyModel
{
    /// <summary>Returns a game; null until the server has opened it.</summary>
    TrainTrisData? Get(int id);

    /// <summary>Whether the next train is a lesson. It costs no ticket, and ends with a full wagon.</summary>
    bool IsLesson(TrainTrisData data);
}

[Model("traintrises")]
public sealed class TrainTrisModel : ModelBase<TrainTrisesSessionData>, ITrainTrisModel
{
    public const string LessonSequence = "trigger_train_tris";

    readonly SortedDictionary<int, TrainTrisData> _trainTrises = [];

    protected override void Init(TrainTrisesSessionData? initialData)
    {
        if (initialData == null) Log.Debug("No TrainTris data received from server", nameof(TrainTrisModel));
        foreach (var data in initialData?.Traintrises ?? []) Add(data);
    }

    public override TrainTrisesSessionData Export() => new() { Traintrises = [.. _trainTrises.Values.Select(data => data.Export())] };

    public TrainTrisData? Get(int id) => _trainTrises.GetValueOrDefault(id);

    public bool IsLesson(TrainTrisData data) =>
        data.CargoProgress == 0 && !Context.Get<TutorialModel>().IsTutorialSequenceCompleted(LessonSequence);

    /// <summary>Adds a game, or replaces it. Does nothing if the game is not defined.</summary>
    public void Add(TrainTrisSessionData data)
    {
        if (Context.Definitions.Find<TrainTrisDefinition>(data.DefinitionId) is { } definition)
            _trainTrises[definition.Id] = new(data, definition);
    }
}
