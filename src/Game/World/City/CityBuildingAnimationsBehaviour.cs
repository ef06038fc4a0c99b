namespace Hollowmere.World;

/// <summary>The animations of a building. Each is a motion of the same name.</summary>
public enum CityBuildingAnimation { Select, Create, Upgrade, LevelUp, ToStash }

/// <summary>Plays the animations with which a building of the city appears, changes, moves and disappears.</summary>
public sealed class CityBuildingAnimationsBehaviour : Behaviour
{
    [Wire, Plays("Select Create Upgrade LevelUp ToStash Offer Hover", Reports = "OnFinished")] MotionGraph _motions = null!;

    /// <summary>Seconds and metres of a hop to another parcel.</summary>
    [Wire] float _moveTime = 0.8f, _moveHeight = 5;

    public event Action? Finished;

    public void Play(CityBuildingAnimation animation)
    {
        _motions.Stop();
        _motions.Send($"{animation}");
    }

    /// <summary>Lets the building appear, and hover until another animation is played.</summary>
    public void Hover()
    {
        _motions.Send("Offer");
        _motions.Send("Hover");
    }

    public void Move(Vector3 position, Quaternion rotation)
    {
        var (from, turned) = (Transform.Position, Transform.Rotation);
        Tween.Value(0, 1, _moveTime, way =>
        {
            Transform.Position = Vector3.Lerp(from, position, way) + new Vector3(0, 4 * way * (1 - way) * _moveHeight, 0);
            Transform.Rotation = Quaternion.Slerp(turned, rotation, way);
        }).Ease(Ease.QuadInOut).Done(OnFinished).On(this);
    }

    protected override void WhenCreated() => _motions.Listen("OnFinished", OnFinished);

    void OnFinished() => Finished?.Invoke();
}
