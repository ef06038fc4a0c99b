namespace Engine;

/// <summary>A motion on its way. It remembers where everything stood when it began, so it can be taken to any moment.</summary>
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

    /// <summary>Only a pose is looked for: nothing sounds, and nobody is called.</summary>
    public bool Silent { get; private set; }

    /// <summary>Shows the beginning at once, and goes on by itself from the next frame.</summary>
    public void Begin()
    {
        Go(0);
        if (!Ended) Host.Current.Get<Movers>().Add(this);
    }

    /// <summary>Leaves everything as it is now.</summary>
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

    /// <summary>Back to the beginning; what sounds there sounds again.</summary>
    public void Restart()
    {
        _time = 0;
        _steps.Restart();
    }

    /// <summary>Who waits for the end of a hidden motion gets it; one without an end rests until it is seen again.</summary>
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
            if (time <= 0 || time >= left) return;                       // a round without length would never let go
            left = time;
        }
        if (!end || Ended) return;
        Ended = true;
        Player.Ended(this);
    }
}
