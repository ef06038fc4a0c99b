namespace Engine;

/// <summary>A player that keeps the time of its motions. They pause while the player is hidden.</summary>
public abstract class TimedPlayer : MotionPlayer, IMover
{
    bool _moving;

    /// <summary>Calls <see cref="Go"/> in each frame from the next one on, until that returns false.</summary>
    private protected void Move()
    {
        if (!_moving) Host.Current.Get<Movers>().Add(this);
        _moving = true;
    }

    /// <summary>Advances by some seconds. Returns false when everything has come to its end.</summary>
    private protected abstract bool Go(float delta);

    bool IMover.Move(float delta) => _moving = !Gone && (!ActiveAndEnabled || Go(delta));
}
