namespace Hollowmere.Presentation;

/// <summary>Whether the camera may go where a feature has sent it.</summary>
public enum Departure { Now, Later, AlreadyThere }

/// <summary>
/// A way on which the camera gathers speed, and comes to rest within a second, also where its goal moves meanwhile or becomes another.
/// </summary>
/// <param name="departure">Asked until it has set off; without it that is at once.</param>
sealed class CameraGlide(Func<Departure>? departure = null)
{
    /// <summary>The fastest after 1/6.5 s; after 0.9 s a fiftieth of the way is left.</summary>
    const float Haste = 6.5f;

    Vector3 _speed;
    bool _isOnWay;

    /// <summary>To a new goal: one that is on its way keeps its speed.</summary>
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
        float time = Clock.Delta, left = MathF.Exp(-Haste * time);
        var way = place - goal;
        var pull = _speed + Haste * way;
        _speed = (_speed - Haste * time * pull) * left;
        return goal + (way + time * pull) * left;
    }
}
