using System.Reflection;

namespace Engine;

/// <summary>What a particle system lets motions do with it.</summary>
public interface IEmitter
{
    void Play();
    void Stop();
}

/// <summary>A component that plays one of its motions by name: an animator, a clip player, a figure, a timeline or a film.</summary>
public interface IPlayable
{
    void Play(string name);
}

/// <summary>A step that is done as soon as it began.</summary>
public abstract class InstantStep : Step
{
    protected internal sealed override Playing? Begin(in MotionFlow flow)
    {
        Do(flow);
        return new Moment(this, flow);
    }

    protected abstract void Do(in MotionFlow flow);

    sealed class Moment(InstantStep step, MotionFlow flow) : Playing
    {
        bool _again;

        protected internal override bool Advance(ref float time)
        {
            if (_again) step.Do(flow);
            _again = false;
            return true;
        }

        protected internal override void Restart() => _again = true;
    }
}

/// <summary>Only lets time pass.</summary>
sealed class WaitStep : TimedStep
{
    protected internal override Playing Begin(in MotionFlow flow) => new Progress(flow.Focus, Duration(flow), static _ => { });
}

/// <summary>Starts the particles of an object and all below it, or stops them.</summary>
sealed class ParticlesStep : InstantStep
{
    bool _stop;

    protected override void Do(in MotionFlow flow)
    {
        if (!flow.Silent) Switch(Target(flow), !_stop);
    }

    public static void Switch(SceneObject? target, bool on)
    {
        using var loan = ListPool<IEmitter>.Get(out var all);
        target?.GetAllInChildren(all);
        foreach (var one in all)
        {
            if (on) one.Play(); else one.Stop();
        }
    }
}

/// <summary>
/// Lets the particles of an object and all below it run for its time, or stops them for so long. Those that are still flying then fade as
/// usual.
/// </summary>
sealed class ParticleControlStep : TimedStep
{
    bool _stop, _leaveActive;

    protected internal override Playing? Begin(in MotionFlow flow)
    {
        if (flow.Silent) return null;
        var (target, isOn) = (Target(flow), (bool?)null);
        return new Progress(flow.Focus, Duration(flow), share =>
        {
            bool isDue = share < 1 ? !_stop : _leaveActive;
            if (isDue != isOn) ParticlesStep.Switch(target, isDue);
            isOn = isDue;
        });
    }
}

/// <summary>Tells another player to play one of its motions.</summary>
sealed class PlayStep : InstantStep
{
    string _motion = "";

    protected override void Do(in MotionFlow flow)
    {
        if (!flow.Silent) Target(flow)?.Get<IPlayable>()?.Play(_motion);
    }
}

/// <summary>Sends an event to another graph, with the same data.</summary>
sealed class SendStep : InstantStep
{
    string _event = "";

    protected override void Do(in MotionFlow flow)
    {
        if (!flow.Silent) Target(flow)?.Get<MotionGraph>()?.Send(_event, flow.Data);
    }
}

/// <summary>Reports an event while the motion runs. The motion's own event is only reported at its end.</summary>
sealed class RaiseStep : InstantStep
{
    string _event = "";

    internal string Event => _event;

    protected override void Do(in MotionFlow flow)
    {
        if (!flow.Silent) flow.Player.Raise(_event);
    }
}

/// <summary>Calls a method of a component: <c>method="VfxEvent(2)"</c>.</summary>
sealed class CallStep : InstantStep
{
    const BindingFlags Methods = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic;

    string _method = "";

    protected override void Do(in MotionFlow flow)
    {
        if (flow.Silent || Target(flow) is not { } target) return;
        string[] parts = _method.Split('(', ')');
        string[] given = parts.Length < 2 || parts[1] == "" ? [] : parts[1].Split(',', StringSplitOptions.TrimEntries);
        foreach (var component in target.Components.ToArray())
        {
            if (Fitting(component.GetType(), parts[0], given.Length) is not { } method) continue;
            method.Invoke(component, [.. method.GetParameters().Select((parameter, i) => Values.Read(parameter.ParameterType, given[i]))]);
            return;
        }
        Host.Problem($"{target.Path} has no method {_method}.", null);
    }

    static MethodInfo? Fitting(Type type, string name, int count) =>
        type.GetMethods(Methods).FirstOrDefault(method => method.Name == name && method.GetParameters().Length == count);
}
