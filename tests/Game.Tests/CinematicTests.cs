/*
 * Plays cinematic points in a running game and checks which building stages appear, in what order,
 * and what begins or ends a tour. Tests build sites with Point, which ties a CinematicPoint to a
 * Building that records its stage, then call Play and let the game run until an event or flag
 * shows the wanted moment. The constructor starts the game before it registers listeners on the
 * context's event aggregator. Those listeners fill _heard, which the tests both wait on and
 * compare, so it must hold the events in order of arrival.
 */
namespace Hollowmere.GameTests;

public sealed class CinematicTests : IDisposable
{
    /// <summary>A building that records what it was asked to show.</summary>
    public sealed class Building : Behaviour, IMeshSwitcher
    {
        public int Stage { get; private set; }

        public bool WillSwitchMesh(int index) => index != Stage;

        /// <summary>
        /// The answer is worked out before Stage is overwritten; afterwards WillSwitchMesh would
        /// say false for any index.
        /// </summary>
        public bool SelectMesh(int index)
        {
            bool changes = WillSwitchMesh(index);
            Stage = index;
            return changes;
        }
    }

    readonly RunningGame _game = new();
    readonly List<string> _heard = [];

    public CinematicTests()
    {
        _game.Start();
        var events = _game.Context.EventAggregator;
        events.Register<OnCinematicPendingEvent>(_ => _heard.Add("pending"));
        events.Register<OnCinematicStartedEvent>(_ => _heard.Add("started"));
        events.Register<OnCinematicEndedEvent>(_ => _heard.Add("ended"));
    }

    public void Dispose() => _game.Dispose();

    [Fact]
    public void The_camera_shows_what_has_changed_the_important_first_and_comes_back()
    {
        // The more important site is played second, so showing it first can only come from its
        // priority and not from the order of the calls.
        var (small, large) = (Point(new(-40, 0, 40), priority: 1), Point(new(40, 0, -40), priority: 5));
        small.Point.Play(1, waitForCamera: true);
        large.Point.Play(2, waitForCamera: true);
        // With waitForCamera, Play leaves the stage alone until the camera arrives, so both are
        // still 0 here.
        Assert.Equal((0, 0), (small.Building.Stage, large.Building.Stage));
        _game.Until(() => large.Building.Stage == 2);
        // At the moment the large site changes, the small one must still be at 0, which proves the
        // order. The player can't move the camera meanwhile.
        Assert.Equal((0, true, false), (small.Building.Stage, CinematicCamera.IsPlaying, _game.Context.Input.IsCameraMovable()));
        Assert.InRange(DistanceFromMiddle(large.Point.Transform.Position), 0, 60);
        _game.Until(() => _heard.Contains("ended"));
        Assert.Equal(1, small.Building.Stage);
        // The exact list also proves that one tour covers both points, as a second would add its
        // own events.
        Assert.Equal(["pending", "started", "ended"], _heard);
        Assert.True(_game.Context.Input.IsCameraMovable());

        small.Point.Play(1, waitForCamera: true);                        // changes nothing, so there is no tour
        // Without waitForCamera the stage changes within the call, so the next line checks it
        // before any frame has run.
        large.Point.Play(0, waitForCamera: false);
        Assert.Equal(0, large.Building.Stage);
        // The second gives an unwanted tour time to announce itself; the count stays at the three
        // events of the first tour.
        _game.Run(1);
        Assert.Equal(3, _heard.Count);
    }

    [Fact]
    public void A_tour_that_begins_while_the_camera_draws_back_leaves_it_where_it_was_going()
    {
        // Zooming in, out and in again measures both destinations and ends near, so that the later
        // ZoomOut really has somewhere to go.
        var camera = _game.Context.Screens.GetSpecificScreen<StationReworkWorldScreenBehaviour>()!.MainCamera!;
        camera.ZoomIn();
        _game.Run(2);
        float near = camera.ZoomDestination;
        camera.ZoomOut();
        _game.Run(2);
        float far = camera.ZoomDestination;
        camera.ZoomIn();
        _game.Run(2);
        // Guards the test itself: were near and far almost equal, the last check would pass even
        // if the tour restored the wrong one.
        Assert.True(near < far * 0.7f);
        _game.Context.Popups.Open(new SettingsParameters(SettingsTabs.News));
        Point(new(40, 0, -40), priority: 1).Point.Play(1, waitForCamera: true);
        _game.Until(() => _heard.Contains("pending"));
        _game.Context.Popups.CloseTop();                                 // the tour has waited for that
        // No frame runs between closing the popup and this call, so the camera is on its way out
        // when the tour takes it over.
        camera.ZoomOut();                                                // as some popups do when they close
        _game.Until(() => _heard.Contains("ended"));
        _game.Run(2);
        // Going back to near would give less than 0.7 of far, well below this range.
        Assert.InRange(camera.ZoomDestination, far * 0.95f, far * 1.05f);
    }

