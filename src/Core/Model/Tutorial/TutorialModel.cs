namespace Hollowmere.Models.Tutorial;

public sealed class TutorialSessionData
{
    /// <summary>The completed sequences.</summary>
    public string[]? Groups { get; set; }
}

public interface ITutorialModel : IReadOnlyModel
{
    bool IsTutorialSequenceCompleted(string sequenceId);
}

/// <summary>Remembers which sequences of the tutorial are done. What they show is the presentation's part.</summary>
[Model("tutorial")]
public sealed class TutorialModel : ModelBase<TutorialSessionData>, ITutorialModel
{
    public const string TRIGGER_REGION2_UNLOCKED_STATION_REWORK = "region2UnlockedCinematicSR";

    public static readonly string TRIGGER_REGION2_UNLOCK = "trigger_region2_unlocked";
    public static readonly string TRIGGER_REGION2_UNLOCK_B = "trigger_region2_unlockedB";
    public static readonly string TRIGGER_REGION2_UNLOCK_C = "trigger_region2_unlockedC";
    public static readonly string TRIGGER_REGION2_UNLOCK_D = "trigger_region2_unlockedD";
    public static readonly string TRIGGER_REGION2_UNLOCK_D_CINEMATIC = "trigger_region2_unlockedD_cinematic";

    /// <summary>The sequence that shows the player round the first factory.</summary>
    public static readonly string FACTORY_REDIRECT_SEQ = "introduction3SR";

    /// <summary>While one of these sequences runs, the shop gives away a container for free.</summary>
    public static readonly IReadOnlySet<string> TriggerRegion2Containers = new HashSet<string>
    {
        TRIGGER_REGION2_UNLOCK, TRIGGER_REGION2_UNLOCK_B, TRIGGER_REGION2_UNLOCK_C, TRIGGER_REGION2_UNLOCK_D,
        TRIGGER_REGION2_UNLOCK_D_CINEMATIC, TRIGGER_REGION2_UNLOCKED_STATION_REWORK,
    };

    readonly List<string> _tutorialGroupIdsCompleted = [];

    protected override void Init(TutorialSessionData? initialData) => _tutorialGroupIdsCompleted.AddRange(initialData?.Groups ?? []);
    public override TutorialSessionData Export() => new() { Groups = [.. _tutorialGroupIdsCompleted] };
    public bool IsTutorialSequenceCompleted(string sequenceId) => _tutorialGroupIdsCompleted.Contains(sequenceId);

    public void SetTutorialSequenceComplete(string sequenceId)
    {
        if (!IsTutorialSequenceCompleted(sequenceId)) _tutorialGroupIdsCompleted.Add(sequenceId);
        TriggerEvent(new OnTutorialSequenceFinished());
    }

    /// <summary>Another sequence has begun.</summary>
    public readonly record struct OnTutorialSequenceChanged : IEvent;

    public readonly record struct OnTutorialSequenceFinished : IEvent;
}

/// <summary>A tutorial sequence that is enabled.</summary>
[Table("tutorial")]
public sealed class TutorialStepDefinition : DefinitionBase, IStringKeyDefinition
{
    [PrimaryKey, Column("tutorial_step")] public string Step { get; init; } = "";

    public string Key => Step;
}
