namespace Engine;

/// <summary>
/// One thing that a motion does. The game can add its own steps by deriving from it; content refers to them by the name of their class.
/// </summary>
[Wire]
public abstract class Step
{
    MotionValue? _delay, _when;
    string _of = "";

    /// <summary>The name of the object that the step acts on; empty if the step names none.</summary>
    internal string Of => _of;

    internal float Delay(in MotionFlow flow) => _delay == null ? 0 : flow.Number(_delay);

    /// <summary>Whether the step's condition holds. Otherwise the step is skipped.</summary>
    internal bool Applies(in MotionFlow flow) => _when == null || flow.Number(_when) != 0;

    /// <summary>
    /// Returns the object that the step acts on: the one that it names, or else that of the step around it or of the whole motion.
    /// </summary>
    protected internal SceneObject? Target(in MotionFlow flow) => flow.Find(_of);

    /// <summary>Starts the step. Returns null if the step is already done.</summary>
    protected internal abstract Playing? Begin(in MotionFlow flow);

    /// <summary>Shows how the step will begin, while its delay still runs.</summary>
    protected internal virtual void Prepare(in MotionFlow flow) { }

    /// <summary>The length in seconds without the delay, as far as it is known.</summary>
    protected internal virtual float Length => 0;

    internal float End => (_delay?.Fixed ?? 0) + Length;
}

/// <summary>A running step.</summary>
public abstract class Playing
{
    /// <summary>Advances by some time and leaves in it what the step didn't need. Returns true when the step has ended.</summary>
    protected internal abstract bool Advance(ref float time);

    /// <summary>Goes back to the beginning.</summary>
    protected internal abstract void Restart();
}

/// <summary>A step that changes something over a time of its own.</summary>
public abstract class TimedStep : Step
{
    MotionValue? _time, _speed;
    string _ease = "";

    protected Ease Ease => field ??= _ease == "" ? Ease.Linear : Ease.Find(_ease) ?? Assets.Load<NamedCurve>(_ease).Curve;

    /// <summary>Returns the duration. If content gives a speed, the distance is divided by it.</summary>
    protected float Duration(in MotionFlow flow, float distance = 0) =>
        _speed != null ? distance / Math.Max(flow.Number(_speed), 1e-6f) : _time != null ? flow.Number(_time) : 0;

    protected internal override float Length => _time?.Fixed ?? 0;
}

/// <summary>An easing function that content defines by a curve.</summary>
public sealed class NamedCurve : DataAsset
{
    [Wire] public Curve Curve { get; private set; } = Curve.Linear;
}

/// <summary>A change that runs from 0 to 1 and calls a method to show it. Steps of the game can use it.</summary>
public sealed class Progress(EngineObject owner, float duration, Action<float> show) : Playing
{
    float _at;

    protected internal override bool Advance(ref float time)
    {
        _at += time;
        bool ended = _at >= duration || owner.Gone;
        if (!owner.Gone) show(_at >= duration ? 1 : _at / duration);
        time = ended ? Math.Max(0, _at - duration) : 0;
        return ended;
    }

    protected internal override void Restart()
    {
        _at = 0;
        if (!owner.Gone) show(0);
    }
}

/// <summary>One run of a motion, as its steps see it.</summary>
public readonly struct MotionFlow
{
    internal MotionFlow(MotionPlayer player, FlowData data, SceneObject target, int index, MotionRun run) =>
        (Player, Data, Focus, Index, Run) = (player, data, target, index, run);

    public MotionPlayer Player { get; }
    public FlowData Data { get; }

    /// <summary>The object that a step acts on if the step names none.</summary>
    public SceneObject Focus { get; }

    /// <summary>The number of the child for which the steps inside <c>each</c> run.</summary>
    public int Index { get; }

    internal MotionRun Run { get; }
    internal MotionScope Scope => new(Player.Object, Focus, Player.Vars, Data, Index);

    public float Number(MotionValue value) => value.Number(Scope);

    /// <param name="value">The value at the end.</param>
    /// <param name="now">What a relative value is added to.</param>
    public Vector3 Vector(MotionValue value, Vector3 now = default) => value.End(Scope, new(now, 0)).Number.AsVector3();

    /// <summary>Returns where a value begins, or null if it begins where the property is.</summary>
    public Vector3? Start(MotionValue value) => value.HasStart ? value.Start(Scope).Number.AsVector3() : null;

    /// <summary>Returns the object that a value names, or null if it is a number.</summary>
    public Transform? Place(MotionValue value) => value.End(Scope, default).Place;

    internal MotionFlow On(SceneObject target, int index) => new(Player, Data, target, index, Run);

    /// <summary>Whether only a pose is shown: then steps play no sounds and call nothing.</summary>
    public bool Silent => Run.Silent;

    internal string Word(string name) => Convert.ToString(Data[name] ?? Player.Vars[name], CultureInfo.CurrentCulture) ?? "";
    internal SceneObject? Find(string name) =>
        name == "" ? Focus : name[0] == '$' ? Scope[name[1..]].Place?.Object : Player.Find(name, Focus);
}
