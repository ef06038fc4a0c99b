namespace Hollowmere.Models.Placements;

public sealed class PlacementsSessionData
{
    public List<CompetitionPlacementEntry> Competition { get; set; } = [];
}

/// <summary>What the player has earned with one kind of placement.</summary>
public sealed record CompetitionPlacementEntry
{
    /// <summary>The id of the entry with the sum of all kinds.</summary>
    public const int CumulativePlacementID = -1;

    public int DefinitionId { get; init; }
    public int Progress { get; init; }
    public int Count { get; init; }
}

public interface IPlacementsModel : IReadOnlyModel
{
    /// <summary>Appends the entries that the predicate accepts, or all.</summary>
    void GetForCompetition(List<CompetitionPlacementEntry> result, Predicate<CompetitionPlacementEntry>? predicate = null);
}

[Model("placements")]
public sealed class PlacementsModel : ModelBase<PlacementsSessionData>, IPlacementsModel
{
    readonly OrderedDictionary<int, CompetitionPlacementEntry> _competitionStats = [];

    protected override void Init(PlacementsSessionData? initialData)
    {
        foreach (var entry in initialData?.Competition ?? []) _competitionStats[entry.DefinitionId] = entry;
    }

    public override PlacementsSessionData Export() =>
        new() { Competition = [.. _competitionStats.Values.OrderBy(entry => entry.DefinitionId)] };

    public void GetForCompetition(List<CompetitionPlacementEntry> result, Predicate<CompetitionPlacementEntry>? predicate = null) =>
        result.AddRange(_competitionStats.Values.Where(entry => predicate?.Invoke(entry) ?? true));

    public void SetProgress(CompetitionPlacementEntry placementEntry)
    {
        _competitionStats[placementEntry.DefinitionId] = placementEntry;
        TriggerEvent(new PlacementsEvents.OnCompetitionPlacementChanged(placementEntry.DefinitionId));
    }
}

public static class PlacementsEvents
{
    public readonly record struct OnCompetitionPlacementChanged(int DefinitionId) : IEvent;
}

public sealed class CompetitionPlacementChangeData : ICommandData
{
    public CompetitionPlacementEntry Competition { get; set; } = new();
}

[BackendCommand("Placement:Competition:Change")]
public sealed class CompetitionPlacementChangeCommand : BackendCommandBase<GameModelContext, CompetitionPlacementChangeData>
{
    protected override void Execute(CompetitionPlacementChangeData data) => Context.Get<PlacementsModel>().SetProgress(data.Competition);
}