    [Fact]
    public void Escape_ends_a_tour_with_all_that_it_would_have_shown()
    {
        var (small, large) = (Point(new(-40, 0, 40), priority: 1), Point(new(40, 0, -40), priority: 5));
        small.Point.Play(1, waitForCamera: true);
        large.Point.Play(2, waitForCamera: true);
        _game.Until(() => CinematicCamera.IsPlaying);
        _game.Play("key Escape");
        Assert.True(CinematicCamera.IsPlaying);                          // the key was meant for what closed just before
        // After this pause the same key does end the tour, so the first press was ignored only for
        // being too early.
        _game.Run(0.6f);
        _game.Play("key Escape");
        // Both stages are set although the camera had no time to visit the sites: ending early
        // applies what is left.
        Assert.Equal((1, 2, false), (small.Building.Stage, large.Building.Stage, CinematicCamera.IsPlaying));
        Assert.Equal("ended", _heard[^1]);
        Assert.True(_game.Context.Popups.IsEmpty());                     // Escape does not also ask whether to leave the game
    }

    [Fact]
    public void What_changes_while_a_tour_begins_is_shown_by_it_as_well()
    {
        var (first, second) = (Point(new(-40, 0, 40), priority: 1), Point(new(40, 0, -40), priority: 1));
        // The open popup holds the tour back, which leaves half a second in which the second point
        // can join it.
        _game.Context.Popups.Open(new WelcomeParameters("", ""));
        first.Point.Play(1, waitForCamera: true);
        _game.Run(0.5f);
        second.Point.Play(1, waitForCamera: true);
        _game.Context.Popups.CloseTop();
        _game.Until(() => _heard.Contains("ended"));
        Assert.Equal((1, 1), (first.Building.Stage, second.Building.Stage));
    }

    [Fact]
    public void A_window_that_opens_on_a_tour_ends_it()
    {
        var point = Point(new(40, 0, -40), priority: 1);
        point.Point.Play(1, waitForCamera: true);
        _game.Until(() => CinematicCamera.IsPlaying);
        _game.Run(0.3f);
        _game.Context.Popups.Open(new JobListParameters());
        _game.Run(1);
        // Ending the tour still sets the stage. Markers stay hidden for as long as the list is
        // open, and return once Escape has closed it.
        Assert.Equal((1, false, false), (point.Building.Stage, CinematicCamera.IsPlaying, _game.Context.Markers.IsActive()));
        _game.Play("key Escape", "gone JobListPopup");
        Assert.True(_game.Context.Markers.IsActive());
    }

    [Fact]
    public void The_list_of_jobs_comes_back_after_a_tour_while_rewards_wait_in_it()
    {
        var job = _game.Context.GetModel<IJobModel>().GetActiveJobs().First(_game.Context.Jobs.IsJobSuitableForJobList);
        // Progress equal to the required amount completes the job, so the list has a reward to
        // hand out.
        job.Progress = job.RequiredArticle.Amount;
        _game.Context.Popups.Open(new JobListParameters());
        var point = Point(new(40, 0, -40), priority: 1);
        point.Point.Play(1, waitForCamera: true);
        _game.Until(() => CinematicCamera.IsPlaying);
        Assert.False(_game.Context.Popups.IsVisible<JobListPopup>());
        // Nothing in the test opens the list again, so this wait ends only if the game does it
        // after the tour.
        _game.Until(() => _game.Context.Popups.IsVisible<JobListPopup>());
        Assert.Equal((1, false), (point.Building.Stage, CinematicCamera.IsPlaying));
    }

    [Fact]
    public void A_change_of_the_screen_ends_a_tour()
    {
        var point = Point(new(40, 0, -40), priority: 1);
        point.Point.Play(1, waitForCamera: true);
        _game.Until(() => CinematicCamera.IsPlaying);
        _game.Context.ScreenNavigator.NavigateToMapScreen(ScreenEnum.LocalMap, 1, UseTransition.No);
        // No frame runs after the navigation, so the tour has to end within that call.
        Assert.Equal("ended", _heard[^1]);
        Assert.False(CinematicCamera.IsPlaying);
    }

    (CinematicPoint Point, Building Building) Point(Vector3 at, int priority)
    {
        // The site shares the camera's parent and so lies in the same part of the scene.
        var template = new SceneObject(
            "Site", _game.Context.Screens.GetSpecificScreen<StationReworkWorldScreenBehaviour>()!.MainCamera!.Transform.Parent);
        template.Transform.Position = at;
        // The building becomes the point's MeshSwitcher, so its Stage tells what the point has
        // shown.
        var building = template.Add<Building>();
        var point = template.Add<CinematicPoint>();
        (point.Priority, point.PauseForSeconds, point.MeshSwitcher) = (priority, 0.3f, building);
        return (point, building);
    }

    static float DistanceFromMiddle(Vector3 place)
    {
        // Only X and Y count, in pixels. On a 1920 by 1080 screen the middle is (960, 540), and a
        // place seen at (1000, 570) is 50 away.
        var at = Camera.Main!.ToScreen(place);
        return Vector2.Distance(new(at.X, at.Y), (Vector2)Device.Size / 2);
    }
}
