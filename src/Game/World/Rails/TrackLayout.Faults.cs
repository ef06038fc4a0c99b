namespace Hollowmere.World;

/// <summary>Finds mistakes in a scene that have to do with its rails.</summary>
public sealed partial class TrackLayout
{
    /// <summary>If the end of a track is closer to another track than this, in metres, it was meant to be on it.</summary>
    const float JoinDistance = 8;

    /// <summary>The sharpest angle between two tracks that a train can follow, in degrees.</summary>
    const float Sharpest = 25;

    public IEnumerable<Fault> FindFaults()
    {
        foreach (var track in _tracks)
        {
            if (track.Start == 0 && FaultAt(track, 0) is { } atStart) yield return new(track.Object, atStart);
            if (track.End == track.Line.Length && FaultAt(track, track.End) is { } atEnd) yield return new(track.Object, atEnd);
        }
        foreach (var stop in _stops.Select(static stop => stop.Transform))
        {
            if (Nearest(stop.Position, except: null) is not { Away: < MaxStopDistance })
                yield return new(stop.Object, $"no track comes within {MaxStopDistance} m of '{stop.Parent?.Name}'");
        }
    }

    /// <summary>
    /// Returns what is wrong with a visible end: it misses the track beside it, or meets it so sharply that no train can follow.
    /// </summary>
    string? FaultAt(Track track, float end)
    {
        if (Nearest(PointOf(track, end), except: track) is not var (other, at, away) || away > JoinDistance) return null;
        if (away >= MergeDistance)
            return string.Create(CultureInfo.InvariantCulture,
                $"'{track.Name}' ends {away:0.0} m beside '{other.Name}': tracks join where one ends on another");
        float turn = MathF.Acos(Math.Clamp(MathF.Abs(Vector3.Dot(DirectionOf(track, end), DirectionOf(other, at))), 0, 1)) * 180 / MathF.PI;
        return turn > Sharpest ? $"'{track.Name}' meets '{other.Name}' at {turn:0}°: no train can follow more than {Sharpest}°" : null;
    }
}
