namespace Hollowmere.World;

/// <summary>The animations of a building. Each is a motion of the same name.</summary>
public enum CityBuildingAnimation { Select, Create, Upgrade, LevelUp, ToStash, Rotate }

/// <summary>Plays the animations with which a building of the city appears, changes, moves and disappears.</summary>
public sealed class CityBuildingAnimationsBehaviour : Behaviour
{
    [Wire, Plays("Select Create Upgrade LevelUp ToStash Rotate Offer Hover", Reports = "OnFinished")] MotionGraph _motions = null!;

    /// <summary>Moves the building to another parcel.</summary>
    [Wire]
    public CityBuildingProceduralAnimationBehaviour ProceduralAnimation { get; private set; } = null!;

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

    protected override void WhenCreated() => _motions.Listen("OnFinished", OnFinished);

    void OnFinished() => Finished?.Invoke();
}
