/*
 * Compares the time to scroll a list of 10,000 rows with that for 20 rows, in one headless game.
 * The constructor writes the layouts of the list and its row, starts the game on that content and
 * creates both lists with a shared pool. Measure then times Scroll with the two lists in swapped
 * roles, so that only the list being timed is active.
 */
using System.Numerics;
using Corvane.Common.Utils;
using Utils.Layout.VirtualLayout;

namespace Hollowmere.Benchmarks;

/// <summary>Whether a list of ten thousand rows scrolls like one of twenty.</summary>
public sealed class ScrollingList : Topic
{
    const int Many = 10_000, Few = 20, Frames = 20;

    readonly HeadlessGame _game;
    readonly BenchmarkList _many, _few;

    public ScrollingList()
    {
        string content = Path.Combine(AppContext.BaseDirectory, "content");
        // Both layouts have to be on disk before the lists are loaded below. Their names and root
        // elements repeat the class names as plain text, so a renamed class needs the same change
        // here.
        AtomicFile.Write(Path.Combine(content, "ui", "BenchmarkList.xml"), """
            <BenchmarkList at="fill">
              <layout cullTolerance="40" sizeFitter="#Content"><visualsHandler prefabs="BenchmarkRow" /></layout>
              <PopupPanel><ScrollList at="fill" /></PopupPanel>
            </BenchmarkList>
            """);
        AtomicFile.Write(Path.Combine(content, "ui", "BenchmarkRow.xml"), """
            <BenchmarkRow size="1500 120" Image.sprite="panel/card">
              <CardTitle id="Title" at="fill top" size="* 40" inset="20" />
              <ProgressBar at="fill bottom" size="* 21" inset="20" value="0.4" />
              <Amount icon="sign/clock" value="12" at="right top" inset="0 20 20 0" />
            </BenchmarkRow>
            """);
        _game = Headless.Start(content);
        var pool = new GameObjectPool();
        (_many, _few) = (Create(Many, pool), Create(Few, pool));
        _game.Run(seconds: 1);
    }

    public override void Measure() =>
        Ratio($"a list of {Many} rows scrolls / a list of {Few}", 1.3, () => Scroll(_many, _few), () => Scroll(_few, _many));

    public override void Dispose()
    {
        _game.Dispose();
        base.Dispose();
    }

    static BenchmarkList Create(int rows, GameObjectPool pool)
    {
        var canvas = new SceneObject().Add<Canvas>();
        var list = EngineObject.Clone(Assets.Load<BenchmarkList>(nameof(BenchmarkList)), canvas.Transform);
        list.Layout.Init(pool);
        // The data of a row is just its number, from 0 to one less than the count.
        list.Layout.Set(Enumerable.Range(0, rows));
        return list;
    }

    /// <summary>Scrolls half a screen down and back, so that rows come and go.</summary>
    static void Scroll(BenchmarkList list, BenchmarkList other)
    {
        (other.Object.Active, list.Object.Active) = (false, true);
        for (int i = 0; i < Frames; i++)
        {
            // Ten frames add 60 and ten take it away: the list moves by 600, the height of five
            // rows of 120, and ends where it began. Thus each round does the same scrolling; an
            // odd number of frames would make the position drift.
            list.Layout.ContentTransform.AnchoredPosition += new Vector2(0, i < Frames / 2 ? 60 : -60);
            Loop.Frame(1 / 60f);
        }
    }
}

public sealed class BenchmarkList : Behaviour
{
    [Wire]
    public DynamicVirtualLayout<int> Layout { get; private set; } = new();
}

/// <summary>
/// The title is the only thing that Init sets from the number, so showing another number needs no
/// other change to the row.
/// </summary>
public sealed class BenchmarkRow : Behaviour, IVirtualLayoutElement<int>
{
    [Wire] Text _title = null!;

    public Component Component => this;
    public void Init(int data) => _title.Value = $"Row {data}";
    public bool IsHandled(int data) => true;
}
