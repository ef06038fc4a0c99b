namespace Engine;

/// <summary>Runs several steps.</summary>
static class Steps
{
    public static float Together(IEnumerable<Step> steps) => steps.Select(step => step.End).DefaultIfEmpty(0).Max();

    /// <summary>
    /// Returns the steps with those inside others, but without those inside an <see cref="EachStep"/>, which stand for several objects.
    /// </summary>
    public static IEnumerable<Step> All(IEnumerable<Step> steps) =>
        steps.SelectMany(step => step is StepGroup group and not EachStep ? All(group.Inner).Prepend(step) : [step]);

    /// <summary>
    /// Starts all steps at once. Those with a delay show their beginning first, so that those without one can overwrite it.
    /// </summary>
    public static Playing Start(IReadOnlyList<Step> steps, in MotionFlow flow, float pause = 0)
    {
        var parts = new Playing[steps.Count];
        for (int i = steps.Count - 1; i >= 0; i--) parts[i] = new DelayedStep(steps[i], flow, pause);
        return new Together(parts);
    }
}

/// <summary>A step that begins after its delay.</summary>
sealed class DelayedStep : Playing
{
    readonly Step _step;
    readonly MotionFlow _flow;
    readonly float _delay;
    readonly bool _applies;
    float _waited;
    bool _begun;
    Playing? _running;

    public DelayedStep(Step step, in MotionFlow flow, float pause = 0)
    {
        (_step, _flow, _applies) = (step, flow, step.Applies(flow));
        if (!_applies) return;
        _delay = pause + step.Delay(flow);
        if (_delay > 0) step.Prepare(flow);
    }

    protected internal override bool Advance(ref float time)
    {
        if (!_applies) return true;
        if (_begun) return _running == null || _running.Advance(ref time);
        _waited += time;
        if (_waited < _delay) return false;
        time = _waited - _delay;
        _begun = true;
        if (_running != null) _running.Restart();
        else _running = _step.Begin(_flow);
        return _running == null || _running.Advance(ref time);
    }

    protected internal override void Restart()
    {
        (_waited, _begun) = (0, false);
        _running?.Restart();
    }
}

/// <summary>Runs several steps at once. It ends with the last of them.</summary>
sealed class Together(Playing[] parts) : Playing
{
    readonly bool[] _ended = new bool[parts.Length];

    protected internal override bool Advance(ref float time)
    {
        float given = time;
        bool all = true;
        for (int i = 0; i < parts.Length; i++)
        {
            if (_ended[i]) continue;
            float own = given;
            _ended[i] = parts[i].Advance(ref own);
            all &= _ended[i];
            time = Math.Min(time, own);
        }
        return all;
    }

    protected internal override void Restart()
    {
        Array.Clear(_ended);
        for (int i = parts.Length - 1; i >= 0; i--) parts[i].Restart();
    }
}

/// <summary>A step that contains others.</summary>
public abstract class StepGroup : Step
{
    List<Step> _steps = [];

    internal IReadOnlyList<Step> Inner => _steps;

    protected internal override float Length => Steps.Together(_steps);
}

/// <summary>Runs its steps one after another.</summary>
sealed class SeqStep : StepGroup
{
    protected internal override float Length => Inner.Sum(step => step.End);

    protected internal override Playing Begin(in MotionFlow flow) => new Run(Inner, flow);

    sealed class Run(IReadOnlyList<Step> steps, MotionFlow flow) : Playing
    {
        readonly Playing?[] _parts = new Playing?[steps.Count];
        int _at;

        protected internal override bool Advance(ref float time)
        {
            for (; _at < steps.Count; _at++)
            {
                _parts[_at] ??= new DelayedStep(steps[_at], flow);
                if (!_parts[_at]!.Advance(ref time)) return false;
            }
            return true;
        }

        protected internal override void Restart()
        {
            for (int i = _parts.Length - 1; i >= 0; i--) _parts[i]?.Restart();
            _at = 0;
        }
    }
}

/// <summary>Repeats its steps; for ever if no number is given.</summary>
sealed class RepeatStep : StepGroup
{
    int _times;

    protected internal override float Length => _times > 0 ? base.Length * _times : float.PositiveInfinity;

    protected internal override Playing Begin(in MotionFlow flow) => new Run(Steps.Start(Inner, flow), _times);

    sealed class Run(Playing round, int times) : Playing
    {
        int _done;

        protected internal override bool Advance(ref float time)
        {
            while (true)
            {
                float before = time;
                if (!round.Advance(ref time)) return false;
                if (++_done == times) return true;
                round.Restart();
                if (time <= 0 || time == before) return false;           // a pass that takes no time would repeat for ever
            }
        }

        protected internal override void Restart()
        {
            _done = 0;
            round.Restart();
        }
    }
}

/// <summary>Runs its steps for every visible child of an object, one a little after the other.</summary>
sealed class EachStep : StepGroup
{
    MotionValue? _stagger;

    protected internal override Playing? Begin(in MotionFlow flow)
    {
        if (Target(flow) is not { } parent) return null;
        var runs = new List<Playing>();
        float pause = _stagger == null ? 0 : flow.Number(_stagger);
        foreach (var child in parent.Transform)
        {
            if (child.Object.Active) runs.Add(Steps.Start(Inner, flow.On(child.Object, runs.Count), pause * runs.Count));
        }
        return new Together([.. runs]);
    }
}
