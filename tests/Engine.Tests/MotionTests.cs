/*
 * Checks that motions written as XML move objects, report events and refuse mistaken content. The
 * tests put the XML into a temporary content folder, load it, clone the template and send events
 * to the clone. They then advance the game by a stretch of seconds and compare alpha, position or
 * scale with the value due at that moment. Reports are gathered by listeners, and mistakes in the
 * content are read from the folder's list of problems.
 */
using System.Numerics;

namespace Engine.Tests;

public sealed class MotionTests
{
    /// <summary>
    /// Open and Instant raise the same name, so one listener on OnOpened hears both.
    /// </summary>
    const string Popup = """
        <motions>
          <on event="Open" raise="OnOpened">
            <tween of="Panel" scale="0.5..1" alpha="0..1" time="0.2" />
          </on>
          <on event="Close" raise="OnClosed"><tween of="Panel" alpha="0" time="0.1" /></on>
          <on event="Instant" raise="OnOpened"><set of="Panel" alpha="1" scale="1" /></on>
        </motions>
        """;

    /// <summary>
    /// The check for problems comes before the graph is returned, so a slip in the XML fails here
    /// and not later as a puzzling position. Panel is the first child, which the tests reach as
    /// Transform[0].
    /// </summary>
    static MotionGraph Graph(ContentFolder content, string motions)
    {
        content.Write("ui/Box.xml", $"<MotionGraph>{motions}<Object id='Panel'><Object id='Inner' /></Object></MotionGraph>");
        var graph = EngineObject.Clone(Assets.Load<MotionGraph>("Box"));
        Assert.Empty(content.Problems);
        return graph;
    }

    /// <summary>
    /// No template here writes a CanvasGroup, so call this only after a motion has touched the
    /// alpha.
    /// </summary>
    static float Alpha(MotionGraph graph) => graph.Transform[0].Get<CanvasGroup>()!.Alpha;

    [Fact]
    public void A_graph_moves_what_its_file_says_and_reports_the_end()
    {
        using var content = new ContentFolder(
            ("motions/popup.xml", Popup), ("ui/Popup.xml", "<Object with='MotionGraph' use='popup'><Object id='Panel' /></Object>"));
        var graph = EngineObject.Clone(Assets.Load<MotionGraph>("Popup"));
        var log = new List<string>();
        void Opened() => log.Add("opened");
        graph.Listen("OnOpened", Opened);
        // Listening twice with the same method counts once: the log below holds a single "opened"
        // for the first Open.
        graph.Listen("OnOpened", Opened);
        graph.Listen("OnClosed", () => log.Add("closed"), once: true);

        graph.Send("Open");
        Assert.Equal(0, Alpha(graph));
        // 0.11 of 0.2 seconds is 0.55 of the way, which the range allows for whole frames.
        content.Game.Run(0.11f);
        Assert.InRange(Alpha(graph), 0.4f, 0.6f);
        graph.Send("Close");                                             // takes over the alpha, while the scale is still animated
        content.Game.Run(0.2f);
        Assert.Equal((0, 1), (Alpha(graph), graph.Transform[0].LocalScale.X));
        graph.Send("Instant");
        Assert.Equal(1, Alpha(graph));
        Assert.Equal(["opened", "closed", "opened"], log);

        graph.Send("Open");
        // Stopping before the end suppresses the report, so the log stays at three entries even
        // after a full second.
        graph.Stop();
        content.Game.Run(1);
        Assert.Equal(3, log.Count);
        Assert.Empty(content.Problems);
    }

    [Fact]
    public void Steps_follow_each_other_repeat_and_run_for_every_child()
    {
        using var content = new ContentFolder();
        var graph = Graph(content, """
            <on event="Go" raise="Done">
              <seq>
                <tween of="Panel" pos="0 0..100 0" time="0.1" />
                <raise event="Half" />
                <repeat times="2"><tween of="Panel" pos="+0 10" time="0.1" /></repeat>
                <each><tween alpha="0" time="0.1" /></each>
              </seq>
            </on>
            """);
        string log = "";
        graph.Listen("Half", () => log += "half ");
        graph.Listen("Done", () => log += "done");
        graph.Send("Go");
        // The first tween ends at 0.1 and raises Half; the whole sequence takes 0.1 + 2 * 0.1 +
        // 0.1 = 0.4 seconds, so Done is still to come.
        content.Game.Run(0.15f);
        Assert.Equal("half ", log);
        content.Game.Run(0.4f);
        Assert.Equal("half done", log);
        // "+0" keeps x at the 100 reached before, while the plain 10 is a goal and no step, so the
        // second pass leaves y at 10.
        Assert.Equal(new Vector2(100, 10), graph.Transform[0].Object.Rect!.AnchoredPosition);
        Assert.Equal(0, Alpha(graph));
    }

