namespace Hollowmere.Models.Logistics;

[Model("logistics_tracks")]
public sealed class LogisticsModel : ModelBase<LogisticsSessionData>, ILogisticsModel
{
    readonly OrderedDictionary<int, TrackData> _tracks = [];
    readonly Dictionary<int, int> _articleToTrack = [];

    protected override void Init(LogisticsSessionData? initialData)
    {
        foreach (var track in initialData?.Tracks ?? []) Add(track);
    }

    public override LogisticsSessionData Export() =>
        new() { Tracks = [.. _tracks.Values.OrderBy(track => track.Id).Select(track => track.Export())] };

    public void Get(List<TrackData> result, Predicate<TrackData>? predicate = null)
    {
        foreach (var (_, track) in _tracks)
            if (predicate is null || predicate(track)) result.Add(track);
    }

    public TrackData? Get(int id) => _tracks.GetValueOrDefault(id);
    public TrackData? GetByArticleId(int articleId) => _articleToTrack.TryGetValue(articleId, out int id) ? Get(id) : null;

    public void Add(TrackSessionData data)
    {
        if (Context.Definitions.Find<LogisticsTrackDefinition>(data.Id) is { } definition) Add(new TrackData(data, definition));
    }

    public void Add(TrackData data)
    {
        _tracks[data.Id] = data;
        _articleToTrack[data.Definition.ArticleId] = data.Id;
        TriggerEventAsync(new LogisticsEvents.OnTrackPurchased(data.Id));
    }
}
