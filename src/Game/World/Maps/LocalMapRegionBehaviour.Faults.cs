namespace Hollowmere.World;

/// <summary>Finds mistakes in a scene that have to do with its places.</summary>
public sealed partial class LocalMapRegionBehaviour : IChecked
{
    /// <summary>The smallest distance at which the player can tell two markers apart and click them, in metres.</summary>
    const float MarkerDistance = 14;

    const float TrackStep = 3;

    public IEnumerable<Fault> FindFaults()
    {
        var places = new List<LocalMapLocationBehaviour>();
        GetAllInChildren(places, inactive: true);
        var tracks = new List<Track>();
        GetAllInChildren(tracks, inactive: true);
        var footprints = places.ConvertAll(static place => Footprint.Of(place).ToList());
        for (int i = 0; i < places.Count; i++)
        {
            for (int j = 0; j < i; j++)
            {
                if (FaultBetween(places[i], places[j], footprints[i], footprints[j]) is { } text) yield return new(places[i].Object, text);
            }
            if (tracks.Find(track => Crosses(track, footprints[i])) is { } crossed)
                yield return new(places[i].Object, $"'{places[i].Name}' stands on the rails of '{crossed.Name}'");
        }
    }

    static string? FaultBetween(LocalMapLocationBehaviour one, LocalMapLocationBehaviour other, List<Footprint> own, List<Footprint> others)
    {
        if (one.LocationId != 0 && one.LocationId == other.LocationId) return $"'{other.Name}' is the place {one.LocationId} already";
        if (Vector3.Distance(one.MarkerPosition, other.MarkerPosition) < MarkerDistance)
            return $"the buttons over '{one.Name}' and '{other.Name}' would cover each other";
        return own.Exists(ground => others.Exists(ground.Overlaps)) ? $"'{one.Name}' and '{other.Name}' stand in each other's way" : null;
    }

    static bool Crosses(Track track, List<Footprint> ground)
    {
        for (float at = track.Start; at <= track.End; at += TrackStep)
        {
            var point = TrackLayout.PointOf(track, at);
            if (ground.Exists(one => one.Covers(point))) return true;
        }
        return false;
    }
}
