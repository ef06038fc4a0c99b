namespace Hollowmere.Models.Logistics;

public interface ILogisticsModel : IReadOnlyModel
{
    /// <summary>Appends the owned tracks that the predicate accepts, or all.</summary>
    void Get(List<TrackData> result, Predicate<TrackData>? predicate = null);

    TrackData? Get(int id);
    TrackData? GetByArticleId(int articleId);
}
