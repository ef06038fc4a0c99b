/*
 * Checks path finding and track locks, first on small hand-drawn networks and then on layouts
 * built from track lines. Rails turns a plan string into location points and segments, lets the
 * paths compute their cached data, and only then creates the pathfinder. The tests ask it for a
 * route as text (Way) or as a path object (Path), and locks taken through one path are looked for
 * through another of the same network. The later tests feed lines to TrackLayout or to a region's
 * NavigationManagerBehaviour, with the game started headless.
 */
namespace Hollowmere.GameTests;

/// <summary>A network of straight tracks: <c>A 0,0; B 100,0; A-B; B-C</c>, with a star behind the name of a crossing.</summary>
sealed class Rails
{
    /// <summary>
    /// Reads the plan from left to right, so a place has to be written before the first track that
    /// names it.
    /// </summary>
    public Rails(string plan)
    {
        foreach (string word in plan.Split(';', StringSplitOptions.TrimEntries))
        {
            // A word with exactly one space is a place; anything else is read as a track. "W
            // -100,0" is therefore a place despite its minus sign, since it never reaches the
            // split at '-'.
            if (word.Split(' ') is [var name, var place])
            {
                var at = place.Split(',').Select(float.Parse).ToArray();
                // The second number becomes Z, as the plan lies flat with Y up. The star is cut
                // from the name, so "C* 0,0" is found as "C" by the track "W-C".
                Paths.LocationPoints.Add(new(name.TrimEnd('*'), new(at[0], 0, at[1]), Vector3.UnitY) { Crossroads = name.EndsWith('*') });
                continue;
            }
            var ends = word.Split('-').Select(end => Paths.Find(end)!).ToArray();
            var segment = new NavigationPathSegment(word, ends[0], ends[1]);
            segment.Points.AddRange(ends.Select((end, i) => new NavigationPathPoint(i, end.Position, end.Normal)));
            // The index is taken before the segment is added, so the current count is the very
            // index it gets on the next line.
            foreach (var end in ends) end.ConnectedSegmentIndexes.Add(Paths.PathSegments.Count);
            Paths.PathSegments.Add(segment);
        }
        // Has to follow the last segment, since the cached data is computed from the finished
        // network.
        Paths.CalculateCachedData();
        Finder = new(Paths);
    }

    public NavigationPaths Paths { get; } = new();
    public NavigationPathfinder Finder { get; }

    /// <summary>
    /// Throws when there is no route, so that a wrong plan fails here and not later on a null path.
    /// </summary>
    public NavigationPath Path(string from, string to) =>
        Finder.FindPath(from, to) ?? throw new InvalidOperationException($"No way from {from} to {to}.");

    /// <summary>
    /// Lists the segments in travel order, with "&lt;" before one that is run from its second end
    /// to its first. From E to W over the junction gives "&lt;J-E &lt;W-J".
    /// </summary>
    public string Way(string from, string to) =>
        Finder.FindPath(from, to) is { } path
            ? string.Join(' ', path.Segments.Select(one => (one.Reversed ? "<" : "") + one.Segment))
            : "none";
}

public sealed class RailsTests
{
    /// <summary>
    /// From W, the track to N bends by about 39 degrees at J. Coming from E, the same track would
    /// need a turn of about 141 degrees.
    /// </summary>
    const string Junction = "W 0,0; J 100,0; E 200,0; N 200,80; W-J; J-E; J-N";
    const string Crossing = "W -100,0; E 100,0; S 0,-100; N 0,100; C* 0,0; W-C; S-C; C-E; C-N";

    /// <summary>
    /// In the last plan both ways lead to C, but B-C makes 200 units in total, while the detour
    /// over D makes about 217.
    /// </summary>
    [Theory]
    [InlineData(Junction, "W", "N", "W-J J-N")]
    [InlineData(Junction, "E", "W", "<J-E <W-J")]
    [InlineData(Junction, "E", "N", "none")]                             // the train would have to reverse at the points
    [InlineData(Crossing, "W", "E", "W-C C-E")]
    [InlineData(Crossing, "W", "N", "none")]                             // a crossing leads straight on
    [InlineData("A 0,0; B 100,0; A-B", "B", "A", "<A-B")]
    [InlineData("A 0,0; B 100,0; A-B", "A", "X", "none")]
    [InlineData("A 0,0; B 100,0; C 200,0; D 150,30; A-B; B-C; B-D; D-C", "A", "C", "A-B B-C")]
    public void Trains_find_their_way_over_track_that_they_can_follow(string plan, string from, string to, string way) =>
        Assert.Equal(way, new Rails(plan).Way(from, to));

