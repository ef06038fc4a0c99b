namespace Hollowmere.Models.Destinations;

public interface IDestinationModel : IReadOnlyModel
{
    DestinationData? GetLimitTrainDestinationByRegion(int region);

    /// <summary>Null when there is no such destination; one that was never used is at level 1.</summary>
    DestinationData? ById(int id);

    /// <summary>Appends the known destinations that the predicate accepts, or all.</summary>
    void Get(List<DestinationData> destinations, Predicate<DestinationData>? predicate = null);
}
