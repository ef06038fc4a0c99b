/*
 * Walks through the station and the regions in several window shapes and checks on screen
 * rectangles that markers stay readable. Visit opens a region, checks its places' markers in each
 * window size, and hands over to LookFromNearAndFar, which repeats the check at both zoom ends.
 * Both rely on Settle, which gives the markers time to glide before FindCovered may fail the test.
 * The test with the thrown map goes without Settle and samples FindOverlap frame by frame, because
 * there the movement itself is under test.
 */
using Hollowmere.Models.Events;
using Hollowmere.Models.Player;

namespace Hollowmere.GameTests;

/// <summary>No marker covers another, the HUD or the window's edge, whatever the window's shape and however close one looks.</summary>
[Collection("game")]
public sealed class RegionMarkerTests
{
    const float Tolerance = 1;                                           // pixels

    /// <summary>
    /// The last size has the same 16:9 shape as the second, and LookFromNearAndFar relies on it
    /// being last when it leaves it out.
    /// </summary>
    static readonly Int2[] Windows = [new(1024, 768), new(1280, 720), new(2560, 1080), new(3840, 2160)];

    [Theory]
    [InlineData("pupil", "en")]
    [InlineData("young", "de")]
    [InlineData("trader", "en")]
    [InlineData("veteran", "de")]
    public void All_markers_are_free_at_the_station_and_in_each_region(string player, string language)
    {
        using var game = new RunningGame(player: player);
        game.Start();
        game.Context.Settings.SetLanguage(language);
        LookFromNearAndFar(game, "the station");
        int level = game.Context.GetModel<IPlayerModel>().Level;
        // The level is read from the loaded player, so each of the four players visits just the
        // regular regions open to them.
        var regions = game.Context.Definitions.Get<RegionDefinition>(
            one => one.ContentCategoryId == ContentCategory.Regular && one.LevelFrom <= level)!;
        foreach (var region in regions) Visit(game, region);
    }

    [Fact]
    public void All_markers_are_free_in_the_last_regions_and_those_of_events()
    {
        using var game = new RunningGame(player: "veteran");
        game.Start();
        // Raises the player to level 60 before any region is visited, so that the level keeps none
        // of them closed.
        game.Prepare(("player", static json => json["PlayerLevel"] = 60));
        game.Context.Settings.SetLanguage("de");
        SkipNews(game);
        foreach (int region in (int[])[4, 5]) Visit(game, game.Context.Definitions.Get<RegionDefinition>(region));
        // Covers four weeks in a row, the current one included. Each later week begins with a
        // restart, whose news has to be skipped again.
        for (int week = 0; week < 4; week++)
        {
            if (week > 0)
            {
                game.Advance(TimeSpan.FromDays(7));
                game.Restart();
            }
            SkipNews(game);
            var events = new List<EventData>();
            game.Context.GetModel<IEventModel>().GetEvents(events, static one => one.Definition.RegionId > 0);
            // Single makes the test fail when a week has no event with a region, or more than one,
            // instead of passing over it.
            Visit(game, game.Context.Definitions.Get<RegionDefinition>(Assert.Single(events).Definition.RegionId));
        }
    }

    /// <summary>When the map is thrown while it is zoomed out, many markers change places at once.</summary>
    [Fact]
    public void Markers_that_change_places_do_not_slide_through_each_other()
    {
        const int framesToShrink = 10;
        using var game = new RunningGame(player: "veteran");
        game.Start();
        SkipNews(game);
        foreach (int region in (int[])[1, 2])
        {
            game.Context.ScreenNavigator.NavigateToRegion(game.Context.Definitions.Get<RegionDefinition>(region));
            // Waits for both: the region has to be active and the transition popup gone, or the
            // first throw could come too early.
            game.Until(() => game.Context.ScreenNavigator.IsRegionActive(region) && RunningGame.Find<ScreenTransitionPopup>() == null);
            Camera.Main!.GetInParents<CameraBehaviour>()!.ZoomOut();
            foreach (string way in (string[])["70%,45% -350 0", "50%,30% 0 250", "30%,40% 500 200", "50%,70% 0 -250", "70%,60% -500 -200"])
            {
                // Lets the markers come to rest after the previous throw, so that overlaps counted
                // below belong to this one.
                game.Run(1.5f);
                game.Play($"throw {way}");
                // Watches 100 frames, about 1.7 seconds. The count rises with each frame that has
                // any overlap and falls to 0 with a clean one, so ten frames in a row are allowed
                // and the eleventh fails.
                for (int frame = 0, lasting = 0; frame < 100; frame++)
                {
                    game.Run(1 / 60f);
                    var overlap = FindOverlap(RunningGame.FindAll<Marker>().FindAll(IsInSight));
                    lasting = overlap == null ? 0 : lasting + 1;
                    if (lasting > framesToShrink) Assert.Fail($"Region {region}, {way}, {frame} frames later: {overlap}");
                }
            }
        }
    }

    /// <summary>Closes the popups that tell what has begun since the last start. While they are open, no marker is shown.</summary>
    static void SkipNews(RunningGame game)
    {
        // The second gives the news time to come up. The queue is emptied before the popups close,
        // so that it has nothing left to open in their place.
        game.Run(1);
        game.Context.GetManager<ActionQueue>()!.Clear();
        game.Context.Popups.CloseAll(instant: true);
    }