    [Fact]
    public void A_route_knows_its_places_whichever_way_it_runs()
    {
        var path = new Rails(Junction).Path("E", "W");
        Assert.Equal(200, path.Length);
        // The route starts at E, where X is 200, so 30 units along it X is 170 and the direction
        // points to negative X.
        Assert.Equal(new(170, 0, 0), path.PointOnPath(30, out var way, out _));
        Assert.Equal(-Vector3.UnitX, way);
        Assert.Equal(Vector3.Zero, path.PointOnPath(900, out _, out _));
        // The start lies at X 200, so a zero vector here is the answer for a distance off the
        // path, not the nearest end.
        Assert.Equal(Vector3.Zero, path.PointOnPath(-1, out _, out _));
    }

    [Fact]
    public void Who_follows_sees_the_one_ahead_until_that_has_moved_on()
    {
        var rails = new Rails("A 0,0; B 100,0; C 200,0; D 300,0; A-B; B-C; C-D");
        NavigationPath first = rails.Path("A", "D"), second = rails.Path("A", "D");
        object ahead = new(), behind = new();
        // The range is 80 to 150 along the path, and the follower at 20 sees its near end 60
        // ahead. The owner passed to the query is left out, so the one ahead does not see its own
        // lock.
        var taken = first.Lock(80, 150, ahead);
        Assert.Equal(60, second.DistanceToNearestLockForward(20, behind));
        Assert.Equal(float.MaxValue, first.DistanceToNearestLockForward(20, ahead));
        // MoveLock shifts the range by a distance rather than setting it: 80 becomes 170, which is
        // 150 ahead of 20.
        first.MoveLock(taken, 90);
        Assert.Equal(150, second.DistanceToNearestLockForward(20, behind));
        first.MoveLock(taken, 100);                                      // the locked part now reaches beyond the end of the path
        // The range is now 270 to 340 on a path of 300 units, and its near end still counts: 270
        // less 20.
        Assert.Equal(250, second.DistanceToNearestLockForward(20, behind));
        first.Unlock(taken);
        Assert.Equal(float.MaxValue, second.DistanceToNearestLockForward(20, behind));
        Assert.DoesNotContain(rails.Paths.LocationPoints, point => point.Locked);
    }

    [Fact]
    public void A_lock_stops_others_from_both_sides()
    {
        var rails = new Rails("A 0,0; B 100,0; C 200,0; A-B; B-C");
        rails.Path("A", "C").Lock(110, 130, "one");
        // Seen from C, the far end of the range is the near one: 200 less 130 is 70.
        Assert.Equal(70, rails.Path("C", "A").DistanceToNearestLockForward(0, null));
    }

    [Fact]
    public void Tracks_join_where_one_ends_on_another_and_are_cut_where_trains_stop()
    {
        using var game = Headless.Start(RunningGame.Content);
        var root = new SceneObject("Region");
        var main = Track("Main", "0,0 0,100 0,200");
        var branch = Track("Branch", "0,50 4,80 30,120");
        var stop = new SceneObject("Stop", root.Transform);
        stop.Transform.Position = new(20, 0, 150);
        var paths = new TrackLayout([main, branch], [stop.Add<AIAssignmentPointBehaviour>()]).Build();
        // The stop stands 20 units beside the rails, yet it names the point at which Main is cut.
        Assert.Equal("Region/Stop", paths.FindClosestLocationPoint(new(0, 0, 150)).Name);
        // The three are Main from 0 to 50, Main from 50 to the stop's cut at 150, and the branch
        // itself.
        Assert.Equal(3, paths.Find("Branch/start")!.ConnectedSegments.Count);
        Assert.NotNull(new NavigationPathfinder(paths).FindPath("Main/start", "Branch/end"));
        Assert.Null(new NavigationPathfinder(paths).FindPath("Main/end", "Branch/end"));
    }

