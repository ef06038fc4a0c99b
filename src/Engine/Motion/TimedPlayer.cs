namespace Engine;

/// <summary>A player that keeps the time of its motions. It rests while it is hidden.</summary>
public abstract class TimedPlayer : MotionPlayer, IMover
{
    bool _moving;

    /// <summary>From the next frame on, until there is nothing more to carry on.</summary>
    private protected void Move()
    {
        if (!_moving) Host.Current.Get<Movers>().Add(this);
        _moving = true;
    }

    /// <summary>False when everything has come to its end.</summary>
    private protected abstract bool Go(float delta);

    bool IMover.Move(float delta) => _moving = !Gone && (!ActiveAndEnabled || Go(delta));
}