    [Fact]
    public void The_sender_chooses_whom_to_move_and_how_far()
    {
        using var content = new ContentFolder();
        var graph = Graph(content, "<on event='Go'><tween pos='$goal * 2 -8' time='$goal / 100' delay='$sibling_index' /></on>");
        var other = new SceneObject("other", graph.Transform);
        // With a goal of 50 the position becomes 50 * 2 = 100 and -8, and the time 50 / 100 = 0.5
        // seconds. After the delay the motion ends at 1.5, within the 1.6 seconds run in all.
        var data = new FlowData(other) { ["goal"] = 50 };
        graph.Send("Go", data);
        content.Game.Run(0.9f);
        Assert.Equal(default, other.Rect!.AnchoredPosition);             // the object is the second child, so its delay is a second
        content.Game.Run(0.7f);
        Assert.Equal(new Vector2(100, -8), other.Rect.AnchoredPosition);
    }

    [Fact]
    public void A_model_changes_its_own_look_and_not_that_of_its_material()
    {
        using var content = new ContentFolder(("world/Lamp.xml",
            "<MotionGraph><on event='Off'><tween of='Bulb' mat._Saturation='0.25' time='0.1' /></on><Model id='Bulb' /></MotionGraph>"));
        // Both are copies of one template, so a change written to a shared material would show in
        // the second lamp too.
        var (one, other) = (EngineObject.Clone(Assets.Load<MotionGraph>("Lamp")), EngineObject.Clone(Assets.Load<MotionGraph>("Lamp")));
        one.Send("Off");
        content.Game.Run(0.2f);
        Assert.Equal((0.25f, 1), (Saturation(one), Saturation(other)));

        static float Saturation(MotionGraph lamp) => ((IShaded)lamp.GetInChildren<Model>()!).GetSetting("_Saturation").X;
    }

    [Fact]
    public void What_code_plays_and_a_graph_lacks_is_a_mistake_of_content()
    {
        using var content = new ContentFolder(
            ("ui/Door.xml", "<Door>\n<rivu><on event='Opn' raise='OnOpened'><set of='Knob' alpha='1' /></on></rivu></Door>"));
        // Loading still fills the property: mistakes in motions are collected as problems and do
        // not break off the reading.
        Assert.NotNull(Assets.Load<Door>("Door").Rivu);
        Assert.Equal(
        [
            "content/ui/Door.xml(1,2): error: rivu has no motion for 'Open', which is sent to it. Did you mean 'Opn'?",
            "content/ui/Door.xml(1,2): error: rivu never reports 'OnClosed', which is waited for.",
            "content/ui/Door.xml(2,2): error: its motions move 'Knob', and no object is called so",
        ], content.Problems);
    }

    /// <summary>
    /// Plays names the event that code sends and, divided by spaces, the reports it waits for. The
    /// reader compares both with the motions in the file.
    /// </summary>
    sealed class Door : Behaviour
    {
        [Wire, Plays("Open", Reports = "OnOpened OnClosed")]
        public MotionGraph? Rivu { get; private set; }
    }

    [Fact]
    public void A_running_motion_allocates_nothing()
    {
        using var content = new ContentFolder();
        var graph = Graph(
            content, "<on event='Turn' loop='true'><tween of='Panel' rot='0..360' alpha='0..1' time='0.5' ease='BackOut' /></on>");
        graph.Vars["speed"] = 2f;
        graph.Send("Turn");
        // Four passes of the loop run before measuring, so that what is allocated only at the
        // start is not counted.
        content.Game.Run(2);
        Assert.Equal(0, Garbage.Of(() => content.Game.Run(2)));
    }
}
