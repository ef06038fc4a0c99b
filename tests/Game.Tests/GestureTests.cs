/*
 * Feeds touches straight into gesture recognisers, without a device, and checks which events they
 * raise. Time has to pass between the touches, since both gestures judge by it, so the tests run
 * frames in between. An empty list of touches stands for a lifted finger and closes each gesture.
 */
using Corvane.InputGestures;

namespace Hollowmere.GameTests;

/// <summary>Tests the gestures that no camera uses.</summary>
public sealed class GestureTests : IDisposable
{
    readonly ContentFolder _content = new();

    public void Dispose() => _content.Dispose();

    /// <summary>
    /// The times alternate between finger down and finger up, starting with down: "0.2 0.8 0.2" is
    /// two short presses with a pause of 0.8 seconds. A press of 0.6 or a pause of 1.2 is too long.
    /// </summary>
    [Theory]
    [InlineData(1, "0.4", true)]
    [InlineData(1, "0.6", false)]
    [InlineData(2, "0.2 0.8 0.2", true)]
    [InlineData(2, "0.2 1.2 0.2", false)]
    public void Taps_are_told_by_their_time(int count, string times, bool expected)
    {
        bool heard = false;
        var press = new PressGesture { RequiredPressCount = count };
        press.GestureRecognizedEvent += () => heard = true;
        bool down = true;
        foreach (string time in times.Split(' '))
        {
            // Touches are reported on every frame, not just when they change; 0.4 seconds make
            // about 24 reports.
            for (double end = Clock.Now + double.Parse(time, CultureInfo.InvariantCulture); Clock.Now < end; Loop.Frame(1 / 60f))
                press.ProcessTouches(down ? [new Touch(0, new(100, 100), default)] : []);
            down = !down;
        }
        press.ProcessTouches([]);
        Assert.Equal(expected, heard);
    }

    /// <summary>
    /// The rows are a swipe to the right, one to the left, one too steep, and one too slow: 30
    /// pixels in 0.1 seconds are 300 a second, 6 in a whole second only 6.
    /// </summary>
    [Theory]
    [InlineData(30, 5, 0.1f, "recognized dragged complete")]
    [InlineData(-30, 0, 0.1f, "")]
    [InlineData(20, 30, 0.1f, "")]
    [InlineData(6, 0, 1, "")]
    public void A_swipe_is_told_by_its_direction_and_speed(float x, float y, float secondsAStep, string expected)
    {
        List<string> heard = [];
        var swipe = new SwipeGesture { SwipeDirection = SwipeGesture.Direction.FromLeftToRight };
        swipe.GestureRecognizedEvent += () => heard.Add("recognized");
        swipe.GestureDraggingEvent += () => heard.Add("dragged");
        swipe.GestureCompleteEvent += () => heard.Add("complete");
        for (int step = 0; step < 3; step++)
        {
            swipe.ProcessTouches([new Touch(0, new(100 + step * x, 100 + step * y), default)]);
            _content.Game.Run(secondsAStep);
        }
        swipe.ProcessTouches([]);
        Assert.Equal(expected, string.Join(' ', heard));
    }
}
