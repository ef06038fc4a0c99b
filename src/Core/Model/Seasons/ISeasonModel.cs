namespace Hollowmere.Models.Seasons;

public interface ISeasonModel : IReadOnlyModel
{
    /// <summary>The current season. An expired one stays until another one replaces it.</summary>
    SeasonData? Current { get; }

    SeasonData? Next { get; }
    PhaseData? CurrentPhase { get; }

    /// <summary>The phase that should be running now; after the season's end, its last phase. A command makes it the current one.</summary>
    PhaseData? DuePhase { get; }

    /// <summary>Whether the game has seasons at all.</summary>
    bool IsActive { get; }

    SeasonData? GetSeason(int id);
    PhaseData? GetPhase(int seasonId, int phase);
    SeasonData? GetByContractListId(int contractListId);
    SeasonData? GetByRegionId(int regionId);
}

public static class SeasonExtensions
{
    public static PhaseData? GetFirstPhase(this SeasonData season, IGameModelContext context) =>
        context.GetReadOnly<ISeasonModel>().GetPhase(season.Id, season.Definition.Phases is [var first, ..] ? first.Phase : 0);
}
