namespace Hollowmere.Models.Maps;

public interface IMapModel : IReadOnlyModel
{
    MapData? Get(string? mapId);
}

public static class MapEvents
{
    public readonly record struct OnSpotResolved(string MapId, int SpotId) : IEvent;
}

public static class MapErrors
{
    public const int SpotsAreNotConnected = 4015;
    public const int MapDoesNotExist = 5001;
    public const int SpotDoesNotExist = 5011;
    public const int SpotAlreadyResolved = 5012;
    public const int SpotIsNotResolved = 5013;
}
