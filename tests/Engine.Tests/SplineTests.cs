/*
 * Checks that a spline is measured by distance and not by the number of its knots, and that a
 * closed one runs on smoothly through its start. The first test reads a straight way from markup
 * and lets a motion graph drive a cart along it; the second builds a ring in code. The Near
 * helpers compare with a tolerance, since curves and frames give no exact numbers.
 */
using System.Numerics;

namespace Engine.Tests;

public sealed class SplineTests
{
    [Fact]
    public void A_way_through_knots_is_measured_by_its_length()
    {
        using var content = new ContentFolder(("world/Way.xml", """
            <Object pos="0 5 0">
              <Spline id="Path"><knots>0 0 0</knots><knots>0 0 10</knots><knots>0 0 40</knots></Spline>
              <MotionGraph id="Cart"><on event="Go"><tween along="#Path" time="1" /></on></MotionGraph>
            </Object>
            """));
        var way = EngineObject.Clone(Assets.Load<SceneObject>("Way"));
        var path = way.GetInChildren<Spline>()!;
        // The knots lie at 0, 10 and 40. Half the way is therefore 20, not the middle knot, and
        // the height of 5 shows that results are in the world's space.
        Near(40, path.Length);
        Near(new(0, 5, 20), path.At(0.5f));
        Near(Vector3.UnitZ, path.Direction(0.3f));
        // The answer is a share of the length: the nearest point lies at 20 of 40.
        Near(0.5f, path.Nearest(new(9, 9, 20)));

        way.GetInChildren<MotionGraph>()!.Send("Go");
        content.Game.Run(0.5f);
        // At 40 units a second a single frame moves the cart noticeably, hence the wider tolerance
        // of 1.
        Near(new(0, 5, 20), way.Transform[1].Position, 1);
        Assert.Empty(content.Problems);
    }

    [Fact]
    public void A_closed_way_comes_back_without_a_corner()
    {
        using var game = Headless.Start("");
        var ring = new SceneObject("ring").Add<Spline>();
        (ring.Knots, ring.Closed) = ([new(1, 0, 0), new(0, 0, 1), new(-1, 0, 0), new(0, 0, -1)], true);
        Near(ring.At(0), ring.At(1));
        Near(2 * MathF.PI, ring.Length, 0.4f);
        // Straight lines between the knots would come as near as 0.71 to the middle and measure
        // only 5.66, so both checks demand a curve.
        for (int i = 0; i < 20; i++) Assert.InRange(ring.At(i / 20f).Length(), 0.85f, 1.01f);
        Assert.Equal(0, new SceneObject("empty").Add<Spline>().Length);
    }

    static void Near(float wanted, float found, float apart = 0.05f) => Assert.InRange(found, wanted - apart, wanted + apart);
    static void Near(Vector3 wanted, Vector3 found, float apart = 0.05f) =>
        Assert.True(Vector3.Distance(wanted, found) <= apart, $"{found}, not {wanted}");
}