    [Fact]
    public void Only_one_train_at_a_time_is_where_two_tracks_come_together()
    {
        using var game = Headless.Start(RunningGame.Content);
        // The branch is a straight line that nears Main by one unit in ten and joins it at Z 120,
        // about 120.6 units from its start.
        var finder = new NavigationPathfinder(
            new TrackLayout([Track("Main", "0,0 0,100 0,200"), Track("Branch", "12,0 6,60 0,120")], []).Build());
        NavigationPath main = finder.FindPath("Main/start", "Main/end")!, branch = finder.FindPath("Branch/start", "Main/end")!;
        var taken = main.Lock(0, 20, "first");
        // Nothing on Main's first 20 units is near the branch's way, so the lock alone does not
        // concern the second train.
        Assert.Equal(float.MaxValue, branch.DistanceToNearestLockForward(0, "second"));

        main.ClaimPoints(taken, 10, reach: 100);
        // Between 80 and 90 units along the branch, the two lines are only about 4 to 3 units
        // apart.
        Assert.InRange(branch.DistanceToNearestLockForward(0, "second"), 80, 90);    // long before the two meet
        // The lock now covers 95 to 115, still before the junction but beside the close part of
        // the branch, so the answer stays.
        main.MoveLock(taken, 95);
        Assert.InRange(branch.DistanceToNearestLockForward(0, "second"), 80, 90);
        main.MoveLock(taken, 55);
        // At 150 to 170 the lock lies on shared track. The branch train has about 120.6 units to
        // the junction and 30 more to the lock.
        Assert.InRange(branch.DistanceToNearestLockForward(0, "second"), 148, 152);
    }

    [Fact]
    public void Trains_wait_while_a_cow_is_on_the_rails()
    {
        using var game = Headless.Start(RunningGame.Content);
        // The region stays inactive until its track, crossing and cow are in place, so that its
        // behaviours start with a complete scene.
        var region = new SceneObject("Region") { Active = false };
        Track("Main", "0,0 0,100 0,200").Transform.SetParent(region.Transform, keepWorld: false);
        var rails = region.Add<NavigationManagerBehaviour>();
        var crossing = Box("Crossing", region.Transform, new(0, 0, 100)).Add<VehicleCrossroadsBehaviour>();
        crossing.Get<BoxCollider>()!.Zone = true;
        var cow = Box("Cow", region.Transform, new(0, 0, 100));
        cow.Add<ZoneVisitor>();
        region.Active = true;
        game.Run(0.1f);
        var way = rails.Pathfinder.FindPath("Main/start", "Main/end")!;
        // The path is measured in its own units, hence the division. The lock begins just before
        // the crossing's centre at 100, because the box has a size.
        Assert.InRange(way.DistanceToNearestLockForward(0, null) / rails.UnitsPerMetre, 95, 100);
        cow.Transform.Position = new(9, 0, 100);
        game.Run(0.1f);
        Assert.Equal(float.MaxValue, way.DistanceToNearestLockForward(0, null));

        // The player leaves the region while a cow is on the rails, and comes back later
        cow.Transform.Position = new(0, 0, 100);
        // Gives the crossing time to notice the cow, so that a lock exists when the region is
        // switched off. It must not outlive the cow's move meanwhile.
        game.Run(0.1f);
        region.Active = false;
        cow.Transform.Position = new(9, 0, 100);
        region.Active = true;
        game.Run(0.1f);
        Assert.Equal(float.MaxValue, way.DistanceToNearestLockForward(0, null));
    }

    static SceneObject Box(string name, Transform parent, Vector3 place)
    {
        var box = new SceneObject(name, parent) { Transform = { Position = place } };
        box.Add<BoxCollider>().Extent = new(3);
        return box;
    }

    /// <summary>
    /// The object stays inactive, also below an active region; the layouts need only its line.
    /// </summary>
    static Track Track(string name, string line)
    {
        var track = new SceneObject(name) { Active = false }.Add<Track>();
        track.Line = MapLine.Parse(line);
        return track;
    }
}
