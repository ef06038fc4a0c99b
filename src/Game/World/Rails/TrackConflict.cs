namespace Hollowmere.World;

/// <summary>A part of a track, in metres along it.</summary>
readonly record struct TrackSection(Track Track, float From, float To)
{
    public bool Holds(Track track, float at) => track == Track && at > From && at < To;
}

/// <summary>Where two tracks run so close that there is room for one train only: before they join, and where they cross.</summary>
readonly record struct TrackConflict(TrackSection One, TrackSection Other)
{
    /// <summary>Metres between the middles of two usual tracks on which trains can pass each other.</summary>
    const float Clearance = 3.4f;

    const float Step = 2;

    public static List<TrackConflict> Of(List<Track> tracks)
    {
        var lines = tracks.ConvertAll(Sample);
        var all = new List<TrackConflict>();
        for (int i = 0; i < tracks.Count; i++)
        {
            for (int j = 0; j < i; j++) all.AddRange(Between(tracks[i], lines[i], tracks[j], lines[j]));
        }
        return all;
    }

    static IEnumerable<TrackConflict> Between(Track one, Vector3[] own, Track other, Vector3[] others)
    {
        int[] beside = Array.ConvertAll(own, point => Beside(point, others, Clearance * one.Gauge));
        for (int first = 0, last; first < own.Length; first = last + 1)
        {
            last = first;
            if (beside[first] < 0) continue;
            while (last + 1 < own.Length && beside[last + 1] >= 0) last++;
            var (from, to) = (Math.Min(beside[first], beside[last]), Math.Max(beside[first], beside[last]));
            if (last > first) yield return new(new(one, first * Step, last * Step), new(other, from * Step, to * Step));
        }
    }

    /// <summary>
    /// Returns the index of the line's point that is nearest to the given point, if it is too close; otherwise -1. It is also -1 if the
    /// nearest point is an end of the line, because the given point is then beyond the line, not beside it.
    /// </summary>
    static int Beside(Vector3 point, Vector3[] line, float clearance)
    {
        var (nearest, least) = (-1, clearance * clearance);
        for (int i = 0; i < line.Length; i++)
        {
            float distance = Vector3.DistanceSquared(point, line[i]);
            if (distance < least) (nearest, least) = (i, distance);
        }
        return nearest == 0 || nearest == line.Length - 1 ? -1 : nearest;
    }

    static Vector3[] Sample(Track track) =>
        [.. Enumerable.Range(0, (int)(track.Line.Length / Step) + 1).Select(i => TrackLayout.PointOf(track, i * Step))];
}
