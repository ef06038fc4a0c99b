namespace Hollowmere.World;

public enum TerminationPoint { Start, End, Count }

/// <summary>A corner of a segment, with the direction that is up there.</summary>
public readonly record struct NavigationPathPoint(int Id, Vector3 Position, Vector3 Normal);

/// <summary>The track between two places.</summary>
public sealed partial class NavigationPathSegment
{
    const float Tiny = 0.00001f;

    public NavigationPathSegment(string name, NavigationLocationPoint start, NavigationLocationPoint end)
    {
        Name = name;
        TerminationPoints = [start, end];
    }

    public string Name { get; }
    public NavigationLocationPoint?[] TerminationPoints { get; }
    public NavigationLocationPoint Start => TerminationPoints[0]!;
    public NavigationLocationPoint End => TerminationPoints[1]!;

    /// <summary>From the start to the end, both included.</summary>
    public List<NavigationPathPoint> Points { get; } = [];

    /// <summary>The number of distance units in a metre of this track. Speeds and gaps are in these units.</summary>
    public float UnitsPerMetre { get; init; } = 1;

    public float Length { get; private set; }
    public int IndexOfThisSegmentInStartPoint { get; set; } = -1;
    public int IndexOfThisSegmentInEndPoint { get; set; } = -1;

    /// <summary>Whether any route has led over the segment.</summary>
    public bool SegmentUsedInPath { get; set; }

    public void CalculateLength()
    {
        Length = 0;
        for (int i = 1; i < Points.Count; i++) Length += Between(i - 1, i);
    }

    /// <summary>Returns the direction that leads out of the segment at its start; zero without two different points.</summary>
    public Vector3 CalculateStartDirection() => Points.Count < 2 ? default : Unit(Points[0].Position - Points[1].Position);
    public Vector3 CalculateEndDirection() => Points.Count < 2 ? default : Unit(Points[^1].Position - Points[^2].Position);

    /// <summary>
    /// Returns the position at a distance from where a train enters the segment, with the direction of travel and the up direction there.
    /// </summary>
    public Vector3 PointOnPath(float distanceFromStart, bool reversed, out Vector3 direction, out Vector3 normal)
    {
        int step = reversed ? -1 : 1, last = reversed ? 0 : Points.Count - 1;
        for (int i = reversed ? Points.Count - 1 : 0; i != last; i += step)
        {
            float length = Between(i, i + step);
            if (distanceFromStart <= length)
                return Between(Points[i], Points[i + step], length > 0 ? distanceFromStart / length : 0, out direction, out normal);
            distanceFromStart -= length;
        }
        var beyond = reversed ? Start : End;
        direction = Unit(beyond.Position - Points[last - step].Position);
        normal = beyond.Normal;
        return Points[last].Position;
    }

    public override string ToString() => Name;

    static Vector3 Between(in NavigationPathPoint from, in NavigationPathPoint to, float share, out Vector3 direction, out Vector3 normal)
    {
        share = Math.Clamp(share, 0, 1);
        direction = Unit(to.Position - from.Position);
        normal = Vector3.Lerp(from.Normal, to.Normal, share);
        return Vector3.Lerp(from.Position, to.Position, share);
    }

    float Between(int from, int to) => Vector3.Distance(Points[from].Position, Points[to].Position) * UnitsPerMetre;

    internal static Vector3 Unit(Vector3 way)
    {
        float length = way.Length();
        return length > Tiny ? way / length : default;
    }
}
