/*
 * Play records the current pose of AnimatedRoot and the target, and resets the clock; EveryFrame
 * then blends between the two until AnimationTime is reached. Starting from the current pose lets
 * a new Play take over in mid-move without a jump.
 */
namespace Hollowmere.World;

/// <summary>Moves and turns a building in an arc to another pose in the world.</summary>
public sealed class CityBuildingProceduralAnimationBehaviour : Behaviour
{
    Vector3 _sourcePosition, _targetPosition;
    Quaternion _sourceRotation, _targetRotation;
    /// <summary>
    /// The largest value counts as finished, so nothing moves before the first Play.
    /// </summary>
    float _animationTime = float.MaxValue;

    [Wire] public Transform AnimatedRoot { get; private set; } = null!;

    /// <summary>How long the building moves, in seconds.</summary>
    [Wire] public float AnimationTime { get; private set; } = 1;

    /// <summary>How high the arc rises, in metres.</summary>
    [Wire] public float PositionAnimationHeight { get; private set; } = 5;
    [Wire] public Curve PositionAnimationCurve { get; private set; } = Curve.Linear;
    [Wire] public Curve RotationAnimationCurve { get; private set; } = Curve.Linear;

    public bool IsFinished => AnimationTime <= _animationTime;

    public void Play(Vector3 newPosition, Quaternion newRotation)
    {
        (_sourcePosition, _sourceRotation) = (AnimatedRoot.Position, AnimatedRoot.Rotation);
        (_targetPosition, _targetRotation, _animationTime) = (newPosition, newRotation, 0);
    }

    protected override void EveryFrame()
    {
        if (IsFinished) return;
        // Capped so that the last step evaluates the curves at exactly 1.
        _animationTime = MathF.Min(_animationTime + Clock.Delta, AnimationTime);
        // The parabola is 0 at both ends and 1 halfway: at height 5, way 0.25 lifts the building
        // by 3.75 and way 0.5 by 5.
        float way = PositionAnimationCurve.At(_animationTime / AnimationTime), arc = 4 * way * (1 - way) * PositionAnimationHeight;
        AnimatedRoot.Position = Vector3.Lerp(_sourcePosition, _targetPosition, way) + new Vector3(0, arc, 0);
        AnimatedRoot.Rotation =
            Quaternion.Slerp(_sourceRotation, _targetRotation, RotationAnimationCurve.At(_animationTime / AnimationTime));
    }
}
