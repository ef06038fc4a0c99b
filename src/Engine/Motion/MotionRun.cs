namespace Engine;

/// <summary>A running motion. It remembers how everything was when it began, so it can be set to any moment.</summary>
sealed class MotionRun : IMover
{
    readonly MotionFlow _flow;
    readonly Playing _steps;
    float _time;

    public MotionRun(MotionPlayer player, Motion motion, FlowData? data = null)
    {
        (Player, Motion, Data) = (player, motion, data ?? new FlowData());
        _flow = new MotionFlow(player, Data, Data.Object ?? player.Object, 0, this);
        _steps = Steps.Start(motion.Parts, _flow);
    }

    public MotionPlayer Player { get; }
    public Motion Motion { get; }
    public FlowData Data { get; }
    public bool Ended { get; private set; }

    /// <summary>Whether the motion only shows a pose: then it plays no sounds and calls nothing.</summary>
    public bool Silent { get; private set; }

    /// <summary>Shows the beginning at once, and goes on by itself from the next frame.</summary>
    public void Begin()
    {
        Go(0);
        if (!Ended) Host.Current.Get<Movers>().Add(this);
    }

    /// <summary>Ends the motion and leaves everything as it is now.</summary>
    public void Stop() => Ended = true;

    /// <summary>Shows a moment of the motion.</summary>
    public void Seek(float time)
    {
        (Silent, _time) = (true, time);
        _steps.Restart();
        _steps.Advance(ref time);
        Silent = false;
    }

    /// <summary>Goes on to a later moment, for players that keep the time themselves.</summary>
    public void Follow(float time)
    {
        if (time < _time) Seek(time);
        float step = time - _time;
        _time = time;
        _steps.Advance(ref step);
    }

    /// <summary>Goes back to the beginning. The sounds there are played again.</summary>
    public void Restart()
    {
        _time = 0;
        _steps.Restart();
    }

    /// <summary>
    /// Lets a motion run on while its player is hidden, since something may wait for its end. An endless
    /// motion pauses until the player is shown again.
    /// </summary>
    bool IMover.Move(float delta)
    {
        if (Player.Gone) Stop();
        if (Ended) return false;
        if (!Player.ActiveAndEnabled && Motion.Endless) return true;
        Go(delta * Motion.Speed(_flow.Scope));
        return !Ended;
    }

    void Go(float time)
    {
        bool end = _steps.Advance(ref time);
        for (float left = float.MaxValue; end && Motion.Loop && !Ended; end = _steps.Advance(ref time))
        {
            _steps.Restart();
            if (time <= 0 || time >= left) return;                       // a pass that takes no time would repeat for ever
            left = time;
        }
        if (!end || Ended) return;
        Ended = true;
        Player.Ended(this);
    }
}
