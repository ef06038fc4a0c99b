namespace Hollowmere.World;

/// <summary>Animals that cross the rails from time to time. They wait while a train is in this object's zone.</summary>
public sealed class Herd : Behaviour
{
    /// <summary>The clips in which the animals cross the rails. Each begins where the one before ends.</summary>
    [Wire] List<Motion> _ways = [];

    [Wire] ClipPlayer _animation = null!;

    /// <summary>The shortest and the longest rest between two crossings, in seconds.</summary>
    [Wire] Vector2 _rest = new(15, 40);

    int _next, _vehicles;

    protected override void WhenEnabled()
    {
        _animation.Sample(_ways[_next]);                                       // the last way may have been interrupted on the rails
        Run(Cross());
    }

    /// <summary>Resets the count, because no event reports the trains that leave the zone while the region is hidden.</summary>
    protected override void WhenDisabled() => _vehicles = 0;

    protected override void WhenEntered(Collider c)
    {
        if (c.GetInParents<AIVehicleBehaviour>() != null) _vehicles++;
    }

    protected override void WhenLeft(Collider c)
    {
        if (c.GetInParents<AIVehicleBehaviour>() != null) _vehicles--;
    }

    IEnumerator<Wait> Cross()
    {
        while (true)
        {
            yield return Wait.Seconds(Rng.Range(_rest.X, _rest.Y));
            while (_vehicles > 0 || _animation.Playing) yield return Wait.Frame;
            _animation.Play(_ways[_next].Name);
            _next = (_next + 1) % _ways.Count;
        }
    }
}
