/*
 * Plays a sequence of two clips on a lid and a wall, changes its speed midway and stops it,
 * reading heights after each step.
 */
namespace Hollowmere.GameTests;

public sealed class SequenceTests
{
    [Fact]
    public void Clips_of_a_sequence_start_earlier_when_it_is_sped_up_and_stopping_poses_its_objects()
    {
        using var content = new ContentFolder();
        content.Write("motions/box.xml", """<motions><on event="Open"><tween pos="0 5 0..0 9 0" time="1" /></on></motions>""");
        content.Write("world/Box.xml", """
            <AnimationControllerBehaviour delayAfterLastAnimation="1">
              <animationEvents animComponent="#Lid" animClip="box/Open" isStartPoint="true" />
              <animationEvents animComponent="#Wall" animClip="box/Open" sequenceStartTime="1.5" />
              <ClipPlayer id="Lid" automatic="false" /><ClipPlayer id="Wall" automatic="false" />
            </AnimationControllerBehaviour>
            """);
        var box = EngineObject.Clone(Assets.Load<AnimationControllerBehaviour>("Box"));
        Transform lid = box.Transform[0], wall = box.Transform[1];
        // The wall starts at 1.5 and its clip lasts 1 second. The further second after the last
        // animation is not included.
        Assert.Equal(2.5f, box.LongestAnimationDelay, 0.01f);
        box.Play();
        // The lid takes its clip's first pose at once, while the wall keeps its own until its
        // delay is over.
        Assert.Equal((5, 0), (lid.LocalPosition.Y, wall.LocalPosition.Y));
        content.Game.Run(1);
        Assert.InRange(lid.LocalPosition.Y, 8.5f, 9);
        Assert.Equal(0, wall.LocalPosition.Y);
        // One second has passed, and 1.5 seconds at double speed take only 0.75.
        box.SetSpeedMultiplier(2);                                       // at this speed, the wall's delay is already over
        content.Game.Run(0.3f);
        Assert.InRange(wall.LocalPosition.Y, 6, 8);
        box.Stop();
        // Stopping returns the lid to the clip's first pose, not to its height before playing.
        Assert.Equal(5, lid.LocalPosition.Y);
        content.Game.Run(1);
        Assert.False(box.IsPlaying);
        Assert.Empty(content.Problems);
    }
}