    void Visit(RunningGame game, RegionDefinition region)
    {
        game.Context.ScreenNavigator.NavigateToRegion(region);
        game.Until(() => game.Context.ScreenNavigator.IsRegionActive(region.Id) && RunningGame.Find<ScreenTransitionPopup>() == null);
        // Can be read only after the wait above, as it goes through the handler of the active
        // region.
        var places = game.Context.Screens.GetSpecificScreen<LocalMapWorldScreenBehaviour>()!.ActiveRegionHandler!.Behaviour!.Locations;
        foreach (var window in Windows)
        {
            game.Device.Size = window;
            Settle(game, region.AssetName);
            // Places without a marker yield null, which OfType drops.
            var markers = places.Select(static place => place.ShownMarker).OfType<Marker>().ToList();
            // Needed because Assert.All passes on an empty list.
            Assert.NotEmpty(markers);
            Assert.All(markers, static marker => Assert.True(IsInSight(marker), Name(marker)));
        }
        LookFromNearAndFar(game, region.AssetName);
    }

    /// <summary>
    /// Checks the markers zoomed in and zoomed out, without the last window size, which has the aspect ratio of another one.
    /// </summary>
    void LookFromNearAndFar(RunningGame game, string where)
    {
        var rig = Camera.Main!.GetInParents<CameraBehaviour>()!;
        foreach (var window in Windows[..^1])
        {
            game.Device.Size = window;
            rig.ZoomIn();
            Settle(game, $"{where} from near");
            rig.ZoomOut();
            Settle(game, $"{where} from far");
        }
    }

    /// <summary>
    /// Waits until no marker is covered, and fails if that takes too long. Markers glide to their places, and may still have to make room
    /// for others.
    /// </summary>
    void Settle(RunningGame game, string where)
    {
        // Runs 0.6 seconds at once and then up to five times 0.4, so a marker has at most 2.6
        // seconds of game time to find a free place.
        game.Run(0.6f);
        for (int patience = 5; patience > 0 && FindCovered() != null; patience--) game.Run(0.4f);
        if (FindCovered() is { } covered) Assert.Fail($"{where}, {Device.Size.X}x{Device.Size.Y}: {covered}");
        // Afterwards the script's own "free" check runs once for each type of marker in sight,
        // however many there are of it.
        game.Play(
            [.. RunningGame.FindAll<Marker>().FindAll(IsInSight).Select(static marker => $"free {marker.GetType().Name}").Distinct()]);
    }

    /// <summary>
    /// Returns a description of the first problem, or null. It looks for markers or names cut off
    /// by the window, then for names under other markers, and last for markers under each other or
    /// the HUD.
    /// </summary>
    static string? FindCovered()
    {
        var markers = RunningGame.FindAll<Marker>().FindAll(IsInSight);
        if (markers.Find(static marker => !IsInside(Bounds(marker)) || !IsInside(Bounds(Caption(marker)))) is { } cut)
            return $"{Name(cut)} is cut off";
        foreach (var marker in markers)
        {
            if (markers.Find(other => other != marker && Overlap(Bounds(Caption(marker)), Bounds(other))) is { } covered)
                return $"the name of {Name(marker)} and {Name(covered)}";
        }
        return FindOverlap(markers, [.. RunningGame.FindAll<HudArea>()]);
    }

    /// <summary>
    /// Compares each marker with the markers and the other components. Without others, as for the
    /// thrown map, the HUD plays no part.
    /// </summary>
    static string? FindOverlap(List<Marker> markers, params ReadOnlySpan<Component> others)
    {
        foreach (var marker in markers)
        {
            foreach (var other in (Component[])[.. markers, .. others])
            {
                if (other != marker && Overlap(Bounds(marker), Bounds(other))) return $"{Name(marker)} and {other.Object.Path}";
            }
        }
        return null;
    }

    /// <summary>
    /// Touching the window is enough. A marker wholly outside is ignored, while one halfway across
    /// the edge counts as in sight and is then reported as cut off.
    /// </summary>
    static bool IsInSight(Marker marker) =>
        marker is { Object.ActiveInTree: true, IsEmpty: false } && Overlap(Bounds(marker), new(default, Device.Size));

    static bool IsInside(Rect bounds) =>
        bounds.Min.X >= -Tolerance && bounds.Min.Y >= -Tolerance
        && bounds.Max.X <= Device.Size.X + Tolerance && bounds.Max.Y <= Device.Size.Y + Tolerance;

    /// <summary>
    /// Rectangles have to overlap by more than the tolerance on both axes. If one ends at 100 and
    /// the other begins at 99, 99 + 1 is not below 100, so they count as free.
    /// </summary>
    static bool Overlap(Rect one, Rect other) =>
        one.Min.X + Tolerance < other.Max.X && other.Min.X + Tolerance < one.Max.X
        && one.Min.Y + Tolerance < other.Max.Y && other.Min.Y + Tolerance < one.Max.Y;

    /// <summary>
    /// Needs an object with a UI rectangle, which holds for markers, their labels and HUD areas
    /// alike.
    /// </summary>
    static Rect Bounds(Component shown) => HudArea.BoundsOf(shown.Object.Rect!);

    /// <summary>Returns the name below a marker, or without one the marker itself.</summary>
    static Component Caption(Marker marker)
    {
        foreach (var part in marker.Transform)
        {
            if (part.Object.Name == "Label") return part;
        }
        return marker;
    }

    static string Name(Marker marker) => $"{marker.GetType().Name} '{marker.GetInChildren<Text>()?.Value}'";
}
