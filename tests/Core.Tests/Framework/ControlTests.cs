/*
 * Tries the controls and their helpers in a game without a window. The constructor writes a small
 * stage into a temporary folder, starts the game on it and clones the canvas, below which Add
 * hangs further controls. The screen is 960 by 540 pixels at half the reference size, so sizes and
 * offsets in the layout count half in pixels. Dispose ends the game before it deletes the folder.
 */
using System.Numerics;
using Utils;
using Utils.Extensions.UI;

namespace Hollowmere.CoreTests;

public sealed class ControlTests : IDisposable
{
    readonly string _content = Directory.CreateTempSubdirectory("hollowmere-").FullName;
    readonly HeadlessGame _game;
    readonly Transform _canvas;

    public ControlTests()
    {
        Directory.CreateDirectory(Path.Combine(_content, "ui"));
        // The numbers in two tests depend on these attributes: the order of the levels, nearest
        // first, decides how far each layer moves, and the edge settings decide where the safe
        // panel ends.
        File.WriteAllText(Path.Combine(_content, "ui", "Stage.xml"), """
            <Canvas>
              <ScrollView with="ParallaxEffect" scrollRect="#." levels="#Near #Middle #Far">
                <Object id="Viewport" /><Object id="Content" />
                <Object id="Near" /><Object id="Middle" /><Object id="Far" />
              </ScrollView>
              <Object id="Safe" at="fill" with="UISafeAreaAwareBehaviour" leftEdgeTolerance="40" topEdge="false" />
            </Canvas>
            """);
        _game = Headless.Start(_content, width: 960, height: 540);       // half of the reference size
        _canvas = EngineObject.Clone(Assets.Load<Canvas>("Stage")).Transform;
    }

    public void Dispose()
    {
        _game.Dispose();
        Directory.Delete(_content, recursive: true);
    }

    T Add<T>() where T : Component, new() => new SceneObject(typeof(T).Name, _canvas).Add<T>();

    [Fact]
    public void A_control_keeps_only_its_last_listener()
    {
        var heard = new List<object>();
        var (button, toggle, slider) = (Add<Button>(), Add<Toggle>(), Add<Slider>());
        foreach (string view in new[] { "first", "second" })
        {
            button.SetOnClickListener(() => heard.Add(view));
            toggle.SetOnChangedListener(on => heard.Add((view, on)));
            slider.SetOnValueChangedListener(value => heard.Add((view, value)));
        }
        slider.SetMinMax(0, 10);
        button.Click();
        toggle.On = true;
        slider.Value = 3.4f;
        // One entry per control, since the second round replaced the listeners of the first and
        // setting the range called none. The slider reports 3 for 3.4.
        Assert.Equal(["second", ("second", true), ("second", 3f)], heard);
        button.RemoveOnClickListener();
        button.Click();
        Assert.Equal(3, heard.Count);
    }

    [Fact]
    public void Looks_change_one_by_one()
    {
        var button = Add<Button>();
        button.SetHighlightedColor(Color.Red);
        button.SetSprite(null, Color.Blue);                              // the button has no image, and that is no error
        // Only the hovered colour differs from the defaults, so the colour given along with the
        // sprite did not enter the button's state colours.
        Assert.Equal(new StateColors { Hovered = Color.Red }, button.Colors);
        var group = Add<CanvasGroup>();
        group.Hide();
        Assert.Equal((0, false, false), (group.Alpha, group.Interactable, group.BlocksPointer));
        group.Show();
        Assert.Equal((1, true, true), (group.Alpha, group.Interactable, group.BlocksPointer));
    }

    [Fact]
    public void Places_on_the_screen_count_in_pixels()
    {
        UiRect icon = Add<Image>().Rect, badge = Add<Image>().Rect;
        (icon.SizeDelta, icon.AnchoredPosition, icon.Pivot) = (new(200, 100), new(300, 40), new(0, 1));
        (badge.SizeDelta, badge.AnchoredPosition) = (new(20, 20), new(-7, 9));
        // The pivot lies at 480 + 300 / 2 = 630 and 270 + 40 / 2 = 290. It is the upper left
        // corner and y grows upwards, so the icon of 100 by 50 pixels starts at 290 - 50 = 240.
        Assert.Equal(new Rect(630, 240, 100, 50), RectTransformUtil.GetObjectRectOnScreen(icon));
        // The result is a position for the badge among its own siblings that puts its centre on
        // the icon's centre, although their pivots differ.
        badge.AnchoredPosition = Corvane.Common.Utils.TransformExtensions.FromToRectTransform(icon, badge);
        Assert.Equal(RectTransformUtil.GetObjectRectOnScreen(icon).Center, RectTransformUtil.GetObjectRectOnScreen(badge).Center);
        // With nothing selected the answer is the middle of the screen.
        Assert.Equal(new Vector3(480, 270, 0), Corvane.MathUtils.TryGetSelectedObjectPosition());
        Focus.Select(icon.Object);
        Assert.Equal(icon.Center, Corvane.MathUtils.TryGetSelectedObjectPosition());
    }

    [Fact]
    public void A_text_without_content_is_hidden()
    {
        var text = Add<Text>();
        text.ShowIfNotEmpty("Planks");
        text.ShowIfNotEmptySafe("");
        // An empty text hides the object but leaves the old value in place.
        Assert.Equal((false, "Planks"), (text.Object.Active, text.Value));
        text.ShowIfNotEmpty("Coal");
        Assert.Equal((true, "Coal"), (text.Object.Active, text.Value));
    }

    [Fact]
    public void A_panel_keeps_clear_of_covered_edges_also_when_a_report_forgets_them()
    {
        var panel = _canvas.DeepFind("Safe")!.Object.Rect!;
        Assert.Equal((Vector2.Zero, Vector2.One), (panel.AnchorMin, panel.AnchorMax));
        // The second report, null, takes the override away; the panel must then keep the edges it
        // has learned.
        foreach (var report in new Rect?[] { new Rect(100, 54, 620, 432), null })
        {
            _game.Device.SafeAreaOverride = report;
            _game.Run(1);
            // Left is (100 - 40) / 960 = 0.0625, because 40 pixels are tolerated, bottom 54 / 540
            // = 0.1 and right (100 + 620) / 960 = 0.75. The top would be 0.9, but this edge is
            // switched off and stays at 1.
            Assert.Equal((new Vector2(0.0625f, 0.1f), new Vector2(0.75f, 1)), (panel.AnchorMin, panel.AnchorMax));
        }
    }

    [Fact]
    public void Layers_follow_a_scrolled_content_the_farther_the_slower()
    {
        var scroll = _canvas.GetInChildren<ScrollView>()!;
        _game.Run(0.02f);
        scroll.Changed.Raise(new(0.25f, 0));
        scroll.Changed.Raise(new(0.5f, 0));
        // The layers lie 167 units apart, and the nearest has moved farthest. No frame runs after
        // the last change, so the places must follow within the event itself.
        Assert.Equal([-667, -500, -333], new[] { "Near", "Middle", "Far" }.Select(name => MathF.Round(Place(name))));

        float Place(string name) => _canvas.DeepFind(name)!.Object.Rect!.AnchoredPosition.X;
    }
}
