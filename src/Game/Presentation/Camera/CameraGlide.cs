namespace Hollowmere.Presentation;

/// <summary>Whether the camera may go where a feature has sent it.</summary>
public enum Departure { Now, Later, AlreadyThere }

/// <summary>A movement that gathers speed and comes to rest within a second, even if its goal moves or changes meanwhile.</summary>
/// <param name="departure">Called until the movement has begun, to ask whether it may. Without it, the movement begins at once.</param>
sealed class CameraGlide(Func<Departure>? departure = null)
{
    /// <summary>The pace of the movement. It is fastest after 1/6.5 s, and after 0.9 s a fiftieth of the way is left.</summary>
    const float Pace = 6.5f;

    Vector3 _speed;
    bool _isOnWay;

    /// <summary>Begins a movement to a new goal. If one is already under way, it keeps its speed.</summary>
    public void Begin() => _isOnWay = false;

    public void Rest() => (_speed, _isOnWay) = (default, false);

    public float Next(float place, float goal) => Next(new Vector3(place), new Vector3(goal)).X;

    public Vector3 Next(Vector3 place, Vector3 goal)
    {
        if (!_isOnWay && departure?.Invoke() is not (null or Departure.Now) and var when)
        {
            _speed = default;
            return when == Departure.Later ? place : goal;
        }
        _isOnWay = true;
        float time = Clock.Delta, left = MathF.Exp(-Pace * time);
        var way = place - goal;
        var pull = _speed + Pace * way;
        _speed = (_speed - Pace * time * pull) * left;
        return goal + (way + time * pull) * left;
    }
}
