/*
 * Checks when one scene takes the place of another, what survives the change and how a missing or
 * damaged scene is reported. Asking for a scene changes nothing yet: the work is done in
 * Loop.Frame, which the tests call by hand between the request and what they assert. Guest is a
 * behaviour that the scene's markup creates, and it tells through a static field what it found
 * when it was created.
 */
namespace Engine.Tests;

public sealed class SceneTests
{
    [Fact]
    public void A_scene_replaces_the_others_at_the_end_of_the_frame_and_spares_what_is_kept()
    {
        // The friend is named before the object it points to is declared, so the wiring has to
        // wait until the whole scene has been read.
        using var content = new ContentFolder(
            ("scenes/AppScene.xml", "<Scene><Guest id='App' friend='#Ui/Panel' /><Object id='Ui'><Guest id='Panel' /></Object></Scene>"),
            ("scenes/MapScene.xml", "<Scene><Object id='Map' /></Scene>"));
        var (old, kept) = (new SceneObject("old"), new SceneObject("kept"));
        Scenes.Keep(kept);
        var app = Scenes.Load("AppScene");
        Assert.False(app.Loaded);
        Loop.Frame(0);
        Assert.Equal((false, true, true), (old.Alive(), kept.Alive(), app.Loaded));
        Assert.Equal("Panel", Guest.Seen);

        var map = Scenes.Add("MapScene");
        Loop.Frame(0);
        Assert.Equal(["AppScene", "MapScene"], Scenes.All.Select(scene => scene.Name));
        Assert.Same(app.Scene, Scenes.Active);
        // No frame is run after this, so the scene has to be gone from the list as soon as the
        // call returns.
        Scenes.Unload(map.Scene!);
        Assert.Single(Scenes.All);
        Assert.Empty(content.Problems);
    }

    [Fact]
    public async Task A_missing_scene_leaves_the_old_one_and_says_so()
    {
        using var content = new ContentFolder(("scenes/AppScene.xml", "<Scene />"));
        var old = new SceneObject();
        var request = Scenes.Load("AppScen");
        Loop.Frame(0);
        // A misspelt name doesn't end the frame with an exception: the old object lives on, and
        // the failure shows in the list of problems and in the request's task.
        Assert.True(old.Alive());
        Assert.Equal(["There is no scene 'AppScen'. Did you mean 'AppScene'?"], content.Problems);
        await Assert.ThrowsAsync<ContentException>(() => request.Task);
    }

    /// <summary>The game also ends if the damaged part has been read before the scene.</summary>
    [Fact]
    public void A_scene_with_a_damaged_part_ends_the_game_with_its_file_and_line()
    {
        using var content = new ContentFolder(("scenes/AppScene.xml", "<Scene><Panel /></Scene>"), ("ui/Panel.xml", "<Object>\n</Label>"));
        Assert.Null(Assets.Find<SceneObject>("Panel"));
        Scenes.Load("AppScene");
        Assert.Contains("ui/Panel.xml, line 2: ", Assert.Throws<UnplayableException>(() => Loop.Frame(0)).Message);
    }

    sealed class Guest : Behaviour
    {
        [Wire] Guest? _friend;

        /// <summary>
        /// Has a value of its own on each thread, so it must be read on the thread that ran the
        /// frame.
        /// </summary>
        [ThreadStatic] static string? _seen;

        public static string? Seen => _seen;

        /// <summary>
        /// Keeps the earlier value when there is no living friend in a scene. The panel's own Guest
        /// names no friend, so it can't wipe out what the other one noted.
        /// </summary>
        protected override void WhenCreated() => _seen = _friend.Alive() && _friend.Object.Scene != null ? _friend.Name : _seen;
    }
}
