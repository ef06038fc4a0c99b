/*
 * Checks that ClickMonitor measures how many frames pass between a click and its visible effect.
 * The scene has a Shutter, which starts to move one frame after a tap, and a Still image, which
 * does not react. The monitor is created once the scene is shown, so that loading is not measured,
 * and gathers one answer for each of the two taps.
 */
using System.Numerics;

namespace Engine.Tests;

public sealed class ClickMonitorTests : IDisposable
{
    const int Frames = 12;

    readonly ContentFolder _content = new ContentFolder(("scenes/Shop.xml", """
        <Scene>
          <Canvas>
            <Shutter id="Shutter" at="left bottom" size="1920 400" with="Image" />
            <Object id="Still" at="right top" size="300 300" with="Image" />
          </Canvas>
        </Scene>
        """)).WithFont();

    public void Dispose() => _content.Dispose();

    [Fact]
    public void It_counts_the_frames_until_a_click_is_answered_and_all_is_at_rest()
    {
        Scenes.Load("Shop");
        _content.Game.Play("until Shutter");
        using var watch = new ClickMonitor();
        _content.Game.Play("tap Shutter", "wait 1", "tap Still", "wait 1");
        var opened = Assert.Single(watch.Answers, answer => answer.Target == "Canvas/Shutter");
        Assert.Equal((1, Frames, 0), (opened.FirstChange, opened.Complete, opened.LastPicture));
        Assert.Equal(0, Assert.Single(watch.Answers, answer => answer != opened).FirstChange);
    }

    sealed class Shutter : Behaviour, IPointerClick
    {
        int _left;

        /// <summary>
        /// One more than Frames delays the movement: the first countdown gives 12, which is not
        /// below 12, and the next twelve calls, from 11 to 0, each move the object. That makes 1
        /// the first change and 12 the last.
        /// </summary>
        public void OnPointerClick(PointerEvent e) => _left = Frames + 1;

        protected override void EveryFrame()
        {
            if (_left > 0 && --_left < Frames) Object.Rect!.AnchoredPosition += new Vector2(0, 20);
        }
    }
}
